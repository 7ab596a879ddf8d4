using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// X11 tells of each press and each release twice: for the mouse, and for the pointer that it moves. A tap may be over before the second
/// word, and would count as two. Both words name the same moment, which no second press can share. Notches of a wheel can, and count once
/// by themselves.
/// </summary>
internal static unsafe class X11Echoes
{
    private const int DeviceEvent = 35, Press = 4, Release = 5;

    /// <summary>A wheel's four ways are buttons to X11.</summary>
    private const int FirstWheel = 4, LastWheel = 7;

    private static (ulong Moment, int Button) lastPress, lastRelease;

    public static void Silence()
    {
        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            SDL_SetX11EventHook(&IsNews, IntPtr.Zero);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsNews(IntPtr _, IntPtr happened)
    {
        var cookie = (Cookie*)happened;
        if (cookie->Type != DeviceEvent || cookie->Data == null || cookie->Kind is not (Press or Release)
            || cookie->Data->Button is >= FirstWheel and <= LastWheel)
        {
            return true;
        }
        var told = (cookie->Data->Moment, cookie->Data->Button);
        ref var last = ref cookie->Kind == Press ? ref lastPress : ref lastRelease;
        bool isNews = told != last;
        last = told;
        return isNews;
    }

    /// <summary>Where the system's record of an event holds what is read here.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct Cookie
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public Device* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct Device
    {
        [FieldOffset(40)] public ulong Moment;
        [FieldOffset(56)] public int Button;
    }
}

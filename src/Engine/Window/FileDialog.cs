/*
 * Shows the system's dialog for opening one file and gives the chosen path as a task. Open puts
 * the question's filter into unmanaged memory and passes SDL a handle to the question. SDL hands
 * it back to Close, which frees both and completes the task.
 */
using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's own dialog for choosing a file.</summary>
internal static unsafe class FileDialog
{
    /// <summary>What the dialog reads until it is closed.</summary>
    private sealed class Question(string kind, string pattern)
    {
        /// <summary>
        /// Code that awaits the answer would otherwise run inside SetResult, and so within SDL's
        /// callback.
        /// </summary>
        public readonly TaskCompletionSource<string?> Answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
        public readonly SDL_DialogFileFilter* Filter = Copy(new()
        {
            name = (byte*)Marshal.StringToCoTaskMemUTF8(kind),
            pattern = (byte*)Marshal.StringToCoTaskMemUTF8(pattern),
        });

        private static SDL_DialogFileFilter* Copy(SDL_DialogFileFilter filter)
        {
            // SDL still reads the filter after Open has returned, so it can't lie on the stack.
            var kept = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
            *kept = filter;
            return kept;
        }

        public void Free()
        {
            Marshal.FreeCoTaskMem((IntPtr)Filter->name);
            Marshal.FreeCoTaskMem((IntPtr)Filter->pattern);
            NativeMemory.Free(Filter);
        }
    }

    public static Task<string?> Open(SDL_Window* window, string kind, string[] endings)
    {
        // SDL takes endings in one string: "png" and "jpg" become "png;jpg".
        var question = new Question(kind, endings.Length == 0 ? "*" : string.Join(';', endings));
        // Keeps the question from being collected while only SDL knows of it.
        var handle = GCHandle.ToIntPtr(GCHandle.Alloc(question));
        SDL_ShowOpenFileDialog(&Close, handle, window, question.Filter, 1, (byte*)null, false);
        return question.Answer.Task;
    }

    /// <summary>Called once, perhaps on another thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Close(IntPtr handle, byte** files, int filter)
    {
        var kept = GCHandle.FromIntPtr(handle);
        var question = (Question)kept.Target!;
        kept.Free();
        question.Free();
        if (files == null)
        {
            EngineLog.Warning($"No file can be chosen: {SDL_GetError()}");
        }
        // No list means an error, an empty list that the player cancelled; both answer null.
        question.Answer.SetResult(files == null || files[0] == null ? null : Marshal.PtrToStringUTF8((IntPtr)files[0]));
    }
}

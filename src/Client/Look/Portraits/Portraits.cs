using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Engine;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>
/// The pictures of all portraits. Whoever shows one asks for it in each frame, so nobody has to wait in line for what has
/// long been scrolled away.
/// </summary>
public static class Portraits
{
    private const int MostAtOnce = 3;
    private const long MostBytes = 40 << 20;
    private const int BytesAPixel = 4;

    private static readonly Dictionary<PortraitLook, Kept> _pictures = [];
    private static readonly HashSet<PortraitLook> _inWork = [];
    private static SynchronizationContext _mainThread;
    private static long _bytes;

    private sealed class Kept(SKImage picture)
    {
        public readonly SKImage Picture = picture;
        public int LastFrame = Time.Frame;
    }

    /// <summary>Grows with every picture that is finished.</summary>
    public static int Revision { get; private set; }

    /// <returns>Only the sky as long as the creature isn't drawn.</returns>
    public static SKImage Find(PortraitLook look)
    {
        if (_pictures.TryGetValue(look, out var kept))
        {
            kept.LastFrame = Time.Frame;
            return kept.Picture;
        }
        // What a closed host began will never come home.
        if (_mainThread != SynchronizationContext.Current)
        {
            _mainThread = SynchronizationContext.Current;
            _inWork.Clear();
        }
        if (_inWork.Count < MostAtOnce && look.Subject.HasFigure && _inWork.Add(look))
        {
            Draw(look);
        }
        var sky = look with { Subject = look.Subject.SkyAlone, FaceRight = false };
        return sky == look ? Keep(look, PortraitPainter.Draw(null, look)) : Find(sky);
    }

    private static async void Draw(PortraitLook look)
    {
        SKImage picture = null;
        try
        {
            picture = await look.Subject.Draw(look);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, "A portrait can't be drawn");
        }
        _inWork.Remove(look);
        Keep(look, picture ?? PortraitPainter.Draw(null, look));
    }

    private static SKImage Keep(PortraitLook look, SKImage picture)
    {
        _pictures[look] = new(picture);
        Revision++;
        _bytes += BytesOf(look);
        if (_bytes > MostBytes)
        {
            ForgetOldest();
        }
        return picture;
    }

    /// <summary>Half of them, so that it is seldom done. What is on the screen stays.</summary>
    private static void ForgetOldest()
    {
        foreach (var (look, kept) in _pictures.Where(pair => pair.Value.LastFrame < Time.Frame - 1).OrderBy(pair => pair.Value.LastFrame).ToList())
        {
            if (_bytes < MostBytes / 2)
            {
                return;
            }
            _pictures.Remove(look);
            _bytes -= BytesOf(look);
            kept.Picture.Dispose();
        }
    }

    private static long BytesOf(PortraitLook look) => (long)look.Size * look.Size * BytesAPixel;
}

using System;
using System.Threading;
using SkiaSharp;

namespace Engine;

/// <summary>The picture of the screen in memory. Large parts of it are drawn in strips, by several processors at once.</summary>
internal sealed class KeptScreen : IThreadPoolWorkItem, IDisposable
{
    private const int Strips = 8, MostHelpers = 3;

    /// <summary>In pixels. Smaller ones, such as all of a small window, are quick enough without the memory and work that sharing needs.</summary>
    private const int SmallestShared = 1_000_000;

    private readonly SKBitmap picture;
    private readonly SKCanvas[] canvases = new SKCanvas[Strips];
    private readonly SKPictureRecorder recorder = new();
    private SKPicture? drawing;
    private SKRectI part;
    private int taken = Strips, finished;

    public KeptScreen(int width, int height)
    {
        picture = new(new SKImageInfo(width, height));
        Pixels = picture.PeekPixels();
        for (int i = 0; i < Strips; i++)
        {
            canvases[i] = new(picture);
        }
    }

    public SKPixmap Pixels { get; }

    public bool IsOf(int width, int height) => (picture.Width, picture.Height) == (width, height);

    /// <summary>Where to draw a part, until <see cref="End"/>.</summary>
    public SKCanvas Begin(SKRectI next)
    {
        part = next;
        return part.Width * part.Height < SmallestShared ? canvases[0] : recorder.BeginRecording(SKRect.Create(picture.Width, picture.Height));
    }

    public void End()
    {
        if (part.Width * part.Height < SmallestShared)
        {
            return;
        }
        using (drawing = recorder.EndRecording())
        {
            finished = 0;
            // From here on helpers find work, also those that come too late for the part before.
            Volatile.Write(ref taken, 0);
            for (int i = Math.Min(MostHelpers, Environment.ProcessorCount - 1); i > 0; i--)
            {
                ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
            }
            DrawStrips();
            for (var wait = new SpinWait(); Volatile.Read(ref finished) < Strips;)
            {
                wait.SpinOnce(sleep1Threshold: -1);
            }
        }
    }

    void IThreadPoolWorkItem.Execute() => DrawStrips();

    private void DrawStrips()
    {
        for (int strip; (strip = Interlocked.Increment(ref taken) - 1) < Strips; Interlocked.Increment(ref finished))
        {
            var canvas = canvases[strip];
            int whole = canvas.Save();
            canvas.ClipRect(new(part.Left, part.Top + part.Height * strip / Strips, part.Right, part.Top + part.Height * (strip + 1) / Strips));
            canvas.DrawPicture(drawing);
            canvas.RestoreToCount(whole);
        }
    }

    public SKImage Snapshot() => SKImage.FromBitmap(picture);

    public void Dispose()
    {
        foreach (var canvas in canvases)
        {
            canvas.Dispose();
        }
        recorder.Dispose();
        Pixels.Dispose();
        picture.Dispose();
    }
}

using System;
using System.Threading.Tasks;
using SkiaSharp;

namespace Engine;

/// <summary>The pictures of a moving picture, one after the other and round again.</summary>
internal sealed class Movie
{
    private readonly SKCodec codec;
    private readonly SKCodecFrameInfo[] frames;
    private readonly SKBitmap canvas;
    private int at = -1;

    private Movie(SKCodec codec)
    {
        this.codec = codec;
        frames = codec.FrameInfo;
        canvas = new(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
    }

    /// <summary>Null for anything that doesn't move.</summary>
    public static Movie? Open(byte[] file)
    {
        var codec = SKCodec.Create(SKData.CreateCopy(file));
        return codec?.FrameCount > 1 ? new(codec) : null;
    }

    /// <summary>Seconds for which the picture that was read last is shown.</summary>
    public double LastDuration { get; private set; }

    public bool IsAtEnd => at == frames.Length - 1;

    public SKImage Read()
    {
        at = (at + 1) % frames.Length;
        // Most pictures only tell what is new since the one before.
        var options = new SKCodecOptions(at, frames[at].RequiredFrame < 0 ? -1 : at - 1);
        codec.GetPixels(canvas.Info, canvas.GetPixels(), options);
        LastDuration = Math.Max(frames[at].Duration, 10) / 1000.0;
        return SKImage.FromPixelCopy(canvas.Info, canvas.GetPixels(), canvas.RowBytes);
    }

    /// <param name="after">The reading that still runs.</param>
    public void Dispose(Task<SKImage>? after)
    {
        if (after is null)
        {
            Free();
        }
        else
        {
            after.ContinueWith(task =>
            {
                if (task.IsCompletedSuccessfully)
                {
                    task.Result.Dispose();
                }
                Free();
            }, TaskScheduler.Default);
        }

        void Free()
        {
            canvas.Dispose();
            codec.Dispose();
        }
    }
}

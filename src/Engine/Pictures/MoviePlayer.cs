using System;
using System.Threading.Tasks;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a moving picture, an animated WebP, on an image. Pictures are read beside the game, one ahead.</summary>
public class MoviePlayer : Component
{
    private Movie? movie;
    private Task<SKImage>? next;
    private RenderTexture? shown;
    private double due;

    /// <summary>Path in the content folder.</summary>
    public string Source { get; set; } = "";

    /// <summary>Where it is shown.</summary>
    public RawImage? Screen { get; set; }

    public bool Loop { get; set; } = true;

    public bool IsPrepared { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The first picture is there.</summary>
    public Listeners Prepared { get; } = new();

    /// <summary>Begins to read, and tells <see cref="Prepared"/> when it can play.</summary>
    public void Prepare()
    {
        if (movie is not null)
        {
            return;
        }
        if (Content.ReadBytes(Source) is not { } file || Movie.Open(file) is not { } found)
        {
            EngineLog.Warning($"There is no moving picture \"{Source}\".");
            return;
        }
        movie = found;
        next = Task.Run(movie.Read);
    }

    public void Play()
    {
        Prepare();
        (IsPlaying, due) = (true, 0);
    }

    public void Stop() => IsPlaying = false;

    protected override void Update()
    {
        // Time also passes while the next picture is still being read.
        if (IsPlaying)
        {
            due -= Time.UnscaledDelta;
        }
        if (next is not { IsCompletedSuccessfully: true } || movie is null)
        {
            return;
        }
        if (!IsPrepared)
        {
            IsPrepared = true;
            Prepared.Invoke();
        }
        if (!IsPlaying || due > 0)
        {
            return;
        }
        Show();
        // After a long stall it goes on from here instead of running after the time.
        due = Math.Max(due, 0) + movie.LastDuration;
        if (movie.IsAtEnd && !Loop)
        {
            IsPlaying = false;
        }
        next = Task.Run(movie.Read);
    }

    private void Show()
    {
        using var picture = next!.Result;
        shown ??= new(picture.Width, picture.Height, Source);
        shown.Draw(canvas => canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default));
        if (Screen.OrNull() is { } screen)
        {
            screen.Texture = shown;
        }
    }

    protected override void Destroyed()
    {
        shown?.Dispose();
        movie?.Dispose(after: next);
    }
}

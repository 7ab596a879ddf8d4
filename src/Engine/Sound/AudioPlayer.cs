using System;

namespace Engine;

/// <summary>Plays one sound at a time. A pool of them plays many.</summary>
public class AudioPlayer : Component
{
    private IVoice? voice;
    private AudioClip? clip;
    private float volume = 1;
    private bool isPaused;

    /// <summary>Another clip ends the sound that plays.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
            {
                return;
            }
            Stop();
            clip = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            if (voice is not null)
            {
                voice.Gain = volume;
            }
        }
    }

    /// <summary>Whether it begins again at its end. Switched off while it plays, the sound ends with its present round.</summary>
    public bool Loop { get; set; }

    /// <summary>A paused sound doesn't play.</summary>
    public bool IsPlaying => voice is not null && !isPaused;

    public bool IsPaused => voice is not null && isPaused;

    /// <summary>From the beginning.</summary>
    public void Play()
    {
        Stop();
        if (clip is null || !IsRunning)
        {
            return;
        }
        voice = Host.Current!.NewVoice(clip);
        voice.Gain = volume;
        voice.Continue(Loop);
    }

    public void Pause() => SetPaused(true);

    /// <summary>Goes on where <see cref="Pause"/> stopped it.</summary>
    public void Resume() => SetPaused(false);

    public void Stop()
    {
        voice?.Dispose();
        (voice, isPaused) = (null, false);
    }

    private void SetPaused(bool paused)
    {
        if (voice is null || isPaused == paused)
        {
            return;
        }
        isPaused = paused;
        voice.IsPaused = paused;
    }

    protected override void Update()
    {
        if (IsPlaying && !voice!.Continue(Loop))
        {
            Stop();
        }
    }

    protected override void Disabled() => Stop();
}

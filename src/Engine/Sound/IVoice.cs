using System;

namespace Engine;

/// <summary>One sound on its way to the ear.</summary>
internal interface IVoice : IDisposable
{
    float Gain { set; }

    bool IsPaused { set; }

    /// <summary>Called once a frame while the sound isn't paused; false when it is over.</summary>
    bool Continue(bool loop);
}

/// <summary>Where no sound can be heard, sounds still take their time.</summary>
internal sealed class SilentVoice(AudioClip clip) : IVoice
{
    private double at;

    public float Gain { set { } }

    public bool IsPaused { set { } }

    public bool Continue(bool loop)
    {
        at += Time.UnscaledDelta;
        if (loop)
        {
            at %= Math.Max(clip.Seconds, .001);
        }
        return at < clip.Seconds;
    }

    public void Dispose() { }
}

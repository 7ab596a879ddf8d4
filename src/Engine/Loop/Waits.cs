using System;

namespace Engine;

/// <summary>What a routine can yield to go on later. A routine may also yield null (the next frame), a routine, an iterator or a task.</summary>
public interface IWait
{
    /// <summary>Asked once a frame, first in the frame after the yield.</summary>
    bool KeepWaiting { get; }
}

/// <summary>Scaled seconds. A time scale of 0 stops it.</summary>
public sealed class WaitSeconds(double seconds) : IWait
{
    private readonly double end = Time.Now + seconds;

    public bool KeepWaiting => Time.Now < end;
}

public sealed class WaitRealSeconds(double seconds) : IWait
{
    private readonly double end = Time.RealNow + seconds;

    public bool KeepWaiting => Time.RealNow < end;
}

public sealed class WaitFrames(int frames) : IWait
{
    private readonly int end = Time.Frame + frames;

    public bool KeepWaiting => Time.Frame < end;
}

public sealed class WaitUntil(Func<bool> condition) : IWait
{
    public bool KeepWaiting => !condition();
}

/// <summary>After layout and drawing of the frame in which it was yielded.</summary>
public sealed class EndOfFrame : IWait
{
    public static readonly EndOfFrame Wait = new();

    private EndOfFrame() { }

    public bool KeepWaiting => false;
}

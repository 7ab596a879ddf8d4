using System;
using Engine;

namespace Mobu.Playthrough;

/// <summary>The date moves with the frames, for the player and the services alike.</summary>
internal sealed class Clock : IDisposable
{
    public Clock() => Time.Provider = new SteppedClock(DateTimeOffset.UtcNow);

    public void Dispose() => Time.Provider = TimeProvider.System;
}

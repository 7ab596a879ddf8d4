using System;

namespace Engine;

/// <summary>The cameras of this machine.</summary>
public interface ICameras
{
    int Count { get; }

    /// <summary>Starts the first one, in a size near the wanted one.</summary>
    ICameraFeed Open(int width, int height, int picturesPerSecond);
}

/// <summary>A camera that runs until it is disposed.</summary>
public interface ICameraFeed : IDisposable
{
    /// <summary>The newest picture; none before the player has allowed it.</summary>
    Texture? Picture { get; }

    /// <summary>Takes a new picture if there is one.</summary>
    bool Refresh();
}

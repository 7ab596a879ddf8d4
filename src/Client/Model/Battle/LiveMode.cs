namespace Mobu;

/// <summary>Where a battle on the screen comes from.</summary>
public enum LiveMode
{
    Live,
    Replay,
    LiveView,
}

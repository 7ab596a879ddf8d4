namespace UIManagement;

/// <summary>How a view comes to the screen.</summary>
/// <param name="Queue">What it does to the views that are open.</param>
/// <param name="Shade">How dark it makes what lies behind it, up to 1.</param>
/// <param name="TapCloses">A press beside it closes it.</param>
public sealed record Opening(LayerType Layer, LayerQueueType Queue = LayerQueueType.Normal, float Shade = 0, bool TapCloses = false)
{
    /// <summary>Before the views that are open.</summary>
    public static readonly Opening Popup = new(LayerType.Popup, Shade: .8f);

    /// <summary>A whole screen, in front of which everything else sleeps.</summary>
    public static readonly Opening Screen = new(LayerType.Panel, LayerQueueType.FreezeAllOthers);
}

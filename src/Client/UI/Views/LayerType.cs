namespace UIManagement;

/// <summary>The sheets on which views lie, from the lowest to the highest.</summary>
public enum LayerType
{
    None = -1,
    Background,
    Panel,
    Popup,
    Sytem,
    Loading,
    Broadcast,
    Toast,
    Count,
}

/// <summary>What a view that opens does to those that are open.</summary>
public enum LayerQueueType
{
    None = -1,
    Normal,
    HidePrevious,
    HideAll,
    FreezeLayer,
    FreezeAllOthers,
}

public enum ViewTransitionType
{
    None,
    Active,
    FadeIn,
    ScaleIn,
    Deactivate,
    FadeOut,
    ScaleOut,
    Count,
}

/// <summary>What becomes of a view when its transition has ended.</summary>
public enum AfterViewTransitionBehaviour
{
    Show,
    Hide,
    HideAndDestroy,
}

/// <summary>What just happened to a view.</summary>
public enum UIMotion
{
    Shown,
    Hidden,
}

public enum BGType
{
    /// <summary>The background layer's own sheet.</summary>
    Single,

    /// <summary>A view of its own, opened by its name.</summary>
    Prefab,
}

namespace Mobu.UITransition;

/// <summary>How an element plays a row of a sheet.</summary>
public enum UITransitionElementType
{
    Single,
    GroupAsc,
    GroupDesc,

    /// <summary>Cells of a list, line by line.</summary>
    DynamicScrollerAsc,
    DynamicScrollerDesc,

    /// <summary>A figure.</summary>
    SinglePexil,
}

/// <summary>What moves when, in a transition that is written as a sheet.</summary>
public class UITransitionSheetRow
{
    /// <summary>Of the element's object below the root.</summary>
    public string path;
    public string animName;
    public UITransitionElementType type;

    /// <summary>In seconds since the sheet began.</summary>
    public float startTime;

    /// <summary>From one child of a group to the next.</summary>
    public float delayPerChild;
    public float timeScale = 1;
    public bool includeInactive;
}

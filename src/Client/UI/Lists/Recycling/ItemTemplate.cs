using System;

namespace Core.UIScrollView;

/// <summary>What has to be done again.</summary>
[Flags]
public enum RebuildType
{
    None = 0,
    DataSource = 1,
    ItemVisibility = 2,
    All = -1,
}

/// <summary>How the cells of one kind look.</summary>
public class ItemTemplate
{
    public string id;
    public ScrollViewItem view;
}

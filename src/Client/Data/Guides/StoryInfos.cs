using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>A story that plays between two nodes of the map.</summary>
public sealed class StoryInfo : IItemRef
{
    public string id;
    public string itemId;
    public string page;
    public int beginNodeId;
    public int endNodeId;

    public string ItemId => itemId;
}

public sealed class StoryInfos : DataList<StoryInfo>;

/// <summary>Who says what in one step of a story. Names and avatars are parted by commas.</summary>
public sealed class StoryStepInfo
{
    public string storyId;
    public string leftNames;
    public string leftAvatars;
    public string leftMessage;
    public string midMessage;
    public string rightNames;
    public string rightAvatars;
    public string rightMessage;
    public string background;
}

public sealed class StoryStepInfos : DataList<StoryStepInfo>;

public static class StoryStepInfoExt
{
    public static List<string> GetLeftAvatars(this StoryStepInfo step) => Addresses(step.leftAvatars);

    public static List<string> GetRightAvatars(this StoryStepInfo step) => Addresses(step.rightAvatars);

    private static List<string> Addresses(string avatars) =>
        string.IsNullOrEmpty(avatars) ? [] : avatars.Split(',').Select(avatar => $"tutorial/{avatar}.png").ToList();
}

using System.Collections.Generic;
using Plenk.Codec;

namespace Tovren.State;

/// <summary>A kind of battle action that the settings describe and no class does.</summary>
public sealed class DynamicActionInfo
{
    public uint tag;
    public int actions1Tag;
    public int actions2Tag;
    public int actions3Tag;
    public int actions4Tag;
    public int actions5Tag;

    /// <summary>By the tags of its fields.</summary>
    public Dictionary<uint, WireType> wireTypes = [];
}

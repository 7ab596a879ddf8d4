using System.Collections.Generic;

namespace Brelvane.MobuMixer;

/// <summary>One decoded gene. Of each list of three the first value shows, the others are inherited.</summary>
public sealed class MobuBodyStructure
{
    public CharacterClass @class;
    public List<int> body = [0, 0, 0];
    public int bodySkin;
    public int contribution;
    public List<int> primaryColors = [0, 0, 0];
    public List<int> secondaryColors = [0, 0, 0];
    public Dictionary<MobuPartType, MobuPartStructure> parts = [];
}

public sealed class MobuPartStructure
{
    public int stageCap = 2;

    /// <summary>0 for a part as it was born, 1 for a grown one.</summary>
    public int stage;

    public int reservation;
    public bool skinInheritAbility;
    public int skin;
    public List<MobuPartGroupStructure> groups = [];
}

public sealed class MobuPartGroupStructure
{
    public CharacterClass @class;
    public int value;
}

using System.Collections.Generic;

namespace Mobu.Pack;

/// <summary>What a foe of the adventure can do: a card with the moment and the target that it is made for.</summary>
public sealed class ChimeraMoveInfo : BaseCardInfo
{
    public string? chimeraId;
    public int hp;
    public int phase;
    public int order;
    public string? intent;
    public string? aim;
    public List<string> attributes = [];
}

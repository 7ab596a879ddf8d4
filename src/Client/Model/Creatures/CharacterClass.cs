using System;

namespace Tovren.Common;

public sealed partial class CharacterClass
{
    public string Name => CaseName;

    /// <summary>The client numbers the classes in another way, so this goes by name.</summary>
    public Mobu.MobuClass MobuClass => Enum.TryParse(Name, out Mobu.MobuClass value) ? value : Mobu.MobuClass.None;

    public override string ToString() => Name;
}

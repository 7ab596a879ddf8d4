/*
 * Names a body slot by its case in lower case, also as text.
 */
namespace Tovren.Common;

public sealed partial class MobuPartType
{
    public string Name => CaseName.ToLowerInvariant();

    public override string ToString() => Name;
}

using Engine;

namespace Mobu;

/// <summary>A row in which each one lies above the next, so that its number can be read however close they stand.</summary>
public sealed class MarkRow : RowLayout
{
    protected override void FindChildren()
    {
        base.FindChildren();
        Children.Reverse();
    }
}

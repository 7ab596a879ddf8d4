using Engine;

namespace Mobu;

/// <summary>A row whose last child comes first.</summary>
public class MyHorizontalLayoutGroup : RowLayout
{
    protected override void FindChildren()
    {
        base.FindChildren();
        Children.Reverse();
    }
}

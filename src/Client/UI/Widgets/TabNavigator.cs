using System.Numerics;
using Engine;

/// <summary>Lets the Tab key go down a form, and up with Shift, whatever the order of its fields in the tree.</summary>
public class TabNavigator : Component, IKeyUser
{
    public bool Uses(Key key)
    {
        if (key != Key.Tab)
        {
            return false;
        }
        Selection.Move(Selection.Current, Input.Shift ? Vector2.UnitY : -Vector2.UnitY);
        return true;
    }
}

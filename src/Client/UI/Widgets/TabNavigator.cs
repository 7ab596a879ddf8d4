using System.Numerics;
using Engine;

/// <summary>Lets the Tab key go down a form, and up with Shift, whatever the order of its fields in the tree.</summary>
public class TabNavigator : Component
{
    private SceneObject _selected;

    protected override void Update()
    {
        if (Input.IsPressed(Key.Tab) && !_selected.IsMissing() && !Selection.Move(_selected, Input.Shift ? Vector2.UnitY : -Vector2.UnitY))
        {
            Selection.Set(_selected);
        }
        _selected = Selection.Current;
    }
}

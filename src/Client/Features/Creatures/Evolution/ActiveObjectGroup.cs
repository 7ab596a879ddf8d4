using System.Collections.Generic;
using Engine;

namespace Home.UpgradeMobu;

/// <summary>Switches between two faces of a screen.</summary>
public class ActiveObjectGroup : Component
{
    public List<ActiveObject> objects = [];

    /// <param name="reverse">Shows what is hidden otherwise.</param>
    public void Execute(bool reverse) => objects.ForEach(entry => entry.obj.SafeActive(entry.active != reverse));
}

public class ActiveObject
{
    public SceneObject obj;
    public bool active = true;
}

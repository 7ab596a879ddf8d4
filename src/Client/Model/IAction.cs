using System.Collections.Generic;
using Plenk.Collections;
using Plenk.State;

namespace Tovren.State;

/// <summary>A node of the tree that tells what happens in a battle.</summary>
public class IAction(Place place = default) : StateNode(place)
{
    /// <summary>Adds the children in playing order.</summary>
    protected virtual void AddChildren(List<IState> list) { }

    protected static void AddAll<T>(List<IState> list, Vector<T> children) { }
}

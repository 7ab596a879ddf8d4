/*
 * Plays an action by walking its children depth first and handing each battle action found to
 * PlayLists.
 */
#nullable enable
using System.Collections.Generic;
using System.Threading.Tasks;
using Plenk.State;
using Tovren.State;

namespace Mobu;

/// <summary>For the kinds of action without a picture of their own: plays what they hold, list by list.</summary>
public sealed class PlainProcessor : StateProcessor
{
    private IAction record = null!;

    internal override IAction Record => record;

    internal override Task PlayRecord(IAction action)
    {
        record = action;
        return PlayAll(action.GetChildren());
    }

    /// <summary>
    /// Stops at a battle action, whose own content is left to PlayLists, and goes into single
    /// records and hits. Each step is awaited, so both actions in a hit end before the next sibling
    /// starts. Other states are passed over.
    /// </summary>
    private async Task PlayAll(List<IState> children)
    {
        foreach (var child in children)
        {
            switch (child)
            {
                case BattleAction action:
                    await PlayLists([action]);
                    break;
                case IAction single:
                    await PlayAll(single.GetChildren());
                    break;
                case Hit hit:
                    await PlayAll(IAction.Children(hit));
                    break;
            }
        }
    }
}

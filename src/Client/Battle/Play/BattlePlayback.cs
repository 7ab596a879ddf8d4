#nullable enable
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Plenk.Collections;
using Plenk.State;
using Tovren.State;

namespace Mobu;

/// <summary>
/// Plays the actions of a battle: changes go into the state at once, all else is shown by the processor of its kind.
/// Whatever goes wrong with a picture, every change arrives, once and in the order of the tree.
/// </summary>
public sealed class BattlePlayback(BattleController controller)
{
    private static readonly Dictionary<Type, Type> Processors = FindProcessors();

    private const double LongestFall = 3;

    private readonly HashSet<IState> applied = [];

    /// <summary>The action that was taken from the queue, while it plays.</summary>
    public BattleAction? Root { get; private set; }

    public bool IsBusy => Root != null;

    /// <summary>When the last card was played to its end, in battle time.</summary>
    public double LastCardPlayed { get; private set; } = double.MinValue;

    /// <summary>All must agree before the next action is taken from the queue.</summary>
    public List<Func<BattleAction, bool>> Gates { get; } = [];

    public event Action<BattleAction>? RootStarted;

    /// <summary>Before the wait that follows the action.</summary>
    public event Action<BattleAction>? RootEnded;

    public event Action<BattleAction>? ActionEnded;

    public bool IsAllowed(BattleAction action) => Gates.TrueForAll(gate => gate(action));

    /// <summary>Plays an action of the queue with all below it.</summary>
    public async Task Play(BattleAction action)
    {
        Root = action;
        Tell(RootStarted, action);
        await Play(action, null);
        if (controller.battleState.Winner.IsSome)
        {
            // The last blow is seen to its end before the result comes.
            await controller.clock.Until(() => !controller.views.IsAnyoneFalling, LongestFall, "the last fall");
        }
        if (action.CardPlayVariant != null)
        {
            LastCardPlayed = Time.Now;
        }
        applied.Clear();
        Root = null;
    }

    public async Task PlayLists(StateProcessor owner, params Vector<BattleAction>[] lists)
    {
        foreach (var list in lists)
        {
            controller.casting.MakeRoomFor(list);
            foreach (var action in list)
            {
                owner.delayFinish = Math.Max(owner.delayFinish, await Play(action, owner.Record));
            }
        }
    }

    /// <summary>Applies all changes of an action without any picture, as for who comes late.</summary>
    public void Replay(BattleAction action)
    {
        foreach (var node in action.GetChildrenActions())
        {
            Apply(node);
        }
    }

    /// <returns>The seconds that the action around this one has to wait at least.</returns>
    private async Task<float> Play(BattleAction action, IAction? parent)
    {
        var record = action.VariantAction;
        Link(action, record, parent);
        if (Apply(record))
        {
            End(action);
            return 0;
        }
        var processor = Processors.TryGetValue(record.GetType(), out var type)
            ? (StateProcessor)Activator.CreateInstance(type)!
            : new PlainProcessor();
        processor.controller = controller;
        try
        {
            await processor.PlayRecord(record);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"{action.CaseName} can't be shown");
            Replay(action);
        }
        End(action);
        await controller.clock.Wait(processor.delayFinish);
        return processor.delayFinishParent;
    }

    private void End(BattleAction action)
    {
        Tell(ActionEnded, action);
        if (action == Root)
        {
            Tell(RootEnded, action);
        }
    }

    private static void Tell(Action<BattleAction>? listeners, BattleAction action) => Core.CallQueue.Guard(() => listeners?.Invoke(action));

    /// <summary>Links lead from record to record; each knows the message that brought it.</summary>
    private static void Link(BattleAction action, IAction record, IAction? parent)
    {
        record.parent = parent;
        record.ActionMessage = parent?.ActionMessage ?? action.ActionMessage;
        record.MessageIndex = parent?.MessageIndex ?? action.MessageIndex;
        record.ActionIndex = parent?.ActionIndex ?? action.ActionIndex;
    }

    /// <returns>False when the node is no change of the state.</returns>
    private bool Apply(IState node)
    {
        var isChange = StateChanges.IsChange(node);
        if (isChange && applied.Add(node))
        {
            StateChanges.Apply(controller.battleState, node, e => EngineLog.Exception(e, "A change of the battle can't be applied"));
        }
        return isChange;
    }

    private static Dictionary<Type, Type> FindProcessors() => typeof(StateProcessor).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: false, BaseType.IsGenericType: true } && type.BaseType.GetGenericTypeDefinition() == typeof(StateProcessor<>))
        .ToDictionary(type => type.BaseType!.GetGenericArguments()[0]);
}

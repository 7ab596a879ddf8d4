using System;
using System.Collections.Generic;
using Plenk.Collections;
using Plenk.State;

namespace Tovren.State;

/// <summary>
/// A node of the tree that tells what happens in a battle. Playing an action links it to its parent; before that
/// every node is a root.
/// </summary>
public class IAction(Place place = default) : StateNode(place)
{
    /// <summary>The message that brought the root action.</summary>
    public ActionMessage ActionMessage;
    public uint MessageIndex;

    /// <summary>The number of the root action in the battle.</summary>
    public int ActionIndex;

    /// <summary>The node and all below it, once asked for. Later changes of the tree do not show in it.</summary>
    public List<IState> childrenActions;

    public virtual IAction parent { get; set; }

    public bool isRoot => parent == null;

    public int AncientCount
    {
        get
        {
            int count = 0;
            for (var node = parent; node != null; node = node.parent)
            {
                count++;
            }
            return count;
        }
    }

    public IAction GetRootParent()
    {
        var root = this;
        while (root.parent != null)
        {
            root = root.parent;
        }
        return root;
    }

    /// <summary>The nearest ancestor of exactly this class.</summary>
    public T GetParentOfType<T>() where T : IAction => (T)FirstParent(node => node.GetType() == typeof(T));

    public bool HasParentsOfType<T>() where T : IAction => GetParentOfType<T>() != null;

    /// <summary>The class of the nearest ancestor that has one of these classes.</summary>
    public Type FirstParentOfTypes(List<Type> types) => FirstParent(node => types.Contains(node.GetType()))?.GetType();

    private IAction FirstParent(Predicate<IAction> match)
    {
        var node = parent;
        while (node != null && !match(node))
        {
            node = node.parent;
        }
        return node;
    }

    /// <summary>The fighter and the card that this comes from; -1 and no text when there is no source.</summary>
    public (int FighterIndex, string CardUniqueId) GetSourceFighterIndexs()
    {
        if (GetParentOfType<Action.SkillCast>() is { SkillCasterIndex.IsSome: true } skill)
        {
            return ((int)skill.SkillCasterIndex.ValueOrDefault, skill.cardUniqueId);
        }
        if (GetParentOfType<Action.Attack>() is { } attack)
        {
            return ((int)attack.AttackerIndex, attack.cardUniqueId);
        }
        if (GetParentOfType<Action.PowerCast>() is { PowerCasterIndex.IsSome: true } power)
        {
            return ((int)power.PowerCasterIndex.ValueOrDefault, power.cardUniqueId);
        }
        return (-1, "");
    }

    /// <summary>The node and all below it, each before its own children, in playing order.</summary>
    public virtual List<IState> GetChildrenActions() => childrenActions ??= Walk();

    public static List<IState> GetChildrenActions(SingleAttack singleAttack) => singleAttack.Walk();
    public static List<IState> GetChildrenActions(SingleSkillCast singleSkillCast) => singleSkillCast.Walk();
    public static List<IState> GetChildrenActions(SinglePowerCast singlePowerCast) => singlePowerCast.Walk();

    public static List<IState> GetChildrenActions(Hit hit) => Walk(hit, Children(hit));

    /// <summary>What the node's own lists hold, list by list.</summary>
    public List<IState> GetChildren()
    {
        var list = new List<IState>();
        AddChildren(list);
        return list;
    }

    public static List<IState> Children(Hit hit) => [.. hit.BeforeHit, .. hit.Damage, .. hit.AfterHit];

    private List<IState> Walk() => Walk(this, GetChildren());

    private static List<IState> Walk(IState node, List<IState> children)
    {
        var list = new List<IState> { node };
        foreach (var child in children)
        {
            list.AddRange(child switch
            {
                Action action => action.GetChildrenActions(),
                IAction single => single.Walk(),
                Hit hit => GetChildrenActions(hit),
                _ => throw new InvalidOperationException($"{child.GetType()} is no part of the action tree."),
            });
        }
        return list;
    }

    protected virtual void AddChildren(List<IState> list) { }

    protected static void AddAll<T>(List<IState> list, Vector<T> children) where T : StateNode
    {
        if (children != null)
        {
            list.AddRange(children);
        }
    }
}

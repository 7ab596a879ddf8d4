using System.Collections.Generic;
using System.Globalization;
using Plenk.Builtins;
using Plenk.State;

namespace Tovren.State;

/// <summary>One thing that happens in a battle; its case tells what.</summary>
public sealed partial class Action
{
    // The union has a stamp of its own. Playing an action copies it onto the case.
    public new ActionMessage ActionMessage;
    public new uint MessageIndex;
    public new int ActionIndex;

    public IAction VariantAction => Variant as IAction;
    public DynamicAction DynamicActionVariant => Variant as DynamicAction;

    public static List<DynamicActionInfo> dynamicActionInfos => Mobu.HttpConstants.Current.battle.dynamicActions;

    /// <summary>Links lead from case to case, never through the unions between them.</summary>
    public override IAction parent
    {
        get => VariantAction.parent;
        set => VariantAction.parent = value is Action action ? action.VariantAction : value;
    }

    public override List<IState> GetChildrenActions() => VariantAction.GetChildrenActions();

    private static string TextOf(Option<uint> cardId) =>
        cardId.IsSome ? cardId.ValueOrDefault.ToString(CultureInfo.InvariantCulture) : "";

    public sealed partial class Attack
    {
        public string cardUniqueId => TextOf(CardId);
    }

    public sealed partial class SkillCast
    {
        public string cardUniqueId => TextOf(CardId);
    }

    public sealed partial class PowerCast
    {
        public string cardUniqueId => TextOf(CardId);
    }
}

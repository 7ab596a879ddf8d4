using System.Collections.Generic;
using System.Linq;
using Mobu;

namespace Tovren.State;

public sealed partial class CardState
{
    private const string Initial = "Initial";

    /// <summary>The names of what is special about the card now. The game data has an effect on the card's border for each.</summary>
    public List<string> vfxAttributes()
    {
        var battle = playerState?.battleState;
        (string Name, bool Applies)[] attributes =
        [
            ("Retain", battle != null && battle.IsCardKept(Info.Id)),
            ("Sleep", battle != null && fighterState != null && IsAsleep(battle)),
            (Initial, playerState?.castedCards.Count == 0 && IsInitial()),
            ("Exile", Info.AbilityType.PowerVariant != null),
            ("Banish", Banish),
            ("Retain", Retain),
            ("Ethereal", Ethereal),
            ("Disabled", Disabled != 0),
            ("Innate", Innate),
            ("Return", NoDiscard),
            ("Unstable", Unstable),
            ("Degrade", Degrade),
            ("Limit", Limit != 0),
            ("Halt", Halt),
        ];
        return attributes.Where(attribute => attribute.Applies).Select(attribute => attribute.Name).ToList();
    }

    private bool IsAsleep(BattleState battle) => battle.GetAllStatuses().Any(status =>
        status.AffectedFighterIndices.Contains((uint)battle.Fighters.IndexOf(fighterState)) && status.Info.statusCode == StatusCode.Sleep_Str);

    /// <summary>The card, or the charm on it, does more when it is the first that is played.</summary>
    private bool IsInitial()
    {
        var row = CardInfoDictionary.Find(abilityId);
        if (row == null)
        {
            return false;
        }
        var charm = Locators.DataSystem.Get<CharmInfos>().Get(Info.EnhanceCardId.ValueOrDefault);
        return row.refTooltips.Contains(Initial) || charm?.Item()?.refTooltips.Contains(Initial) == true;
    }
}

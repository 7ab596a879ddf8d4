/*
 * Builds a tooltip from a localized text whose placeholders are filled with the figures of one
 * player. The base class is asked first; only if it knows nothing is the running battle looked up,
 * a text key chosen by the type of the source, and a player picked. An empty list means there is
 * nothing to tell.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Knows the tooltips of the battle: both players, their energy and piles, and the buttons.</summary>
public class BattleTooltipProvider : TooltipProvider
{
    public override List<string> RequestTooltipFunction(TooltipSource source)
    {
        if (base.RequestTooltipFunction(source) is { Count: > 0 } known)
        {
            return known;
        }
        if (Scenes.Find<BattleController>() is not { battleState: { } state } controller)
        {
            return [];
        }
        // The first matching arm wins, and the ranges rest on the order of the values in
        // TooltipType. For a watcher, MainUser loses its prefix and becomes
        // Tooltip/tooltip.battle.User.
        var text = I2L.SafeGet(source.type switch
        {
            TooltipType.MainMana or TooltipType.EnemyMana => "",
            TooltipType.LunarTribute => "Tooltip/tooltip_battle_LunarTribute",
            TooltipType.ShareButton => "Tooltip/tooltip_share_replay",
            // Who only watches is on neither side.
            >= TooltipType.MainUser and <= TooltipType.EnemyMana when !controller.rules.Plays => "Tooltip/tooltip.battle." + $"{source.type}".Replace("Main", "").Replace("Enemy", ""),
            _ => "Tooltip/tooltip.battle." + source.type,
        });
        if (string.IsNullOrEmpty(text))
        {
            return [];
        }
        // Teams are 0 and 1, so 1 - mainViewTeam is the other side. Types outside the enemy range,
        // buttons included, take the viewed side.
        var player = state.Players[source.type is >= TooltipType.EnemyUser and <= TooltipType.EnemyMana ? 1 - controller.mainViewTeam : controller.mainViewTeam];
        return
        [
            text.Replace("{name}", TextTags.Escape(player.Info.Name))
                .Replace("{Energy}", $"{player.Energy}")
                .Replace("{CardsInHandSize}", $"{player.CardsInHandSize}")
                .Replace("{DrawPileSize}", $"{player.DrawPileSize}")
                .Replace("{DiscardPileSize}", $"{player.DiscardPileSize}")
                .Replace("{BanishPileSize}", $"{player.BanishPileSize}"),
        ];
    }
}

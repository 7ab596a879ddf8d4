using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Mobu.Evolution;
using UIManagement;

namespace Mobu;

/// <summary>What screens ask of the game data about creatures.</summary>
public static partial class Utils
{
    public static string GetStarterMobuRole(long mobuId, int bodyStage) => string.Create(CultureInfo.InvariantCulture, $"role_{mobuId}_{bodyStage:00}");

    /// <summary>How many points each class has for charms: the more parts of a class, the more.</summary>
    public static Dictionary<MobuClass, int> GetPotentialPoint(MobuClass bodyClass, List<MobuClass> partClasses)
    {
        var rows = Locators.DataSystem.Get<PotentialPointInfos>();
        var points = partClasses.GroupBy(partClass => partClass).ToDictionary(group => group.Key, group => rows.GetFromPureness(group.Count()).total);
        points[bodyClass] = points.SafeGet(bodyClass) + HttpConstants.Current.common.bodyPotentialPoint;
        return points;
    }

    /// <summary>How many the player has of the item that a tutorial is about.</summary>
    public static int GetTutorialQuantity(string tutorialId) =>
        Locators.DataSystem.Get<TutorialInfos>().Get(tutorialId) is { } tutorial ? GameServerAPI.UserItems.GetQuantity(tutorial.itemId) : 0;

    /// <summary>The address of a tag's picture.</summary>
    public static string GetTagSpriteName(string tag, bool iconOnly = false) => $"collectible-tag/{tag}{(iconOnly ? "_icon_only" : "")}";

    public static string GetChimeraTeamName(int teamId) =>
        Locators.DataSystem.Get<ChimeraTeamInfos>().Get(teamId) is { } team
            ? I2L.SafeGet("Chimera/chimera_team.name." + team.name, "")
            : "";

    /// <summary>Lets the player evolve a creature, here or on its page in the browser.</summary>
    public static void ShowMobuEvolution(BaseMobuData mobu, Action callback = null)
    {
        var env = HttpConstants.Current;
        if (MobuTypeUtils.IsKavri(mobu.mobuType) && !env.common.enableEvolutionNFT)
        {
            Platform.OpenAddress(env.mxp.urlEvolveMobu.Replace("{id}", mobu.id.ToString(CultureInfo.InvariantCulture)));
            return;
        }
        UIManager.Open(UINames.Home.MobuEvolution, new MobuEvolution.ViewData(mobu.PackedId, MobuTypeUtils.IsStarter(mobu.mobuType), callback));
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Brelvane.MobuMixer;
using Core;

namespace Mobu.Simulation;

/// <summary>Makes the creatures whose cards are tried out. They take the place of those of the battle before.</summary>
internal static class TestTeams
{
    /// <summary>One team is used again and again: a player can't have many.</summary>
    private const string Name = "Simulation";

    /// <param name="abilities">The six cards of each creature, in any order.</param>
    /// <returns>Null when the server gives no creatures away.</returns>
    public static async Task<TeamData> Create(params List<string>[] abilities)
    {
        var team = GameServerAPI.TeamsState.Items.FirstOrDefault(known => known.name == Name) ?? new() { name = Name };
        var earlier = team.fighters;
        team.fighters = [];
        foreach (var (index, cards) in abilities.Index())
        {
            if (await Locator<GameAPIService>.Instance.CreateMobu(Genes(cards), earlier.ElementAtOrDefault(index)?.id) is not { } born)
            {
                return null;
            }
            var member = TeamMemberData.Clone(born);
            member.position = team.fighters.Count;
            team.fighters.Add(member);
        }
        var (saved, _) = await GameServerAPI.DispatchAsync<TeamData>(team.id == 0 ? FluxActions.CreateTeam(team) : FluxActions.UpdateTeam(team));
        return saved;
    }

    /// <summary>Gives each creature a rune that it can wear.</summary>
    public static async Task EquipRunes(TeamData team)
    {
        var season = SeasonService.instance.GetRecentSeason();
        foreach (var creature in team.fighters)
        {
            var fitting = Locators.DataSystem.Get<RuneInfos>()
                .Where(rune => (rune.IsNonSeason() || rune.seasonId == season?.id) && (rune.@class == MobuClass.None || rune.@class == creature.@class)).ToList();
            if (fitting.Count == 0)
            {
                continue;
            }
            var rune = fitting[Random.Shared.Next(fitting.Count)].itemId;
            await GameServerAPI.DispatchAsync(FluxActions.UnlockOneItemForTest(rune, 1));
            await GameServerAPI.DispatchAsync(FluxActions.UpsertMobuConfig(creature.PackedId, new(creature) { runes = [rune] }));
        }
    }

    private static string Genes(List<string> cards)
    {
        var parts = cards.ToDictionary(card => Enum.Parse<MobuPartType>(card.Split('-')[1]), card => GeneText.PartOfId(card));
        return GeneText.Encode(new() { @class = parts.Values.First().groups[0].@class, parts = parts });
    }
}

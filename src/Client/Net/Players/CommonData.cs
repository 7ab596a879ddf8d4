using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Choices, favourites and marks of the player.</summary>
public class CommonData
{
    public bool esportMode;
    public int currentTeam;
    public int roguelikeTeamId;
    public int roguelikeLastPlayedUniqueId;
    public List<int> favTeams = [];
    public List<long> favMobus = [];

    /// <summary>Ids of items.</summary>
    public List<string> favStickers = [];
    public AbilityCardFilterParams cardFilterParam = new();
    public RuneFilterParams runeFilterParam = new();
    public CharmFilterParams charmFilterParam = new();
    public SortParams mobuSortParam = new();

    /// <summary>The player asked to delete the account; the next login offers to keep it.</summary>
    public bool deleting;
    public long deleteRequestedAt;
    public bool hasViewedGauntletBuff;
    public bool hasViewedMorphedDetail;
    public string lastGauntletSessionId;

    /// <summary>By the id of the gauntlet.</summary>
    public Dictionary<string, int> gauntletSessionCount = [];
    public HashSetList<string> hasRunUnequipAllIds = [];

    /// <summary>With the id of the new main team.</summary>
    public static Listeners<int> OnMainTeamChange { get; } = new();

    /// <summary>The main team. Listeners hear of it also when it stays the same.</summary>
    [JsonProperty]
    public int CurrentTeam
    {
        get => currentTeam;
        set
        {
            currentTeam = value;
            OnMainTeamChange.Invoke(value);
        }
    }

    public bool IsEsportMode => HttpConstants.Current.common.showEsportMode && esportMode;

    /// <summary>The main team if it still exists, else the first one; 0 without a team.</summary>
    public int GetActiveTeamId()
    {
        if (GameServerAPI.TeamsState.Find(currentTeam) == null && FirstTeamId is > 0 and var first)
        {
            CurrentTeam = first;
        }
        return GameServerAPI.TeamsState.Find(currentTeam)?.id ?? 0;
    }

    /// <returns>Whether another team had to take the place of the main team.</returns>
    public bool SetActiveTeamIfNeed()
    {
        if (GetActiveTeamId() > 0 || FirstTeamId == 0)
        {
            return false;
        }
        CurrentTeam = FirstTeamId;
        return true;
    }

    public void DeleteMyTeam(int teamId)
    {
        if (teamId == currentTeam)
        {
            CurrentTeam = FirstTeamId;
        }
        favTeams.Remove(teamId);
    }

    public bool IsFavoriteTeam(int teamId) => favTeams.Contains(teamId);

    public void MarkFavoriteTeam(int teamId, bool favorite) => Mark(favTeams, teamId, favorite);

    public bool IsFavoriteMobu(long mobuId) => favMobus.Contains(mobuId);

    public void MarkFavoriteMobu(long mobuId, bool favorite) => Mark(favMobus, mobuId, favorite);

    public bool IsFavoritItem(string itemId) => favStickers.Contains(itemId);

    public void SetFavoriteItem(string itemId) => Mark(favStickers, itemId, true);

    public void RemoveFavoriteItem(string itemId) => Mark(favStickers, itemId, false);

    public void RequestDelete()
    {
        deleting = true;
        deleteRequestedAt = Time.UtcNow.ToUnixTimeS();
    }

    public void CancelDelete() => deleting = false;

    private static int FirstTeamId => GameServerAPI.TeamsState.Items.FirstOrDefault(team => !team.IsForRun)?.id ?? 0;

    private static void Mark<T>(List<T> favourites, T id, bool favourite)
    {
        if (!favourite)
        {
            favourites.Remove(id);
        }
        else if (!favourites.Contains(id))
        {
            favourites.Add(id);
        }
    }
}

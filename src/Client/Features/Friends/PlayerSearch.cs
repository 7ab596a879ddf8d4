/*
 * Turns a keyword into a list of players by one of two ways. A full id is looked up as a single
 * profile, and anything else goes to the server's search under a loading sign.
 */
using System;
using System.Collections.Generic;
using Core;
using Newtonsoft.Json;
using UIManagement;

namespace Mobu;

/// <summary>Asks the server for players by their name or id.</summary>
internal static class PlayerSearch
{
    private const string Tag = "search";
    private const float Longest = 6;
    private const int PageSize = 100;

    /// <param name="show">Called once; with nobody after an error, which the player is told.</param>
    public static void Find(string keyword, Action<IEnumerable<IProfileData>> show)
    {
        if (keyword.isUuid())
        {
            // The profile is read from the address book after the answer, not from the answer
            // itself, so the result is one player or none.
            GameServerAPI.Dispatch(FluxActions.GetProfile(keyword), _ => show(GameServerAPI.AddressBookState.GetProfile(keyword) is { } found ? [found] : []));
            return;
        }
        UIManager.ShowLoading(Tag, Longest);
        GameServerAPI.Dispatch(FluxActions.SearchUser(keyword, 0, PageSize), action =>
        {
            UIManager.HideLoading(Tag);
            // A reply that can't be read counts as nobody found. The list is handed over before
            // the error popup opens, so the caller is served in either case.
            show(action.IsSucceed && Json.TryRead<SearchData>(action.response) is { } reply ? reply.items : []);
            if (!action.IsSucceed)
            {
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
            }
        });
    }

    private sealed class SearchData
    {
        [JsonProperty("_items")]
        public List<IProfileData> items = [];
    }
}

/*
 * Lists the players this one has blocked and narrows them by the typed text. Each showing asks the
 * server for the list; OnAnswer picks up the answer and puts it in caches, LoadNames adds the
 * names, and OnSearchChanged draws whatever matches. The drawing reads only caches and the search
 * field, so everything that changes the list ends with a call to it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Whom the player doesn't want to hear of.</summary>
public class BlacklistView : BaseUIView
{
    private const string LoadingList = "load_blacklist";
    private const string LoadingNames = "load_profile";
    private const float LongestLoading = 6;
    private const int PageSize = 100;

    public InputField searchKeyInput;
    public Label titleText;
    public SceneObject goEmptyList;
    public SceneObject nobodyFound;
    public AsyncUserView prefabUserView;

    private readonly List<AsyncUserView> userViews = [];
    /// <summary>
    /// The whole list, never the filtered one. The names in it are filled in by LoadNames, and the
    /// search depends on them.
    /// </summary>
    private List<BlockedPlayer> caches = [];

    public override Opening Opening => Opening.Screen;

    private string searchText => searchKeyInput.Text.Trim();

    public void OnSearchChanged()
    {
        // An empty search matches everybody, while a player without a name drops out as soon as
        // something is typed. Case doesn't count: "an" finds both "Dana" and "ANNA".
        var shown = caches.FindAll(player => player.name?.Contains(searchText, StringComparison.OrdinalIgnoreCase) ?? searchText.Length == 0);
        Utils.ShowCachedViews(prefabUserView, shown, userViews, (view, player) =>
        {
            view.SetInfo(player.blockedID);
            view.onUnblocked = _ => OnUnblocked(player.blockedID);
        });
        prefabUserView.GetAbove<ScrollRect>(inactive: true).Subject = searchText;
        goEmptyList.SafeActive(caches.Count == 0);
        // Two kinds of empty are told apart: nobody is blocked at all, or there are blocked
        // players but none matches the text.
        nobodyFound.SafeActive(caches.Count > 0 && shown.Count == 0);
        titleText.SafeText(I2L.your_blacklist_number.Replace("{number}", caches.Count.Format()));
        titleText.SafeActive(caches.Count > 0);
    }

    protected override void Created()
    {
        prefabUserView.SafeActive(false);
        searchKeyInput.Changed.Add(_ => OnSearchChanged());
        GameServerAPI.RegisterActionResponsedEvent(OnAnswer);
        WhenGone(() => GameServerAPI.UnregisterActionResponsedEvent(OnAnswer));
    }

    protected override void OnShown()
    {
        searchKeyInput.Text = "";
        titleText.SafeActive(false);
        UIManager.ShowLoading(LoadingList, LongestLoading);
        GameServerAPI.Dispatch(FluxActions.GetBlockedUsers(0, PageSize), action =>
        {
            UIManager.HideLoading(LoadingList);
            // Success is left to OnAnswer, which handles the same answer. After a failure the list
            // from the last good answer is drawn again.
            if (!action.IsSucceed && !this.IsMissing())
            {
                LoadNames();
            }
        });
    }

    /// <summary>The list comes also when nobody knows whether an unblocking went well.</summary>
    private void OnAnswer(FluxAction action)
    {
        if (IsOpen && action is { Type: FluxActions.Type.GetBlockedUsers, IsSucceed: true })
        {
            caches = [.. Json.TryRead<BlockedPlayersData>(action.response)?.Items ?? []];
            LoadNames();
        }
    }

    /// <summary>The list comes as a whole, once every name is known.</summary>
    private void LoadNames()
    {
        if (caches.Count == 0)
        {
            OnSearchChanged();
            return;
        }
        UIManager.ShowLoading(LoadingNames, LongestLoading);
        // Counted in full before the first request, so that a profile which is there at once can't
        // end the wait early. With three players it goes 3, 2, 1, 0, and only the last answer
        // draws the list.
        var waiting = caches.Count;
        foreach (var player in caches.ToList())
        {
            AddressBookStateCache.GetProfile(player.blockedID, profile =>
            {
                player.name = profile.OrUnknown(player.blockedID).name;
                if (--waiting == 0 && !this.IsMissing())
                {
                    UIManager.HideLoading(LoadingNames);
                    OnSearchChanged();
                }
            });
        }
    }

    private void OnUnblocked(string userId)
    {
        // Taken out here at once, so the row and the number in the title change without asking for
        // the list again.
        caches.RemoveAll(player => player.blockedID == userId);
        OnSearchChanged();
    }
}

/*
 * Shows player cards, either from the watch list that AdminService keeps, narrowed by the search
 * text, or from a search on the server. SetData fills reused cards, and a card that gets another
 * player asks the server for his state. Watching a card starts a routine that asks again until
 * that player is in a game and then passes his state to RequestLiveView.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Lets developers find players and watch their battles, also those that haven't begun yet.</summary>
public class AdminLiveView : BaseUIView
{
    /// <summary>
    /// Seconds between an answer and the next question while waiting for a battle.
    /// </summary>
    private const float Interval = 3;

    public InputField inputSearch;
    public SceneObject loading;
    public Button buttonClear;
    public Button buttonSearch;
    public Button buttonAddById;
    public PlayerProfileView template;
    public SceneObject nobody;

    private readonly List<PlayerProfileView> views = [];
    /// <summary>
    /// The card being waited for. WaitForBattle reads it in each round, so it must be set before
    /// the routine starts.
    /// </summary>
    private PlayerProfileView currentView;
    private Routine waiting;

    /// <summary>
    /// Worked out anew at each read, so code that waits for an answer has to keep its own copy to
    /// notice a change.
    /// </summary>
    private string Search => inputSearch.Text.Trim().ToLowerInvariant();

    /// <summary>Into a battle that goes on.</summary>
    public static void RequestLiveView(RemoteStateData state)
    {
        // Covers missing data as well as a missing connection, since both come out as null or
        // empty.
        if (string.IsNullOrEmpty(state.data?.connection))
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.not_found);
        }
        else if (MatchMaker.stateType is RemoteStateType.unknown or RemoteStateType.idle)
        {
            MatchMaker.WatchFriend(state);
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.invalid_state);
        }
    }

    public void ClearSearch() => inputSearch.Text = "";

    public void OnSearchChanged()
    {
        buttonClear.SafeActive(Search.Length > 0);
        buttonSearch.SafeInteractable(Search.Length > 0);
        // A player can be added by id as soon as the text is a whole uuid, without a search.
        buttonAddById.SafeActive(Search.isUuid());
        Reload();
    }

    /// <summary>Shows whoever the server finds in place of the watch list.</summary>
    public void OnSubmitSearch()
    {
        var search = Search;
        if (search.Length == 0)
        {
            return;
        }
        // The answer comes later. It is dropped if the view is gone or the text has changed since,
        // so a slow answer can't replace the list for a newer text.
        PlayerSearch.Find(search, players =>
        {
            if (!this.IsMissing() && search == Search)
            {
                // A search by name leaves out the developer's own account; a search by uuid may
                // still find it.
                SetData(players.Where(player => search.isUuid() || player.userID != GameServerAPI.LoginState.userID));
            }
        });
    }

    public void OnAddById() => AddById(Search);

    /// <summary>
    /// The request's own answer isn't read here. Once it has succeeded, the profile is looked up in
    /// AddressBookState, and null there counts as not found.
    /// </summary>
    public void AddById(string userId) => AwaitedRequest.Send(FluxActions.GetProfile(userId), () =>
    {
        if (GameServerAPI.AddressBookState.GetProfile(userId) is { } profile)
        {
            AdminService.AddPlayer(profile);
            ClearSearch();
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.not_found);
        }
    });

    public void OnWatch(PlayerProfileView card)
    {
        currentView = card;
        // Stops the routine of an earlier card first, otherwise two routines would ask about the
        // same currentView.
        CancelWait();
        waiting = Run(WaitForBattle());
    }

    public void CancelWait()
    {
        waiting?.Stop();
        loading.SafeActive(false);
    }

    protected override void Created()
    {
        base.Created();
        template.SafeActive(false);
    }

    protected override void OnShown()
    {
        loading.SafeActive(false);
        inputSearch.SetQuietly("");
        // Called by hand after the quiet set, so that buttons and watch list are brought up to
        // date even if the field was empty already.
        OnSearchChanged();
    }

    /// <summary>
    /// An empty search keeps all players. With a text, a player without a name drops out, because
    /// null == true is false.
    /// </summary>
    private void Reload() => SetData(AdminService.GetPlayers().Where(player => Search.Length == 0 || player.name?.ToLowerInvariant().Contains(Search) == true));

    /// <param name="profiles">The latest one last.</param>
    private void SetData(IEnumerable<IProfileData> profiles)
    {
        // Puts the latest player on top. The list is made once because both the cards and the
        // count need it.
        var players = profiles.Reverse().ToList();
        Utils.ShowCachedViews(template, players, views, Show);
        nobody.SafeActive(players.Count == 0);
    }

    private void Show(PlayerProfileView view, IProfileData player)
    {
        // Has to be compared before SetInfo puts the new player into the card. An unchanged player
        // keeps his state and isn't asked about again.
        var isAnother = view.profile != player;
        view.SetInfo(player);
        view.onWatch = OnWatch;
        if (isAnother)
        {
            view.SetState(null);
            Ask(view);
        }
    }

    private IEnumerator WaitForBattle()
    {
        loading.SafeActive(true);
        while (true)
        {
            var isAnswered = false;
            Ask(currentView, () => isAnswered = true);
            // Also passes after a failed request, as Ask reports back in either case; the loop
            // then tries again after the pause.
            yield return new WaitUntil(() => isAnswered);
            if (currentView.stateData.isInGame())
            {
                loading.SafeActive(false);
                RequestLiveView(currentView.stateData);
                yield break;
            }
            yield return new WaitSeconds(Interval);
        }
    }

    /// <summary>What that player is doing now.</summary>
    private static void Ask(PlayerProfileView view, Action onAnswer = null)
    {
        var player = view.profile;
        GameServerAPI.Dispatch(FluxActions.GetUserState(player.userID), action =>
        {
            // Cards are reused, so an answer about an earlier player must not land on the card of
            // the present one.
            if (!view.IsMissing() && view.profile == player)
            {
                view.SetState(action.IsSucceed ? Json.TryRead<RemoteStateData>(action.response) : null);
                if (view.stateData.isInGame())
                {
                    // Players in a game move to the top of the list.
                    view.Transform.MoveFirst();
                }
            }
            // Stands outside the check, because WaitForBattle would hang if a dropped answer went
            // unreported.
            onAnswer?.Invoke();
        });
    }
}

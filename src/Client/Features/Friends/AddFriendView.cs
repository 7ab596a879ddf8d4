using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Finds other players by their name or id while the player types.</summary>
public class AddFriendView : BaseUIView
{
    private const int MostShown = 30;

    public UsersScroller users;
    public InputField searchKeyInput;
    public SceneObject txtNoUserFound;

    private List<IProfileData> found = [];
    private double searchInterval;
    private double lastInputTime;
    private string lastInputText = "";

    public override Opening Opening => Opening.Screen;

    private string searchText => searchKeyInput.Text.Trim();

    public void OnSearchChanged() => lastInputTime = Time.RealNow;

    /// <summary>At once, and also again for the same text.</summary>
    public void OnSubmitSearch()
    {
        var keyword = lastInputText = searchText;
        if (keyword.Length == 0)
        {
            return;
        }
        // An answer that comes after that of a later search is not shown.
        PlayerSearch.Find(keyword, players =>
        {
            if (!this.IsMissing() && keyword.Equals(lastInputText, StringComparison.OrdinalIgnoreCase))
            {
                users.scroller.BackToTop();
                SetData(players);
            }
        });
    }

    /// <summary>Shows those of them who can be asked.</summary>
    public void SetData(IEnumerable<IProfileData> players)
    {
        found = [.. players];
        var shown = AddressBookStateCache.WithoutSettled(found, player => player.userID).Take(MostShown).ToList();
        users.SetData(shown);
        txtNoUserFound.SafeActive(shown.Count == 0);
    }

    protected override void Created()
    {
        GameServerAPI.On<FriendsData>(this, (_, _) => ShowOthers());
        GameServerAPI.On<BlockedPlayersData>(this, (_, _) => ShowOthers());
    }

    protected override void Enabled()
    {
        searchInterval = HttpConstants.Current.common.searchFriendInterval;
        lastInputTime = Time.RealNow;
    }

    protected override void OnShown()
    {
        searchKeyInput.Text = lastInputText = "";
        txtNoUserFound.SafeActive(false);
    }

    protected override void Update()
    {
        if (searchInterval <= 0 || Time.RealNow - lastInputTime <= searchInterval)
        {
            return;
        }
        lastInputTime = Time.RealNow;
        if (!searchText.Equals(lastInputText, StringComparison.OrdinalIgnoreCase))
        {
            OnSubmitSearch();
        }
    }

    /// <summary>Somebody was found, even when the player has answered for all of them by now.</summary>
    private void ShowOthers()
    {
        if (found.Count > 0)
        {
            SetData(found);
            txtNoUserFound.SafeActive(false);
        }
    }
}

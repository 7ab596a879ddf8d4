using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Leads from the friends to what belongs to them, and from one of these to the next.</summary>
public class FriendTabs : Component
{
    public List<Button> tabs = [];

    /// <summary>The one that is open.</summary>
    public int chosen;

    public void OnBack() => Owner.GetAbove<BaseUIView>().Hide();

    public void OnTab(string view)
    {
        var own = Owner.GetAbove<BaseUIView>();
        if (own is not FriendsView)
        {
            own.Hide();
        }
        if (view != UINames.Home.Friends)
        {
            UIManager.Open(view);
        }
    }

    protected override void Start() => tabs[chosen].SafeInteractable(false);
}

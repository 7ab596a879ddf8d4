using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Leads from the friends to what belongs to them, and from one of these to the next.</summary>
public class FriendTabs : Component, ISheet
{
    public List<Button> tabs = [];

    /// <summary>The one that is open.</summary>
    public int chosen;

    /// <summary>They look the same on all four screens, so whoever goes on at once has seen them.</summary>
    double ISheet.OpenedAt => double.NegativeInfinity;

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

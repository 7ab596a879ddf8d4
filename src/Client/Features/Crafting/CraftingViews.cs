/*
 * Declares what a caller hands to two views on opening: made items and a callback for the rewards,
 * levels, preview flag and rewards for the level-up.
 */
using System;
using System.Collections.Generic;
using UIManagement;

namespace Mobu;

/// <summary>Reveals what a craft made.</summary>
public partial class CraftingRewardsView : BaseUIView
{
    public class ViewData
    {
        public List<UserItem> items = [];
        public Action onHide;
    }
}

/// <summary>Celebrates a new crafting level.</summary>
public partial class CraftingLevelUpView : BaseUIView
{
    public class ViewData
    {
        public bool preshow;
        public int oldLevel;
        public int newLevel;
        public List<UserItem> rewards;
    }
}

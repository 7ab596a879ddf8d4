using System;
using System.Collections.Generic;
using UIManagement;

namespace Mobu;

/// <summary>Shows what the player received.</summary>
public partial class RewardsView : BaseUIView
{
    public class ViewData
    {
        public string title;
        public string description = I2L.reward_received;
        public List<UserItem> items = [];
        public Action onHide;
        public string closeText = I2L.tap_to_close;
        public string actionButtonText;
        public Action actionButtonCallback;
    }
}

/*
 * Ties a button to one kind of leaderboard and passes its clicks, with itself, to OnClick, which
 * LeaderboardViewV2 sets.
 */
using System;
using Engine;

namespace Mobu;

public class LeaderboardTab : Component
{
    public LeaderboardType type;
    public Button button;
    public Label text;

    public Action<LeaderboardTab> OnClick;

    /// <summary>The open one can't be pressed.</summary>
    public void SetSelected(bool selected) => button.SafeInteractable(!selected);

    public void OnClicked() => OnClick?.Invoke(this);
}

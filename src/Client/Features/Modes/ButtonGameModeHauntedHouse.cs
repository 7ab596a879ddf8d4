/*
 * Shows how many bonus battles are left or the time until the next reset, renewed each second, and
 * sends a press through the rule popup, which is handed Queue.
 */
using Engine;

namespace Mobu;

/// <summary>The first battles of each day in the haunted house bring a bonus.</summary>
public class ButtonGameModeHauntedHouse : BaseGameModeButton
{
    protected override void Enabled() => this.RunEachSecond(Setup);

    protected override void Setup()
    {
        var stats = GameServerAPI.PlayerStats?.hauntedBattleStats;
        // Without stats the comparison is false, so the countdown is shown.
        var text = stats?.remainingBonusBattle > 0
            ? I2L.lobby_haunted_house_desc_2.Replace("{count}", stats.remainingBonusBattle.Format())
            : I2L.lobby_haunted_house_desc_2_next.Replace("{time}", ExtensionUtils.GetTimeLeft(TimestampUtils.FromSeconds(stats?.nextResetTime ?? 0)));
        Get<Label>("TextDesc2").SafeText(text);
    }

    protected override void OnClick() => HauntedHouseRuleView.TryShowPopup(Queue);
}

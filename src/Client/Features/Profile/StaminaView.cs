/*
 * Shows the player's stamina as two numbers and a bar, once when created and again whenever
 * PlayerStats changes.
 */
using Engine;
using Mobu;

/// <summary>How much the player can still do today.</summary>
public class StaminaView : Component
{
    public Label remainStamina;
    public Label totalStamina;
    public Slider imgFill;

    public void Refresh()
    {
        var stamina = GameServerAPI.PlayerStats?.stamina ?? new();
        remainStamina.SafeText($"{stamina.remaining}");
        totalStamina.SafeText($"/{stamina.total}");
        // 3 of 10 fills 0.3 of the bar. A total of zero empties it instead of being divided by.
        imgFill.SafeValue(stamina.total > 0 ? (float)stamina.remaining / stamina.total : 0);
    }

    protected override void Created()
    {
        GameServerAPI.On<PlayerStats>(this, OnStateChange);
        Refresh();
    }

    private void OnStateChange(PlayerStats old, PlayerStats now) => Refresh();
}

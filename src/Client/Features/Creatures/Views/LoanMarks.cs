using Engine;

namespace Mobu;

/// <summary>A creature is lent out, or borrowed and for how long.</summary>
public class LoanMarks : Component
{
    public SceneObject lentOut;
    public TimeIcon borrowed;

    /// <summary>What the player's own list of creatures says about a member of a team is newer than the team.</summary>
    public void Show(TeamMemberData member)
    {
        member.RenewOwnership();
        Show(member, lentOut, borrowed);
    }

    public static void Show(MobuData creature, SceneObject lentOut, TimeIcon borrowed)
    {
        foreach (var mark in new[] { lentOut, borrowed.OrNull()?.Owner })
        {
            if (mark.SafeGetComponent<TooltipMobuView>() is { } tooltip)
            {
                tooltip.MobuId = creature.PackedId;
            }
        }
        lentOut.SafeActive(creature.IsDelegating());
        borrowed.SafeActive(creature.IsDelegated());
        if (creature.IsDelegated())
        {
            borrowed.OrNull()?.SetHour((DateTimeExtension.FromUnixTimeS(creature.GetDelegationExpiredTime()) - Time.UtcNow).TotalHours);
        }
    }
}

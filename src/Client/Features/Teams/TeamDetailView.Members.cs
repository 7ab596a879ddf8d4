/*
 * Lets the player pick, swap and replace members. A click on a taken slot picks it into
 * currentSlot and marks the others as targets; the next click swaps the two, or drops the pick if
 * it is the same slot. Empty slots, held slots and the panels open the list of creatures instead,
 * whose choice comes back through SetMobu. Swaps and replacements set hasChanges, and both ways
 * end in SyncSlotsAndPanels.
 */
using System.Linq;
using UIManagement;

namespace Mobu;

/// <summary>Who is in the team, and who stands where.</summary>
public partial class TeamDetailView
{
    public void OnClickSlot(TeamMemberSlot slot)
    {
        if (currentSlot != null)
        {
            if (slot != currentSlot)
            {
                SwapMembers(currentSlot, slot);
            }
            UnSelectMobu();
        }
        else if (slot.data.IsValid)
        {
            currentSlot = slot;
            slot.SetHighlight(true);
            slots.ForEach(other => other.SetAsTarget(other != slot));
        }
        else if (teamData.fighters.Exists(member => !member.IsValid))
        {
            ChooseMobuForPosition(slot.data.position);
        }
        SyncSlotsAndPanels();
    }

    private void SwapMembers(TeamMemberSlot from, TeamMemberSlot to)
    {
        hasChanges = true;
        // The positions are swapped along with the data, so each slot keeps its own: a member
        // moved from slot 1 to slot 3 gets position 3, the other gets 1. An empty slot has data
        // too and is treated alike.
        var (moved, other) = (from.data, to.data);
        (moved.position, other.position) = (other.position, moved.position);
        to.SetInfo(moved);
        from.SetInfo(other);
    }

    private void UnSelectMobu()
    {
        currentSlot = null;
        foreach (var slot in slots)
        {
            slot.SetHighlight(false);
            slot.SetAsTarget(false);
        }
    }

    private void OnViewPanel(TeamMemberPanel panel)
    {
        if (GameServerAPI.MobusData.Find(panel.data.PackedId) is { } creature)
        {
            UIManager.Open(UINames.Home.MobuProfile, new MobuProfileView.ViewData { mobuData = creature });
        }
    }

    /// <summary>Whoever stands there makes room for the chosen one.</summary>
    private void ChooseMobuForPosition(int position)
    {
        var index = teamData.fighters.FindIndex(member => member.position == position);
        if (index < 0)
        {
            // Nobody in the team has this position, so the first empty member is replaced and the
            // team keeps its size. If the empty one had position 2 and slot 4 was clicked, the
            // newcomer takes its index but stands at 4.
            index = teamData.fighters.FindIndex(member => !member.IsValid);
        }
        if (index < 0)
        {
            Log.Error($"Invalid index: {index} when position = {position}");
            return;
        }
        var choice = new MyMobusView.ViewData
        {
            showMode = MyMobusView.ShowMode.Selection,
            nobodyText = I2L.SafeGet("nobody_left_for_team"),
            onSelectMobu = (list, creature) =>
            {
                // The position is written to a clone, not to the creature in the list.
                var member = TeamMemberData.Clone(creature);
                member.position = position;
                SetMobu(index, position, member);
                list.Hide();
            },
        };
        // Those already in the team, the one to be replaced included, are left out, so nobody can
        // join twice.
        choice.filter.GetRuleAndModify<MobuFilterByIgnoreList>().ignoreIds = [.. teamData.fighters.Select(member => member.id)];
        choice.filter.GetRuleAndModify<MobuFilterByDelegation>().HideDelegating = true;
        UIManager.Open(UINames.Home.MyMobus, choice);
    }

    private void SetMobu(int index, int position, TeamMemberData member)
    {
        hasChanges = true;
        teamData.fighters[index] = member;
        // Slots are looked up by position, while fighters has an order of its own; the two indexes
        // are not interchangeable.
        slots[position].SetInfo(member);
        UnSelectMobu();
        SyncSlotsAndPanels();
    }
}

/*
 * Sets up the editor for a new or an existing team and keeps its state. OnBeforeShow starts each
 * session: it copies the given team or makes an empty one, pads it with empty members, fills the
 * slots by position and syncs the rest. Clicks then change teamData, currentSlot and hasChanges,
 * and SyncSlotsAndPanels brings panels, marks and save button in line. Slots, panels and
 * teamData.fighters share the same member objects, so a change to a member reaches all three but
 * shows only after SetInfo. The handlers in Created renew the team when server data arrives.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player puts a team together: who is in it, who stands where, and its name.</summary>
public partial class TeamDetailView : BaseUIView
{
    private const int TeamSize = 3;

    public Label txtTitle;
    public InputField inputTeamName;
    public SceneObject btnRename;
    public StatefulButton btnSave;
    public Label txtSave;
    public SceneObject tooltipExclaimSave;
    public KavriSpiritView spirit;
    public List<TeamMemberPanel> panels = [];

    /// <summary>The place in this list is the position of whoever stands there.</summary>
    public List<TeamMemberSlot> slots = [];

    private ViewData viewData;
    /// <summary>
    /// The slot picked for a swap, or null while none is picked.
    /// </summary>
    private TeamMemberSlot currentSlot;

    public class ViewData
    {
        public TeamData teamData;
    }

    public override Opening Opening => Opening.Screen;

    /// <summary>Told once with the id of the saved team.</summary>
    public Action<int> onHiden { get; set; }

    /// <summary>A copy; the store keeps the saved team.</summary>
    [NotInTemplate] public TeamData teamData { get; private set; }

    [NotInTemplate] public bool isNew { get; private set; }

    /// <summary>
    /// Set by a swap or a replaced member. While true, saved data doesn't overwrite the team and
    /// OnClose asks before it discards.
    /// </summary>
    [NotInTemplate] public bool hasChanges { get; private set; }

    protected override void Created()
    {
        foreach (var panel in panels)
        {
            // The position is read at the click and not here, because a panel gets other members
            // as the team is sorted.
            panel.OnClickToChange = changed => ChooseMobuForPosition(changed.data.position);
            panel.OnClickToView = OnViewPanel;
        }
        foreach (var slot in slots)
        {
            slot.OnClickSlot = OnClickSlot;
            slot.OnHoldSlot = held => ChooseMobuForPosition(held.data.position);
        }
        GameServerAPI.On<TeamsData>(this, (_, _) =>
        {
            // What the player has changed and not saved yet stays.
            if (Active && !hasChanges && teamData != null && GameServerAPI.TeamsState.Find(teamData.id) is { } saved)
            {
                // Runs the whole set-up again with the saved team, which also drops a picked slot.
                OnBeforeShow(new ViewData { teamData = saved });
            }
        });
        GameServerAPI.On<MobusData>(this, (_, _) => RenewMembers());
    }

    protected override void OnBeforeShow(object initData)
    {
        (hasChanges, onHiden) = (false, null);
        viewData = initData as ViewData;
        // No data means a new team. Data without a team leaves teamData null, and nothing is
        // filled.
        isNew = viewData == null;
        teamData = isNew ? new TeamData() : viewData.teamData?.Copy();
        if (teamData == null)
        {
            return;
        }
        // Has to come before the slots are filled, so that they find the empty members added here
        // by their position.
        FillPlaces();
        txtSave.SafeText(isNew ? I2L.save_team : I2L.save_and_quit);
        txtTitle.SafeText(isNew ? I2L.create_new_team : teamData.name);
        inputTeamName.CharacterLimit = TeamNames.Longest;
        inputTeamName.SetQuietly(isNew ? "" : teamData.name);
        inputTeamName.SafeActive(isNew);
        btnRename.SafeActive(!isNew);
        for (var position = 0; position < slots.Count; position++)
        {
            // A slot that no member stands on gets an empty one of its own, which is not in
            // fighters. With five slots and three members there are two of these.
            slots[position].SetInfo(teamData.fighters.Find(member => member.position == position) ?? new() { position = position });
        }
        UnSelectMobu();
        SyncSlotsAndPanels();
    }

    /// <summary>They are copies, which change with the player's creatures.</summary>
    private void RenewMembers()
    {
        if (!IsOpen || teamData == null)
        {
            return;
        }
        foreach (var member in teamData.fighters)
        {
            // Members that aren't found among the player's creatures, such as empty ones, keep
            // their data.
            if (GameServerAPI.MobusData.Find(member.PackedId) is { } creature)
            {
                member.UpdateData(creature);
            }
        }
        // The objects are the same but their content is new, so each is set again to redraw it.
        slots.ForEach(slot => slot.SetInfo(slot.data));
        panels.ForEach(panel => panel.SetInfo(panel.data));
    }

    /// <summary>A new team is empty, and an old one may have lost a borrowed creature.</summary>
    private void FillPlaces()
    {
        // Position 0 is offered last. With five slots and members at 1 and 3 the free ones are 2,
        // 4, 0, so the missing member goes to 2; a new team gets 1, 2 and 3. ToList settles this
        // before fighters, which it is computed from, grows.
        var free = Enumerable.Range(1, slots.Count - 1).Append(0).Except(teamData.fighters.Select(member => member.position)).ToList();
        // A full team gives Take a count of 0 and stays unchanged.
        teamData.fighters.AddRange(free.Take(TeamSize - teamData.fighters.Count).Select(position => new TeamMemberData { position = position }));
    }

    /// <summary>The panels follow the places, the last one first.</summary>
    private void SyncSlotsAndPanels()
    {
        teamData.SortMembers();
        // Relies on fighters having at least as many members as there are panels, which FillPlaces
        // provides for up to TeamSize panels.
        for (var i = 0; i < panels.Count; i++)
        {
            // Panels that still show the same member are not drawn again.
            if (panels[i].data != teamData.fighters[i])
            {
                panels[i].SetInfo(teamData.fighters[i]);
            }
        }
        // While a slot is picked, SetAsTarget marks the places to go to, so the marks for
        // newcomers are hidden.
        var hasRoom = currentSlot == null && teamData.fighters.Exists(member => !member.IsValid);
        slots.ForEach(slot => slot.room.SafeActive(hasRoom && !slot.data.IsValid));
        spirit.SetData(teamData.kavriSpirit, teamData.haveMobuLocked);
        CheckSavable();
    }

    private void CheckSavable()
    {
        // Empty places aren't tested here; OnSave turns them down with a message.
        var isSavable = !teamData.fighters.Exists(CanNotJoin);
        btnSave.SetInteractable(isSavable);
        tooltipExclaimSave.SafeActive(!isSavable);
    }

    private static bool CanNotJoin(TeamMemberData member)
    {
        member.RenewOwnership();
        // Three cases keep a member out: it is lent to someone, it was borrowed by this player and
        // the loan has run out, or it exceeds the morph limit. Without ownership data none of them
        // applies.
        return member.ownership != null
            && (member.IsDelegating() || (member.ownership.delegateeID == member.userID && member.IsDelegationExpired()) || member.IsExceedMaxMorph());
    }
}

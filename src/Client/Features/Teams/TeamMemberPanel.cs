/*
 * Shows a member of the edited team, or an add button for an empty place. The editor fills it
 * through SetInfo and sets both callbacks; these get the panel itself and read its data at the
 * time of the click.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>A member of the team that is being put together, or room for one.</summary>
public class TeamMemberPanel : Component
{
    public SceneObject member;
    public SceneObject addButton;
    public CreaturePortrait portrait;
    public Label nameText;
    public MorphClassView classView;
    public BlockchainIconView chainIcon;
    public BanMobuView banView;
    public MetamorphPetalView morphPetal;
    public LoanMarks loan;

    public Action<TeamMemberPanel> OnClickToChange { get; set; }

    public Action<TeamMemberPanel> OnClickToView { get; set; }

    [NotInTemplate] public TeamMemberData data { get; private set; }

    public void SetInfo(TeamMemberData info)
    {
        // Kept for an empty member too, since its position tells where the newcomer will stand.
        data = info;
        member.SafeActive(info.IsValid);
        addButton.SafeActive(!info.IsValid);
        if (!info.IsValid)
        {
            return;
        }
        portrait.Show(info);
        nameText.SafeText(info.Name());
        classView.SetClass(info.morphOrTovrenClass).ShowFrameMorph(info.IsClassMorphed());
        chainIcon.MobuData = info;
        banView.BanInfo = info.bannedInfo;
        morphPetal.SetupIfWarning(info, true);
        loan.Show(info);
    }

    public void OnClickView()
    {
        // An empty place has no profile to open, while adding or changing below works for both.
        if (data is { IsValid: true })
        {
            OnClickToView?.Invoke(this);
        }
    }

    public void OnClickButtonAddOrChange() => OnClickToChange?.Invoke(this);
}

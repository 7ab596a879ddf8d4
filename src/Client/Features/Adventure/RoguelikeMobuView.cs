using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>A place in the adventure's team, or among the foes of a level.</summary>
public class RoguelikeMobuView : Component
{
    public MobuMember MobuMember;
    public MobuBuffsUI MobuBuffs;
    public SceneObject Locked;
    public BanMobuView Banned;
    public Button ButtonLocked;

    /// <summary>Marks a creature that can't play.</summary>
    public void ShowMarks()
    {
        var mobu = MobuMember.MobuData;
        Locked.SafeActive(mobu?.IsLocked == true);
        Banned.BanInfo = mobu?.bannedInfo;
        ButtonLocked.SetClickListener(() => UIManager.ShowMessagePopup(I2L.notice, mobu.LockNotice(), closable: false));
    }
}

using System.Numerics;
using Engine;
using Mobu.Notice;

namespace Mobu;

/// <summary>A mark that is there while a starter creature can grow. A click on its bubble goes where it does.</summary>
public class NoticeUpgradeMobu : Component
{
    public bool animate = true;

    /// <summary>What is shown and hidden; it must not be this object, which has to go on looking.</summary>
    public Transform root;
    public Transform tfBubble;
    public NoticeUpgradeMobuType type;

    private string mobuPackedId;

    /// <summary>What about a starter creature is worth telling.</summary>
    public enum NoticeUpgradeMobuType
    {
        All,
        Upgrade,
        Awaken,
    }

    [NotInTemplate]
    public string MobuPackedId
    {
        get => mobuPackedId;
        set
        {
            mobuPackedId = value;
            CheckUpgradeOrAwakenMobu();
        }
    }

    public bool CanUpgradeOrAwaken { get; private set; }

    public void OnClickBubble()
    {
        if (GameServerAPI.MobusData?.Find(mobuPackedId) is { } mobu)
        {
            Utils.ShowMobuEvolution(mobu);
        }
    }

    protected override void Start()
    {
        if (animate && !tfBubble.IsMissing())
        {
            tfBubble.AnchoredPosition = Vector2.Zero;
            NoticeBubble.Bob(tfBubble);
        }
    }

    protected override void Created()
    {
        GameServerAPI.On<UserItemsData>(this, OnItemsChanged);
        GameServerAPI.On<MobusData>(this, OnMobusChanged);
    }

    private void OnItemsChanged(UserItemsData before, UserItemsData after) => CheckUpgradeOrAwakenMobu();

    private void OnMobusChanged(MobusData before, MobusData after) => CheckUpgradeOrAwakenMobu();

    private void CheckUpgradeOrAwakenMobu()
    {
        CanUpgradeOrAwaken = false;
        if (!string.IsNullOrEmpty(mobuPackedId))
        {
            CanUpgradeOrAwaken = GameServerAPI.MobusData?.Find(mobuPackedId) is { } mobu && UpgradeMobuService.CanGrow(mobu, type);
            root.SafeActive(CanUpgradeOrAwaken);
        }
    }
}

using Engine;
using Engine.Figures;
using Mobu.Notice;

namespace Mobu;

/// <summary>
/// A creature with its name, its level and the marks that tell whether it can play, is lent or can grow. A template may leave out
/// any of its parts but the figure.
/// </summary>
public class MobuView : Component
{
    public PexilRenderer renderer;
    public Icon classIcon;
    public Label nameText;
    public Label levelText;
    public BanMobuView banView;
    public MobuLockView lockView;
    public MetamorphPetalView morphPetal;
    public bool showPetalTooltip = true;
    public NoticeBubble_UpgradeMobu noticeUpgrade;
    public NoticeBubble_Delegation noticeDelegation;
    public TooltipMobuView tooltip;

    public MobuData Mobu { get; private set; }

    public SkeletonGraphic Pexil => renderer.Pexil;

    public void Setup(MobuData creature)
    {
        Mobu = creature;
        renderer.RenderAsync(creature);
        if (!classIcon.IsMissing())
        {
            classIcon.Name = "class-" + creature.morphOrTovrenClass.ToString().ToLowerInvariant();
        }
        nameText.SafeText(creature.Name());
        levelText.SafeText(creature.xp.currentLevel);
        // Starters have none, however far they grow.
        levelText.SafeActive(creature.IsKavri());
        ShowMarks();
    }

    private void ShowMarks()
    {
        if (!banView.IsMissing())
        {
            banView.BanInfo = Mobu.bannedInfo;
        }
        lockView.OrNull()?.Setup(Mobu);
        if (!morphPetal.IsMissing())
        {
            morphPetal.SetupIfWarning(Mobu, showPetalTooltip);
        }
        if (!noticeUpgrade.IsMissing())
        {
            noticeUpgrade.MobuPackedId = Mobu.PackedId;
        }
        if (!noticeDelegation.IsMissing())
        {
            noticeDelegation.MobuPackedId = Mobu.PackedId;
        }
        if (!tooltip.IsMissing())
        {
            tooltip.MobuId = Mobu.PackedId;
        }
    }
}

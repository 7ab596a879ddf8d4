using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>What the boons of one creature do.</summary>
public class RoguelikeBuffInfo : BaseUIView
{
    /// <summary>The colour that stands out on dark paper, and the one for cream.</summary>
    private const string Highlight = "ffdd00", HighlightOnCream = "BA4300";

    public MobuMember mobuMember;
    public Label txtTitle;
    public SceneObject txtEmpty;
    public SceneObject detail;
    public Image imgBuffDetail;
    public Label txtBuffDetailName;
    public Label txtBuffDetailDesc;
    public Button buffTemplate;

    private readonly List<Button> _buffs = [];

    public sealed record ViewData(string packedId, IReadOnlyList<string> buffIds);

    public static void ShowPopup(string packedId, IReadOnlyList<string> buffIds) =>
        UIManager.Open(UINames.Roguelike.RoguelikeBuffInfo, new ViewData(packedId, buffIds));

    protected override void OnBeforeShow(object initData)
    {
        if (initData is not ViewData data)
        {
            return;
        }
        if (GameServerAPI.MobusData.Find(data.packedId) is { } creature)
        {
            var (health, maxHealth) = RunTeam.HealthOf(creature);
            txtTitle.SafeText(creature.Name());
            mobuMember.Show(creature, health, maxHealth);
        }
        var statuses = data.buffIds.Select(Locators.DataSystem.Get<StatusInfos>().Get).Where(status => status != null).ToList();
        txtEmpty.SafeActive(statuses.Count == 0);
        detail.SafeActive(statuses.Count > 0);
        Utils.ShowCachedViews(buffTemplate, statuses, _buffs, (button, status) =>
        {
            MobuBuffsUI.ShowStatus(button.GetBelow<Image>(), status.id);
            button.SetClickListener(() => Select(button, status));
        });
        if (statuses.Count > 0)
        {
            Select(_buffs[0], statuses[0]);
        }
    }

    private void Select(Button chosen, StatusInfo status)
    {
        _buffs.ForEach(button => button.Interactable = button != chosen);
        MobuBuffsUI.ShowStatus(imgBuffDetail, status.id);
        txtBuffDetailName.SafeText(status.LName());
        txtBuffDetailDesc.SafeText(status.LDesc().Replace(Highlight, HighlightOnCream));
    }
}

/*
 * Opens with a creature's packed id and its boon ids, shows the creature with its health from
 * RunTeam, and lists the boons or a note that there are none.
 */
using System.Collections.Generic;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>What the boons of one creature do.</summary>
public class RoguelikeBuffInfo : BaseUIView
{
    public MobuMember mobuMember;
    public Label txtTitle;
    public SceneObject txtEmpty;
    public BoonShelf boons;

    public sealed record ViewData(string packedId, IReadOnlyList<string> buffIds);

    public static void ShowPopup(string packedId, IReadOnlyList<string> buffIds) =>
        UIManager.Open(UINames.Roguelike.RoguelikeBuffInfo, new ViewData(packedId, buffIds));

    protected override void OnBeforeShow(object initData)
    {
        if (initData is not ViewData data)
        {
            return;
        }
        // A creature that the player no longer has leaves title and figure untouched; the boons
        // need only their ids and are shown all the same.
        if (GameServerAPI.MobusData.Find(data.packedId) is { } creature)
        {
            var (health, maxHealth) = RunTeam.HealthOf(creature);
            txtTitle.SafeText(creature.Name());
            mobuMember.Show(creature, health, maxHealth);
        }
        txtEmpty.SafeActive(data.buffIds.Count == 0);
        boons.Show(data.buffIds, QueueModeType.pve);
    }
}

/*
 * Fills the widgets below it once at the start, pairing views with table rows until either side
 * runs out: rewards of the recent season, runes to upgrade, and starters dressed up as creatures
 * of the player.
 */
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>For developers: fills widgets of the season and the collections with what the tables hold.</summary>
public class CollectionWidgets : Component
{
    private const int MostRunes = 2;

    protected override void Start()
    {
        var season = SeasonService.instance.GetRecentSeason();
        // Without a recent season the id compared is null, and nothing throws.
        var rewards = Locators.DataSystem.Get<SeasonEndRewardInfos>().Where(row => row.seasonId == season?.id).ToList();
        foreach (var (view, row) in Owner.GetAllBelow<SeasonEndRewardView>().Zip(rewards))
        {
            view.Setup(row, row.ItemPack().entries.ToUserItems());
        }
        foreach (var control in Owner.GetAllBelow<MassUpgradeControl>())
        {
            // Each control gets the same first runes that can be upgraded, two at most.
            Locators.DataSystem.Get<RuneInfos>().Where(RuneInfoExt.CanUpgrade).Take(MostRunes).ToList().ForEach(control.Select);
        }
        foreach (var (view, starter) in Owner.GetAllBelow<MobusEquipItemView>().Zip(Locators.DataSystem.Get<StarterMobuInfos>()))
        {
            var mobu = new MobuData { id = starter.mobuId, mobuType = MobuType.kavri, @class = starter.@class, name = starter.name, genes = starter.genes };
            view.avatarView.Setup(mobu);
            view.mobuName.SafeText(mobu.Name());
        }
    }
}

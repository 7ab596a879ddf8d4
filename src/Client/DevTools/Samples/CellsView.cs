/*
 * Fills the sample cells below it each time before it is shown, from the player's creatures and
 * the tables of runes and charms. Zip pairs each cell with a row and stops at the shorter side, so
 * surplus cells keep what the template gave them. The player needs at least three creatures, as
 * the special states are set by index.
 */
using System.Linq;
using Core;
using Engine;
using Home.HomePvE;
using UIManagement;

namespace Mobu;

/// <summary>For developers: the cells and tabs of the collections, with what the player has.</summary>
public class CellsView : BaseUIView
{
    public VormBehaviourPool classes;
    public ListCategoryView pockets;

    protected override void OnBeforeShow(object initData)
    {
        new ClassToggleControls(classes, null).GetControl((int)MobuClass.Bird).SetNotiCount(3);
        pockets.Init();
        // True sorts before false when descending, so delegated creatures and kavri come first and
        // the rest keep their order behind them.
        var mobus = GameServerAPI.MobusData.Items.OrderByDescending(mobu => mobu.HasDelegation() || mobu.IsKavri()).ToList();
        foreach (var (cell, mobu) in Owner.GetAllBelow<MobuCellView>().Zip(mobus))
        {
            cell.Setup(mobu);
        }
        foreach (var (card, rune) in Owner.GetAllBelow<RuneView>().Zip(Locators.DataSystem.Get<RuneInfos>().Skip(4)))
        {
            card.SetupRuneView(rune.Item(), null);
            card.SetSeason(rune.Season());
            card.SetQuantity(2);
        }
        foreach (var (card, rune) in Owner.GetAllBelow<SimpleRuneView>().Zip(Locators.DataSystem.Get<RuneInfos>().Skip(20)))
        {
            card.Setup(rune);
        }
        Owner.GetBelow<SimpleCharmView>().Setup(Locators.DataSystem.Get<CharmInfos>().Last());
        foreach (var (card, charm) in Owner.GetAllBelow<CharmView>().Zip(Locators.DataSystem.Get<CharmInfos>().Skip(4)))
        {
            card.Setup(charm.Item());
            card.SetupButtonEquips(1, 2, _ => { }, _ => { });
        }
        Owner.GetBelow<MobuDetailController>().SetInfo(mobus[0].PackedId);
        // Clones, so that the invented states are set on samples and not on the entries of the
        // list.
        var special = mobus.Take(3).Select(TeamMemberData.Clone).ToList();
        special[0].bannedInfo = new() { isBanned = true };
        // A thousand seconds from now, to show a creature that can't play yet.
        special[1].playableAt = Time.UtcNow.ToUnixTimeS() + 1000;
        special[1].genesMetamorph = special[2].genes;
        foreach (var (view, mobu) in Owner.GetAllBelow<MobuView>().Zip(special))
        {
            view.Setup(mobu);
        }
    }
}

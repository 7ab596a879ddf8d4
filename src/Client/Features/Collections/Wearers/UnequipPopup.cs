/*
 * Takes a rune or charm off one wearer or off the whole list. A click on a row and the button for
 * all lead to the same TakeOff, which groups the places by creature, sends a request for each
 * creature and then removes from the list those that the server agreed to. The subclasses supply
 * the request, and fill title and list before showing.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Mobu;

/// <summary>Takes a rune or charm off one creature, or off all that wear it.</summary>
public abstract class UnequipPopup : WearersPopup
{
    protected override void Created()
    {
        base.Created();
        // The base class uses widgets 0 and 1 of the linker, so this class goes on with 2 and 3.
        widgets.UnsafeGet<Button>(2).AddClickListener(TakeAllOff);
    }

    protected void ShowTitle(IItemRef item) =>
        widgets.UnsafeGet<Label>(3).Text = I2L.SafeGet("unequip_item_from_equipped_mobu").Replace("{name}", item.Item().LName());

    /// <returns>Whether the server agrees.</returns>
    protected abstract Task<bool> TakeOff(IGrouping<MobuData, Wearer> places);

    protected override void OnChosen(Wearer wearer) => TakeOff([wearer]);

    private void TakeAllOff() => TakeOff(Wearers);

    /// <summary>Whoever keeps it stays in the list.</summary>
    private async void TakeOff(IReadOnlyList<Wearer> wearers)
    {
        List<Wearer> bare = [];
        // A charm on two cards of one creature makes one group and so one request, which succeeds
        // or fails for both places together.
        await AwaitedRequest.Until(Task.WhenAll(wearers.GroupBy(wearer => wearer.Mobu).ToList().Select(async places =>
        {
            if (await TakeOff(places))
            {
                bare.AddRange(places);
            }
        })));
        // The player may have closed the popup while the requests ran.
        if (this.IsMissing())
        {
            return;
        }
        // Has to be checked before Remove: when all are taken off, wearers is the popup's own
        // list, which Remove shortens.
        if (bare.Count < wearers.Count)
        {
            TellFailure();
        }
        Remove(bare);
    }
}

public class MobuUnequipRunePopup : UnequipPopup
{
    protected override void OnBeforeShow(object initData)
    {
        var rune = ((ViewData)initData).runeInfo;
        ShowTitle(rune);
        ShowWearersOf(rune);
    }

    protected override Task<bool> TakeOff(IGrouping<MobuData, Wearer> places) =>
        Locators.GameAPIService.UnequipAllRuneCharm(places.Key, unequipCharms: false);

    public class ViewData
    {
        public RuneInfo runeInfo;
    }
}

public class MobuUnequipCharmPopup : UnequipPopup
{
    protected override void OnBeforeShow(object initData)
    {
        var charm = ((ViewData)initData).charmInfo;
        ShowTitle(charm);
        ShowWearersOf(charm);
    }

    /// <summary>
    /// Charm wearers carry a part, so the creature's places turn into a list of parts for a single
    /// request.
    /// </summary>
    protected override Task<bool> TakeOff(IGrouping<MobuData, Wearer> places) =>
        Locators.GameAPIService.UnequipCharm(places.Key, [.. places.Select(place => place.Part.Value)]);

    public class ViewData
    {
        public CharmInfo charmInfo;
    }
}

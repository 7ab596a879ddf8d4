/*
 * Lists the cards that a charm hangs on, so that one of them gives it to the taker named in
 * ViewData. TakePopup runs the exchange: it calls TakeOff for the chosen wearer, then PutOn for
 * the taker.
 */
using System.Threading.Tasks;

namespace Mobu;

/// <summary>A charm comes from another card.</summary>
public class MobuTakeCharmPopup : TakePopup
{
    private CharmInfo _charm;

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        _charm = data.charmInfo;
        Setup(data.takeToMobu, data.takeToPartType, data.onTaken);
        ShowWearersOf(_charm);
    }

    /// <summary>
    /// Value would throw on null; the list for charms sets a part on each wearer.
    /// </summary>
    protected override Task<bool> TakeOff(Wearer wearer) => Locators.GameAPIService.UnequipCharm(wearer.Mobu, wearer.Part.Value);

    protected override Task<bool> PutOn(Wearer wearer) => Locators.GameAPIService.EquipCharm(wearer.Mobu, _charm, wearer.Part.Value);

    public class ViewData
    {
        public MobuData takeToMobu;
        public PartType takeToPartType;
        public CharmInfo charmInfo;
        public Action onTaken;
    }
}

/*
 * Lists the creatures that wear a rune, so that one of them gives it to the taker named in
 * ViewData. TakePopup calls TakeOff for the chosen one, then PutOn for the taker.
 */
using System.Threading.Tasks;

namespace Mobu;

/// <summary>A rune comes from another creature.</summary>
public class MobuTakeRunePopup : TakePopup
{
    private RuneInfo _rune;

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        _rune = data.runeInfo;
        // No part, since a creature wears runes as a whole.
        Setup(data.takeToMobu, null, data.onTaken);
        ShowWearersOf(_rune);
    }

    protected override Task<bool> TakeOff(Wearer wearer) => Locators.GameAPIService.UnequipAllRuneCharm(wearer.Mobu, unequipCharms: false);

    protected override Task<bool> PutOn(Wearer wearer) => Locators.GameAPIService.EquipRune(wearer.Mobu, _rune);

    public class ViewData
    {
        public MobuData takeToMobu;
        public RuneInfo runeInfo;
        public Action onTaken;
    }
}

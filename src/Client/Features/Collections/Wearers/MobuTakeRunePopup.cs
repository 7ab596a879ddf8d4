using System;

namespace Mobu;

/// <summary>All copies of a rune are worn: the player chooses which creature gives its own away.</summary>
public class MobuTakeRunePopup : WearersPopup
{
    private ViewData _data;

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        ShowWearersOf(_data.runeInfo);
    }

    protected override async void OnChosen(Wearer wearer)
    {
        var service = Locators.GameAPIService;
        await Wait(async () => _ = await service.UnequipAllRuneCharm(wearer.Mobu, unequipCharms: false) && await service.EquipRune(_data.takeToMobu, _data.runeInfo));
        _data.onTaken?.Invoke();
        HideAndDestroy();
    }

    public class ViewData
    {
        public MobuData takeToMobu;
        public RuneInfo runeInfo;
        public Action onTaken;
    }
}

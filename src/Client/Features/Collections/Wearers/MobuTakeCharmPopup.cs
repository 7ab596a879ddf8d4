using System;

namespace Mobu;

/// <summary>All copies of a charm are worn: the player chooses which card gives its own away.</summary>
public class MobuTakeCharmPopup : WearersPopup
{
    private ViewData _data;

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        ShowWearersOf(_data.charmInfo);
    }

    protected override async void OnChosen(Wearer wearer)
    {
        var service = Locators.GameAPIService;
        await Wait(async () => _ = await service.UnequipCharm(wearer.Mobu, wearer.Part.Value) && await service.EquipCharm(_data.takeToMobu, _data.charmInfo, _data.takeToPartType));
        _data.onTaken?.Invoke();
        HideAndDestroy();
    }

    public class ViewData
    {
        public MobuData takeToMobu;
        public PartType takeToPartType;
        public CharmInfo charmInfo;
        public Action onTaken;
    }
}

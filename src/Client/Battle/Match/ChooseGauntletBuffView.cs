using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The gauntlet's gift before a battle: one of a few, with some chances to see others.</summary>
public class ChooseGauntletBuffView : BaseUIView
{
    [NotInTemplate] public ViewData viewData = new();

    public sealed class ViewData
    {
        public GauntletChooseBuffData buffData;
        public Action<RequestJson> requester;
        public bool autoClose;
    }

    public void UpdateRerollBuffs(GauntletChooseBuffData data) => viewData.buffData = data;

    protected override void OnBeforeShow(object initData) => viewData = initData as ViewData ?? new();
}

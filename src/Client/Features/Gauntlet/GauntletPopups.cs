using System.Collections;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Tells once that a run has come to its end.</summary>
public class GauntletSessionEndedPopup : BaseUIView
{
    private const float DeafTime = 1;

    public Button buttonClose;

    protected override void OnBeforeShow(object initData) => buttonClose.Interactable = false;

    protected override void OnShown() => Run(Listen());

    /// <summary>A click that was meant for something else doesn't close it.</summary>
    private IEnumerator Listen()
    {
        yield return new WaitSeconds(DeafTime);
        buttonClose.Interactable = true;
    }
}

/// <summary>The rules of this gauntlet.</summary>
public class GauntletGuidePopup : BaseUIView
{
    public Label textContent;

    public sealed record ViewData(string content);

    protected override void OnBeforeShow(object initData) => textContent.SafeText((initData as ViewData)?.content);
}

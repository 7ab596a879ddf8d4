using UIManagement;

namespace Mobu;

public static class MorphWarning
{
    /// <summary>Warns of a creature with more changed parts than its collection allows; a click leads to them.</summary>
    public static void SetupIfWarning(this MetamorphPetalView petalView, MobuData mobu, bool showTooltip)
    {
        var (most, current) = (mobu.GetMaxMorphedPart(), mobu.GetTotalMorphedPart());
        petalView.SafeActive(most < current);
        if (most >= current)
        {
            return;
        }
        petalView.Setup(most, current);
        // A cell that is used again must not open the creatures that it showed before.
        petalView.Button.SetClickListener(() => UIManager.Open(UINames.Metamorph.Detail, new MetamorphDetailView.ViewData { mobuData = mobu }));
        petalView.Tooltip.SafeEnable(showTooltip);
    }
}

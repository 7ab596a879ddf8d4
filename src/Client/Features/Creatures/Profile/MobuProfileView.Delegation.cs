/*
 * Adapts the profile to a loan. FillViewData calls ShowDelegation after the experience, the runes
 * and the petal are drawn, so that what SetMode hides here overrides what those steps have shown.
 * For a lent or borrowed creature it also names the other player and may ask the server anew about
 * the morph permission.
 */
using Engine;

namespace Mobu;

/// <summary>Creatures that are lent out only show themselves; borrowed ones can wear things but not grow.</summary>
public partial class MobuProfileView
{
    private const float CharmHeight = 320, LentHeight = 240, AsleepWhileBorrowed = .1f;

    public SceneObject potentailPointContent;
    public Transform panelCharms;
    public Label txtDelegation;
    public DelegationText delegationText;
    public UIGrayScale grayscaleEvolve;
    public UIGrayScale grayscaleUsePotion;
    public UIGrayScale grayscaleAscend;
    public TooltipSource tooltipEvolve;
    public TooltipSource tooltipUsePotion;
    public TooltipSource tooltipAscend;
    public SceneObject lessonOnRunes;
    public SceneObject lessonOnCharms;

    private void ShowDelegation()
    {
        var (isLent, isBorrowed) = (mobuData.IsDelegating(), mobuData.IsDelegated());
        if (isLent || isBorrowed)
        {
            AskWhoMayMorph();
            ShowOther();
        }
        // Runs without a loan too: the same view shows one creature after another, and the grey,
        // the tooltips and the panel height of the last one have to go.
        SetMode(isLent, isBorrowed);
        if (isLent)
        {
            delegationText.SetModeDelegating();
        }
        else if (isBorrowed)
        {
            delegationText.SetModeDelegated();
        }
    }

    /// <summary>The other player's name may come later.</summary>
    private void ShowOther() => txtDelegation.SafeText(DelegationUtils.GetDelegationMessage(mobuData, coloringTime: true));

    private void SetMode(bool isLent, bool isBorrowed)
    {
        enhanceMobu.ShowCharmViews(!isLent);
        potentailPointContent.SafeActive(!isLent);
        delegationText.SafeActive(isLent || isBorrowed);
        foreach (var sleep in new[] { grayscaleEvolve, grayscaleUsePotion, grayscaleAscend })
        {
            // A strength of 0 takes the grey off again.
            sleep.OrNull()?.SetGrayscaleForce(isBorrowed ? AsleepWhileBorrowed : 0);
        }
        foreach (var tooltip in new[] { tooltipEvolve, tooltipUsePotion, tooltipAscend })
        {
            tooltip.SafeEnable(isBorrowed);
        }
        btnEvolve.SafeInteractable(!isBorrowed);
        // Reads the working copy, so FillConfigData has to come first. A lent creature shows
        // neither the button nor the rune; otherwise a worn rune shows itself, and the button
        // appears only on the player's own creature without one.
        btnAddRune.SafeActive(viewData.isMine && !isLent && mobuConfig.runes.Count == 0);
        runeView.SafeActive(!isLent && mobuConfig.runes.Count > 0);
        // Who came to place something can't choose anything else, as the lessons would ask him to.
        var canChoose = viewData is { isMine: true, runeToEquip: null, charmToEquip: null } && !isLent;
        lessonOnRunes.SafeActive(canChoose);
        lessonOnCharms.SafeActive(canChoose);
        classBackgrounds.SafeGetComponent<UIGrayScale>()?.SetGrayscaleForce(isLent);
        panelCharms.SetSize(panelCharms.Size with { Y = isLent ? LentHeight : CharmHeight });
    }

    /// <summary>The owner may have allowed or forbidden it since.</summary>
    private void AskWhoMayMorph()
    {
        var common = HttpConstants.Current.common;
        // Asks again only when the last answer is older than the configured time. With a limit of
        // 60, a fetch at second 1000 is repeated from 1061 on, so the frequent refreshes of the
        // profile don't each send a request.
        if (common.enableMorphOption && Time.UtcNow.ToUnixTimeS() - mobuData.ownership.morphPermissionFetchTime > common.morphPermissionFetchTime)
        {
            Locators.GameAPIService.GetDelegateeMobuMorphPermission([mobuData]).Watch();
        }
    }
}

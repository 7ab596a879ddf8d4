/*
 * Fills a toast from an experience message and looks up the creature in the loaded data by its id.
 * If it is not found, the gained experience still shows, but neither picture nor level.
 */
using System.Globalization;
using System.Linq;
using Engine;
using Mobu.Toast.Core;

namespace Mobu.Toast.Tovren;

/// <summary>Which creature gained how much experience, and the level that it reached.</summary>
public class XPToastView : ToastViewBase<XPToast>
{
    public PexilRenderer pexilRenderer;
    public SceneObject maxIcon;

    /// <summary>A blessing made it more.</summary>
    public SceneObject blessingIcon;
    public Label txtXp;
    public Label txtLevel;

    public void OnClickButton() => data.Click();

    protected override void OnFilledData()
    {
        var gain = data.XpData;
        txtXp.SafeText(string.Create(CultureInfo.InvariantCulture, $"+{gain.gainedXP}"));
        txtLevel.SafeText(I2L.level_number.Replace("{number}", gain.nextLevel.ToString(CultureInfo.InvariantCulture)));
        maxIcon.SafeActive(gain.isMax);
        var mobu = GameServerAPI.MobusData?.FindKavriById(gain.mobuID);
        // The level shows only if it rose: from 4 to 5 it does, from 5 to 5 it does not.
        txtLevel.SafeActive(mobu != null && gain.level < gain.nextLevel);
        pexilRenderer.SafeActive(mobu != null);
        if (mobu != null)
        {
            pexilRenderer.RenderAsync(mobu);
        }
        var blessings = Locators.DataSystem.Get<BlessingInfos>();
        // Judged by the player's blessings, not by the message: one with at least one booster is
        // enough, and an unknown id counts as none.
        blessingIcon.SafeActive(Locators.DataSystem.Get<UserBlessingData>().Any(own => blessings.Get(own.blessingID)?.GetBoosters().Count > 0));
        this.RebuildLayout_ForChildren(Transform);
    }
}

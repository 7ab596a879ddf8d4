/*
 * Opens the blessings and shows how many are lit, in grey when none is. Refresh draws the button
 * when it is enabled and when the blessing data changes, while PutOut removes expired blessings
 * each second, so that the count doesn't wait for the server.
 */
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The lanterns over home, with how many are lit.</summary>
public class BlessingsButton : Component
{
    public UIGrayScale grayScale;
    public Label tmpQuantity;

    public void OnClick() => UIManager.Open(UINames.Home.Blessings);

    protected override void Created()
    {
        var data = Locators.DataSystem.OnChange;
        data.On<UserBlessingData>(this, _ => Refresh());
        data.On<BlessingInfos>(this, _ => Refresh());
    }

    protected override void Enabled()
    {
        this.RunEachSecond(PutOut);
        Refresh();
    }

    /// <summary>Home asks only now and then which ones are lit.</summary>
    private static void PutOut()
    {
        var (lit, now) = (Locators.DataSystem.Get<UserBlessingData>(), Time.UtcNow.ToUnixTimeS());
        // Data is marked dirty only if something has run out, not every second. A blessing that
        // expires right now is already out, as in BlessingService.Raise.
        if (lit.Any(blessing => blessing.expiredAt <= now))
        {
            lit.SetItems(lit.FindAll(blessing => blessing.expiredAt > now));
            lit.MarkDirty();
        }
    }

    private void Refresh()
    {
        var lit = Locators.DataSystem.Get<UserBlessingData>().Count;
        tmpQuantity.SafeText(lit);
        grayScale.SetGrayscaleForce(lit < 1);
        Owner.Active = BlessingService.shouldShowButton;
    }
}

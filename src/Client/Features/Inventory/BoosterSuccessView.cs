/*
 * Confirms the use of a booster and counts down its remaining time. OnBeforeShow shows the item at
 * once, then waits for fresh blessing data, from which OnLoaded picks the blessing that this item
 * feeds. UpdateTimer runs each second from OnShown and reads userBlessing, which stays null until
 * then.
 */
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Tells that a booster works, and for how long.</summary>
public class BoosterSuccessView : BaseUIView
{
    public Image icon;
    public Label tmpTitle;
    public Label tmpTimer;

    private ViewData viewData;
    private UserBlessing userBlessing;

    public class ViewData
    {
        public ItemInfo item;
    }

    protected override async void OnBeforeShow(object initData)
    {
        // Forgets the blessing of an earlier showing, so the timer is hidden until the new data is
        // in.
        userBlessing = null;
        viewData = (ViewData)initData;
        icon.SetSpriteFromMasterAssetDB(viewData.item.image);
        tmpTitle.SafeText(I2L.booster_success_title.Replace("{name}", viewData.item.LName()));
        UpdateTimer();
        await AwaitedRequest.Until(Locators.GameAPIService.GetUserBlessingData());
        // The view may have gone during the wait.
        if (!this.IsMissing())
        {
            OnLoaded();
        }
    }

    protected override void OnShown() => this.RunEachSecond(UpdateTimer);

    private void OnLoaded()
    {
        var blessing = Locators.DataSystem.Get<BlessingInfos>().FirstOrDefault(row => row.GetBoosters().Exists(booster => booster.item == viewData.item));
        userBlessing = Locators.DataSystem.Get<UserBlessingData>().Get(blessing?.blessingId);
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        // No blessing counts as no time left, and the label disappears when the time reaches 0.
        var left = userBlessing == null ? 0 : userBlessing.expiredAt - Time.UtcNow.ToUnixTimeS();
        tmpTimer.SafeActive(left > 0);
        tmpTimer.SafeText(I2L.booster_time_left.Replace("{duration}", ExtensionUtils.GetTimeLeft(left)));
    }
}

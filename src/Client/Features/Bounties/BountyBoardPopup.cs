using System;
using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Tells how the bounty board works, and leads to it.</summary>
public class BountyBoardPopup : BaseUIView
{
    public Label txtResetIn;
    public BountyStep stepTemplate;

    private readonly List<BountyStep> steps = [];

    private static BountyBoard Settings => HttpConstants.Current.bountyBoard;

    public void OnGoToClicked() => Platform.OpenAddress(Settings.url);

    protected override void Created() => Utils.ShowCachedViews(stepTemplate, Settings.contents, steps, (step, content) =>
    {
        step.text.SafeText(I2L.SafeGet(content.text));
        step.img.Transform.LocalScale = new(content.imageScale, content.imageScale, 0);
        UIHelper.LoadSpriteAsync(step.img, content.image);
        step.arrow.SafeActive(content != Settings.contents[^1]);
    });

    protected override void OnShown() => this.RunEachSecond(ShowTime);

    /// <summary>The next moment at which the board starts anew.</summary>
    private static DateTime GetResetTime()
    {
        var (start, now) = (Settings.baseTime, Time.UtcNow);
        return now <= start ? start : start.AddSeconds(Math.Ceiling((now - start).TotalSeconds / Settings.repeatTime) * Settings.repeatTime);
    }

    private void ShowTime() =>
        txtResetIn.SafeText((I2L.SafeGet("Shop/mini_shop_package_info_resets_in") ?? "").Replace("{time}", ExtensionUtils.GetTimeLeft(GetResetTime())));
}

/// <summary>A picture, what it means, and the way to the next one.</summary>
public class BountyStep : Component
{
    public Image img;
    public Label text;
    public SceneObject arrow;
}

/*
 * Shows one card of a shared place and fades it in or out when HomeCards says so. A card reports
 * to the HomeCards above it when it is enabled or disabled, so that the pages are counted again.
 * Until it is chosen it stays invisible and lets clicks through.
 */
using Engine;

namespace Mobu;

/// <summary>One of the cards that share a place: a picture, a name, and more about it.</summary>
public class HomeCard : OpacityGroup
{
    private const double FadeTime = .25;

    public Image picture;

    /// <summary>In front of the picture.</summary>
    public Image emblem;
    public SceneObject subtitle;
    public Image subtitleIcon;
    public Label subtitleText;
    public Label title;
    public Label hint;
    public SceneObject dot;

    public void ShowPicture(string address, string emblemAddress)
    {
        // The shape can be fitted only after loading, when the sprite is known.
        UIHelper.LoadSpriteAsync(picture, address, () => picture.Get<AspectFitter>().SafeAspecRatio(picture.Sprite));
        emblem.SafeActive(emblemAddress.IsOk());
        UIHelper.LoadSpriteAsync(emblem, emblemAddress);
    }

    public void Show(bool isShown)
    {
        // Switches at once and not after the fade, so a card that is leaving takes no clicks meant
        // for the next one.
        BlocksHits = isShown;
        // Stops an earlier fade, which would otherwise pull on the same alpha.
        Tweens.Kill(this);
        this.TweenAlpha(isShown ? 1 : 0, FadeTime).SetOwner(this);
    }

    protected override void Created() => (Alpha, BlocksHits) = (0, false);

    protected override void Enabled()
    {
        base.Enabled();
        // Renew just sets a flag, so several cards that change together cost a single recount in
        // the next update.
        Owner.GetAbove<HomeCards>()?.Renew();
    }

    protected override void Disabled()
    {
        base.Disabled();
        Owner.GetAbove<HomeCards>()?.Renew();
    }
}

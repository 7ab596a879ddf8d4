/*
 * Shows a line of text in two ways. Opened as a view, it takes text and icon from its data and,
 * once shown, gives Hide to the effect to call. ShowStatic uses the object where it stands and
 * hides it by a timer.
 */
using Engine;
using UIManagement;

namespace Mobu;

public class ToastMessageViewData
{
    public Sprite iconSprite;
    public string msg;
}

/// <summary>One line that says something and goes.</summary>
public class ToastMessage : BaseUIView
{
    public override Opening Opening => new(LayerType.Toast);

    private const float IconShare = .8f;
    private const float StaticDuration = 2;

    public Transform iconHolder;
    public Image iconImage;
    public Label messageText;
    public CommonUIEffect uiEffect;

    private Routine _timer;

    /// <summary>For a notice that stands in a scene, beside the view manager.</summary>
    public void ShowStatic(string message)
    {
        messageText.SafeText(message);
        Owner.Active = true;
        // Without this, the timer of an earlier message would hide the new one too soon.
        _timer?.Stop();
        _timer = Runner.RunAfterSeconds(StaticDuration, () => this.SafeActive(false));
    }

    protected override void OnBeforeShow(object initData)
    {
        // Null or foreign data counts as a toast without icon and text.
        var data = initData as ToastMessageViewData ?? new ToastMessageViewData();
        iconHolder.SafeActive(data.iconSprite != null);
        if (data.iconSprite != null)
        {
            iconImage.SafeSprite(data.iconSprite);
            // A holder 50 high and a texture of 128 x 64 give an icon of 80 x 40.
            var height = IconShare * iconHolder.Size.Y;
            iconImage.Transform.SetSize(new(height * data.iconSprite.Texture.Width / data.iconSprite.Texture.Height, height));
        }
        messageText.SafeText(data.msg);
    }

    protected override void OnShown() => uiEffect.TransitionIn(Hide);
}

/*
 * Shows one shortcut of the configuration and opens its address on a click. Setup must run before
 * OnClick, which reads the shortcut it keeps.
 */
using Core;
using Engine;

namespace Mobu;

public class ShortcutView : Component
{
    public Image icon;
    public Label tmpTitle;
    public Label tmpDesc;
    public Label tmpButton;

    private Env.AppDotMobu.Shortcut shortcut;

    /// <summary>What is no term of the texts is shown as it stands.</summary>
    public void Setup(Env.AppDotMobu.Shortcut info)
    {
        shortcut = info;
        tmpTitle.SafeText(I2L.SafeGet(info.title, info.title));
        tmpDesc.SafeText(I2L.SafeGet(info.desc, info.desc));
        tmpButton.SafeText(I2L.SafeGet(info.button, info.button));
        // Hidden until the sprite arrives, and a null sprite leaves it hidden, so a reused view
        // doesn't show its former icon meanwhile.
        icon.SafeActive(false);
        icon.AwaitSprite(info.icon, sprite =>
        {
            icon.SafeSprite(sprite);
            icon.SafeActive(sprite != null);
        });
    }

    public void OnClick()
    {
        SignalHub.Emit(new OpenUrlSignal { url = shortcut.url });
        Main.GotoPath(shortcut.url);
    }
}

/*
 * Shows one part as a tab with its card, type icon and first card tag; Setup binds part and click,
 * and SetSelected marks the tab.
 */
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A part that may change, with the card that it brings.</summary>
public class MorphPartTab : Component
{
    public Toggle toggle;
    public Image card;
    public Image partIcon;
    public Image tagIcon;
    public Label tagText;

    /// <summary>It has changed already.</summary>
    public SceneObject morphed;

    public Part Part { get; private set; }

    public void Setup(Part part, Action onClick)
    {
        Part = part;
        var info = part.ToCard();
        if (info != null)
        {
            card.SetSpriteFromMasterAssetDB(info.GetVisualInfo(MobuTypeUtils.GetString(MobuType.kavri), part.skin).spriteName);
        }
        partIcon.SafeSprite(part.type.GetGoldenSprite());
        var tag = info?.attributes.FirstOrDefault();
        tagIcon.SafeSprite(tag == null ? null : MasterAssetDB.GetSprite(CardView.AttributeSprite(tag)));
        tagIcon.SafeActive(tag != null);
        tagText.SafeText(tag == null ? "" : I2L.SafeGet($"CardTag/card.tag.{tag}"));
        morphed.SafeActive(part.isMorphed);
        // Setup can run again on the same tab, and without this one click would also call the
        // callbacks of earlier parts.
        toggle.Changed.RemoveAll();
        toggle.Changed.Add(_ => onClick());
    }

    public void SetSelected(bool isSelected)
    {
        // Set quietly so that marking the tab does not run onClick. The selected tab is then
        // locked, so a click can't switch it off.
        toggle.SetQuietly(isSelected);
        toggle.Interactable = !isSelected;
    }
}

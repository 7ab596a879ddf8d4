/*
 * Fills one keyword badge of a card with its icon, its coloured name and a width to match;
 * CardLayout and CardView make the badges from a template and call Setup for each.
 */
using Engine;

namespace Mobu;

/// <summary>A keyword of a card: its icon, and its name where there is room.</summary>
public class CardAttributeView : Component
{
    public Image abilityImg;
    public Transform abilityImgRect;
    public Label nameTxt;

    /// <summary>The row that it stands in.</summary>
    public Transform parentRectTransform;
    public LayoutElement layoutElement;
    public float attributeWidthHeightRatioWithName = 2.8f;
    public float attributeWidthHeightRatioWithoutName = 1.2f;
    public float anchorIconXmax = .308f;
    public float anchorNameXmax = .922f;

    public void Setup(Sprite abilitySprite, string attribute, bool isShowName)
    {
        var term = "CardTag/card.tag." + attribute;
        nameTxt.SafeText(I2L.SafeGet(term, term));
        nameTxt.SafeColor(GameDefines.GetColorHexFromCardAttribute(attribute).HexToColor());
        nameTxt.SafeActive(isShowName);
        abilityImg.SafeSprite(abilitySprite);
        if (!layoutElement.IsMissing() && !parentRectTransform.IsMissing())
        {
            // Without the name the icon may spread to .922 of the badge instead of .308. In a row
            // 50 high the badge asks for a width of 140 with its name and 60 without.
            abilityImgRect.AnchorMax = abilityImgRect.AnchorMax with { X = isShowName ? anchorIconXmax : anchorNameXmax };
            layoutElement.PreferredWidth = parentRectTransform.Size.Y * (isShowName ? attributeWidthHeightRatioWithName : attributeWidthHeightRatioWithoutName);
        }
    }
}

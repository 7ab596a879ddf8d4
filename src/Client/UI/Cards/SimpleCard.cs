/*
 * Shows one card's face on the first layer and reports clicks on its button. Created wires the
 * button to OnCardClicked, SetCardInfo fills the face and remembers the card and its part, and the
 * remaining setters switch single views on or off without touching the face.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A card with nothing but its face, to choose or to upgrade.</summary>
public partial class SimpleCard : Component
{
    public List<CardLayout> layoutLayers = [];
    public SceneObject upgradedView;
    public SceneObject highlight;
    public SceneObject notification;
    public SceneObject attributes;
    public Button button;

    private bool _isUpgraded;

    public Listeners<SimpleCard> OnCardClicked { get; } = new();

    [NotInTemplate] public CardInfo CardInfo { get; private set; }

    [NotInTemplate] public Part Part { get; private set; }

    /// <summary>
    /// The upgraded view and the attributes exclude each other. Setting the same value again still
    /// applies both, which brings the views in line with the flag.
    /// </summary>
    [NotInTemplate]
    public bool IsUpgraded
    {
        get => _isUpgraded;
        set
        {
            _isUpgraded = value;
            upgradedView.SafeActive(value);
            attributes.SafeActive(!value);
        }
    }

    public bool Upgradable
    {
        set => notification.SafeActive(value);
    }

    public bool Interactable
    {
        set => button.SafeInteractable(value);
    }

    public void SetSelected(bool isSelected) => highlight.SafeActive(isSelected);

    /// <param name="creatureType">The kind of creature that shows it.</param>
    public void SetCardInfo(CardInfo info, string creatureType, Part part)
    {
        (CardInfo, Part) = (info, part);
        // The first layer is the face filled below, so the list needs at least one entry; the
        // others are hidden.
        for (var i = 0; i < layoutLayers.Count; i++)
        {
            layoutLayers[i].SafeActive(i == 0);
        }
        // The part may be null and then counts as skin 0, but the card info must be there.
        var visual = info.GetVisualInfo(creatureType, part?.skin ?? 0);
        var face = layoutLayers[0];
        // The icon's level is one above the part's stage, or above the card's own when no part is
        // given: stage 2 gives 3.
        face.SetDisable(false).SetClassSprite(info.partClass).SetSprite(visual.spriteName).SetTitleText("").SetNameText(visual.lName)
            .SetEnergyText(info.energy).SetAttributes(info.attack, info.defense, info.healing).SetDescText(visual.lDesc).SetLevelText(info.stage)
            .SetMainAbility(info).SetPartIcon(info.partClass, info.partType, (part?.stage ?? info.stage) + 1);
        face.ShowAvatar(false);
    }

    protected override void Created()
    {
        button ??= Get<Button>();
        button.AddClickListener(() => OnCardClicked.Invoke(this));
    }
}

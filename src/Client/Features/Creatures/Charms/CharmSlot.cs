/*
 * Shows one part of a creature: its card, the charm on it and the points that the charm takes.
 * Setup stores what belongs to the part and leaves the rest to SetupItem, which can also be called
 * alone when just the charm changes, as EnhanceMobuCards does. Clicks change nothing here; they
 * call OnSelectCharm or OnRemoved, and the handler is expected to call SetupItem with the result.
 */
using System;
using System.Collections.Generic;
using Engine;
using Home.HomePvE;

namespace Mobu;

/// <summary>The card of a part, and the charm that hangs on it.</summary>
public class CharmSlot : Component
{
    /// <summary>Shows the points that the charm takes, class by class.</summary>
    public ClassPotentialPoint classPotentialPoint;
    public Image partIcon;
    public CardView cardView;

    /// <summary>The card itself, while the player places a charm.</summary>
    public Button press;
    public CharmView charmView;
    public Button buttonAdd;
    public Button buttonRemove;
    public OpacityGroup slotCanvasGroup;
    public SceneObject expiredCharmBanner;

    private readonly List<ClassPotentialPoint> potentialPoints = [];

    [NotInTemplate] public Action<CharmSlot> OnSelectCharm { get; set; }

    [NotInTemplate] public Action<CharmSlot> OnRemoved { get; set; }

    public CardInfo cardInfo { get; private set; }

    /// <summary>Null while nothing hangs there.</summary>
    public CharmInfo charmInfo { get; private set; }

    public CharmPoint charmPointData { get; private set; } = new();

    public Part partInfo { get; private set; }

    public string mobuType { get; private set; }

    /// <summary>
    /// Needs partInfo, so it can't be read before Setup.
    /// </summary>
    public PartType partType => partInfo.type;

    public void Setup(CardInfo card, string mobuType, CharmInfo charm, CharmPoint charmPointData, Part part)
    {
        (cardInfo, this.mobuType, partInfo) = (card, mobuType, part);
        partIcon.SafeSprite(part.@class.GetSprite());
        SetupItem(charm, charmPointData);
    }

    /// <summary>
    /// A null charm empties the slot and brings the add button back. The point data must not be
    /// null, though its points may be.
    /// </summary>
    public void SetupItem(CharmInfo charm, CharmPoint charmPointData)
    {
        (charmInfo, this.charmPointData) = (charm, charmPointData);
        charmView.Setup(charm?.Item());
        charmView.SafeActive(charm != null);
        buttonAdd.SafeActive(charm == null);
        buttonRemove.SafeActive(charm != null);
        // An expired charm keeps hanging there and only gets the banner.
        expiredCharmBanner.SafeActive(charm != null && UserItemService.instance.IsItemExpired(charm.itemId));
        // Comes after the new charm is stored, because FillCard passes charmInfo on to the card.
        FillCard();
        ClassPotentialPoint.Show(classPotentialPoint, potentialPoints, charmPointData.points ?? []);
    }

    /// <summary>A part that no card belongs to shows none.</summary>
    public void FillCard()
    {
        cardView.SafeActive(cardInfo != null);
        if (cardInfo != null)
        {
            // The slot has a charmView of its own, so the card gets the charm but is told not to
            // show it.
            cardView.SetCardInfo(cardInfo, new() { charmInfo = charmInfo, showsCharm = false, mobuType = mobuType, skin = partInfo.skin, isMorphed = partInfo.isMorphed });
        }
    }

    public void OnClickAdd() => OnSelectCharm?.Invoke(this);

    public void OnClickRemove() => OnRemoved?.Invoke(this);

    /// <summary>
    /// A click on the charm does the same as the remove button.
    /// </summary>
    protected override void Created() => charmView.OnClicked.Add(_ => OnClickRemove());
}

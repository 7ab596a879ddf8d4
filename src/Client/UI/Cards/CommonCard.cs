using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tovren;

namespace Mobu;

public enum CardVisualState
{
    NotInHand,
    Playable,
    Unplayable,
    Disabled,
}

/// <summary>The card, as it is seen in battle, in collections and in the shop.</summary>
public partial class CommonCard : Component
{
    /// <summary>The size for which cards are drawn.</summary>
    private static readonly Vector2 _designSize = new(GameDefines.CardBaseWidth, GameDefines.CardBaseHeight);

    /// <summary>The enlarged preview of a card in the hand.</summary>
    public bool isHoverCard;
    public bool castable = true;
    public Transform rectTransform;

    /// <summary>Moves within the card while the card keeps its place in the hand.</summary>
    public Transform rootTransform;
    public OpacityGroup canvasGroup;

    /// <summary>The face, and the back that holds a place.</summary>
    public CardLayout[] layoutLayers = [];
    public SceneObject outline;
    public SceneObject outlineMorph;
    public Graphic backglow;
    public Color backglowColor = Color.Black.WithAlpha(150 / 255f);
    public SceneObject trail;

    /// <summary>The effect around the card, for what is special about it.</summary>
    public CardAttributeVFXPresenter border;
    public Action<CommonCard> OnClick;
    public bool clickable;

    private CardInfo _cardInfo;
    private string _uniqueId;

    [NotInTemplate] public CardVisualState visualState { get; private set; }

    /// <summary>What is special about the card now.</summary>
    [NotInTemplate] public List<string> vfxAttributes { get; private set; }

    /// <summary>The key that plays the card.</summary>
    [NotInTemplate] public string indexNumber { get; private set; }

    [NotInTemplate] public CharmInfo CharmInfo { get; set; }

    /// <summary>Of the battle's card, while it shows one; as the next.</summary>
    [NotInTemplate] public CardInfo cardInfo { get => battleCardInfo?.master ?? _cardInfo; set => _cardInfo = value; }

    [NotInTemplate] public string uniqueId { get => battleCardInfo?.uniqueId ?? _uniqueId; set => _uniqueId = value; }

    public bool isDisableState => visualState == CardVisualState.Disabled;

    /// <summary>Shows a card of the game data.</summary>
    /// <param name="mobuType">The kind of creature that shows it.</param>
    /// <param name="skin">The skin of its part.</param>
    public void SetCardInfo(CardInfo info, string mobuType, int skin)
    {
        (battleCardInfo, _cardInfo) = (null, info);
        ShowLayer(0);
        if (info == null || layoutLayers.Length == 0)
        {
            return;
        }
        Fill(info, info.GetVisualInfo(mobuType, skin), info.partClass);
        layoutLayers[0].SetTitleText("").SetEnergyText(info.energy).SetAttributes(info.attack, info.defense, info.healing)
            .SetLevelText(info.stage).SetCardSkin(info.stage);
        layoutLayers[0].ShowAvatar(false);
    }

    public void SetCharmInfo(CharmInfo info) => CharmInfo = info;

    public CommonCard ShowCharmInfo(bool isShowing) => ForLayers(layer => layer.ShowCharmInfo(CharmInfo, isShowing));

    public CommonCard ShowPart(bool isShowing) => ForLayers(layer => layer.ShowPart(isShowing));

    public CommonCard ShowAvatar(bool isShowing) => ForLayers(layer => layer.ShowAvatar(isShowing));

    /// <param name="isOnTop">For cards whose lower end isn't seen.</param>
    public void SetIndexNumber(string number, bool isOnTop = false)
    {
        indexNumber = number;
        ForLayers(layer => layer.SetIndexNumber(number, isOnTop));
    }

    /// <summary>Cards that can't be played sleep; disabled ones are crossed out too.</summary>
    public void SetVisualState(CardVisualState state, List<string> theVfxAttributes)
    {
        (visualState, vfxAttributes) = (state, theVfxAttributes);
        SetBorder(theVfxAttributes);
        var sleeps = state is CardVisualState.Unplayable or CardVisualState.Disabled;
        ForLayers(layer =>
        {
            layer.disabledGrayscale.OrNull()?.SetGrayscaleForce(true);
            layer.energyGrayScale.OrNull()?.SetGrayscaleForce(sleeps);
            layer.cardSpriteGrayScale.OrNull()?.SetGrayscaleForce(sleeps);
            layer.stateGrayScales.ForEach(part => part.OrNull()?.SetGrayscaleForce(sleeps));
            layer.SetDisable(isDisableState);
        });
    }

    /// <summary>Of all that is special about the card, the most important shows.</summary>
    public void SetBorder(List<string> types)
    {
        if (!HttpConstants.Current.battle.enableAttributeVFX || border.IsMissing() || CardAttributeVFXManager.Instance is not { } manager)
        {
            return;
        }
        if (GetAttributeVFX(types) is { } effect)
        {
            manager.Register(border, effect.vfx);
        }
        else
        {
            manager.Deregister(border);
        }
    }

    public void SetHoverCard(bool value) => isHoverCard = value;

    public void ShowOutlineMorph(bool active) =>
        outlineMorph.SafeActive(active && HttpConstants.Current.metamorph.enableMorphedCardOutlineInBattle);

    public void SetSelected(bool selected) => ActiveOutline(selected);

    public void ActiveOutline(bool active) => outline.SafeActive(active);

    public void ActiveBackglow(bool active, Color color)
    {
        backglow.SafeColor(color);
        backglow.SafeActive(active);
    }

    public void ActiveTrail(bool active) => trail.SafeActive(active);

    public void SetCastableBool(bool shouldCast) => castable = shouldCast;

    /// <summary>For animations, which speak in texts.</summary>
    public void SetCastable(string shouldCast) => castable = bool.TryParse(shouldCast, out var value) ? value : castable;

    public void SetCastableString(string shouldCast) => SetCastable(shouldCast);

    /// <summary>Where the end of the turn would throw away what can still be played. Nothing shows it yet.</summary>
    public void Emphasize()
    {
    }

    public void ResizeByHeight(float preferHeight)
    {
        var scale = preferHeight / _designSize.Y;
        rectTransform.SetSize(_designSize * scale);
        rootTransform.LocalScale = new(scale);
    }

    /// <summary>Makes the card fit for its next use.</summary>
    public void Reset()
    {
        isHoverCard = false;
        (battleCardInfo, vfxAttributes, CharmInfo, _cardInfo) = (null, null, null, null);
        CardAttributeVFXManager.Instance?.Deregister(border);
        ShowOutlineMorph(false);
        SetSelected(false);
        SetIndexNumber(null);
        ActiveBackglow(false, backglowColor);
        ActiveTrail(false);
        if (rootTransform.IsMissing())
        {
            return;
        }
        StopRoutines();
        isDragging = false;
        rootTransform.AnchoredPosition = Vector2.Zero;
        SetVisible(true);
    }

    /// <summary>Hides the face; the card itself keeps its place.</summary>
    public void SetVisible(bool b) => rootTransform.SafeActive(b);

    protected override void Created()
    {
        rectTransform ??= Transform;
        rootTransform.SetAnchors(new(.5f), new(.5f));
        rootTransform.Pivot = new(.5f);
        rootTransform.SizeDelta = _designSize;
    }

    private CardAttributeVfxInfo GetAttributeVFX(List<string> types) => types is not { Count: > 0 } ? null
        : Locators.DataSystem.Get<CardAttributeVfxInfos>().Where(row => types.Contains(row.attribute) && (isHoverCard ? row.hover : row.hand)).MaxBy(row => row.priority);

    /// <summary>What all kinds of cards show in the same way.</summary>
    private void Fill(CardInfo info, CardVisualInfo visual, MobuClass mobuClass)
    {
        var face = layoutLayers[0];
        face.SetDisable(false).SetClassSprite(mobuClass).SetSprite(visual.spriteName).SetNameText(visual.lName).SetDescText(visual.lDesc)
            .SetAbilityLayout(info).SetPartIcon(info.partClass, info.partType, (int)PartLevel.Golden);
    }

    private void ShowLayer(int shown)
    {
        for (var i = 0; i < layoutLayers.Length; i++)
        {
            layoutLayers[i].SafeActive(i == shown);
        }
    }

    private CommonCard ForLayers(Action<CardLayout> call)
    {
        Array.ForEach(layoutLayers, call);
        return this;
    }
}

/*
 * Draws one entry of the history and slides it in and out. AttackHistoryView sets the callbacks,
 * calls Setup when a cell gets another entry, and ShowTurn each time the cell is asked for. Setup
 * fills in what is known at once, while the kind's icon and the rendered figures arrive later
 * through callbacks. Cells are reused, so each part has to be set or switched off for the new
 * entry. Slides and tints first kill the tween still running on their target.
 */
using System;
using System.Linq;
using Engine;
using Engine.Figures;
using Tovren.State;

namespace Mobu;

/// <summary>A line of the history: one fighter, the kind of card, the other fighter.</summary>
public class AttackEntryView : Component, IPointerEnter, IPointerExit
{
    private const float TintTime = .25f;
    private const float InTime = .4f;
    private const float OutTime = .15f;
    private const float Beyond = 10;

    private static readonly Color colorActive = Color.Parse("#FFC8C8");

    public SkeletonGraphic mobu1;
    public SkeletonGraphic mobu2;

    /// <summary>The same two when they are chimeras.</summary>
    public Image mobu1Image;
    public Image mobu2Image;
    public CardAttributeView cardAttributeView;
    public Label turnTxt;

    /// <summary>Slides within the line.</summary>
    public Transform rootRect;
    public Image background;
    public Sprite myTeamBGSprite;
    public Sprite enemyTeamBGSprite;

    [NotInTemplate] public Action onClick;
    [NotInTemplate] public Action<AttackEntryView> onPointerEnter;
    [NotInTemplate] public Action<AttackEntryView> onPointerExit;

    /// <summary>
    /// The history compares this with its list to see whether the cell needs a new Setup.
    /// </summary>
    [NotInTemplate] public CardActionParam Shown { get; private set; }

    /// <summary>
    /// Null when the card's id is not found, so readers have to check it.
    /// </summary>
    [NotInTemplate] public BattleCardInfo battleCardInfo { get; private set; }

    public void OnClick() => onClick?.Invoke();

    public void OnPointerEnter(PointerEvent pointer)
    {
        onPointerEnter?.Invoke(this);
        Tint(colorActive);
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        onPointerExit?.Invoke(this);
        Tint(Color.White);
    }

    public void Setup(CardActionParam param, AttackHistoryView history)
    {
        // Shown and battleCardInfo come first, as ShowKind reads both.
        Shown = param;
        battleCardInfo = history.controller.cards.Find(param.cardUniqueId);
        background.Sprite = param.yourTeam ? myTeamBGSprite : enemyTeamBGSprite;
        // A reused cell may still carry the tint of the pointer.
        background.Color = Color.White;
        ShowKind();
        ShowFighter(param.attacker, mobu1, mobu1Image, param.isHidden, flipX: true);
        ShowFighter(param.defender, mobu2, mobu2Image, param.isHidden, flipX: false);
    }

    /// <summary>
    /// Kept apart from Setup because an entry loses its turn heading when a newer one of the same
    /// turn arrives. Turn 3 is written as 03.
    /// </summary>
    public void ShowTurn()
    {
        turnTxt.Owner.Parent.Active = Shown.isNewTurn;
        turnTxt.SafeText($"{I2L.turn} {Shown.turnNumber:D2}");
    }

    public void FlyIn(float delay, bool skipAnimation)
    {
        Tweens.Kill(rootRect);
        // Placed outside at once, so the line is not seen at rest during the delay.
        SetX(skipAnimation ? 0 : -Beyond - rootRect.Size.X);
        if (!skipAnimation)
        {
            rootRect.TweenAnchoredX(0, InTime).SetDelay(delay).SetRealTime();
        }
    }

    public Tween FlyOut(float delay)
    {
        Tweens.Kill(rootRect);
        // Starts from rest even when the line was still flying in.
        SetX(0);
        return rootRect.TweenAnchoredX(-Beyond - rootRect.Size.X, OutTime).SetDelay(delay).SetRealTime();
    }

    private void ShowKind()
    {
        // Stays off until the icon has come, so that no icon of an earlier entry is seen with the
        // new one.
        cardAttributeView.Owner.Active = false;
        var card = battleCardInfo?.master;
        // For a hidden card both kind and attribute come from Secret, so nothing of the real card
        // is drawn.
        var kind = Shown.isHidden ? AbilityType.Secret : card?.abilityType;
        var attribute = Shown.isHidden ? $"{kind}" : card?.attributes.FirstOrDefault();
        if (string.IsNullOrEmpty(attribute))
        {
            // Gives up an icon still awaited for the cell's former entry, whose callback would
            // switch the view on again.
            LateArrivals.Forget(cardAttributeView.abilityImg);
            return;
        }
        cardAttributeView.abilityImg.AwaitSprite($"card-tag/{kind}.png", sprite =>
        {
            // Without a sprite the view stays off.
            if (sprite != null)
            {
                cardAttributeView.Setup(sprite, attribute, isShowName: true);
                cardAttributeView.Owner.Active = true;
            }
        });
    }

    /// <summary>Stands still; nobody at all for a secret.</summary>
    private static void ShowFighter(FighterState fighter, SkeletonGraphic figure, Image picture, bool isHidden, bool flipX)
    {
        // A null fighter, as for a card told without a target, leaves both the figure and the
        // picture off.
        var info = fighter?.Info;
        var isChimera = info?.IsChimera() == true;
        figure.Owner.Active = info != null && !isChimera && !isHidden;
        picture.SafeActive(isChimera);
        if (isChimera)
        {
            picture.SetSpriteFromMasterAssetDB(Locators.DataSystem.Get<ChimeraInfos>().Get(info.Id)?.avatar);
        }
        else if (info == null || isHidden)
        {
            // The place stays empty.
        }
        else if (info.IsMobu())
        {
            // Rendering ends later, so the figure is frozen in the callback and not here.
            Locators.Mobu2dPexilGenerator.RenderMobuAsync(figure, fighter.FighterId, info.MorphedOrTovrenGene, null, (_, _) => Freeze(figure), flipX, "", info.IsMorphed());
        }
        else
        {
            Summoner2dFetcher.RenderAsync(figure, info.FighterCode, (_, _) => Freeze(figure), flipX: flipX);
        }
    }

    private static void Freeze(SkeletonGraphic figure)
    {
        // The figure may be gone by the time its rendering is done.
        if (!figure.IsMissing())
        {
            figure.Freeze = true;
        }
    }

    private void SetX(float x) => rootRect.AnchoredPosition = rootRect.AnchoredPosition with { X = x };

    private void Tint(Color color)
    {
        Tweens.Kill(background);
        background.TweenColor(color, TintTime).SetRealTime();
    }
}

/*
 * Shows one creature, its stats and a card for each of its parts, and marks the parts that have
 * grown or can grow. OnBeforeShow looks the creature up by the id in ViewData and RefreshView
 * draws it. After that, news about creatures or items reaches Renew, which swaps in the fresh
 * creature and draws again. Without a creature nothing is drawn, and OnShown hides the panel.
 * mobuData, mobuConfig and selectedCard are shared by the methods, so mobuData must be set before
 * RefreshView runs.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu.Evolution;

/// <summary>Where a creature grows: part by part, and when all parts are ready, the body.</summary>
public partial class MobuEvolution : BaseUIView
{
    public Label _txtName;
    public Label _txtId;
    public Label _txtHp;

    /// <summary>The panel counts without rune and charms.</summary>
    public SceneObject _worn;
    public MorphClassView _classView;
    public PexilRenderer pexilRenderer;
    public SimpleCard _refCard;

    /// <summary>One for each part.</summary>
    private readonly List<SimpleCard> cards = [];
    private ViewData _data;
    private MobuData mobuData;
    private MobuConfig mobuConfig;
    private SimpleCard selectedCard;

    public override Opening Opening => Opening.Screen;

    private int BodyStage => mobuData.BodyStage;

    public void OnCardClicked(SimpleCard card)
    {
        selectedCard = card;
        SelectCard(card);
    }

    /// <summary>
    /// FillView goes first because it fills the cards, and the fallback to cards[0] needs at least
    /// one. A card that was selected before stays selected through a redraw.
    /// </summary>
    public void RefreshView()
    {
        FillView();
        SelectCard(selectedCard ??= cards[0]);
    }

    protected override void Created()
    {
        _refCard.SafeActive(false);
        GameServerAPI.On<MobusData>(this, (_, _) => Renew());
        GameServerAPI.On<UserItemsData>(this, (_, _) => Renew());
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = initData as ViewData;
        mobuData = string.IsNullOrEmpty(_data?.packedId) ? null : GameServerAPI.MobusData.Find(_data.packedId);
        // The card views outlive one showing, so the old choice is dropped and RefreshView starts
        // again from the first card.
        selectedCard = null;
        if (mobuData != null)
        {
            RefreshView();
            FetchMilestones();
        }
    }

    /// <summary>Nobody is there to grow.</summary>
    protected override void OnShown()
    {
        if (mobuData == null)
        {
            Hide();
        }
    }

    /// <summary>
    /// Runs too when the panel hides itself for want of a creature, so the opener hears of that as
    /// well.
    /// </summary>
    protected override void OnHided() => _data?.callback?.Invoke();

    /// <summary>
    /// A set mobuData implies that _data is set, so its id can be read here. If the new data lacks
    /// the creature, the last known one stays on view.
    /// </summary>
    private void Renew()
    {
        if (IsOpen && mobuData != null && GameServerAPI.MobusData.Find(_data.packedId) is { } now)
        {
            mobuData = now;
            RefreshView();
        }
    }

    private void FillView()
    {
        mobuConfig = GameServerAPI.MobuConfigs.Find(mobuData.PackedId) is { } worn ? Json.Copy(worn) : new MobuConfig(mobuData);
        _txtName.SafeText(mobuData.Name());
        _classView.SetClass(mobuData.morphOrTovrenClass).HideAllFrames().ShowFrameMorph(mobuData.IsClassMorphed());
        _txtId.SafeText(_data.isStarter ? RoleAt(BodyStage) : $"#{mobuData.id}");
        var health = mobuData.stats.With(mobuConfig);
        _txtHp.SafeText(health);
        // Appears only when what is worn changes the health: 55 against a base of 50 shows it, 50
        // against 50 doesn't.
        _worn.SafeActive(health != mobuData.stats.hp);
        pexilRenderer.RenderAsync(mobuData);
        var canGrow = UpgradeMobuService.ListPartMobuCanUpgrade(mobuData.parts, BodyStage);
        var type = MobuTypeUtils.GetString(mobuData.mobuType);
        Utils.ShowCachedViews(_refCard, mobuData.parts, cards, (card, part) =>
        {
            Utils.FillCard(CardInfoDictionary.Find(part.abilityId, part.stage), type, part, card);
            if (_data.isStarter)
            {
                // The panel tells it, where starters count from one.
                card.layoutLayers[0].SetLevelText(0);
            }
            // A card may come from an earlier fill and still carry its handler. Without the
            // removal one click would select several times.
            card.OnCardClicked.RemoveAll();
            card.OnCardClicked.Add(OnCardClicked);
            // At body stage 1 a starter's part is done from stage 2, another creature's from stage
            // 3. Upgradable reads this flag, so it is set first.
            card.IsUpgraded = HasReachedBody(part);
            card.Upgradable = !card.IsUpgraded && canGrow.Exists(other => other.type == part.type);
        });
    }

    private string RoleAt(int bodyStage) => I2L.SafeGet(Utils.GetStarterMobuRole(mobuData.id, bodyStage));

    /// <summary>Parts of starters count from 0, those of the chain from 1.</summary>
    private bool HasReachedBody(Part part) => part.stage >= BodyStage + (_data.isStarter ? 1 : 2);

    /// <summary>
    /// Gives 0 when no entry fits. DefaultIfEmpty is there because Max would throw on a class
    /// without rows.
    /// </summary>
    private int MostOf(Part part) => _data.isStarter
        ? UpgradeMobuService.GetMaxStageOfPart(BodyStage)?.GetValueOrDefault(part.type) ?? 0
        : Locators.DataSystem.Get<NftMobuPartStageInfos>().Where(row => row.@class == part.@class).Select(row => row.partStage).DefaultIfEmpty(0).Max();

    /// <summary>
    /// The opener decides isStarter, and the panel doesn't check it against the creature. It shifts
    /// the stage at which a part counts as done by one.
    /// </summary>
    public sealed record ViewData(string packedId, bool isStarter, Action callback);
}

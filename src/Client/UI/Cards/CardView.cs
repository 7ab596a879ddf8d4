/*
 * Shows a card of the game data together with its charm, scaled to the room of its parent.
 * SetCardInfo is the way in: it keeps the options, works out the card that the charm makes of the
 * given one, fills the widgets from the result and ends with keywords and scale. SetupAttributes
 * reads the CardInfo kept there, so it shows nothing useful before. Later changes of size only
 * repeat the scaling. Widgets finds the parts of the template by number and remembers whether the
 * card is grey.
 */
using System;
using System.Linq;
using System.Numerics;
using Core;
using Engine;

namespace Mobu;

/// <summary>A card of the game data outside battles, with what its charm adds. It fits itself into its parent.</summary>
public class CardView : Component
{
    /// <summary>The size for which it is drawn.</summary>
    [InTemplate] private Vector2 _baseSize = new(GameDefines.CardBaseWidth, GameDefines.CardBaseHeight);

    private Widgets _view;
    private CardViewOptions _options;
    /// <summary>
    /// Made at the first card whose template has a badge; badges go back into it before the next
    /// card takes its own.
    /// </summary>
    private VormPool<CardAttributeView> _attrPools;

    /// <summary>As it is shown, so with its charm.</summary>
    public CardInfo CardInfo { get; private set; }

    public CharmInfo CharmInfo => _options?.charmInfo;

    public Transform TFRoot => View.TfRoot;

    public Vector2 BaseSize => _baseSize;

    /// <summary>
    /// Built at first use, so SetCardInfo, Resize or a change of size may come first. The linker is
    /// found even on inactive objects.
    /// </summary>
    private Widgets View => _view ??= new(GetBelow<ComponentLinker>(inactive: true));

    public static string GetEnergyText(int energy) => CardTexts.Energy(energy);

    /// <summary>
    /// With skins switched off, cards of higher stages get the frame of stage 0 too.
    /// </summary>
    public static int GetSkinId(CardInfo cardInfo) => HttpConstants.Current.common.enableCardSkin ? cardInfo.stage : 0;

    public static string AttributeSprite(string attribute) => CardTexts.TagAddress(attribute);

    /// <summary>The card of the stage to which the charm raises it, where there is one.</summary>
    public static CardInfo ApplyCharmStageModifier(CardInfo cardInfo, CharmInfo charmInfo) =>
        charmInfo.modifierStage == 0 ? cardInfo : CardInfoDictionary.Find(cardInfo.abilityId, cardInfo.stage + charmInfo.modifierStage) ?? cardInfo;

    /// <summary>A copy with what the charm adds.</summary>
    public static CardInfo ApplyCharmStatsModifier(CardInfo cardInfo, CharmInfo charmInfo)
    {
        // The given card must stay as it is, because SetCardInfo still compares the raised values
        // with it.
        var card = Json.Copy(cardInfo);
        card.energy += charmInfo.energy;
        card.attack = Raise(cardInfo.attack + charmInfo.damage, charmInfo.dmgPct);
        card.defense = Raise(cardInfo.defense + charmInfo.shield, charmInfo.shieldPct);
        card.healing = Raise(cardInfo.healing + charmInfo.heal, charmInfo.healPct);
        return card;

        // The fixed bonus is already in value, so the percentage applies to both. Attack 15 with
        // damage 2 and 25 percent: 17 + 4.25, cut to 17 + 4 = 21.
        static int Raise(int value, int percent) => value + (int)(percent * value / 100f);
    }

    /// <summary>
    /// The options may be null, which means no charm, no grey and no morph frame; the card may not.
    /// </summary>
    public void SetCardInfo(CardInfo cardInfo, CardViewOptions options)
    {
        _options = options;
        var plain = cardInfo;
        // The tags are checked on the given card, before the charm has changed its stage.
        if (CharmInfo?.FitsTags(cardInfo) == true)
        {
            // Stage first: it can swap the card for another, and additions made before that would
            // be lost. So the bonus and percentage build on the values of the higher stage.
            cardInfo = ApplyCharmStatsModifier(ApplyCharmStageModifier(cardInfo, CharmInfo), CharmInfo);
        }
        CardInfo = cardInfo;
        var visual = cardInfo.GetVisualInfo(options);
        View.TextName.SafeText(visual.lName);
        View.TextDesc.SafeText(visual.lDesc);
        View.TextEnergy.SafeText(GetEnergyText(cardInfo.energy));
        CardTexts.ShowValue(View.TextLevel, cardInfo.stage);
        View.ImgCardBG.SafeSprite(MasterAssetDB.GetSprite($"card-skin/frame-{GetSkinId(cardInfo)}"));
        View.ImgEnergyBG.SafeSprite(MasterAssetDB.GetSprite($"card-skin/energy-{GetSkinId(cardInfo)}"));
        View.ImgClassBG.SafeSprite(MasterAssetDB.GetSprite($"card-class-bg/{cardInfo.partClass}"));
        View.ImgClassIcon.SafeSprite(MasterAssetDB.GetSprite($"card-class-icon/{cardInfo.partClass}"));
        (View.ImgPartIcon.OrNull()?.Transform.Parent).SafeActive(cardInfo.partType != PartType.None);
        if (cardInfo.partType != PartType.None)
        {
            View.ImgPartIcon.SafeSprite(cardInfo.partType.GetGoldenSprite());
        }
        View.SetGrayScale(options?.grayscaleCard ?? false);
        View.FrameMorph.SafeActive(options?.isMorphed ?? false);
        View.ImgCard.SetSpriteFromMasterAssetDB(visual.spriteName);
        // Compared with the card as given, so a gain from the higher stage turns green as well as
        // one from the charm's own values.
        ShowValue(View.TextStatsAtk, cardInfo.attack, plain.attack);
        ShowValue(View.TextStatsDef, cardInfo.defense, plain.defense);
        ShowValue(View.TextStatsHeal, cardInfo.healing, plain.healing);
        // Depends on the option alone, so a charm whose tags don't fit the card can still be seen.
        // A charm that isn't null came out of the options, so these can't be null here.
        View.ImgCharmBG.SafeActive(CharmInfo != null && options.showsCharm);
        UIHelper.LoadSpriteAsync(View.ImgCharmIcon, CharmInfo?.Item()?.image);
        SetupAttributes();
        UpdateViewRootScale();
    }

    /// <summary>Green where the charm raises it.</summary>
    private static void ShowValue(Label label, int value, int plain)
    {
        CardTexts.ShowValue(label, value);
        // The plain number is already written and its place shown or hidden; only a raised one is
        // written again in colour. A lowered value stays uncoloured.
        if (value > plain)
        {
            label.SafeText($"<color=#1F7F4C>{value}</color>");
        }
    }

    public void SetupAttributes()
    {
        if (View.AttributeTemplate is not { } template)
        {
            return;
        }
        template.SafeActive(false);
        _attrPools ??= new(() => template.CreateInstance(View.TfRootAttr, worldPositionStays: false));
        _attrPools.ReleaseActiveItems();
        // Keywords whose icons aren't loaded yet are left out and not waited for. The names go by
        // what remains: of four keywords with two loaded, both show their names.
        var tags = (CardInfo?.attributes ?? []).Where(attribute => MasterAssetDB.AssetDB.IsLoaded(AttributeSprite(attribute))).ToList();
        for (var i = 0; i < tags.Count; i++)
        {
            _attrPools.Get().Setup(MasterAssetDB.GetSprite(AttributeSprite(tags[i])), tags[i], CardTexts.ShowsKeywordName(i, tags.Count));
        }
        View.RenewGrayScale();
    }

    public void UpdateViewRootScale()
    {
        // The smaller ratio wins, so the card keeps its proportions and fits both ways. A design
        // of 200 x 300 in a room of 100 x 180 gives .5 and .6, so the scale is .5.
        var room = TFRoot.Parent.Rect.Size / _baseSize;
        TFRoot.LocalScale = new(Math.Min(room.X, room.Y));
    }

    /// <summary>Gives it the room of its design size times the scale.</summary>
    public void Resize(float scale) => TFRoot.Parent.SetSize(_baseSize * scale);

    protected override void RectChanged()
    {
        base.RectChanged();
        UpdateViewRootScale();
    }

    /// <summary>The widgets by their places in the template.</summary>
    private sealed class Widgets(ComponentLinker linker)
    {
        /// <summary>Those of the picture, the energy and the values.</summary>
        private readonly UIGrayScale[] _grayScales = [linker.UnsafeGet<UIGrayScale>(18), linker.UnsafeGet<UIGrayScale>(19), linker.UnsafeGet<UIGrayScale>(20)];

        /// <summary>
        /// The state last applied. It starts as false, so a first call with false changes nothing.
        /// </summary>
        private bool _isAsleep;

        /// <summary>
        /// The numbers are places in the linker's list, so the template and these properties have
        /// to change together. Place 9 isn't read, and 18 to 20 belong to the grey scales above.
        /// </summary>
        public Transform TfRoot { get; } = linker.UnsafeGet<Transform>(0);

        public Label TextEnergy { get; } = linker.UnsafeGet<Label>(1);

        public Label TextName { get; } = linker.UnsafeGet<Label>(2);

        public Label TextDesc { get; } = linker.UnsafeGet<Label>(3);

        public Image ImgPartIcon { get; } = linker.UnsafeGet<Image>(4);

        public Transform TfRootAttr { get; } = linker.UnsafeGet<Transform>(5);

        public CardAttributeView AttributeTemplate { get; } = linker.UnsafeGet<CardAttributeView>(6);

        public Image ImgCharmIcon { get; } = linker.UnsafeGet<Image>(7);

        public Graphic ImgCharmBG { get; } = linker.UnsafeGet<Graphic>(8);

        public Label TextStatsAtk { get; } = linker.UnsafeGet<Label>(10);

        public Label TextStatsDef { get; } = linker.UnsafeGet<Label>(11);

        public Label TextStatsHeal { get; } = linker.UnsafeGet<Label>(12);

        public Image ImgCard { get; } = linker.UnsafeGet<Image>(13);

        public Image ImgClassIcon { get; } = linker.UnsafeGet<Image>(14);

        public Image ImgClassBG { get; } = linker.UnsafeGet<Image>(15);

        public Image ImgCardBG { get; } = linker.UnsafeGet<Image>(16);

        public Image ImgEnergyBG { get; } = linker.UnsafeGet<Image>(17);

        public Graphic FrameMorph { get; } = linker.UnsafeGet<Graphic>(21);

        public Label TextLevel { get; } = linker.UnsafeGet<Label>(22);

        public void SetGrayScale(bool value)
        {
            if (value == _isAsleep)
            {
                return;
            }
            _isAsleep = value;
            // Parts that the template lacks are passed over.
            Array.ForEach(_grayScales, part => part.OrNull()?.SetGrayscaleForce(value));
        }

        /// <summary>For keywords that were added to a sleeping card.</summary>
        public void RenewGrayScale()
        {
            if (_isAsleep)
            {
                Array.ForEach(_grayScales, part => part.OrNull()?.Renew());
            }
        }
    }
}

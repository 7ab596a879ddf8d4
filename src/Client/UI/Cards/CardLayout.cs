/*
 * Writes the texts, values and pictures of one card face into its widgets. The Set methods each
 * fill their own part and return the layout, so that calls can be chained. Keywords are the
 * exception to this direct way: SetAbilityLayout and SetMainAbility wait in LoadTag for an icon
 * and only then show their badges. Both use the same list of badges and the same awaited tag, so
 * the later call replaces what the earlier one showed or still waits for.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Home.HomePvE;

namespace Mobu;

/// <summary>What a card shows of a class.</summary>
public class CharacterClassSprite
{
    public MobuClass characterClass;
    public Sprite iconSprite;
    public Sprite descriptionBgSprite;
}

/// <summary>One face of a card.</summary>
public partial class CardLayout : Component
{
    public Image cardSprite;
    public UIGrayScale cardSpriteGrayScale;
    public Image classBgImg;
    public Image classIconImg;
    public Image cardBGImg;
    public Image energyBGImg;
    public Label titleText;
    public Label energyText;
    public UIGrayScale energyGrayScale;
    public Label nameText;
    public Label levelText;
    public List<Label> descTexts = [];
    public Label indexNumberText;
    public Transform rtGroupStats;
    public Label attackText;
    public Label defenceText;
    public Label healingText;
    public List<UIGrayScale> stateGrayScales = [];
    public Image partIconBorder;
    public Image partIcon;
    public Label gphPartType;
    public SceneObject disableSlash;
    public UIGrayScale disabledGrayscale;

    /// <summary>Without any, the pictures of the classes come from the assets.</summary>
    public List<CharacterClassSprite> listSpriteData = [];
    public CardAttributeView attributeViewTemplate;
    public SceneObject charmBorder;
    public CharmView charmView;

    private const float IndexInset = 9;
    private const float IndexOverhang = 14;

    /// <summary>
    /// Badges made so far; they are switched off and used again rather than destroyed.
    /// </summary>
    private readonly List<CardAttributeView> _listAttributeViews = [];

    /// <summary>Changes with every card, so that an icon that comes too late isn't shown.</summary>
    private object _awaitedTag;

    /// <param name="isOnTop">For cards whose lower end isn't seen.</param>
    public CardLayout SetIndexNumber(string number, bool isOnTop)
    {
        indexNumberText.SafeText(number);
        if (indexNumberText.OrNull()?.Transform.Parent is { } mark)
        {
            mark.SafeActive(!string.IsNullOrEmpty(number));
            // In a parent 300 high, a mark 40 high goes to 300 - 40 - 9 = 251 when on top,
            // otherwise to -14, so that it hangs over the lower edge.
            mark.AnchoredPosition = new(0, isOnTop ? mark.Parent.Size.Y - mark.Size.Y - IndexInset : -IndexOverhang);
        }
        return this;
    }

    /// <summary>
    /// A class that a filled list lacks leaves the pictures as they were; the assets are asked only
    /// when the list is empty.
    /// </summary>
    public CardLayout SetClassSprite(MobuClass characterClass)
    {
        if (listSpriteData.Count == 0)
        {
            classBgImg.SafeSprite(MasterAssetDB.GetSprite($"card-class-bg/{characterClass}"));
            classIconImg.SafeSprite(MasterAssetDB.GetSprite($"card-class-icon/{characterClass}"));
        }
        else if (listSpriteData.Find(data => data.characterClass == characterClass) is { } found)
        {
            classBgImg.SafeSprite(found.descriptionBgSprite);
            classIconImg.SafeSprite(found.iconSprite);
        }
        return this;
    }

    public CardLayout SetSprite(string key)
    {
        cardSprite.SetSpriteFromMasterAssetDB(key);
        return this;
    }

    public CardLayout SetSprite(Sprite spr)
    {
        cardSprite.SafeSprite(spr);
        return this;
    }

    /// <summary>
    /// A layout is a single face, so the back goes into the same image as a front would.
    /// </summary>
    public CardLayout SetBackSprite(Sprite spr) => SetSprite(spr);

    public CardLayout SetDisable(bool b)
    {
        disableSlash.SafeActive(b);
        return this;
    }

    public CardLayout SetTitleText(string text) => Write(titleText, text);

    public CardLayout SetNameText(string text) => Write(nameText, text);

    /// <summary>Only from the first level on.</summary>
    public CardLayout SetLevelText(int level)
    {
        CardTexts.ShowValue(levelText, level);
        return this;
    }

    public CardLayout SetEnergyText(int energy) => Write(energyText, CardTexts.Energy(energy));

    public CardLayout SetDescText(string text)
    {
        descTexts.ForEach(label => label.SafeText(text));
        return this;
    }

    /// <summary>Cards of higher stages have nobler frames.</summary>
    public CardLayout SetCardSkin(int stage)
    {
        // With skins switched off, the frames that the template brings stay in place.
        if (HttpConstants.Current.common.enableCardSkin)
        {
            cardBGImg.SafeSprite(MasterAssetDB.GetSprite($"card-skin/frame-{stage}"));
            energyBGImg.SafeSprite(MasterAssetDB.GetSprite($"card-skin/energy-{stage}"));
        }
        return this;
    }

    /// <summary>What is 0 isn't shown.</summary>
    public CardLayout SetAttributes(int attack, int defense, int healing)
    {
        CardTexts.ShowValue(attackText, attack);
        CardTexts.ShowValue(defenceText, defense);
        CardTexts.ShowValue(healingText, healing);
        // Showing or hiding values changes which children take up room, so the group is laid out
        // anew, but only while it can be seen.
        if (rtGroupStats.OrNull() is { Owner.ActiveInHierarchy: true })
        {
            Layout.Rebuild(rtGroupStats);
        }
        return this;
    }

    public CardLayout SetAbilityLayout(CardInfo info)
    {
        // Hides the old badges at once, so that the card before doesn't lend its keywords while
        // the icon loads.
        HideAttributes();
        if (info.attributes is not { Count: > 0 } attributes)
        {
            return this;
        }
        LoadTag(attributes[0], main =>
        {
            HideAttributes();
            // Only the first keyword is waited for. The others are looked up directly, and those
            // without a picture drop out before the count is taken, so they don't cost the rest
            // their names.
            var others = (from attribute in attributes.Skip(1)
                          let sprite = MasterAssetDB.GetSprite(CardTexts.TagAddress(attribute))
                          where sprite != null
                          select (attribute, sprite)).ToList();
            if (main != null)
            {
                ShowAttributes([(attributes[0], main)]);
            }
            // Without a main icon the others start at place 0, so the first of them gets a name.
            // With a main icon and two others the count is 3, and places 1 and 2 show icons only;
            // with one other the count is 2 and both have names.
            var place = main != null ? 1 : 0;
            var count = place + others.Count;
            // The callback raises place itself, so it has to run once for each badge and in their
            // order.
            Utils.ShowCachedViewsAppend(attributeViewTemplate, others, _listAttributeViews,
                (view, other) => view.Setup(other.sprite, other.attribute, CardTexts.ShowsKeywordName(place++, count)));
            // Comes after the badges, so that those just added also take on the grey state of the
            // card.
            stateGrayScales.ForEach(static part => part.OrNull()?.Renew());
        });
        return this;
    }

    /// <summary>Only what kind of card it is.</summary>
    public CardLayout SetMainAbility(CardInfo info)
    {
        if (info.attributes is not { Count: > 0 } attributes)
        {
            HideAttributes();
            return this;
        }
        // A keyword after the first that equals the ability id, whatever its case, goes before the
        // first one; among several the last wins. With "guard", "Heal" and the ability id "heal",
        // the icon of "Heal" is loaded.
        var main = attributes.Skip(1).LastOrDefault(attribute => attribute.Equals(info.abilityId, StringComparison.OrdinalIgnoreCase)) ?? attributes[0];
        LoadTag(main, sprite =>
        {
            HideAttributes();
            if (sprite != null)
            {
                ShowAttributes([(attributes[0], sprite)]);
            }
        });
        return this;
    }

    /// <summary>
    /// The icon needs both a class and a part type, the border only a part type. With no part type
    /// both are disabled and their sprites aren't touched.
    /// </summary>
    public CardLayout SetPartIcon(MobuClass characterClass, PartType partType, int level)
    {
        if (partType != PartType.None)
        {
            if (characterClass != MobuClass.None && !partIcon.IsMissing())
            {
                // Levels below Iron count as Iron, so that the address always names a metal from
                // there upwards.
                partIcon.SafeSprite(MasterAssetDB.GetSprite($"part/{(PartLevel)Math.Max(level, (int)PartLevel.Iron)}_{partType}.png"));
            }
            if (!partIconBorder.IsMissing())
            {
                partIconBorder.SafeSprite(MasterAssetDB.GetSprite($"part-border/{partType}.png"));
            }
        }
        partIcon.SafeEnable(partType != PartType.None);
        partIconBorder.SafeEnable(partType != PartType.None);
        gphPartType.SafeText(partType.LName());
        return this;
    }

    public void ShowPart(bool show)
    {
        partIcon.SafeActive(show);
        partIconBorder.SafeActive(show);
        gphPartType.SafeActive(show);
    }

    /// <summary>
    /// Without a charm view nothing changes, not even the border. A null charm hides both, whatever
    /// isShowing says.
    /// </summary>
    public void ShowCharmInfo(CharmInfo charmInfo, bool isShowing)
    {
        if (charmView.IsMissing())
        {
            return;
        }
        var isShown = isShowing && charmInfo != null;
        charmBorder.SafeActive(isShown);
        charmView.SafeActive(isShown);
        if (isShown)
        {
            charmView.Setup(charmInfo.Item());
        }
    }

    private CardLayout Write(Label label, object text)
    {
        label.SafeText(text);
        return this;
    }

    private void HideAttributes() => _listAttributeViews.ForEach(view => view.SafeActive(false));

    private void ShowAttributes(List<(string Attribute, Sprite Sprite)> shown) =>
        Utils.ShowCachedViews(attributeViewTemplate, shown, _listAttributeViews, static (view, tag) => view.Setup(tag.Sprite, tag.Attribute, isShowName: true));

    /// <summary>
    /// Each call makes a new object and keeps it as the awaited one. If A is asked for and then B,
    /// an answer for A finds B's object there and is dropped, even when it comes last. An object
    /// serves better than the keyword, since two cards can have the same one. The sprite may be
    /// null, which callers have to check.
    /// </summary>
    private void LoadTag(string attribute, Action<Sprite> show)
    {
        var awaited = _awaitedTag = new object();
        MasterAssetDB.LoadSpriteAsync(CardTexts.TagAddress(attribute) + ".png", (_, sprite) =>
        {
            if (awaited == _awaitedTag && !IsDestroyed)
            {
                show(sprite);
            }
        });
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A part of a creature with its stage and, if the template has one, its card.</summary>
public class PartEntry : Component
{
    public Image icon;
    public Label nameText;
    public Label levelText;
    public Label typeText;

    /// <summary>One gem for each stage.</summary>
    public List<Image> levels = [];
    public CommonCard commonCard;

    public void SetInfo(string mobuType, Part part)
    {
        var card = Locators.DataSystem.Get<CardInfos>().Get($"{part.abilityId}-{part.stage:D2}");
        nameText.SafeText(card?.GetVisualInfo(mobuType, part.skin).lName ?? I2L.SafeGet("part_without_card"));
        if (card != null && !commonCard.IsMissing())
        {
            commonCard.SetCardInfo(card, mobuType, part.skin);
        }
        typeText.SafeText(part.type.LName());
        levelText.SafeText(part.stage);
        foreach (var (i, level) in levels.Index())
        {
            level.SafeSprite(MasterAssetDB.GetSprite($"part/Gem_{(i < part.stage ? part.@class.ToString() : "Empty")}.png"));
        }
        icon.SafeSprite(MasterAssetDB.GetSprite($"part/{(PartLevel)Math.Max(part.stage, 1)}_{part.type}.png"));
    }
}

/// <summary>What the card of a part does, in short.</summary>
public class CardPartEntry : Component
{
    public Image cardSmallImage;
    public Label nameText;
    public Label energyText;
    public Label attackText;
    public Label defenseText;
    public Label healingText;
    public Label descriptionText;

    public void SetInfo(Part part)
    {
        var card = CardInfoDictionary.Find(part.abilityId, part.stage);
        var visual = card?.GetVisualInfo(null, part.skin);
        nameText.SafeText(visual?.lName);
        ShowValue(energyText, card?.energy ?? 0);
        ShowValue(attackText, card?.attack ?? 0);
        ShowValue(defenseText, card?.defense ?? 0);
        ShowValue(healingText, card?.healing ?? 0);
        descriptionText.SafeText(visual?.lDesc);
        if (visual == null)
        {
            cardSmallImage.SafeSprite(null);
        }
        else
        {
            cardSmallImage.AwaitSprite(visual.spriteName, cardSmallImage.SafeSprite);
        }
    }

    /// <summary>A value stands beside its icon, in a row of their own. The row is away when there is nothing to tell.</summary>
    private static void ShowValue(Label text, int value)
    {
        text.SafeText(value > 0 ? value : null);
        text.OrNull()?.Transform.Parent.SafeActive(value > 0);
    }
}

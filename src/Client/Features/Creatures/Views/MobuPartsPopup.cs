/*
 * Fills a popup with a creature's body, figure and parts just before it shows. OnBeforeShow takes
 * the creature from the init data into mobuData, and Setup reads it from there, so the field must
 * be set before Setup is called. The lists skins, partTypes and cards run in parallel: index i
 * stands for the same part in each.
 */
using System.Collections.Generic;
using Engine;
using Mobu;
using UIManagement;

/// <summary>What a creature is made of, and the cards that its parts bring.</summary>
public class MobuPartsPopup : BaseUIView
{
    public Image bodySkin;
    public Image bodyShape;
    public Label bodyShapeName;
    public PexilRenderer pexilRenderer;

    // One for each part.
    public List<Image> skins = [];
    public List<PartTypeView> partTypes = [];
    public List<CardView> cards = [];
    [NotInTemplate] public MobuData mobuData;

    public void Setup()
    {
        ShowTag(bodySkin, mobuData.BodySkin);
        UIHelper.LoadSpriteAsync(bodyShape, $"mobu-body/{mobuData.BodyShape}.png");
        bodyShapeName.SafeText(L10N.Text($"body.{mobuData.BodyShape}"));
        pexilRenderer.RenderAsync(mobuData);
        var parts = mobuData.GetParts();
        // Bounded by parts and cards alone, so partTypes and skins need an entry for each index
        // reached here.
        for (var i = 0; i < parts.Count && i < cards.Count; i++)
        {
            var part = parts[i];
            if (CardInfoDictionary.Find(part.abilityId, part.stage) is { } card)
            {
                cards[i].SetCardInfo(card, CardViewOptions.Of(mobuData, part));
            }
            partTypes[i].Setup(part.@class, part.type);
            ShowTag(skins[i], part.SkinName);
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        // Init data of another type becomes null, and Setup is then skipped.
        mobuData = initData as MobuData;
        if (mobuData != null)
        {
            Setup();
        }
    }

    /// <summary>Ordinary looks have no tag.</summary>
    private static void ShowTag(Image image, string tag)
    {
        // Shown at once for a tag, then hidden again by the callback if no sprite came.
        image.SafeActive(!string.IsNullOrEmpty(tag));
        if (!string.IsNullOrEmpty(tag))
        {
            image.AwaitSprite($"collectible-tag/{tag}.png", sprite =>
            {
                image.SafeSprite(sprite);
                image.SafeActive(sprite != null);
            });
        }
    }
}

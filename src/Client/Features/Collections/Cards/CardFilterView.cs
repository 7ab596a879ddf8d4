/*
 * Turns three groups of checkboxes into one filter choice. Created makes the boxes and then
 * listens to them; OnBeforeShow takes the opener's filter and ticks the boxes from the kept
 * choice. Each change rebuilds the whole choice, puts it into the client data and into the filter,
 * and updates the number of cards found. The opener reads the result from the filter object that
 * it passed in.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Which cards the collection shows: of which classes, for which parts, with which keywords. The player's choice is kept.</summary>
public class CardFilterView : BaseUIView
{
    public Label totalCardsFoundTxt;

    /// <summary>The first of each kind; the others are its copies.</summary>
    public ClassCheckbox classCheckbox;
    public CommonCheckbox partCheckbox;
    public CommonCheckbox cardAttributeCheckbox;

    private readonly List<ClassCheckbox> classCheckboxs = [];
    private readonly List<CommonCheckbox> partCheckboxs = [];
    private readonly List<CommonCheckbox> cardAttributeCheckboxs = [];
    private DataFilter<CardInfo> filter;

    public void OnClickClearFilter()
    {
        foreach (var checkbox in Owner.GetAllBelow<MyToggle>())
        {
            // Silent, or each box would rebuild and apply the choice; the single call below does
            // it once for all.
            checkbox.SetIsOnWithoutNotify(false);
        }
        OnFilterChange();
    }

    protected override void Created()
    {
        Utils.ShowCachedViews(classCheckbox, GameDefines.MobuClasses, classCheckboxs, (box, mobuClass) => box.Setup(mobuClass, false));
        Utils.ShowCachedViews(partCheckbox, GameDefines.MobuParts, partCheckboxs, (box, part) => Setup(box, part, part.LName(), part.GetGoldenSprite()));
        // Attributes with the same word share one box. The word is what the choice stores, and the
        // icon comes from the first attribute of the group.
        var tagsByWord = GameDefines.DisplayableAttributes.GroupBy(AbilityCardFilterParams.Word).Where(tags => tags.Key != AbilityCardFilterParams.Unplayable);
        Utils.ShowCachedViews(cardAttributeCheckbox, tagsByWord.ToList(), cardAttributeCheckboxs, (box, tags) =>
            Setup(box, tags.Key, I2L.SafeGet("CardTag/card.tag." + tags.Key, tags.Key), MasterAssetDB.GetSprite(CardView.AttributeSprite(tags.First()))));
        // Comes last because it finds only boxes that exist already, the copies included.
        foreach (var checkbox in Owner.GetAllBelow<MyToggle>())
        {
            checkbox.OnChanged.Add(_ => OnFilterChange());
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        filter = ((ViewData)initData).filter;
        var chosen = ClientData.CommonData?.cardFilterParam;
        // Missing data or a missing list gives null, which leaves the box unticked. A notifying
        // change here would overwrite the kept choice while only some boxes are set.
        classCheckboxs.ForEach(box => box.SetIsOnWithoutNotify(chosen?.classes?.Contains(box.Class) == true));
        partCheckboxs.ForEach(box => box.SetIsOnWithoutNotify(chosen?.parts?.Contains((PartType)box.Data) == true));
        cardAttributeCheckboxs.ForEach(box => box.SetIsOnWithoutNotify(chosen?.attributes?.Contains((string)box.Data) == true));
        ShowTotal();
    }

    /// <summary>
    /// Changes reach the client data at once, but saving is asked for only when the popup closes.
    /// </summary>
    protected override void OnHided() => ClientData.CheckSave();

    private static void Setup(CommonCheckbox box, object data, string name, Sprite icon)
    {
        box.SetInfo(data, name, false);
        box.icon.SafeSprite(icon);
    }

    /// <summary>
    /// Reads the boxes afresh instead of tracking single changes. Two ticked classes and no ticked
    /// part give a list of two classes and null for the parts.
    /// </summary>
    private void OnFilterChange()
    {
        var chosen = new AbilityCardFilterParams
        {
            classes = AnyOf(classCheckboxs.Where(box => box.isOn).Select(box => box.Class)),
            parts = AnyOf(partCheckboxs.Where(box => box.isOn).Select(box => (PartType)box.Data)),
            attributes = AnyOf(cardAttributeCheckboxs.Where(box => box.isOn).Select(box => (string)box.Data)),
        };
        // Without client data the choice still filters the cards, but isn't kept.
        if (ClientData.CommonData is { } kept)
        {
            kept.cardFilterParam = chosen;
        }
        filter.GetRuleAndModify<CardFilterByParams>().param = chosen;
        filter.Apply();
        ShowTotal();
    }

    /// <summary>Null when nothing is chosen: an empty list would leave out the tools, which have neither class nor part.</summary>
    private static List<T> AnyOf<T>(IEnumerable<T> chosen) => chosen.ToList() is { Count: > 0 } list ? list : null;

    private void ShowTotal() => totalCardsFoundTxt.SafeText(I2L.SafeGet("card_found").Replace("{number}", $"{filter.Count}"));

    public class ViewData
    {
        public DataFilter<CardInfo> filter;
    }
}

/*
 * Keeps a set of traits and its gene in step, in both directions. Random values, picks and chosen
 * parts change the traits in _geneInfos, from which UpdateGene writes the gene; a gene typed in or
 * fetched by id goes through SetGenes, which reads the traits from it. Both ways end in ShowTraits
 * and ShowFigure, so rows and picture follow the same state. The remaining buttons pass the gene
 * on, to be created by the service or opened in another view.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>For developers: shows the creature that a gene makes, and the gene of any creature that one puts together.</summary>
public partial class MobuDebugPopup : BaseUIView
{
    /// <summary>
    /// The values have gaps, so a random one is drawn from the array by Any and not from a range.
    /// </summary>
    private static readonly int[] ClassValues = [0, 1, 2, 3, 4, 5, 16, 17, 18];
    private static readonly int[] ShapeValues = [0, 1, 2, 3, 256, 257, 384];
    /// <summary>
    /// The highest value itself counts, hence the + 1 wherever it is used: 0 to 3 are four values.
    /// </summary>
    private const int LastLook = 3;
    /// <summary>
    /// Inclusive as well: 0 to 13, fourteen skins.
    /// </summary>
    private const int LastPartSkin = 13;

    private readonly Dictionary<BodyInfoType, BodyView> _bodieViews = [];
    private readonly Dictionary<PartType, PartView> _partViews = [];
    private readonly MobuGeneInfo _geneInfos = new();
    private LinkerView _view;
    private SimplePicker _picker;
    private Dictionary<int, string> _bodyClasses;
    private Dictionary<int, string> _bodyContributions;
    private Dictionary<int, string> _bodySkins;
    private Dictionary<int, string> _bodyShapes;
    private Dictionary<int, string> _partSkins;

    private static MobuGeneMap Names => HttpConstants.Current.mobuGeneMap;

    protected override void Created()
    {
        // Has to come first, as the picker, the rows and the listeners all take their widgets from
        // it.
        _view = new(Get<ComponentLinker>());
        _picker = new(_view.Picker);
        // The labels for the picker are made once, with the names in force at this moment.
        _bodyClasses = ClassValues.ToDictionary(value => value, ClassLabel);
        _bodyShapes = ShapeValues.ToDictionary(value => value, ShapeLabel);
        _bodySkins = Enumerable.Range(0, LastLook + 1).ToDictionary(value => value, SkinLabel);
        _bodyContributions = Enumerable.Range(0, LastLook + 1).ToDictionary(value => value, ContributionLabel);
        _partSkins = Enumerable.Range(0, LastPartSkin + 1).ToDictionary(value => value, PartSkinLabel);
        MakeRows();
        _view.BtnClose.AddClickListener(HideAndDestroy);
        _view.BtnRandom.AddClickListener(OnRandomClicked);
        _view.BtnCreateMobu.AddClickListener(OnCreateMobuClicked);
        _view.BtnViewMobuInfo.AddClickListener(OnViewMobuInfoClicked);
        _view.InputGenes.Submitted.Add(OnGenesChanged);
        _view.InputMobuId.Submitted.Add(OnMobuIdChanged);
    }

    protected override void OnBeforeShow(object initData) => OnRandomClicked();

    /// <summary>
    /// A value that belongs to no class is still shown with its number, as "unknown".
    /// </summary>
    private static string ClassLabel(int value) =>
        Label(value, GeneText.CharacterClassFromValue(value) is var known && known == Brelvane.MobuMixer.CharacterClass.none ? "unknown" : $"{known}");

    private static string ShapeLabel(int value) => Label(value, Names.GetBodyShape(value));

    private static string SkinLabel(int value) => Label(value, Names.GetBodySkin(value));

    private static string ContributionLabel(int value) => Label(value, Names.GetBodyContribution(value));

    private static string PartSkinLabel(int value) => Label(value, Names.GetPartSkin(value));

    /// <summary>
    /// An id without a card is marked "error" here; OnCreateMobuClicked refuses to create a
    /// creature with such a part.
    /// </summary>
    private static string PartLabel(string id) => $"{id}:{CardOf(id)?.EngName() ?? "error"}";

    private static CardInfo CardOf(string partId) => Locators.DataSystem.Get<CardInfos>().Get(partId);

    /// <summary>
    /// A value without a name counts as the normal one: 0 with no name becomes "0:Normal".
    /// </summary>
    private static string Label(int value, string name) => $"{value}:{(string.IsNullOrEmpty(name) ? "Normal" : name)}";

    /// <summary>
    /// The list must not be empty: Next(0) yields 0, and reading that element would throw.
    /// </summary>
    private static T Any<T>(IReadOnlyList<T> values) => values[Random.Shared.Next(values.Count)];

    private void MakeRows()
    {
        foreach (var type in Enum.GetValues<BodyInfoType>())
        {
            var row = new BodyView(Copy(_view.CompBody));
            row.TextTitle.SafeText($"{type}");
            // The loop variable is new in each round, so each row keeps its own type.
            row.Button.AddClickListener(() => OnBodyInfoClicked(type));
            _bodieViews[type] = row;
        }
        foreach (var slot in GameDefines.MobuParts)
        {
            var row = new PartView(Copy(_view.CompPart));
            row.TextTitle.SafeText($"{slot}");
            row.ButtonPart.AddClickListener(() => OnPartClicked(slot));
            row.ButtonSkin.AddClickListener(() => OnPartSkinClicked(slot));
            _partViews[slot] = row;
        }
        // Only hidden once all rows are copied, so that no copy is taken from an inactive
        // template.
        _view.CompBody.Owner.Active = _view.CompPart.Owner.Active = false;

        static ComponentLinker Copy(ComponentLinker template) => template.Owner.Copy(template.Owner.Parent).Get<ComponentLinker>();
    }

    private void OnRandomClicked()
    {
        _geneInfos.bodyClass = Any(ClassValues);
        _geneInfos.bodyShape = Any(ShapeValues);
        _geneInfos.bodySkin = Random.Shared.Next(LastLook + 1);
        _geneInfos.bodyContribution = Random.Shared.Next(LastLook + 1);
        // Both lists are filled anew in the order of MobuParts. ShowTraits reads them by the
        // number of the slot and UpdateGene by the place in GeneText.PartOrder, so the three
        // orders must agree.
        _geneInfos.partIds.Clear();
        _geneInfos.partSkins.Clear();
        var cards = new DataFilter<CardInfo>();
        // Parts of starters are kept out, as SetGenes would refuse a gene that contains them.
        cards.EnsureRule<CardFilterByType>().isStarter = false;
        // Not applied yet, because the part type is still missing; the loop sets it and applies
        // the rules once for each slot.
        cards.SetItems([.. Locators.DataSystem.Get<CardInfos>()], apply: false);
        foreach (var slot in GameDefines.MobuParts)
        {
            cards.GetRuleAndModify<CardFilterByPartType>().partType = slot;
            cards.Apply();
            _geneInfos.partIds.Add(Any(cards.FilteredItems).Id);
            _geneInfos.partSkins.Add(Random.Shared.Next(LastPartSkin + 1));
        }
        _geneInfos.UpdateGene();
        ShowTraits();
        ShowGenes();
    }

    /// <summary>
    /// Needs an entry for each slot in partIds and partSkins, so they must be filled before the
    /// first call.
    /// </summary>
    private void ShowTraits()
    {
        _bodieViews[BodyInfoType.Class].TextValue.SafeText(ClassLabel(_geneInfos.bodyClass));
        _bodieViews[BodyInfoType.Shape].TextValue.SafeText(ShapeLabel(_geneInfos.bodyShape));
        _bodieViews[BodyInfoType.Skin].TextValue.SafeText(SkinLabel(_geneInfos.bodySkin));
        _bodieViews[BodyInfoType.Contribution].TextValue.SafeText(ContributionLabel(_geneInfos.bodyContribution));
        foreach (var (slot, row) in _partViews)
        {
            row.TextPart.SafeText(PartLabel(_geneInfos.partIds[(int)slot]));
            row.TextSkin.SafeText(PartSkinLabel(_geneInfos.partSkins[(int)slot]));
        }
    }

    private void ShowGenes()
    {
        // Set quietly, as this text was just made from the traits and needn't be read back into
        // them.
        _view.InputGenes.SetQuietly(_geneInfos.genes);
        MarkGenes(isWrong: false);
        ShowFigure();
    }

    private void ShowFigure() => _view.Pexil.RenderAsync(_geneInfos.ToMobuData());

    private void MarkGenes(bool isWrong) => _view.InputGenes.Get<Face>().Style = Theme.Current.Face(isWrong ? "tool-wrong" : "tool-field");

    private void OnBodyInfoClicked(BodyInfoType type)
    {
        // The task is left to itself: the handler returns at once, and the chosen value is taken
        // when the picker has its answer.
        _ = type switch
        {
            BodyInfoType.Class => Pick(_bodyClasses, value => _geneInfos.bodyClass = value),
            BodyInfoType.Shape => Pick(_bodyShapes, value => _geneInfos.bodyShape = value),
            BodyInfoType.Skin => Pick(_bodySkins, value => _geneInfos.bodySkin = value),
            _ => Pick(_bodyContributions, value => _geneInfos.bodyContribution = value),
        };
    }

    private void OnPartSkinClicked(PartType slot) => _ = Pick(_partSkins, value => _geneInfos.partSkins[(int)slot] = value);

    /// <summary>
    /// The value is stored before ShowChange, which encodes the gene from the stored traits.
    /// </summary>
    private async Task Pick(Dictionary<int, string> values, Action<int> take)
    {
        take(await _picker.Show(values));
        ShowChange();
    }

    private void ShowChange()
    {
        _geneInfos.UpdateGene();
        ShowTraits();
        ShowGenes();
    }

    private void OnPartClicked(PartType slot) => UIManager.Open(UINames.Home.PartFilter, new PartFilterView.ViewData
    {
        isStarter = false,
        allowPartType = slot,
        onSelected = card =>
        {
            // Replaces the card of this slot only; its skin stays as it was.
            _geneInfos.partIds[(int)slot] = card.Id;
            ShowChange();
        },
    });

    private void OnGenesChanged(string text)
    {
        try
        {
            // Throws before it changes anything, so after a wrong text the former traits and
            // figure remain and just the field is marked.
            _geneInfos.SetGenes(text);
        }
        catch (FormatException)
        {
            MarkGenes(isWrong: true);
            return;
        }
        // ShowGenes isn't used here, since the field already holds what was typed.
        ShowTraits();
        MarkGenes(isWrong: false);
        ShowFigure();
    }

    private async void OnMobuIdChanged(string text)
    {
        // Does nothing if the text is no whole number, if the service returns null, or if the
        // popup has gone while the answer was on its way. The last test has to follow the await.
        if (!int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id)
            || await Locator<GameAPIService>.Instance.GetMobuGenes(id) is not { } genes || this.IsMissing())
        {
            return;
        }
        // An empty answer, unlike null, is reported to the developer.
        if (genes.Length == 0)
        {
            UIManager.ShowMessagePopup("Fetch Mobu Id", $"Mobu [{text}] gene 512 does not exist");
            return;
        }
        OnGenesChanged(genes);
        // Written even if the gene was refused, so that the mark on the field belongs to the text
        // that is seen.
        _view.InputGenes.SetQuietly(genes);
    }

    private async void OnCreateMobuClicked()
    {
        // A creature without its cards could never fight.
        if (_geneInfos.partIds.Exists(id => CardOf(id) == null))
        {
            MarkGenes(isWrong: true);
            return;
        }
        var born = await Locator<GameAPIService>.Instance.CreateMobu(_geneInfos.genes);
        // Without a result there is no message, but the creatures are loaded again in either case.
        if (born != null)
        {
            UIManager.ShowMessagePopup("Create Fake Mobu", $"Mobu [{born.Name()}] Created");
        }
        await MobusLoader.LoadAll(showLoading: true);
    }

    private void OnViewMobuInfoClicked() => UIManager.Open(UINames.Home.MobuParts, _geneInfos.ToMobuData());
}

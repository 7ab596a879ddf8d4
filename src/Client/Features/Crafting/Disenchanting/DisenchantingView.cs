/*
 * Lets the player choose copies of runes and charms, previews the materials and sends the request
 * after a confirmation. _choices holds the counts for the whole stock, while Filter picks from it
 * the _shown list that the scroll view draws, so filtering leaves the counts alone. Changes of a
 * count, from a cell or from Choose, end in UpdateDisenchantValue, which recomputes _gains and the
 * summary. Reload rebuilds _choices with zero counts, and so drops the selection, when the view
 * opens or item data arrives while it is open.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Core.UIScrollView;
using Engine;
using Mobu.Crafting;
using Mobu.Utility;
using UIManagement;

namespace Mobu;

/// <summary>Takes runes and charms apart. What is chosen stays chosen while the player looks through both lists.</summary>
public class DisenchantingView : BaseUIView
{
    /// <summary>
    /// Shorter words are not searched for, and the class toggles apply instead.
    /// </summary>
    private const int LeastSearch = 2;
    private const int MostNamed = 4;

    public ScrollView items;
    public Toggle toggleCharm;
    public InputField inputSearch;
    public SeasonDropdown seasonDropdown;
    public ClassToggleGroup classToggleGroup;
    public SceneObject emptyList;
    public Label emptyListTxt;
    public SceneObject torn;
    public SceneObject whole;
    public List<SceneObject> runePictures = [];
    public List<SceneObject> charmPictures = [];
    public Label selectedTxt;
    public Label tmpDisenchantRule;
    public Button buttonDisenchant;
    public Button btnDeselectAll;

    /// <summary>For a few materials, with their names.</summary>
    public GainedItemView refGainedItemView;

    /// <summary>For many.</summary>
    public GainedItemView refGainedItemView2;

    private readonly FilterByKeyword<IEquipment> _byKeyword = new();
    private readonly List<GainedItemView> _fewGains = [];
    private readonly List<GainedItemView> _manyGains = [];

    /// <summary>All that the player has and can take apart, charms first, with the number of chosen copies.</summary>
    private readonly OrderedDictionary<IEquipment, int> _choices = [];
    /// <summary>
    /// Cells find their equipment here by index, so it must be replaced together with what the
    /// scroll view shows.
    /// </summary>
    private List<IEquipment> _shown = [];
    private List<UserItem> _gains = [];

    public override Opening Opening => Opening.Screen;

    private bool IsCharm => toggleCharm.IsOn;

    public void OnToggleCharmChange()
    {
        inputSearch.SetQuietly("");
        Filter();
    }

    public void OnClickDisenchant()
    {
        // Counted once, at the click: the request later sends these same dictionaries, even if a
        // Reload has reset _choices while the dialog was open.
        var (charms, runes) = (GetChosen<CharmInfo>(), GetChosen<RuneInfo>());
        UIManager.Open(UINames.Dialog.DisenchantConfirmPopup, new DisenchantConfirmPopup.ViewData
        {
            runes = runes.Values.Sum(),
            charms = charms.Values.Sum(),
            items = _gains,
            callback = isAccepted =>
            {
                if (isAccepted)
                {
                    Disenchant(charms, runes);
                }
            },
        });
    }

    /// <summary>
    /// Equipment that the callback's result does not name gets 0, so a mass choice replaces the
    /// earlier one instead of adding to it.
    /// </summary>
    public void OnClickMassDisenchant() => UIManager.Open(UINames.Home.MassDisenchanting, new MassDisenchantingView.ViewData
    {
        equipment = _choices.Keys,
        seasonId = seasonDropdown.currentSeason,
        callback = copies => Choose(equipment => copies.GetValueOrDefault(equipment)),
    });

    public void OnClick_DeselectAll() => Choose(_ => 0);

    public void OnClickGuide() => UIManager.Open(UINames.Guide.Craft);

    protected override void Created()
    {
        items.FuncItemType = index => _shown[index] is CharmInfo ? "charm" : "rune";
        // The handler is added when a cell is created and reads the cell's index only at the time
        // of a change, since a cell can come to show another row.
        items.ActionItemCreate = cell => cell.Get<DisenchantItemView>().quantity.ValueChangedEvent.Add(() => OnQuantityChanged(cell));
        items.ActionItemDisplay = cell => cell.Get<DisenchantItemView>().Setup(_shown[cell.Index], _choices[_shown[cell.Index]]);
        inputSearch.Changed.Add(_ => Filter());
        seasonDropdown.onToggleSeasonChange = Filter;
        classToggleGroup.ToggleChangedEvent.Add(_ => OnToggleCharmChange());
        GameServerAPI.On<UserItemsData>(this, (_, _) =>
        {
            if (IsOpen)
            {
                // The number of owned copies may have changed, so counts chosen before might no
                // longer be covered.
                Reload();
            }
        });
        // With a new season, what is of the last one brings less.
        SignalHub.On<DayStartSignal>(this, _ => Filter());
    }

    /// <summary>Begins with the present season, unless the player has nothing of it.</summary>
    protected override void OnBeforeShow(object initData)
    {
        // Order matters: with all seasons allowed, Reload fills _shown so that the check below can
        // find something of the present season. The check sees only the kind and classes that are
        // toggled on.
        seasonDropdown.currentSeason = SeasonDropdown.AllSeasons;
        Reload();
        if (_shown.Exists(equipment => equipment.SeasonId == SeasonService.instance.GetCurrentSeason()?.id))
        {
            seasonDropdown.ShowCurrentSeason();
        }
        Filter();
    }

    private static void Disenchant(Dictionary<string, int> charms, Dictionary<string, int> runes) =>
        AwaitedRequest.Send(FluxActions.Disenchant(charms, runes), () => SignalHub.Emit(new DisenchantSignal()));

    private void Reload()
    {
        _choices.Clear();
        foreach (var equipment in Locators.DataSystem.Get<CharmInfos>().Concat<IEquipment>(Locators.DataSystem.Get<RuneInfos>()))
        {
            if (equipment.IsDisenchantable && GameServerAPI.UserItems.HasItem(equipment.ItemId))
            {
                _choices.Add(equipment, 0);
            }
        }
        inputSearch.SetQuietly("");
        Filter();
    }

    /// <summary>A word is looked for in all classes.</summary>
    private void Filter()
    {
        var classes = classToggleGroup.Classes.Where(toggle => toggle.Toggle.IsOn).Select(toggle => toggle.Class).ToList();
        // The list was read before the reset and stays empty, and an empty list lets all classes
        // through below.
        if (classes.Count == 0)
        {
            classToggleGroup.ResetToggles();
        }
        var season = seasonDropdown.currentSeason;
        _byKeyword.keyword = inputSearch.Text.Trim();
        var isSearch = _byKeyword.keyword.Length >= LeastSearch;
        // The type test binds before ==, so this asks whether being a charm matches the toggle. A
        // search word takes the place of the class test, but kind and season still apply.
        _shown = _choices.Keys.Where(equipment => equipment is CharmInfo == IsCharm
            && (isSearch ? _byKeyword.IsMatch(equipment) : classes.Count == 0 || classes.Contains(equipment.Class))
            && (season == SeasonDropdown.AllSeasons || equipment.SeasonId == season)).ToList();
        emptyList.SafeActive(_shown.Count == 0);
        emptyListTxt.SafeText(I2L.SafeGet(IsCharm ? "no_card_equip_tip" : "no_rune_tip"));
        var reduction = DisenchantYield.GetReduction(season);
        tmpDisenchantRule.SafeActive(reduction != null);
        tmpDisenchantRule.SafeText(I2L.disenchant_reduction_rule.Replace("{percent}", reduction));
        items.Show(_shown, (IsCharm, season, _byKeyword.keyword, string.Join(' ', classes)));
        UpdateDisenchantValue();
    }

    private void Choose(Func<IEquipment, int> count)
    {
        // Works on a copy of the keys, because writing to a dictionary while it is enumerated can
        // throw.
        foreach (var equipment in _choices.Keys.ToList())
        {
            _choices[equipment] = count(equipment);
        }
        items.ReloadActiveItems();
        UpdateDisenchantValue();
    }

    private void OnQuantityChanged(ScrollViewItem cell)
    {
        var view = cell.Get<DisenchantItemView>();
        view.ShowChosen();
        _choices[_shown[cell.Index]] = view.quantity.Value;
        UpdateDisenchantValue();
    }

    private void UpdateDisenchantValue()
    {
        // Takes in chosen equipment that the current filter hides, too.
        _gains = DisenchantYield.Of(_choices.Where(choice => choice.Value > 0).Select(choice => (choice.Key, choice.Value)));
        // One of the two lists gets the gains and the other an empty list: 4 materials go to the
        // named views, 5 to the others.
        Utils.ShowCachedViews(refGainedItemView, _gains.Count <= MostNamed ? _gains : [], _fewGains, ShowGain);
        Utils.ShowCachedViews(refGainedItemView2, _gains.Count > MostNamed ? _gains : [], _manyGains, ShowGain);

        var (runes, charms) = (GetChosen<RuneInfo>().Values.Sum(), GetChosen<CharmInfo>().Values.Sum());
        var hasChoice = runes + charms > 0;
        torn.SafeActive(hasChoice);
        whole.SafeActive(!hasChoice);
        // A mixed choice counts as runes: 2 runes and 3 charms show the rune pictures. With
        // nothing chosen, the toggle decides.
        var isOfCharms = hasChoice ? runes == 0 : IsCharm;
        runePictures.ForEach(picture => picture.Active = !isOfCharms);
        charmPictures.ForEach(picture => picture.Active = isOfCharms);
        buttonDisenchant.SafeInteractable(hasChoice);
        btnDeselectAll.SafeInteractable(hasChoice);
        List<string> parts = [];
        // A mixed choice gives two lines. With nothing chosen, only the kind being looked at gets
        // a line, with 0.
        if (runes > 0 || (!hasChoice && !IsCharm))
        {
            parts.Add(I2L.SafeGet("rune_selected").Replace("{number}", runes.ToString(CultureInfo.InvariantCulture)));
        }
        if (charms > 0 || (!hasChoice && IsCharm))
        {
            parts.Add(I2L.SafeGet("charm_selected").Replace("{number}", charms.ToString(CultureInfo.InvariantCulture)));
        }
        selectedTxt.SafeText(string.Join('\n', parts));
    }

    private static void ShowGain(GainedItemView view, UserItem gain)
    {
        // With 10 held and 5 gained, the view gets 10 and 15.
        var held = GameServerAPI.UserItems.GetQuantity(gain.itemID);
        view.Setup(gain.Item(), held, held + gain.quantity);
    }

    /// <summary>
    /// Leaves out zero counts, so the request names only what is to be taken apart.
    /// </summary>
    private Dictionary<string, int> GetChosen<T>()
        where T : IEquipment =>
        _choices.Where(choice => choice.Key is T && choice.Value > 0).ToDictionary(choice => choice.Key.ItemId, choice => choice.Value);
}

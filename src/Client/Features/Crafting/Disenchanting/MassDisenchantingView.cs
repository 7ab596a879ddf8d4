/*
 * Turns a few filters into a number of copies to take apart for each rune or charm. OnBeforeShow
 * reads the equipment from ViewData into _owned, sets the upper limit of the rarity rows and ticks
 * the seasons. From then on a change of a row, toggle or season box runs Refresh, which builds
 * _copies anew from _owned and the filters. OnClickConfirm hands the latest _copies to the
 * callback.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Chooses many runes and charms at once, by how many copies the player keeps.</summary>
public class MassDisenchantingView : BaseUIView
{
    public Toggle runeNft;
    public Toggle runeNonNft;
    public Toggle charmNft;
    public Toggle charmNonNft;
    public List<SceneObject> lockScholarIcons = [];

    /// <summary>The first of each kind; the others are its copies.</summary>
    public RarityFilterView rarityFilterView;
    public CommonCheckbox seasonCheckbox;
    public ScrollRect scrollRectSeason;
    public Label txtRunes;
    public Label txtCharms;
    public Label txtConfirm;

    private readonly List<RarityFilterView> _rarities = [];
    private readonly List<CommonCheckbox> _seasons = [];
    private List<(IEquipment item, int owned, int free)> _owned = [];
    private Dictionary<IEquipment, int> _copies = [];
    private ViewData _data;

    public void OnClickConfirm()
    {
        Hide();
        // Refresh replaces _copies instead of changing it, so the dictionary handed over here
        // stays as it is when the view is used again.
        _data.callback(_copies);
    }

    public void Refresh()
    {
        var kept = _rarities.ToDictionary(row => row.Rarity, row => row.Kept);
        var seasons = _seasons.Where(box => box.isOn).Select(box => (int)box.Data).ToHashSet();
        // What exceeds the kept number goes, but no more than is free: with 5 owned, 2 kept and 2
        // free, 3 is clamped to 2. A Kept of int.MaxValue makes the difference negative and so
        // gives 0. Items that come to 0 stay in the dictionary, and ToDictionary throws if the
        // equipment names one item twice.
        _copies = _owned.Where(copies => seasons.Contains(copies.item.SeasonId) && IsIncluded(copies.item))
            .ToDictionary(copies => copies.item, copies => Math.Clamp(copies.owned - kept[copies.item.Item().rarity], 0, copies.free));
        var (runes, charms) = (Count<RuneInfo>(), Count<CharmInfo>());
        txtRunes.SafeText(runes);
        txtCharms.SafeText(charms);
        txtConfirm.SafeText(I2L.SafeGet("select_number").Replace("{number}", (runes + charms).Format()));
    }

    protected override void Created()
    {
        Utils.ShowCachedViews(rarityFilterView, Enum.GetValues<Rarity>(), _rarities, (row, rarity) =>
        {
            row.Setup(rarity, 0);
            row.ValueChangedEvent.Add(Refresh);
        });
        foreach (var toggle in new[] { runeNft, runeNonNft, charmNft, charmNonNft })
        {
            toggle.Changed.Add(_ => Refresh());
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        ListSeasons();
        // Math.Clamp in Refresh throws when its upper bound is below 0, so a negative free count
        // becomes 0 here.
        _owned = _data.equipment.Select(item => (item, item.Copies().owned, Math.Max(0, item.Copies().free))).ToList();
        // The limit is the largest stock of a single item, whatever seasons are ticked: with items
        // of 3 and 7 copies it is 7, enough to keep both whole. A rarity without items gets 0
        // through DefaultIfEmpty.
        _rarities.ForEach(row => row.Max = _owned.Where(copies => copies.item.Item().rarity == row.Rarity).Select(copies => copies.owned).DefaultIfEmpty().Max());
        var isScholar = CraftingService.IsScholar;
        foreach (var toggle in new[] { runeNft, charmNft })
        {
            // A scholar can't choose NFTs, so these two toggles go off and are blocked. The
            // Refresh at the end takes the new state into account.
            toggle.SetQuietly(toggle.IsOn && !isScholar);
            toggle.Interactable = !isScholar;
        }
        lockScholarIcons.ForEach(icon => icon.SafeActive(isScholar));
        Refresh();
    }

    /// <summary>The first chosen season is in sight.</summary>
    protected override void OnShown() =>
        scrollRectSeason.NormalizedPosition = new Vector2(0, 1 - Math.Max(0, _seasons.FindIndex(box => box.isOn)) / (_seasons.Count - .9999f));

    /// <summary>The newest first.</summary>
    private void ListSeasons()
    {
        var seasons = SeasonService.instance.GetDisplaySeasons().OrderByDescending(season => season.id).Select(season => (season.id, name: season.WithYear(season.LName())))
            .Prepend((id: SeasonService.kNonSeasonalId, name: I2L.non_seasonal)).ToList();
        Utils.ShowCachedViews(seasonCheckbox, seasons, _seasons, (box, season) =>
        {
            // Boxes are reused between showings. Dropping the listener before SetInfo and adding
            // it afterwards keeps Refresh from running on a half-filled list, and from running
            // twice for one click later.
            box.OnChanged.RemoveAll();
            box.SetInfo(season.id, season.name, _data.seasonId == SeasonService.kAllSeasonId || _data.seasonId == season.id);
            box.OnChanged.Add(_ => Refresh());
        });
    }

    private bool IsIncluded(IEquipment item) =>
        (item is RuneInfo ? item.Item().isNft ? runeNft : runeNonNft : item.Item().isNft ? charmNft : charmNonNft).IsOn;

    private int Count<T>() => _copies.Where(copies => copies.Key is T).Sum(copies => copies.Value);

    public class ViewData
    {
        /// <summary>What the player has and can take apart.</summary>
        public IEnumerable<IEquipment> equipment;

        /// <summary>-2 for all, -1 for what belongs to none.</summary>
        public int seasonId;

        /// <summary>Gets how many copies of each are to go.</summary>
        public Action<Dictionary<IEquipment, int>> callback;
    }
}

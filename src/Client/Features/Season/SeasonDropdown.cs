/*
 * Runs a dropdown whose options stand side by side with listSeasonIds: the option at an index
 * means the id at the same index. ListSeasons therefore rebuilds both together, on creation, on a
 * change of language and on DayStartSignal, while currentSeason translates between index and id.
 * The mark for news follows seasonShowNoti: the badge on the closed control changes at once, those
 * in the rows when the list opens.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>Lets the player choose one season, all of them, or what belongs to none.</summary>
public class SeasonDropdown : StripeDropdown
{
    public const int AllSeasons = -2;
    public const int NoSeason = -1;

    /// <summary>
    /// Has to differ from AllSeasons and NoSeason, which are ids of options too.
    /// </summary>
    private const int NothingNew = -999;
    private const string RowBadge = "Noti";

    /// <summary>One for each option.</summary>
    [NotInTemplate] public List<int> listSeasonIds = [];
    public int seasonShowNoti = NothingNew;
    public Action onToggleSeasonChange;

    /// <summary>On the closed control: one of the seasons has news.</summary>
    public SceneObject notiBadge;

    /// <summary>Goes into every row of the list and shows in that season's.</summary>
    public SceneObject rowBadge;

    private HoverZoom _zoom;

    [NotInTemplate]
    public int currentSeason
    {
        // An index outside the list reads as AllSeasons, as it does before the first ListSeasons,
        // when the list is empty.
        get => value >= 0 && value < listSeasonIds.Count ? listSeasonIds[value] : AllSeasons;
        set
        {
            var index = listSeasonIds.IndexOf(value);
            // An id that is not listed leaves the choice as it is.
            if (index >= 0)
            {
                this.value = index;
            }
        }
    }

    public void SetSeasonShowNoti(int seasonId)
    {
        seasonShowNoti = seasonId;
        CheckShowNoti();
    }

    public void RemoveSeasonNoti() => SetSeasonShowNoti(NothingNew);

    public void ShowCurrentSeason()
    {
        if (SeasonService.instance.GetCurrentSeason() is { } season)
        {
            currentSeason = season.id;
        }
    }

    public override void OnDropdownReady()
    {
        base.OnDropdownReady();
        var rows = dropdownListRect.Owner.GetAllBelow<DropdownRow>();
        // Rows and ids are paired by position, so the rows must come in the order of
        // listSeasonIds.
        foreach (var (row, seasonId) in rows.Zip(listSeasonIds))
        {
            row.Changed.Add(_ => onToggleSeasonChange?.Invoke());
            row.Transform.Owner.Find(RowBadge).SafeActive(seasonShowNoti != NothingNew && seasonId == seasonShowNoti);
        }
        // It would grow and shrink below the open list.
        _zoom.SafeEnable(false);
    }

    public override void OnDropdownCanceled() => _zoom.SafeEnable(true);

    protected override void Created()
    {
        base.Created();
        _zoom = Get<HoverZoom>();
        if (rowBadge != null && itemRect != null)
        {
            // OnDropdownReady finds the badge in each row by this name.
            rowBadge.Name = RowBadge;
            rowBadge.Transform.SetParent(itemRect, keepWorldPlace: false);
        }
        ListSeasons();
        SignalHub.On<LocalizationUpdateSignal>(this, OnLanguageChanged);
        SignalHub.On<DayStartSignal>(this, _ => ListSeasons());
    }

    protected override void Start() => CheckShowNoti();

    private void OnLanguageChanged(LocalizationUpdateSignal signal) => ListSeasons();

    private void CheckShowNoti() => notiBadge.SafeActive(seasonShowNoti != NothingNew);

    /// <summary>The newest first.</summary>
    private void ListSeasons()
    {
        // The choice is read before the ids are replaced, since currentSeason looks it up in the
        // old list. With -2, -1, 7, 6 and season 7 chosen, the index is 2; once season 8 is
        // listed, 7 stands at index 3.
        var (seasons, chosen) = (SeasonService.instance.GetDisplaySeasons(), currentSeason);
        listSeasonIds = [AllSeasons, NoSeason, .. seasons.Select(season => season.id).OrderDescending()];
        SetOptions(listSeasonIds.Select(id => id switch
        {
            AllSeasons => I2L.all,
            NoSeason => I2L.non_seasonal,
            _ => seasons.Find(season => season.id == id) is { } season ? season.WithYear(season.LShortName()) : "",
        }));
        dropdown.SetQuietly(listSeasonIds.IndexOf(chosen));
    }
}

/*
 * Lists past battles of one type, loaded page by page. OnBeforeShow takes the type and clears what
 * an earlier showing left, OnShown asks for the first page, and the end of the scroll asks for the
 * next. QueryPage gets each page through Fetch, which picks one of two services and turns its
 * answers into PastBattle. The list, _nextPage and _isLoading are shared by these steps and are
 * reset together.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Toast.Core;
using Mobu.Toast.Tovren;
using UIManagement;

namespace Mobu;

/// <summary>The player's past battles, the latest first. More come when he reaches the end of the list.</summary>
public class MatchHistoryView : BaseUIView
{
    private const float ToastTime = 4;

    public ScrollView scrollView;
    public ScrollNavigation scrollNavigation;
    public SceneObject empty;

    private readonly List<PastBattle> _battles = [];
    private HistoryType _type = HistoryType.PvP;
    /// <summary>
    /// Counted from 0; it turns -1 once a page comes back short, which stops further queries.
    /// </summary>
    private int _nextPage;
    private bool _isLoading;

    public enum HistoryType
    {
        PvP = 1,
        PvE = 2,
    }

    public static void ShowPopupPvP() => UIManager.Open(UINames.Home.MatchHistory, HistoryType.PvP);

    public static void ShowPopupPvE() => UIManager.Open(UINames.Home.MatchHistory, HistoryType.PvE);

    protected override void Created()
    {
        scrollNavigation.ReachedMaxEvent.Add(QueryPage);
        scrollView.FuncItemType = _ => "log_template";
        // Rows look into _battles by index when they are displayed, so a change of the list has to
        // be followed by Reload.
        scrollView.ActionItemDisplay = item => item.Get<MatchHistoryEntry>().SetInfo(_battles[item.Index]);
    }

    protected override void OnBeforeShow(object initData)
    {
        _type = initData as HistoryType? ?? HistoryType.PvP;
        _battles.Clear();
        (_nextPage, _isLoading) = (0, false);
        Reload();
        // Reload has just turned this on for the cleared list. It goes off again, since nothing is
        // known before the first answer.
        empty.Active = false;
    }

    protected override void OnShown()
    {
        StageManager.instance.PushStage(new HomeStage());
        QueryPage();
    }

    /// <summary>One page at a time, as long as there are more.</summary>
    private async void QueryPage()
    {
        if (_isLoading || _nextPage < 0)
        {
            return;
        }
        _isLoading = true;
        // Taken before the wait and checked after it. An answer no longer awaited must leave the
        // list and _isLoading alone, as OnBeforeShow may have reset them for another showing.
        var isAwaited = LateArrivals.Await(this);
        var (battles, error) = await AwaitedRequest.Until(Fetch(_nextPage, HttpConstants.Current.home.historyPageSize));
        if (!isAwaited())
        {
            return;
        }
        _isLoading = false;
        if (battles == null)
        {
            // _nextPage stays as it was, so reaching the end again asks for the same page.
            UIManager.ShowMessagePopup(I2L.error, error?.errorMessage2L ?? I2L.SafeGet("something_wrong"));
            return;
        }
        // Damaged battles still count here, as they are dropped only in the next step. With a page
        // size of 20, 45 battles come as 20, 20 and 5, which ends it; 40 battles take a third,
        // empty page.
        _nextPage = battles.Count < HttpConstants.Current.home.historyPageSize ? -1 : _nextPage + 1;
        _battles.AddRange(battles.Where(battle => battle != null));
        if (_battles.Count == 0)
        {
            ToastManager.Queue(new NotificationToast(I2L.no_battle_log, ToastTime));
        }
        Reload();
    }

    /// <returns>No battles, and perhaps no error either, when the answer can't be read.</returns>
    private async Task<(List<PastBattle> Battles, ErrorMessage Error)> Fetch(int page, int size)
    {
        var isPvE = _type == HistoryType.PvE;
        if (HttpConstants.Current.common.enableBattleHistoryV2)
        {
            // This service takes an offset: page 2 of size 20 begins at 40. An answer without
            // items becomes an empty list, which QueryPage takes for the last page and not for an
            // error.
            var (histories, trouble) = await GameServerAPI.DispatchAsync<BattleHistories>(
                isPvE ? FluxActions.GetMyHistoryPvE_v2(page * size, size) : FluxActions.GetMyHistoryPvP_v2(page * size, size));
            return (histories == null ? null : histories._items?.ConvertAll(item => Read(item, Prepare)) ?? [], trouble);
        }
        // Here the first page is 1.
        var (older, error) = await GameServerAPI.DispatchAsync<BattleHistoriesData>(
            isPvE ? FluxActions.GetMyPvEHistory(page + 1, size) : FluxActions.GetMyPvPHistory(page + 1, size));
        return (older?.battles.ConvertAll(battle => Read(battle, PastBattle.From)), error);
    }

    /// <summary>
    /// Read calls this as a whole, so a failure in Preprocess costs one battle and not the page.
    /// </summary>
    private static PastBattle Prepare(BattleHistories.HistoryInfo item)
    {
        item.Preprocess();
        return PastBattle.From(item.gameData);
    }

    /// <summary>A damaged battle is none; the others can still be looked at.</summary>
    private static PastBattle Read<T>(T battle, Func<T, PastBattle> read)
    {
        try
        {
            return read(battle);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, "A battle of the history can't be read");
            return null;
        }
    }

    private void Reload()
    {
        empty.Active = _battles.Count == 0;
        scrollView.Show(_battles, _type);
        scrollNavigation.Refresh();
    }
}

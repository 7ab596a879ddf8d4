/*
 * Lets the player pick one of the offered boons before time runs out, or pay to see others. The
 * view sends nothing by itself: requests go through the requester in its ViewData, and new
 * candidates come back through UpdateRerollBuffs. ShowBuffs starts each offer with nothing
 * selected, and Choose keeps the selection, the marks and the choose button in step. CountDown
 * runs once per showing, and a reroll doesn't restart it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Home.RoguelikePVE;
using UIManagement;

namespace Mobu;

/// <summary>The gauntlet's gift before a battle: one of a few, with some chances to see others.</summary>
public class ChooseGauntletBuffView : BaseUIView
{
    private const string Sound = "rps_start";

    public BuffItemView buffTemplate;
    public Label txtHint;
    public Label txtBuffDesc;
    public Label txtCountdown;
    public Graphic imgTimer;
    public TeamAvatarView leftTeam;
    public TeamAvatarView rightTeam;
    public Button btnChoose;
    public Button btnReroll;
    public BalanceView balance;
    public Image imgRerollPrice;
    public Label txtRerollPrice;
    public Label txtRerollRemain;
    public Color payable;
    public Color tooMuch;

    private readonly List<BuffItemView> _buffViews = [];
    private ViewData _viewData;
    private GameModeBuffInfo _settings;
    private BuffItemView _selected;

    public sealed class ViewData
    {
        public GauntletChooseBuffData buffData;
        public Action<RequestJson> requester;
    }

    public void OnClick_Choose()
    {
        // Needs a selection. Choose enables the button only while there is one, and CountDown
        // checks the button before it calls this.
        _viewData.requester(RequestJsons.ChooseGauntletBuff(_selected.BuffId));
        Rest();
    }

    /// <summary>A double click doesn't pay to pass over those that its first click has brought.</summary>
    public void OnClick_Reroll()
    {
        if (Pointer.IsDoubleClick)
        {
            return;
        }
        _viewData.requester(RequestJsons.RerollGauntletBuff());
        // Stays off until the new offer arrives, where ShowReroll decides again from chances and
        // price.
        btnReroll.Interactable = false;
    }

    /// <summary>They have been paid for.</summary>
    public async void UpdateRerollBuffs(GauntletChooseBuffData data)
    {
        // The new boons appear at once, while the item count may still be the one from before the
        // payment. The price is therefore shown again after the renewal.
        ShowBuffs(data);
        await BelongingsKeeper.instance.Renew(Belongings.Items);
        // The view may have closed during the wait.
        if (!this.IsMissing())
        {
            ShowReroll();
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        _viewData = (ViewData)initData;
        _settings = Locators.DataSystem.Get<GameModeBuffInfos>().Get(QueueModeType.gauntlet) ?? new();
        var (left, right) = _viewData.buffData.GetTeams();
        leftTeam.Init(left, 1, true, true);
        // There may be only one team to show, as GetTeams gives no second one for fewer than two
        // creatures.
        rightTeam.SafeActive(right != null);
        if (right != null)
        {
            rightTeam.Init(right, 1, false, true);
        }
        btnReroll.SafeActive(_settings.AllowReroll);
        balance.Show(_settings.rerollItemId);
        ShowBuffs(_viewData.buffData);
    }

    protected override void OnShown() => Run(CountDown());

    private void ShowBuffs(GauntletChooseBuffData data)
    {
        _viewData.buffData = data;
        Utils.ShowCachedViews(buffTemplate, data.game_buff_candidates, _buffViews, (view, buff) => view.Show(buff, QueueModeType.gauntlet, () => Choose(view)));
        // The views are reused for other boons, so an earlier selection would point at something
        // the player never picked.
        Choose(null);
        ShowReroll();
        AudioManager.instance.PlaySfxSound(Sound);
    }

    private void ShowReroll()
    {
        var canPay = GameServerAPI.UserItems.GetQuantity(_settings.rerollItemId) >= _settings.rerollItemQuantity;
        // Takes both enough items and a chance left. The price colour below depends on the items
        // alone.
        btnReroll.Interactable = canPay && _viewData.buffData.reroll_chances > 0;
        UIHelper.LoadSpriteAsync(imgRerollPrice, Locators.DataSystem.Get<ItemInfos>().Get(_settings.rerollItemId)?.image);
        txtRerollPrice.SafeText(_settings.rerollItemQuantity);
        txtRerollPrice.Color = canPay ? payable : tooMuch;
        // Counts the rerolls used, not those left: with a maximum of 3 and 2 chances remaining it
        // reads 1/3.
        txtRerollRemain.SafeText($"{_settings.maxRerollTime - _viewData.buffData.reroll_chances}/{_settings.maxRerollTime}");
    }

    private void Choose(BuffItemView chosen)
    {
        _selected = chosen;
        // Null matches no view and so clears all the marks.
        _buffViews.ForEach(view => view.Mark(view == chosen));
        btnChoose.Interactable = chosen != null;
        txtHint.SafeActive(chosen == null);
        txtBuffDesc.SafeActive(chosen != null);
        txtBuffDesc.SafeText(Locators.DataSystem.Get<StatusInfos>().Get(chosen?.BuffId ?? "")?.LDesc());
    }

    private void Rest()
    {
        (btnChoose.Interactable, btnReroll.Interactable) = (false, false);
        _buffViews.ForEach(view => view.button.Interactable = false);
    }

    private IEnumerator CountDown()
    {
        HourglassMotion.Start(imgTimer.Transform);
        // With a time of 3 it shows 3, 2 and 1 for a second each, then 0.
        for (var seconds = _settings.chooseBuffTime; seconds > 0; seconds--)
        {
            txtCountdown.SafeText(seconds);
            yield return new WaitSeconds(1);
        }
        txtCountdown.SafeText(0);
        // Whoever stays silent takes the one that is lit.
        if (btnChoose.Interactable)
        {
            // An enabled button means that a boon is selected and not yet sent, so a choice made
            // by hand isn't sent twice.
            OnClick_Choose();
        }
        // With nothing selected no request is sent, and the player can't choose any more.
        Rest();
    }
}

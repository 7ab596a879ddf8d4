/*
 * Lists the stickers the player may use and sends the chosen one as a direct message. OnBeforeShow
 * puts the panel at the hide marker, OnShown slides it to the show marker and fills itemDatas if
 * it is empty, and Hide slides it back before the base hides the view. The scroll view calls the
 * delegates set in Created to pick and fill each row, and a clicked row comes back through
 * OnClickSticker, which also starts the cooldown.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player's stickers, favourites first. It slides in from the side and leaves with the choice.</summary>
public class StickerListView : BaseUIView
{
    private const float SlideTime = .2f;
    private const float WaitingAlpha = .7f;

    public Transform stickerPnlRect;

    /// <summary>Their horizontal places are those of the panel.</summary>
    public Transform rtHideMaker;
    public Transform rtShowMaker;
    public OpacityGroup canvasGroupStickers;
    public ScrollView scrollView;

    /// <summary>
    /// Filled by LoadStickers while empty and kept for later openings; its order is the order of
    /// the rows.
    /// </summary>
    private readonly List<ItemData> itemDatas = [];

    /// <param name="sticker">Null for the line below the favourites.</param>
    public sealed record ItemData(StickerInfo sticker)
    {
        public bool IsSeparator => sticker == null;
    }

    public override Opening Opening => new(LayerType.Popup);

    public IReadOnlyList<ItemData> Items => itemDatas;

    public void OnClickSticker(string path)
    {
        BattleEvents.Post(new SendDirectMessage(new DirectMessage { ft = DirectMessage.ftSticker, dt = path }.Write()));
        SignalHub.Emit(new UseStickerSignal { path = path });
        // On the runner: the list itself goes now.
        Runner.StartCoroutine(SendStickerCooldown());
        Hide();
    }

    /// <summary>
    /// The base hides the view only when the slide has ended, or the panel would vanish at once.
    /// </summary>
    public override void Hide() => Slide(rtHideMaker).OnComplete(base.Hide);

    protected override void Created()
    {
        base.Created();
        scrollView.FuncItemType = index => itemDatas[index].IsSeparator ? "separator" : "sticker";
        scrollView.ActionItemDisplay = item =>
        {
            // The separator has no sticker, so its row needs no setup.
            if (itemDatas[item.Index].sticker is { } sticker)
            {
                var view = item.Get<StickerView>();
                view.onClick = OnClickSticker;
                view.Setup(sticker);
            }
        };
        scrollView.ActionItemHide = item => item.Get<StickerView>()?.Release();
    }

    protected override void OnBeforeShow(object initData) => SetX(rtHideMaker.AnchoredPosition.X);

    protected override void OnShown()
    {
        Slide(rtShowMaker);
        if (itemDatas.Count == 0)
        {
            LoadStickers();
        }
        scrollView.Show(itemDatas, null);
    }

    private void LoadStickers()
    {
        var available = Locators.DataSystem.Get<StickerInfos>().Where(sticker => sticker.unlocked || GameServerAPI.UserItems.GetQuantity(sticker.id) > 0);
        // A lookup gives an empty sequence for a missing key, so both groups can be read even if
        // one has no stickers.
        var stickers = available.ToLookup(sticker => ClientData.CommonData.IsFavoritItem(sticker.id));
        itemDatas.AddRange(stickers[true].Select(sticker => new ItemData(sticker)));
        if (itemDatas.Count > 0)
        {
            // Only when there are favourites above it: 2 favourites and 3 others give 6 rows with
            // the line at index 2, while 3 others alone give 3 rows.
            itemDatas.Add(new(null));
        }
        itemDatas.AddRange(stickers[false].Select(sticker => new ItemData(sticker)));
    }

    private IEnumerator SendStickerCooldown()
    {
        // Zero or less means no cooldown, and the stickers stay usable.
        var seconds = HttpConstants.Current.common.stickerCooldownInSecond;
        if (seconds <= 0)
        {
            yield break;
        }
        (canvasGroupStickers.Alpha, canvasGroupStickers.Interactable) = (WaitingAlpha, false);
        yield return new WaitRealSeconds(seconds);
        // The wait runs on the runner and can outlast this view, so the group may be gone by now.
        if (!canvasGroupStickers.IsMissing())
        {
            (canvasGroupStickers.Alpha, canvasGroupStickers.Interactable) = (1, true);
        }
    }

    private void SetX(float x) => stickerPnlRect.AnchoredPosition = stickerPnlRect.AnchoredPosition with { X = x };

    private Tween Slide(Transform marker)
    {
        // Ends a slide still under way, so that two tweens don't pull the panel to different
        // markers.
        Tweens.Kill(stickerPnlRect);
        return stickerPnlRect.TweenAnchoredX(marker.AnchoredPosition.X, SlideTime).SetRealTime();
    }
}

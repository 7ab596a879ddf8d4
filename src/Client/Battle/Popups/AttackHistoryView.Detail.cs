/*
 * Shows the card of the entry under the pointer and moves it to that entry's height. ShowDetail
 * and HideDetail are set as pointer callbacks on each entry; Update does the gliding from
 * currentEntry and moveTime.
 */
using System;
using System.Collections;
using Engine;

namespace Mobu;

// The whole card of the entry under the pointer. It glides from one to the next.
public partial class AttackHistoryView
{
    private const float FadeTime = .2f;
    private const float LeaveTime = .15f;
    private const float GlideTime = .6f;

    public CommonCard detailCard;

    private AttackEntryView currentEntry;
    private bool isShowDetail;
    private float moveTime;

    protected override void Update()
    {
        if (!detailCard.Owner.ActiveInHierarchy || currentEntry.IsMissing())
        {
            return;
        }
        moveTime -= Time.UnscaledDelta;
        var card = detailCard.Transform;
        var room = card.Parent.Rect;
        var half = card.Size.Y / 2;
        var place = card.LocalPosition;
        if (!card.Parent.TryPointToLocal(currentEntry.Transform.PointToWorld(currentEntry.Transform.Rect.Center), out var beside))
        {
            return;
        }
        // Keeps the card inside its parent: between -300 and 300, a card 200 high stays within
        // -200 and 200. The inner Max is for a card taller than the room, where Clamp would throw
        // on crossed limits.
        var y = Math.Clamp(beside.Y, room.YMin + half, Math.Max(room.YMin + half, room.YMax - half));
        // moveTime is the share of the distance that is kept: 100 away at .5 becomes 50. At 0 or
        // below the card sits on its target.
        card.LocalPosition = place with { Y = y + (place.Y - y) * Math.Clamp(moveTime, 0, 1) };
    }

    private void ShowDetail(AttackEntryView view)
    {
        (currentEntry, isShowDetail) = (view, true);
        if (view.battleCardInfo == null && !view.Shown.isHidden)
        {
            return;
        }
        detailCard.Owner.Active = true;
        detailCard.Reset();
        // A hidden card is passed as null, so its face is not given away.
        detailCard.SetBattleCardInfo(view.Shown.isHidden ? null : view.battleCardInfo);
        detailCard.DOFade(1, FadeTime).SetRealTime();
        moveTime = GlideTime;
    }

    private void HideDetail()
    {
        isShowDetail = false;
        Run(FadeDetail());
    }

    private IEnumerator FadeDetail()
    {
        yield return new WaitRealSeconds(LeaveTime);
        // If the pointer reached another entry during the wait, ShowDetail has set the flag again
        // and the card stays.
        if (!isShowDetail)
        {
            detailCard.DOFade(0, FadeTime).SetRealTime();
        }
    }
}

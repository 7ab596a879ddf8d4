/*
 * Runs notice bubbles and toasts on a hand-stepped Host and checks how they share their space. The
 * first test reads a small bubble group from text, lets three bubbles ask to be shown and records
 * which roots are active as time passes. The second queues three long toasts and compares their
 * edges in world space. Nothing moves between calls of Step, so what is read after a step is the
 * state at that moment.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Notice;
using Mobu.Toast.Core;
using Mobu.Toast.Tovren;
using Xunit;

namespace Mobu.Tests.UI;

public class NoticeTests
{
    [Fact]
    public void Bubbles_at_one_place_take_turns()
    {
        using var host = new Host();
        var group = Templates.Read("""
            <Object class="NoticeBubbleGroup" _notices="A|B|C" _handler="SequenceBubble">
              <Object name="A" class="NoticeBubble" _root="RootA"><Object name="RootA"/></Object>
              <Object name="B" class="NoticeBubble" _root="RootB"><Object name="RootB"/></Object>
              <Object name="C" class="NoticeBubble" _root="RootC"><Object name="RootC"/></Object>
            </Object>
            """).Copy();
        var bubbles = group.GetAllBelow<NoticeBubble>();
        bubbles.ForEach(bubble => bubble.CanShow = true);
        var seen = new List<string>();
        for (var i = 0; i < 90; i++)
        {
            host.Step(.05);
            // With no bubble active this gives an empty text, with two at once something like
            // "AB". Both would land in the list, so the expected single letters also prove that no
            // sampled step had a gap or an overlap.
            var now = string.Concat(bubbles.Where(bubble => bubble.Transform.Children[0].Owner.Active).Select(bubble => bubble.Owner.Name));
            if (seen.LastOrDefault() != now)
            {
                seen.Add(now);
            }
            // One that has no reason any more makes room at once.
            bubbles[2].CanShow = i < 70;
        }
        Assert.Equal(["B", "C", "A", "B", "A"], seen);
    }

    [Fact]
    public void Long_messages_leave_room_for_each_other()
    {
        using var host = new Host();
        for (var i = 0; i < 3; i++)
        {
            ToastManager.Queue(new NotificationToast(string.Join(" ", Enumerable.Repeat("message", 9)), 4));
        }
        host.Step(.1);
        host.Step(.1);
        var toasts = ToastManager.Instance.Owner.GetAllBelow<NotificationToastView>().ConvertAll(toast => toast.Transform);
        Assert.Equal(3, toasts.Count);
        // Each toast is paired with the next in the order found: with three toasts, 1-2 and 2-3.
        // The right edge of the first must not pass the left edge of the second.
        Assert.All(toasts.Zip(toasts.Skip(1)), pair => Assert.True(pair.First.PointToWorld(pair.First.Rect.Max).X <= pair.Second.PointToWorld(pair.Second.Rect.Min).X));
    }
}

using System.Collections.Generic;
using System.Linq;

namespace Mobu.Notice;

/// <summary>One after the other, but that a creature is lent out is always seen.</summary>
public class SequenceDelegationBubble : SequenceBubble
{
    public override void Handle(List<INoticeBubble> bubbles)
    {
        var lentOut = bubbles.OfType<NoticeBubble_Delegation>().FirstOrDefault(static bubble => bubble.MobuData.IsDelegating());
        lentOut?.Show();
        base.Handle(lentOut == null ? bubbles : bubbles.FindAll(bubble => bubble != lentOut));
    }
}

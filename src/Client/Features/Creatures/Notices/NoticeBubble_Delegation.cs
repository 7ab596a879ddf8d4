/*
 * Tells whether one creature, named by its packed id, is borrowed or lent out, and how long a loan
 * to the player still runs. A new id or enabling the bubble marks it dirty; Execute then looks the
 * creature up, shows one of two pictures and starts the countdown anew. CountDown reads the
 * MobuData that Execute has stored, so it starts last.
 */
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Mobu.Notice;

/// <summary>A creature is lent out, or borrowed and for how long.</summary>
public class NoticeBubble_Delegation : NoticeBubble
{
    private const float TextInterval = .3f;

    [InTemplate] private Transform _delegating;
    [InTemplate] private Transform _delegated;
    [InTemplate] private Image _imgIcon;
    [InTemplate] private Sprite _sprDelegatee;

    /// <summary>What holds the time.</summary>
    [InTemplate] private Transform _timeBG;
    [InTemplate] private Label _txtTime;
    [InTemplate] private List<TimeSprite> _delegateeSprites = [];

    private string _mobuPackedId;
    private Routine _countdown;

    /// <summary>The picture for up to so many hours.</summary>
    public class TimeSprite
    {
        public int hours;
        public Sprite sprite;
    }

    /// <summary>As of the last decision.</summary>
    [NotInTemplate] public MobuData MobuData { get; private set; }

    [NotInTemplate]
    public string MobuPackedId
    {
        get => _mobuPackedId;
        set
        {
            _mobuPackedId = value;
            IsDirty = true;
        }
    }

    protected override void Created()
    {
        _delegating.SafeActive(false);
        _delegated.SafeActive(false);
    }

    protected override void Enabled() => IsDirty = true;

    protected override void Execute()
    {
        CanShow = false;
        if (string.IsNullOrEmpty(_mobuPackedId))
        {
            return;
        }
        MobuData = GameServerAPI.MobusData.Find(_mobuPackedId);
        var (isBorrowed, isLentOut) = (MobuData.IsDelegated(), MobuData.IsDelegating());
        // When both hold, borrowed wins: the lent-out picture needs isBorrowed to be false.
        CanShow = isBorrowed || isLentOut;
        if (CanShow)
        {
            if (isBorrowed && _sprDelegatee != null)
            {
                _imgIcon.SafeSprite(_sprDelegatee);
            }
            _delegated.SafeActive(isBorrowed);
            _delegating.SafeActive(!isBorrowed);
            Animate = isBorrowed;
        }
        // The former loop has to end first, or two would write to the same icon and label.
        _countdown?.Stop();
        _countdown = Run(CountDown());
    }

    private IEnumerator CountDown()
    {
        // Hidden until ShowTime turns it on, so a loan with a day or more left shows no time.
        _timeBG.SafeActive(false);
        if (MobuData?.ownership == null)
        {
            yield break;
        }
        var end = TimestampUtils.FromSeconds(MobuData.ownership.delegationExpireAt);
        while (end - Time.UtcNow is { TotalMilliseconds: >= 1 } left && MobuData.IsDelegated())
        {
            // The first entry that reaches the whole hours left wins, so the list has to ascend.
            // With entries for 1, 6 and 24, 5 h 40 min counts as 5 and takes the 6; 30 hours finds
            // none and leaves the icon as it is.
            if (_delegateeSprites.Find(icon => icon.hours >= (int)left.TotalHours) is { } found)
            {
                _imgIcon.SafeSprite(found.sprite);
            }
            if (left.TotalDays < 1)
            {
                ShowTime(ExtensionUtils.GetTimeLeft(end));
            }
            yield return new WaitSeconds(TextInterval);
        }
    }

    private void ShowTime(string text)
    {
        // The loop comes by every .3 seconds, but the layout is rebuilt only when the text
        // differs.
        if (_txtTime.OrNull()?.Text != text)
        {
            _txtTime.SafeText(text);
            this.RebuildLayout_ForChildren(_timeBG.OrNull()?.Parent ?? Transform);
        }
        _timeBG.SafeActive(true);
    }
}

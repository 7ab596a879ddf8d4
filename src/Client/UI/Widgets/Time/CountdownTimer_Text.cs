/*
 * Turns each change of the second into rich text: the time left in the highlight colour, put into
 * a translated sentence in full mode. The base timer calls in through OnValueChanged, and a change
 * of mode draws again by the same path, ShowValue. The clock, if there is one, follows the hours
 * left.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Writes what is left, alone or within a sentence, beside a little clock.</summary>
public class CountdownTimer_Text : CountdownTimer
{
    [InTemplate] private Graphic _imgBackground;
    [InTemplate] private Label _txtTime;

    /// <summary>A text with "{time}" in it.</summary>
    [InTemplate] private string _localizedKey;
    [InTemplate] private ShowMode _showMode;
    [InTemplate] private TimeIcon _timeIcon;
    [InTemplate] private Color _highlightColor = Color.White;

    public enum ShowMode
    {
        Normal,

        /// <summary>Only the clock.</summary>
        Compact,

        /// <summary>The whole sentence.</summary>
        Full,
    }

    [NotInTemplate]
    public ShowMode ContentShowMode
    {
        get => _showMode;
        set
        {
            if (_showMode != value)
            {
                _showMode = value;
                // Otherwise the old look would stay until the next whole second, since the base
                // only reports changes.
                ShowValue(TimeSpan, Format());
            }
        }
    }

    public bool ShowBackground
    {
        set => _imgBackground.SafeActive(value);
    }

    protected override void Created()
    {
        _txtTime.SafeActive(_showMode != ShowMode.Compact);
        _imgBackground.SafeActive(_showMode != ShowMode.Compact);
    }

    protected override void OnValueChanged(TimeSpan timeSpan, string text)
    {
        base.OnValueChanged(timeSpan, text);
        ShowValue(timeSpan, text);
    }

    private void ShowValue(TimeSpan timeSpan, string text)
    {
        var value = $"<color=#{_highlightColor.WithAlpha(1)}>{text}</color>";
        // Without a key or a translation the bare time is shown. A sentence like "Ends in {time}"
        // gets the colour on the time alone.
        if (_showMode == ShowMode.Full && !string.IsNullOrEmpty(_localizedKey) && I2L.SafeGet(_localizedKey) is { Length: > 0 } sentence)
        {
            value = sentence.Replace("{time}", value);
        }
        _txtTime.SafeActive(_showMode != ShowMode.Compact);
        _txtTime.SafeText(value);
        _timeIcon.OrNull()?.SetHour(timeSpan.TotalHours);
    }
}

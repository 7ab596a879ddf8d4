using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>Writes its text letter by letter, also while game time stands still.</summary>
public class TypingTextMesh : Component
{
    /// <summary>Seconds from one letter to the next.</summary>
    public float interval = .02f;

    /// <summary>Texts are there as a whole at once.</summary>
    public bool completeAtStart;

    [InTemplate] private Label _label;
    private string _fullText = "";
    private int _currentLength;
    private double _localTime;

    public string text
    {
        get => _fullText;
        set => SetText(value);
    }

    public bool isTyping => _currentLength < _fullText.Length;

    private Label Label => _label ??= Get<Label>();

    public void SetText(string text)
    {
        _fullText = text ?? "";
        _currentLength = 0;
        Reveal();
        if (completeAtStart || _fullText.Length == 0)
        {
            CompleteText();
        }
    }

    public void CompleteText()
    {
        _currentLength = _fullText.Length;
        Label.SafeText(_fullText);
    }

    protected override void Update()
    {
        if (isTyping && Time.RealNow - _localTime > interval)
        {
            _localTime = Time.RealNow;
            Reveal();
        }
    }

    private void Reveal()
    {
        if (isTyping)
        {
            // Half an emoji takes no room, so all behind it would jump.
            _currentLength += StringInfo.GetNextTextElementLength(_fullText, _currentLength);
            // What is still to come takes its place already, so no letter moves to another line.
            Label.SafeText(isTyping && !_fullText.Contains('<') ? _fullText.Insert(_currentLength, "<color=#00000000>") : _fullText[.._currentLength]);
        }
    }
}

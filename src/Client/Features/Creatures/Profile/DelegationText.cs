using Engine;

namespace Mobu;

/// <summary>The strip that tells who has a lent creature. Each side has its own colours.</summary>
public class DelegationText : Component
{
    [InTemplate] private Label _txtMessage;
    [InTemplate] private SceneObject _exclamation;
    [InTemplate] private Face _imgBackground;
    [InTemplate] private FaceStyle _sprDelegating;
    [InTemplate] private FaceStyle _sprDelegated;
    [InTemplate] private Color _colorDelegating = Color.White;
    [InTemplate] private Color _colorDelegated = Color.White;

    public void SetModeDelegating()
    {
        _imgBackground.Style = _sprDelegating;
        _txtMessage.SafeColor(_colorDelegating);
        _exclamation.SafeActive(false);
    }

    /// <summary>What a borrowed creature wears comes off when the season ends.</summary>
    public void SetModeDelegated()
    {
        _imgBackground.Style = _sprDelegated;
        _txtMessage.SafeColor(_colorDelegated);
        _exclamation.SafeActive(SeasonService.instance.GetCurrentSeason() != null);
    }
}

namespace Mobu;

/// <summary>What the parts of the home screen tell each other.</summary>
public enum HomeEventID
{
    CursorChange = 10,
}

using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

public enum CursorType
{
    arrow,
    hand,
}

/// <summary>A picture of the pointer; its name tells when it is shown.</summary>
public class CursorInfo
{
    public Sprite texture;
    public Vector2 hotspot;
}

/// <summary>Shows the pointer that the elements below it ask for.</summary>
public class CursorManager : Component
{
    /// <summary>The one of the present scene.</summary>
    public static CursorManager instance { get; private set; }

    public List<CursorInfo> cursors = [];
    public CursorType defaultCursor;

    /// <summary>How far the pressed pictures are moved.</summary>
    public Vector2 deltaHotspot = new(2, 2);

    private CursorType _currentCursor;
    private bool _mouseIsDown;

    public void SetCursor(CursorType type)
    {
        _currentCursor = type;
        var wanted = type + (_mouseIsDown ? "_down" : "");
        var info = cursors.Find(cursor => cursor.texture?.Name == wanted) ?? (cursors.Count > 0 ? cursors[0] : null);
        if (info?.texture != null)
        {
            Cursor.Set(info.texture.Texture, info.hotspot + (_mouseIsDown ? deltaHotspot : Vector2.Zero));
        }
    }

    public void ResetCursor() => SetCursor(defaultCursor);

    protected override void Created()
    {
        instance = this;
        ResetCursor();
    }

    protected override void Update()
    {
        if (_mouseIsDown != Input.IsHeld(MouseButton.Left))
        {
            _mouseIsDown = !_mouseIsDown;
            SetCursor(_currentCursor);
        }
    }

    protected override void Destroyed()
    {
        if (instance == this)
        {
            instance = null;
        }
    }
}

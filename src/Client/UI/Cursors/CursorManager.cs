using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

public enum CursorType
{
    arrow,
    hand,
}

/// <summary>A picture of the pointer; its file's name tells when it is shown.</summary>
public class CursorInfo
{
    public Sprite texture;
    public Vector2 hotspot;

    public string Name => texture?.Name[(texture.Name.LastIndexOf('/') + 1)..];
}

/// <summary>Shows the pointer that the elements below it ask for. The first one stays for all scenes.</summary>
public class CursorManager : Component
{
    public static CursorManager instance { get; private set; }

    public List<CursorInfo> cursors = [];
    public CursorType defaultCursor;

    /// <summary>How far the pressed pictures are moved.</summary>
    public Vector2 deltaHotspot = new(2, 2);

    /// <summary>A card that was left still fades while the pointer is on the next thing, so each takes back only its own wish.</summary>
    private readonly List<(Component By, CursorType Type)> _wishes = [];
    private CursorType _currentCursor;
    private bool _mouseIsDown;

    public void SetCursor(CursorType type)
    {
        _currentCursor = type;
        var wanted = type + (_mouseIsDown ? "_down" : "");
        var info = cursors.Find(cursor => cursor.Name == wanted) ?? (cursors.Count > 0 ? cursors[0] : null);
        if (info?.texture != null)
        {
            Cursor.Set(info.texture.Texture, info.hotspot + (_mouseIsDown ? deltaHotspot : Vector2.Zero));
        }
    }

    public void ResetCursor() => SetCursor(defaultCursor);

    /// <summary>The newest wish counts.</summary>
    /// <param name="type">None takes the wish back.</param>
    public void Ask(Component by, CursorType? type)
    {
        _wishes.RemoveAll(wish => wish.By == by || wish.By.IsMissing());
        if (type is { } wanted)
        {
            _wishes.Add((by, wanted));
        }
        SetCursor(_wishes.Count > 0 ? _wishes[^1].Type : defaultCursor);
    }

    /// <summary>For the events of home.</summary>
    /// <param name="payload">A cursor; none for the usual one.</param>
    public void OnCursorChange(object payload) => SetCursor(payload is CursorType type ? type : defaultCursor);

    protected override void Created()
    {
        if (!instance.IsMissing())
        {
            Owner.Destroy();
            return;
        }
        instance = this;
        if (Owner.Parent == null)
        {
            Owner.KeepAcrossScenes();
        }
        ResetCursor();
    }

    protected override void Update()
    {
        if (instance == this && _mouseIsDown != Input.IsHeld(MouseButton.Left))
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

using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Does something once its keys were pressed one after the other; on a phone swipes stand for the arrows.</summary>
public class KeyCheater : Component
{
    public List<Key> keys = [];

    /// <summary>The one of the own object unless a template says otherwise.</summary>
    public SwipeDetector swipeDetector;

    /// <summary>How many of them were right so far.</summary>
    [NotInTemplate] public int keyIndex;

    protected virtual bool IsListening => true;

    public static Key KeyCodeFromDirection(SwipeDirection direction) => direction switch
    {
        SwipeDirection.Left => Key.Left,
        SwipeDirection.Up => Key.Up,
        SwipeDirection.Right => Key.Right,
        SwipeDirection.Down => Key.Down,
        _ => Key.End,
    };

    protected virtual void Execute()
    {
    }

    protected override void Created()
    {
        swipeDetector = swipeDetector.OrNull() ?? Get<SwipeDetector>();
        if (swipeDetector != null)
        {
            swipeDetector.onSwipe += OnSwipe;
        }
    }

    protected override void Update()
    {
        if (Screen.IsPhone || !IsListening)
        {
            return;
        }
        foreach (var pressed in Input.Events.OfType<KeyDown>().Where(pressed => !pressed.Repeated))
        {
            Match(pressed.Key);
        }
    }

    private void OnSwipe(SwipeDirection direction)
    {
        if (Screen.IsPhone && IsListening)
        {
            Match(KeyCodeFromDirection(direction));
        }
    }

    private void Match(Key key)
    {
        // A wrong key is no first try either.
        keyIndex = keys.ElementAtOrDefault(keyIndex) == key ? keyIndex + 1 : 0;
        if (keyIndex > 0 && keyIndex == keys.Count)
        {
            keyIndex = 0;
            Execute();
        }
    }
}

using System.Collections;
using Engine;

namespace Mobu;

/// <summary>Lets a key press the button of this object while its view is the one in front.</summary>
public sealed class GameKeyObserver : Component
{
    /// <summary>The one of the own object unless a template says otherwise.</summary>
    public Button button;
    public GameKeyActionType type;

    protected override void Enabled()
    {
        button = button.OrNull() ?? Get<Button>();
        if (button != null)
        {
            Run(RegisterNextFrame());
        }
    }

    protected override void Disabled()
    {
        StopRoutines();
        this.DeregisterGameKey();
    }

    /// <summary>A view that opens is the one in front from the next frame on.</summary>
    private IEnumerator RegisterNextFrame()
    {
        yield return null;
        this.RegisterGameKey();
    }
}

public static class GameKeyControllerExtension
{
    public static void RegisterGameKey(this GameKeyObserver observer)
    {
        if (!Main.quitting)
        {
            GameKeyController.instance.Register(observer);
        }
    }

    public static void DeregisterGameKey(this GameKeyObserver observer) => GameKeyController.UnsafeInstance?.Deregister(observer);
}

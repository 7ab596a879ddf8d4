using Engine;

namespace Mobu;

/// <summary>How large the world of a battle is. One unit of it is as long as 64 of the canvas.</summary>
public static class BattleEnvironment
{
    public const float BaseGameUnit = 64;

    public static float viewHeight => Screen.CanvasSize.Y / BaseGameUnit;

    public static float viewWidth => Screen.CanvasSize.X / BaseGameUnit;
}

using System.Numerics;

namespace Mobu;

/// <summary>A card of the hand is looked at.</summary>
public sealed class SmoothMovingCardParam : TransitionCardParam
{
    public CommonCard sourceCard;
    public Vector3 initPosition;
    public Vector3 targetPosition;
    public float initScale = 1;
    public float targetScale = 1;
    public float initAngle;
}

/// <summary>Nothing is looked at any more.</summary>
public sealed class DismissCardParam : TransitionCardParam;

/// <summary>The card that was looked at is held or aimed now.</summary>
public sealed class HideCardParam : TransitionCardParam
{
    public CommonCard focusingCard;
}

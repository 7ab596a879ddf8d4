using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Carries something of a transform over to others, when all else has moved.</summary>
public abstract class TransformFollower : Component
{
    public Transform source;
    public List<Transform> targets = [];

    protected abstract void Take(Transform target);

    protected override void Start() => Follow();

    protected override void LateUpdate() => Follow();

    private void Follow()
    {
        if (source.IsMissing())
        {
            return;
        }
        foreach (var target in targets)
        {
            if (!target.IsMissing())
            {
                Take(target);
            }
        }
    }
}

/// <summary>Keeps its targets at the same place of the world.</summary>
public class FollowPosition : TransformFollower
{
    protected override void Take(Transform target) => target.Position = source.Position;
}

/// <summary>Keeps its targets at the same place below their parents.</summary>
public class FollowPositionLocal : TransformFollower
{
    protected override void Take(Transform target) => target.LocalPosition = source.LocalPosition;
}

public class FollowScale : TransformFollower
{
    protected override void Take(Transform target) => target.LocalScale = source.LocalScale;
}

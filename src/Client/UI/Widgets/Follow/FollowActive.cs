using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Shows its targets while certain other objects are shown.</summary>
public class FollowActive : Component
{
    public enum Operation
    {
        And,
        Or,
    }

    public SourceGroup source;
    public List<SceneObject> targets = [];

    /// <summary>Shown while the others are hidden.</summary>
    public List<SceneObject> reverseTargets = [];

    public void PrintValue() => Log.Info("FollowActive", source.isActive.ToString());

    protected override void Start() => Follow();

    protected override void Update() => Follow();

    private void Follow()
    {
        if (source == null)
        {
            return;
        }
        // A target may be the source of the next one, so the value is worked out for each.
        foreach (var target in targets)
        {
            target.SafeActive(source.isActive);
        }
        foreach (var target in reverseTargets)
        {
            target.SafeActive(!source.isActive);
        }
    }

    /// <summary>Objects, and groups of objects, taken together.</summary>
    public class SourceGroup
    {
        public bool reverse;
        public Operation operation;
        public List<SceneObject> sourceObjects = [];
        public List<SourceGroupChild> sourceGroups = [];

        public bool isActive
        {
            get
            {
                if (sourceObjects.Count == 0 || sourceObjects[0].IsMissing())
                {
                    throw new InvalidOperationException("FollowActive.firstSource must have value");
                }
                // One hidden object settles "and", one shown object settles "or".
                var settled = operation == Operation.Or;
                return (Holds(settled) ? settled : !settled) != reverse;
            }
        }

        private bool Holds(bool value)
        {
            foreach (var source in sourceObjects)
            {
                if (source is { IsDestroyed: false, ActiveInHierarchy: true } == value)
                {
                    return true;
                }
            }
            foreach (var group in sourceGroups)
            {
                if (group.isActive == value)
                {
                    return true;
                }
            }
            return false;
        }
    }

    public class SourceGroupChild : SourceGroup;
}

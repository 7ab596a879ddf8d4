using System;
using System.Numerics;
using Engine;

namespace Mobu.Notice;

public interface INoticeBubble
{
    void Show();

    void Hide();
}

/// <summary>Several bubbles that share one place.</summary>
public interface INoticeBubbleGroup;

/// <summary>A little mark that bobs where something needs the player. It decides for itself whether there is a reason.</summary>
public class NoticeBubble : Component, INoticeBubble
{
    private const float BobHeight = 10;
    private const float BobTime = .5f;
    private const float ShortestDelay = .1f;

    /// <summary>What is shown and hidden; it must not be this object, which has to go on looking.</summary>
    [InTemplate] private Transform _root;

    /// <summary>What bobs.</summary>
    [InTemplate] private Transform _bubble;
    [InTemplate] private bool _animate = true;

    private INoticeBubbleGroup _group;
    private Tween _tweener;

    public bool Animate
    {
        get => _animate;
        set
        {
            _animate = value;
            if (Owner != null)
            {
                CheckAnimation();
            }
        }
    }

    public bool HasGroup => _group != null;

    /// <summary>The decision must be made again.</summary>
    [NotInTemplate] public bool IsDirty { get; set; }

    /// <summary>The last decision.</summary>
    [NotInTemplate] public bool CanShow { get; set; }

    public void SetGroup(INoticeBubbleGroup group) => _group = group;

    public virtual void Show() => _root.SafeActive(true);

    public virtual void Hide() => _root.SafeActive(false);

    /// <summary>Sets <see cref="CanShow"/>.</summary>
    protected virtual void Execute()
    {
    }

    protected override void Start() => CheckAnimation();

    protected override void Update()
    {
        if (IsDirty)
        {
            Execute();
        }
        if (!HasGroup)
        {
            if (CanShow)
            {
                Show();
            }
            else
            {
                Hide();
            }
        }
        IsDirty = false;
    }

    protected void CheckAnimation()
    {
        if (_bubble.IsMissing())
        {
            return;
        }
        _tweener?.Kill();
        _tweener = null;
        _bubble.AnchoredPosition = Vector2.Zero;
        if (_animate)
        {
            _tweener = Bob(_bubble);
        }
    }

    /// <summary>Each at its own time, or a full screen would nod.</summary>
    internal static Tween Bob(Transform bubble) => bubble.TweenLocalBy(new(0, BobHeight, 0), BobTime).SetLoops(-1, LoopKind.Yoyo)
        .SetDelay(float.Lerp(ShortestDelay, 1, Random.Shared.NextSingle()));
}

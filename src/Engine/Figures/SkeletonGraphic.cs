using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>A living figure on a canvas. Its root stands at the pivot; one unit of the figure is one unit of the canvas.</summary>
public class SkeletonGraphic : Graphic
{
    private readonly FigurePainter figurePainter = new();
    private SkeletonDataAsset? asset;
    private Skeleton? skeleton;
    private AnimationState? state;

    /// <summary>Played when the figure is made.</summary>
    public string StartingAnimation = "";
    public bool StartingLoop = true;

    /// <summary>Mirrors the figure when it is made.</summary>
    public bool InitialFlipX;

    /// <summary>Stands still.</summary>
    public bool Freeze;

    public float TimeScale = 1;

    public SkeletonDataAsset? SkeletonDataAsset
    {
        get => asset;
        set
        {
            if (asset == value)
                return;
            asset = value;
            Clear();
        }
    }

    public Skeleton? Skeleton
    {
        get
        {
            Initialize(false);
            return skeleton;
        }
    }

    public AnimationState? AnimationState
    {
        get
        {
            Initialize(false);
            return state;
        }
    }

    public bool IsValid => skeleton is not null;

    /// <param name="overwrite">Make the figure anew though there is one.</param>
    public void Initialize(bool overwrite)
    {
        if (skeleton is not null && !overwrite)
            return;
        Clear();
        if (asset is null)
            return;
        skeleton = new Skeleton(asset.Data) { ScaleX = InitialFlipX ? -1 : 1 };
        state = new AnimationState(asset.Data);
        if (asset.Data.FindAnimation(StartingAnimation) is { } first)
            state.SetAnimation(0, first, StartingLoop);
        Pose(0);
    }

    public void Clear() => (skeleton, state) = (null, null);

    /// <summary>Moves the figure on by so many seconds, also when it is frozen.</summary>
    public void Pose(float seconds)
    {
        if (skeleton is null)
            return;
        state!.Update(seconds);
        skeleton.BeginPose();
        state.Apply(skeleton);
        skeleton.UpdateWorld();
    }

    /// <summary>What the figure covers in its present pose, in the graphic's space.</summary>
    public Rect GetBounds() => Skeleton is { } figure ? figurePainter.GetBounds(figure) : default;

    /// <summary>Gives the rectangle the size of the figure and leaves the figure where it is.</summary>
    public bool MatchRectToBounds()
    {
        var bounds = GetBounds();
        if (bounds.Width <= 0 || bounds.Height <= 0)
            return false;
        Transform.SetSize(bounds.Size);
        Transform.SetPivotInPlace(-bounds.Min / bounds.Size);
        return true;
    }

    protected override void Update()
    {
        if (Freeze)
            return;
        Initialize(false);
        Pose(Time.Delta * TimeScale);
    }

    protected internal override SKRect Extent
    {
        get
        {
            var bounds = GetBounds();
            return new(bounds.XMin, -bounds.YMax, bounds.XMax, -bounds.YMin);
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (Skeleton is { } figure)
            figurePainter.Draw(painter.Canvas, figure, painter.PixelsPerUnit, Color.A * painter.Alpha, painter.FilterOf(Color));
    }
}

using SkiaSharp;

namespace Engine.Figures;

/// <summary>A living figure on a canvas. Its root stands at the pivot; one unit of the figure is one unit of the canvas.</summary>
public class SkeletonGraphic : Graphic
{
    /// <summary>Of so many frames, one moves a figure that is one of many.</summary>
    private const int FramesOfPose = 3;

    private static int lastTurn;

    private readonly FigurePainter figurePainter = new();
    private readonly int turn = lastTurn++;
    private KeptFigure? kept;
    private int poses;
    private float unposed;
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

    /// <summary>
    /// Stands in a list with others. Without a graphics card so many figures take long to draw, so each moves only 20 times a
    /// second, and they take turns.
    /// </summary>
    public bool IsOneOfMany;

    public SkeletonDataAsset? SkeletonDataAsset
    {
        get => asset;
        set
        {
            if (asset == value)
            {
                return;
            }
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
        {
            return;
        }
        Clear();
        if (asset is null)
        {
            return;
        }
        skeleton = new Skeleton(asset.Data) { ScaleX = InitialFlipX ? -1 : 1 };
        state = new AnimationState(asset.Data);
        if (asset.Data.FindAnimation(StartingAnimation) is { } first)
        {
            state.SetAnimation(0, first, StartingLoop);
        }
        Pose(0);
    }

    public void Clear() => (skeleton, state) = (null, null);

    /// <summary>Moves the figure on by so many seconds, also when it is frozen.</summary>
    public void Pose(float seconds)
    {
        if (skeleton is null)
        {
            return;
        }
        poses++;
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
        {
            return false;
        }
        Transform.SetSize(bounds.Size);
        Transform.SetPivotInPlace(-bounds.Min / bounds.Size);
        return true;
    }

    protected override void Update()
    {
        if (Freeze)
        {
            return;
        }
        Initialize(false);
        unposed += Time.Delta * TimeScale;
        if (IsOneOfMany && (Time.Frame + turn) % FramesOfPose != 0)
        {
            return;
        }
        Pose(unposed);
        unposed = 0;
    }

    protected override void Disabled() => kept?.Drop();

    protected internal override int? Look => IsOneOfMany ? poses : null;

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
        if (Skeleton is not { } figure)
        {
            return;
        }
        float alpha = Color.A * painter.Alpha;
        if (IsOneOfMany && painter.CanKeepPictures)
        {
            DrawKept(painter, figure, alpha);
            return;
        }
        figurePainter.Take(figure);
        DrawBelow(painter, figure);
        figurePainter.Paint(painter.Canvas, painter.PixelsPerUnit, alpha, painter.FilterOf(Color));
        figurePainter.Release();
    }

    /// <summary>What lies below the figure, for which <see cref="DrawAgain"/> may help.</summary>
    protected virtual void DrawBelow(Painter painter, Skeleton figure) { }

    /// <summary>Draws the figure as it stands, whole and in its own colours.</summary>
    protected void DrawAgain(SKCanvas canvas, float pixelsPerUnit) => figurePainter.Paint(canvas, pixelsPerUnit, 1, null);

    private void DrawKept(Painter painter, Skeleton figure, float alpha)
    {
        var (pixels, colours) = (painter.PixelsPerUnit, painter.FilterOf(Color));
        (kept ??= new()).Draw(painter.Canvas, poses, Extent, alpha, colours, canvas => figurePainter.Draw(canvas, figure, pixels, 1, colours));
    }
}

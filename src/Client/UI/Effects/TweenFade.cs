using Engine;

namespace Mobu;

/// <summary>Fades its picture for as long as it is on.</summary>
public class TweenFade : Component
{
    public Graphic graphic;
    public float from;
    public float to;
    public float duration;

    /// <summary>-1 for ever.</summary>
    public int loop;
    public LoopKind loopType;
    public Ease ease;

    private Tween _tweener;

    protected override void Created() => graphic ??= GetBelow<Graphic>();

    protected override void Enabled()
    {
        graphic.Alpha = from;
        _tweener = graphic.TweenAlpha(to, duration).SetLoops(loop, loopType).SetEase(ease);
    }

    protected override void Disabled() => _tweener?.Kill(complete: true);
}

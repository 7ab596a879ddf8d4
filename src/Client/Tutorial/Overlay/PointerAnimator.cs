/*
 * Moves a pointer in one of two ways: Rock swings it and changes its picture frame by frame, while
 * Drag builds a tween that moves it, fades it out and begins again. Setup chooses between them by
 * the PointerInfo, after it has stopped the old drag and put the pointer back home. Rock is static
 * and keeps no state, so other components can rock pointers of their own with it.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Lets the hand rock on the spot, or show a drag again and again.</summary>
public class PointerAnimator : Component
{
    private const float FadeSeconds = .25f;
    private const float PauseSeconds = .5f;

    /// <summary>Seconds of one swing.</summary>
    public float interval = 1;
    public float minRotate;
    public float maxRorate;
    public List<SceneObject> graphics = [];
    public OpacityGroup canvasGroup;

    private Vector2? _home;
    private PointerInfo _pointerInfo;
    private Sequence _dragSequence;

    public enum Anim
    {
        Auto,
        Click,
        Drag,
    }

    /// <summary>
    /// Read for the first time in Setup, before a drag has moved the pointer, and kept from then
    /// on.
    /// </summary>
    private Vector2 Home => _home ??= Transform.AnchoredPosition;

    public void Setup(PointerInfo pointerInfo)
    {
        _pointerInfo = pointerInfo;
        StopDrag();
        if (canvasGroup != null)
        {
            canvasGroup.Alpha = 1;
        }
        Transform.AnchoredPosition = Home;
        if (pointerInfo.anim != Anim.Drag)
        {
            return;
        }
        // Update doesn't rock during a drag, so the angle and picture that it left are reset here.
        Transform.LocalEuler = Vector3.Zero;
        ShowFrame(graphics, 0);
        // This changes the object passed in, so give each Setup a new one: at scale 2 a distance
        // of 150 becomes 75, and a second time 37.5.
        pointerInfo.dragDistance /= Transform.LocalScale.Y;
        Drag();
    }

    /// <summary>Turns the pointer and chooses its picture by the clock.</summary>
    public static void Rock(Transform pointer, List<SceneObject> graphics, float interval, float minRotate, float maxRotate)
    {
        // Real time keeps the hand rocking while Time.Scale is 0. The remainder is the place
        // within one swing: at interval 1, a clock of 12.25 gives .25 and a sine of 1.
        var swing = (float)System.Math.Sin(2 * System.Math.PI * (Time.RealNow % interval) / interval) + 1;
        pointer.LocalEuler = new(0, 0, minRotate + (maxRotate - minRotate) * swing);
        ShowFrame(graphics, (int)(swing * (graphics.Count - 1)));
    }

    protected override void Start()
    {
        // Another component may have called Setup before Start, and its choice must stand.
        if (_pointerInfo == null)
        {
            Setup(new PointerInfo());
        }
    }

    protected override void Update()
    {
        if (_pointerInfo?.anim != Anim.Drag)
        {
            Rock(Transform, graphics, interval, minRotate, maxRorate);
        }
    }

    /// <summary>
    /// The drag loops without end, so it is killed here. Enabling the component again doesn't bring
    /// it back; Setup does.
    /// </summary>
    protected override void Disabled() => StopDrag();

    private static void ShowFrame(List<SceneObject> graphics, int shown)
    {
        for (var i = 0; i < graphics.Count; i++)
        {
            graphics[i].SafeActive(i == shown);
        }
    }

    private void StopDrag()
    {
        _dragSequence?.Kill();
        _dragSequence = null;
    }

    private void Drag()
    {
        var target = _pointerInfo.target;
        // With a target the pointer goes there and dragDistance isn't used.
        var way = target == Vector2.Zero
            ? Transform.TweenAnchoredY(Home.Y + _pointerInfo.dragDistance, _pointerInfo.dragInterval)
            : Transform.TweenLocalPosition(new(target, 0), _pointerInfo.dragInterval);
        _dragSequence = Tweens.Sequence(Transform).Append(way).Append(canvasGroup.TweenAlpha(0, FadeSeconds)).Wait(PauseSeconds);
        _dragSequence.SetRealTime().SetLoops(-1);
    }

    public class PointerInfo
    {
        public Anim anim = Anim.Click;
        public float dragInterval = .8f;
        public float dragDistance = 150;

        /// <summary>Zero is straight up, by the distance.</summary>
        public Vector2 target;
    }
}

using System;
using System.Globalization;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>How a card moves: by tweens, behind the pointer and back to its place.</summary>
public partial class CommonCard
{
    private const float DragSpeed = 4000;

    /// <summary>Returns in a second: near ones are quicker.</summary>
    private const float SlowestReturn = 4;
    private const float FastestReturn = 10;
    private const float DistancePerSlowdown = 100;

    /// <summary>Where the root is dragged to in the world, or where its way back began below the card.</summary>
    private Vector2 _dragPos;

    /// <summary>What is left of the way back, from 1 to 0.</summary>
    private float _moveFactor = -1;
    private float _moveSpeed = 3;
    private Tween _fadeTweener;
    private Tween _moveTweener;
    private Tween _rotateTweener;
    private Tween _scaleTweener;

    [NotInTemplate] public bool isDragging { get; private set; }

    public void SetAlphaFloat(float alpha)
    {
        _fadeTweener?.Kill(complete: true);
        canvasGroup.Alpha = alpha;
    }

    /// <summary>For animations, which speak in texts.</summary>
    public void SetAlpha(string alpha)
    {
        if (float.TryParse(alpha, CultureInfo.InvariantCulture, out var value))
        {
            SetAlphaFloat(value);
        }
    }

    public void SetAlphaString(string alpha) => SetAlpha(alpha);

    public Tween DOFade(float alpha, float time) => Replace(ref _fadeTweener, () => canvasGroup.TweenAlpha(alpha, time));

    public void SetScale(float s)
    {
        _scaleTweener?.Kill(complete: true);
        Transform.LocalScale = new(s);
    }

    public Tween DOScale(float s, float time) => Replace(ref _scaleTweener, () => Transform.TweenScale(s, time));

    public void SetPosition(Vector3 pos)
    {
        _moveTweener?.Kill(complete: true);
        Transform.Position = pos;
    }

    public Tween DOMove(Vector3 pos, float duration)
    {
        CancelDrag(isForce: true);
        return Replace(ref _moveTweener, () => Transform.TweenPosition(pos, duration));
    }

    public void SetRotate(float z)
    {
        _rotateTweener?.Kill(complete: true);
        Transform.LocalEuler = new(0, 0, z);
    }

    public Tween DORotate(Vector3 rotate, float time, bool completeLastOne = true) =>
        Replace(ref _rotateTweener, () => Transform.TweenRotation(rotate, time), completeLastOne);

    public void ResetPosition() => rootTransform.AnchoredPosition = _dragPos = Vector2.Zero;

    /// <param name="toughPos">On the screen, as of all of these.</param>
    public void BeginDrag(Vector2 toughPos)
    {
        StopRoutines();
        isDragging |= Follow(toughPos);
    }

    public void DragTo(Vector2 toughPos) => Follow(toughPos);

    /// <summary>Lets the card glide back to its place.</summary>
    /// <param name="isForce">It is there at once.</param>
    public void CancelDrag(bool isForce)
    {
        isDragging = false;
        if (isForce)
        {
            StopRoutines();
            rootTransform.AnchoredPosition = Vector2.Zero;
        }
        StartReturn();
    }

    /// <summary>The same for a card that nobody holds; gives the seconds that it takes.</summary>
    public float AutoReturn()
    {
        StopRoutines();
        isDragging = false;
        StartReturn();
        return 1 / _moveSpeed;
    }

    /// <summary>The direction of a vector along each axis.</summary>
    public static Vector3 Normalize(Vector3 vector3) => new(MathF.Sign(vector3.X), MathF.Sign(vector3.Y), MathF.Sign(vector3.Z));

    protected override void Update()
    {
        if (isDragging)
        {
            var way = _dragPos - new Vector2(rootTransform.Position.X, rootTransform.Position.Y);
            var step = DragSpeed * Time.UnscaledDelta;
            var at = way.Length() <= step ? _dragPos : _dragPos - way + Vector2.Normalize(way) * step;
            rootTransform.Position = new(at, 0);
        }
        else if (_moveFactor > 0)
        {
            _moveFactor -= Time.Delta * _moveSpeed;
            rootTransform.AnchoredPosition = _dragPos * Math.Clamp(_moveFactor, 0, 1);
            if (_moveFactor <= 0)
            {
                _moveFactor = -1;
            }
        }
    }

    private bool Follow(Vector2 point)
    {
        if (Camera.Main is not { } camera)
        {
            return false;
        }
        var at = camera.ScreenToWorld(point);
        _dragPos = new(at.X, at.Y);
        rootTransform.Position = at with { Z = 0 };
        return true;
    }

    private void StartReturn()
    {
        _dragPos = rootTransform.AnchoredPosition;
        _moveSpeed = Math.Clamp(FastestReturn - _dragPos.Length() / DistancePerSlowdown, SlowestReturn, FastestReturn);
        _moveFactor = 1;
    }

    private static Tween Replace(ref Tween running, Func<Tween> start, bool complete = true)
    {
        running?.Kill(complete);
        return running = start();
    }
}

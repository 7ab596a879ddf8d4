using System;
using System.Numerics;
using Engine;
using Mobu.Vfx;

namespace Mobu;

/// <summary>A fighter on the battlefield: its figure, its bar, and the effects on it.</summary>
public class FighterFigure : Component
{
    private const string SortingLayer = "Object";
    private const float Arrived = .01f;
    private const float FadeTime = .3f;
    private const float SleepTime = .2f;

    /// <summary>All fighters share the few colours in between.</summary>
    private const float SleepSteps = 4;

    public FigureController figure;
    public FighterEffect fighterEffect;
    public FighterHpBar hpBar;
    public FigureHighlighter targetHighlight;

    [NotInTemplate] public FerrikFighterInfo fighterInfo;

    /// <summary>The place where it stands.</summary>
    [NotInTemplate] public Transform slot;
    [NotInTemplate] public bool isClickable = true;

    private Canvas canvas;
    private Tween moving;
    private float height;
    private bool isAsleep;
    private string aura;

    public string fighterId => fighterInfo?.packedId ?? "";

    public bool markDeath { get; private set; }

    /// <summary>Above its head as it stands, in the world.</summary>
    public Vector3 Top => Transform.PointToWorld(new Vector3(0, height, 0));

    /// <summary>It has left its place to strike.</summary>
    public bool IsOut => !slot.IsMissing() && Vector3.Distance(Transform.Position, slot.Position) > Arrived;

    public bool IsIdle() => figure.IsMissing() || figure.IsIdle();

    public bool IsAlive() => !markDeath;

    /// <summary>Once the look has come, and again when the fighter takes another place.</summary>
    public void ConstructFighter(Transform place, FerrikFighterInfo fighter)
    {
        (slot, fighterInfo) = (place, fighter);
        if (!hpBar.IsMissing())
        {
            hpBar.SetInfo(fighter.packedId, (int)fighter.hp, (int)fighter.maxHp);
            hpBar.UpdateShield(fighter.Shield);
            // On a mirrored fighter it still has to be read.
            hpBar.root.LocalScale = hpBar.root.LocalScale with { X = Math.Abs(hpBar.root.LocalScale.X) * Math.Sign(Transform.LocalScale.X) };
        }
        figure.Initialize();
        height = figure.pexil.GetBounds().YMax * figure.pexil.Transform.LocalScale.Y;
        hpBar.OrNull()?.PutIntents(height);
        SetInteractable(true);
        if (!fighter.alive)
        {
            EnterDead();
        }
    }

    /// <summary>It falls now. Where it stood stays empty.</summary>
    public void EnterDead()
    {
        if (markDeath)
        {
            return;
        }
        markDeath = true;
        moving?.Kill();
        hpBar.SafeActive(false);
        SetInteractable(false);
        fighterEffect.OrNull()?.HideBuff(aura);
        fighterEffect.OrNull()?.PlayBuff("defeat");
        var length = figure.PlayDeathAnimation();
        figure.pexil.TweenAlpha(0, FadeTime).SetDelay(Math.Max(0, length - FadeTime));
        Runner.RunAfterSeconds(length, () =>
        {
            if (!this.IsMissing())
            {
                Owner.Active = !markDeath;
            }
        });
    }

    /// <summary>It stands up again where it fell, and goes home from there.</summary>
    public void Revive()
    {
        if (!markDeath)
        {
            return;
        }
        markDeath = false;
        Owner.Active = true;
        Tweens.Kill(figure.pexil);
        figure.pexil.Alpha = 1;
        hpBar.SafeActive(true);
        figure.Initialize();
        SetInteractable(true);
        fighterEffect.OrNull()?.PlayBuff("summon_on_death");
        if (aura != null)
        {
            fighterEffect.PlayBuff(aura);
        }
        MoveBackToSlot();
    }

    /// <summary>It lies on the fighter for as long as that stands.</summary>
    public void ShowAura(string id)
    {
        aura = id;
        if (!markDeath)
        {
            fighterEffect.PlayBuff(id);
        }
    }

    /// <summary>Null when it stands there already.</summary>
    public Tween MoveToTarget(Vector3 to)
    {
        hpBar.OrNull()?.Fade(0);
        BattleSounds.PlayBlow("move_ahead");
        return Move(to, isBack: false);
    }

    /// <summary>Its bar, which would only hide those of others, comes back when it is home.</summary>
    public Tween MoveBackToSlot()
    {
        var way = Move(slot.Position, isBack: true);
        if (way == null)
        {
            hpBar.OrNull()?.Fade(1);
        }
        return way?.OnComplete(() =>
        {
            // The land may have moved meanwhile.
            Transform.Position = slot.Position;
            hpBar.OrNull()?.Fade(1);
        });
    }

    /// <summary>Plays the first of these motions that the body knows, once.</summary>
    public void Play(params string[] animations) => figure.SafePlayAnimation(animations);

    /// <summary>Where a part of the body is in the world; the middle of the body for a part that it lacks.</summary>
    public Vector3 PlaceOf(string part) => figure.GetPartWorldPosition(part);

    public void SetFocusMode(FocusMode mode) => targetHighlight.OrNull()?.SetMode(mode);

    /// <summary>In the colours of the night, while a card can't be aimed at it.</summary>
    public void Sleep(bool isOn)
    {
        if (isAsleep == isOn)
        {
            return;
        }
        isAsleep = isOn;
        foreach (var part in Owner.GetAllBelow<UIGrayScale>(inactive: true))
        {
            part.Renew();
            Tweens.Kill(part);
            Tweens.To(() => part.amount, value => part.SetGrayscaleForce(MathF.Round(value * SleepSteps) / SleepSteps), isOn ? 1 : 0, SleepTime).SetOwner(part);
        }
    }

    public void SetInteractable(bool interactable) => figure.Get<Collider>().SafeEnable(interactable);

    public void SetSortingOrder(int order)
    {
        if (canvas.IsMissing())
        {
            canvas = Owner.GetOrAdd<Canvas>();
            (canvas.OverrideSorting, canvas.SortingLayer) = (true, SortingLayer);
        }
        canvas.Order = order;
    }

    protected override void Created()
    {
        BattleEvents.On<ActiveSelectFighter>(this, news => ListenToPointer(news.IsActive));
        ListenToPointer(true);
    }

    private void ListenToPointer(bool isOn)
    {
        if (!isOn && Pointer.IsOver(figure.Owner))
        {
            // Nobody hears of it when the pointer leaves.
            OnExit();
        }
        figure.onMouseEnter = isOn ? OnEnter : null;
        figure.onMouseExit = isOn ? OnExit : null;
        figure.onMouseClick = isOn ? OnClick : null;
    }

    private void OnEnter()
    {
        if (!BattlePanels.IsBattleCovered)
        {
            targetHighlight.OrNull()?.SetHover(true);
            BattleEvents.Post(new CursorChange(this, CursorType.hand));
        }
    }

    private void OnExit()
    {
        targetHighlight.OrNull()?.SetHover(false);
        BattleEvents.Post(new CursorChange(this, null));
    }

    private void OnClick()
    {
        // The first click of a double click has aimed a card at it.
        if (isClickable && !Pointer.IsDoubleClick)
        {
            BattleEvents.Post(new SelectFighter(this));
        }
    }

    private Tween Move(Vector3 to, bool isBack)
    {
        moving?.Kill();
        moving = null;
        // Who has fallen doesn't slide over the ground.
        if (markDeath)
        {
            return null;
        }
        if (new Vector2(to.X - Transform.Position.X, to.Y - Transform.Position.Y).Length() <= Arrived)
        {
            Transform.Position = to;
            return null;
        }
        figure.PlayMoveAnimation(isBack);
        var info = figure.GetMoveAnimationInfo(isBack);
        var (duration, middle) = (info?.Duration ?? 0, info?.MiddleTime ?? 0);
        return moving = Transform.TweenPosition(to, HttpConstants.Current.battleSpeed.fighterMove * (duration - middle)).SetDelay(middle);
    }
}

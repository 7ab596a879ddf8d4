using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What makes particles larger or smaller besides their own size.</summary>
public enum ParticleScaling
{
    /// <summary>Every scale from the top down.</summary>
    Hierarchy,

    /// <summary>Only the scale of the own object.</summary>
    Local,

    /// <summary>None; only the area that they come from is scaled.</summary>
    Shape,
}

/// <summary>Throws small pictures around: scraps of paper, leaves, drops. They come from its rectangle.</summary>
public partial class ParticleSystem : Graphic
{
    private readonly Random random = new();
    private readonly List<Particle> particles = [];
    private float time, due;
    private bool isOn, isPaused;

    private struct Particle
    {
        public Vector2 Place, Speed;
        public float Age, Life, Size, Turn, Spin, Flutter, Phase;
        public Color Color;
        public int Frame;
    }

    public ParticleSystem() => TakesHits = false;

    /// <summary>Seconds during which new ones come.</summary>
    public float Duration { get; set; } = 1;

    public bool Loop { get; set; }

    /// <summary>Whether it begins whenever it is switched on.</summary>
    public bool PlayOnEnable { get; set; } = true;

    /// <summary>How many come at once at the beginning of each round.</summary>
    public int Burst { get; set; }

    /// <summary>How many come in a second.</summary>
    public float Rate { get; set; }

    /// <summary>Shortest and longest; so with all pairs.</summary>
    public Vector2 Lifetime { get; set; } = new(.4f, .6f);

    /// <summary>Units in a second.</summary>
    public Vector2 Speed { get; set; } = new(60, 120);

    /// <summary>Where they fly to, in degrees from the right, counter-clockwise.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>Width of the fan around the direction, in degrees.</summary>
    public float Spread { get; set; } = 360;

    /// <summary>Units that they fall faster in each second.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of their speed that the air takes in a second.</summary>
    public float Drag { get; set; }

    public Vector2 Size { get; set; } = new(10, 16);

    /// <summary>The size at the end of their life, as a part of that at its beginning.</summary>
    public float EndSize { get; set; } = 1;

    /// <summary>Degrees in a second.</summary>
    public Vector2 Spin { get; set; } = new(-180, 180);

    /// <summary>How often they turn over in a second, as falling paper does.</summary>
    public Vector2 Flutter { get; set; }

    /// <summary>The part of their life in which they fade.</summary>
    public float Fade { get; set; } = .25f;

    /// <summary>Each takes one of them.</summary>
    public List<Color> Colors { get; set; } = [];

    /// <summary>A row of square pictures; each takes one of them.</summary>
    public Sprite? Sprite { get; set; }

    public ParticleScaling Scaling { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>Leaves them where they are when the object moves on.</summary>
    public bool InWorld { get; set; }

    /// <summary>The sorting layer of all that it throws, which makes it lie on a sheet of its own.</summary>
    public string SortingLayer
    {
        get => Get<Canvas>()?.SortingLayer ?? SortingLayers.Default;
        set
        {
            // A copy is told also what is no different.
            if (SortingLayer != value)
            {
                Sheet.SortingLayer = value;
            }
        }
    }

    public int SortingOrder
    {
        get => Get<Canvas>()?.Order ?? 0;
        set
        {
            if (SortingOrder != value)
            {
                Sheet.Order = value;
            }
        }
    }

    public bool IsPlaying => isOn && !isPaused;

    public int Count => particles.Count;

    public void Play() => (isOn, isPaused) = (true, false);

    /// <summary>Lets no new ones come; those that are there live on.</summary>
    public void Stop() => (isOn, time, due) = (false, 0, 0);

    /// <summary>Holds all of them where they are until <see cref="Play"/>.</summary>
    public void Pause() => isPaused = true;

    public void Clear() => particles.Clear();

    private Canvas Sheet
    {
        get
        {
            if (Get<Canvas>() is { } own)
            {
                return own;
            }
            // One that fills the view would take its size as soon as it is there.
            var sheet = new Canvas { OverrideSorting = true, FillsView = false };
            Owner.Attach(sheet);
            return sheet;
        }
    }

    protected override void Created()
    {
        // A thing of the world has no canvas above it that could show it.
        if (GetAbove<Canvas>(inactive: true) is null)
        {
            _ = Sheet;
        }
    }

    protected override void Enabled()
    {
        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected override void Disabled()
    {
        Stop();
        Clear();
    }

    protected override void Update()
    {
        if (isPaused)
        {
            return;
        }
        Age(Time.Delta);
        if (isOn)
        {
            Go(Time.Delta);
        }
    }

    private void Go(float seconds)
    {
        if (time == 0)
        {
            Emit(Burst);
        }
        time += seconds;
        due += Rate * seconds;
        Emit((int)due);
        due -= (int)due;
        if (time < Duration)
        {
            return;
        }
        if (!Loop)
        {
            Stop();
            return;
        }
        time = 0;
    }

    private void Age(float seconds)
    {
        float kept = MathF.Pow(1 - Math.Clamp(Drag, 0, 1), seconds);
        int alive = 0;
        for (int i = 0; i < particles.Count; i++)
        {
            var one = particles[i];
            one.Age += seconds;
            if (one.Age >= one.Life)
            {
                continue;
            }
            one.Speed = (one.Speed - new Vector2(0, Gravity * seconds)) * kept;
            one.Place += one.Speed * seconds;
            one.Turn += one.Spin * seconds;
            particles[alive++] = one;
        }
        particles.RemoveRange(alive, particles.Count - alive);
    }

    private void Emit(int count)
    {
        int frames = Sprite is null ? 1 : Math.Max(1, (int)MathF.Round(Sprite.Rect.Width / Sprite.Rect.Height));
        for (int i = 0; i < count; i++)
        {
            float angle = (Direction + (random.NextSingle() - .5f) * Spread) * (MathF.PI / 180);
            var one = new Particle
            {
                Place = Transform.Rect.Min + Transform.Rect.Size * new Vector2(random.NextSingle(), random.NextSingle()),
                Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(Speed),
                Life = Between(Lifetime),
                Size = Between(Size),
                Turn = random.NextSingle() * 360,
                Spin = Between(Spin),
                Flutter = Between(Flutter),
                Phase = random.NextSingle(),
                Color = Colors.Count == 0 ? Color.White : Colors[random.Next(Colors.Count)],
                Frame = random.Next(frames),
            };
            if (InWorld)
            {
                one.Speed = Vector2.TransformNormal(one.Speed, Transform.FlatToWorld);
                one.Place = Transform.PointToWorld(one.Place);
            }
            particles.Add(one);
        }
    }

    private float Between(Vector2 range) => float.Lerp(range.X, range.Y, random.NextSingle());
}

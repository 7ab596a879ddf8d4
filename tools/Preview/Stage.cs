/*
 * Builds a scene, template or figure inside a Host, steps time forward and takes a snapshot. Draw
 * opens the path first and then hands over to Play, which alternates gestures with waiting and
 * ends with the picture. Screen.RenderInterval is shared state: it is high while time merely
 * passes and 1 while a picture is being taken. Input goes through scripted events, each followed
 * by a step of the host.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Figures;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Preview;

/// <summary>Puts a template, a scene or a figure before the evening sky and lets time pass.</summary>
internal static class Stage
{
    /// <summary>
    /// At 1/30 second each, 18 frames add 0.6 seconds before every picture.
    /// </summary>
    private const int FramesOfArrival = 18;

    private const string SceneFolder = "scenes/", FigureFolder = StoredFigures.Folder, EffectFolder = "assets/battle-vfx/";

    /// <summary>Effects are drawn for a fighter of this scale.</summary>
    private const float FighterScale = 54;

    private static readonly (string Color, float At)[] Sky =
        [("#2A2062", 0), ("#5A3B8E", .24f), ("#A4528F", .46f), ("#EE8272", .66f), ("#FFC488", .86f)];

    /// <summary>Null when there is nothing at that path.</summary>
    public static SKImage? Draw(string path, Options options)
    {
        using var host = new Host(options.Width, options.Height);
        if (!Open(path, options.Sheet))
        {
            return null;
        }
        return Play(host, options, seconds => Run(host, seconds));
    }

    /// <summary>Time passes, the mouse does what it was told, and the last frame is the picture.</summary>
    public static SKImage Play(Host host, Options options, Action<double> pass)
    {
        // Keeps drawing out of the waiting time; Take sets the interval to 1 when frames are
        // needed.
        Screen.RenderInterval = int.MaxValue;
        pass(options.Seconds);
        foreach (var gesture in options.Gestures)
        {
            if (gesture.Picture is { } file)
            {
                using var picture = Take(host);
                using var stream = File.Create(file);
                picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(stream);
                // Take has left the interval at 1, so it goes back up before more time passes.
                Screen.RenderInterval = int.MaxValue;
            }
            else
            {
                Do(host, gesture);
            }
            // The wait belongs after the gesture, so that its effects can play out before the next
            // gesture or picture.
            pass(gesture.Seconds);
        }
        return Take(host);
    }

    private static SKImage Take(Host host)
    {
        // The parts of a new screen rise only while they are drawn.
        Screen.RenderInterval = 1;
        for (int i = 0; i < FramesOfArrival; i++)
        {
            host.Step(1 / 30.0);
        }
        return host.Snapshot();
    }

    /// <param name="enlarges">Whether small things are shown larger than they are.</param>
    public static bool Open(string path, bool enlarges = false) =>
        path.StartsWith(SceneFolder, StringComparison.OrdinalIgnoreCase) ? OpenScene(path)
        : path.StartsWith(FigureFolder, StringComparison.OrdinalIgnoreCase) ? ShowFigure(path)
        : ShowTemplate(path, enlarges);

    private static bool OpenScene(string path)
    {
        // Loaded only to learn whether the scene exists. Scenes.Load then wants the name without
        // the folder: "scenes/Town" becomes "Town".
        if (Templates.Load(path) is null)
        {
            return false;
        }
        Scenes.Load(path[SceneFolder.Length..]);
        return true;
    }

    private static bool ShowTemplate(string path, bool enlarges)
    {
        if (Templates.Load(path) is not { } template)
        {
            return false;
        }
        // Inactive graphics count as well, and the parts are loaded before the copy is made.
        if (template.GetAllBelow<SkeletonGraphic>(inactive: true).Count > 0)
        {
            CreatureWall.LoadParts();
        }
        var it = template.Copy(NewCanvas());
        it.Active = true;
        // The scale becomes 2 * 54 = 108, and enlarges is cleared so that the step at the end
        // doesn't multiply it again.
        if (path.StartsWith(EffectFolder, StringComparison.OrdinalIgnoreCase))
        {
            // As on a fighter that stands there, twice as large as in the battle.
            (it.Transform.LocalScale, it.Transform.AnchoredPosition, enlarges) = (new(2 * FighterScale), new(0, -200), false);
        }
        // Texts that code will write show their names, so that one sees where they stand.
        foreach (var label in it.GetAllBelow<Label>())
        {
            if (label.Text.Length == 0 && label.GetAbove<InputField>() is null)
            {
                // A label called "Text" says little, so it shows its parent's name, unless that
                // parent is the template's root. Labels within an input field stay empty.
                label.Text = label.Owner is { Name: "Text", Parent: { } parent } && parent != it ? parent.Name : label.Owner.Name;
            }
        }
        // Equal anchors mean a size of its own rather than one stretched with the canvas. The
        // layout must be updated before Size is read, and Vector2.One keeps a zero size from
        // dividing. Something half as large as the screen in its tighter direction grows by .7 /
        // .5 = 1.4; a fifth would give 3.5 and is held at 3; nothing shrinks.
        if (enlarges && it.Transform.AnchorMin == it.Transform.AnchorMax)
        {
            Layout.Update();
            var room = Screen.Reference * .7f / Vector2.Max(it.Transform.Size, Vector2.One);
            it.Transform.LocalScale *= Math.Clamp(Math.Min(room.X, room.Y), 1, 3);
        }
        return true;
    }

    private static bool ShowFigure(string path)
    {
        CreatureWall.LoadParts();
        if (StoredFigures.Load(path[FigureFolder.Length..]) is not { } asset)
        {
            return false;
        }
        var graphic = new SceneObject("Figure", NewCanvas()).Add<SkeletonGraphic>();
        graphic.SkeletonDataAsset = asset.WithScale(1);
        graphic.StartingAnimation = asset.Animations.Count > 0 ? asset.Animations[0].Name : "";
        graphic.Initialize(true);
        var bounds = graphic.GetBounds();
        // Fits the figure into 80% of the screen without ever enlarging it: bounds twice as wide
        // as the screen give .8 / 2 = .4, if the height allows that.
        float scale = Math.Min(1, Math.Min(Screen.Reference.X * .8f / bounds.Width, Screen.Reference.Y * .8f / bounds.Height));
        graphic.Transform.LocalScale = new(scale);
        // The centre of the bounds moves with the scale, so the offset is scaled too: a centre at
        // (100, 50) with scale .5 needs (-50, -25).
        graphic.Transform.AnchoredPosition = -bounds.Center * scale;
        return true;
    }

    public static void Run(Host host, double seconds)
    {
        // The comparison includes the end, so zero seconds still makes one step.
        for (double time = 0; time <= seconds; time += 1 / 60.0)
        {
            host.Step();
        }
    }

    /// <summary>
    /// Typed text comes before a key, a key before a position, and a position before a named
    /// control. A click carries no place of its own: it lands where the last MouseMoved left the
    /// pointer.
    /// </summary>
    private static void Do(Host host, Gesture gesture)
    {
        if (gesture.Typed is { } text)
        {
            Send(new TextTyped(text));
        }
        else if (gesture.Key != Key.None)
        {
            Send(new KeyDown(gesture.Key));
            Send(new KeyUp(gesture.Key));
        }
        else if (gesture.Control is null)
        {
            // At counts units upwards from the bottom, the mouse pixels downwards from the top.
            // With 2 pixels per unit and a height of 1000, (100, 40) becomes (200, 920).
            Send(new MouseMoved(new(gesture.At.X * Screen.PixelsPerUnit, Screen.Height - gesture.At.Y * Screen.PixelsPerUnit)));
        }
        else if (Scenes.FindAll<Selectable>() is var controls && !controls.Any(control => Reaches(control, gesture.Control)))
        {
            EngineLog.Error($"There is no \"{gesture.Control}\" that can be pressed, but there is {string.Join(", ", controls.Select(control => control.Owner.Name).Distinct())}.");
        }
        if (gesture.Clicks)
        {
            Send(new MouseDown());
            Send(new MouseUp());
        }

        // Testing a control really moves the mouse onto it. Any stops at the first one reached,
        // which leaves the pointer in place for the click.
        bool Reaches(Selectable control, string name)
        {
            // The added slashes make only whole names match: "Play" fits "Menu/Play" but not
            // "Menu/Replay".
            if (!control.IsInteractable || !$"/{control.Owner.Path}".EndsWith("/" + name, StringComparison.Ordinal))
            {
                return false;
            }
            Send(new MouseMoved(control.GetAbove<Canvas>()!.WorldToScreen(control.Transform.PointToWorld(control.Transform.Rect.Center))));
            // Fails when the pointer, though at the control's centre, isn't over it, for example
            // because something covers it.
            return Pointer.IsOver(control.Owner);
        }

        // One step per event keeps a press and its release from falling into the same step.
        void Send(InputEvent happened)
        {
            Input.Script(happened);
            host.Step();
        }
    }

    /// <summary>A canvas with the sky.</summary>
    public static SceneObject NewCanvas()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        // The sky is the canvas's first child; callers add their content after it.
        var sky = new SceneObject("Sky", canvas);
        sky.Transform.FillParent();
        sky.Add<SkyGraphic>();
        return canvas;
    }

    private sealed class SkyGraphic : Graphic
    {
        protected override void Draw(Painter painter)
        {
            // Colours run from top to bottom, and Clamp holds the last one from .86 down to the
            // lower edge.
            using var shader = SKShader.CreateLinearGradient(new(0, painter.Area.Top), new(0, painter.Area.Bottom),
                Array.ConvertAll(Sky, s => (SKColor)Color.Parse(s.Color)), Array.ConvertAll(Sky, s => s.At), SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            painter.Canvas.DrawRect(painter.Area, paint);
        }
    }
}

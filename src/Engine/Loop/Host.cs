using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Runs the frame. This one has no window: <see cref="Step"/> is called by hand, with any time between frames, and
/// draws into a picture in memory.
/// There is one host at a time, since the state of the game is static; a new one starts clean.
/// Its maker's thread resumes async code through it until it is disposed, so tests make and dispose it inside one method.
/// </summary>
public class Host : IDisposable
{
    private readonly SynchronizationContext? before = SynchronizationContext.Current;
    private KeptScreen? kept;

    /// <summary>Else Skia uses of the processor only what all old ones have too, and takes up to twice as long.</summary>
    static Host() => SKGraphics.Init();

    public Host(int width = 1280, int height = 720)
    {
        Reset();
        Screen.SetSize(width, height);
        SynchronizationContext.SetSynchronizationContext(MainThread);
        Current = this;
        Routines.Run(Preferences.KeepSaving());
    }

    internal static Host? Current { get; private set; }

    public MainThread MainThread { get; } = new();

    /// <summary>What was drawn last, which is what the player points at.</summary>
    internal DrawList DrawList { get; } = new();

    /// <summary>Set by <see cref="Quit"/>; the host ends after the current frame.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>Asked when the player closes the window. Who says no asks him something first, and quits then himself.</summary>
    public static Func<bool>? MayClose { get; set; }

    /// <summary>One frame. The order of these lines is what all other code relies on.</summary>
    public void Step(double seconds = 1 / 60.0)
    {
        // First, since other frames run in there while the player moves the window.
        ReadInput();
        Time.Advance(seconds);
        Input.BeginFrame();
        Pointer.Process(DrawList);
        Selection.Process();
        Scenes.ApplyChange();
        ComponentLists.CallStart();
        if (Time.Scale > 0)
        {
            ComponentLists.Run(Hook.FixedUpdate);
        }
        ComponentLists.Run(Hook.Update);
        Routines.StepDue();
        MainThread.Drain();
        Tweens.Step();
        ComponentLists.Run(Hook.LateUpdate);
        Scenes.DestroyDoomed();
        DrawList.FitCanvases();
        Layout.Update();
        DrawList.Collect();
        AfterImage.Update();
        if (Screen.RenderInterval <= 1 || Time.Frame % Screen.RenderInterval == 0)
        {
            Draw();
        }
        Routines.StepEndOfFrame();
        Scenes.DestroyDoomed();
    }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit()
    {
        if (IsQuitting)
        {
            return;
        }
        IsQuitting = true;
        Tell(Hook.Quitting);
    }

    protected static void Close()
    {
        if (MayClose?.Invoke() != false)
        {
            Quit();
        }
    }

    public virtual void Dispose()
    {
        Reset();
        AfterImage.Reset();
        Preferences.Flush();
        DrawList.Dispose();
        RenderTexture.DisposeAll();
        kept?.Dispose();
        SynchronizationContext.SetSynchronizationContext(before);
        Current = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Hands what happened since the last frame to <see cref="Input.Script"/>.</summary>
    protected virtual void ReadInput() { }

    /// <summary>Brings the picture up to date. What looks as before is not drawn again.</summary>
    protected virtual void Draw()
    {
        if (kept?.IsOf(Screen.Width, Screen.Height) != true)
        {
            kept?.Dispose();
            kept = new(Screen.Width, Screen.Height);
            DrawList.ForgetSeen();
        }
        var changes = DrawList.FindChanges();
        if (changes.Count == 0)
        {
            return;
        }
        DrawList.DrawBackdrops();
        foreach (var part in changes)
        {
            DrawTo(kept.Begin(part), part);
            kept.End();
        }
        Show(kept, changes);
    }

    private protected virtual void Show(KeptScreen kept, List<SKRectI> changes) { }

    /// <summary>Draws the screen as it is now.</summary>
    protected internal void DrawTo(SKCanvas canvas)
    {
        DrawList.DrawBackdrops();
        DrawTo(canvas, new(0, 0, Screen.Width, Screen.Height));
    }

    private void DrawTo(SKCanvas canvas, SKRectI part)
    {
        int whole = canvas.Save();
        canvas.ClipRect(part);
        canvas.Clear(SKColors.Black);
        if (!AfterImage.CoversAll)
        {
            DrawList.Draw(canvas, part);
        }
        AfterImage.Draw(canvas);
        canvas.RestoreToCount(whole);
    }

    /// <summary>Something to draw into besides the screen. It is disposed before the host, on the main thread.</summary>
    internal virtual SKSurface NewSurface(int width, int height) => SKSurface.Create(new SKImageInfo(width, height));

    /// <summary>What was copied last. Without a window it stays inside the program.</summary>
    protected internal virtual string ClipboardText { get; set; } = "";

    internal virtual IVoice NewVoice(AudioClip clip) => new SilentVoice(clip);

    /// <summary>Shows a page or a folder outside the game. Without a window nobody would see it.</summary>
    protected internal virtual bool Open(Uri place) => false;

    /// <summary>Lets the player choose a file.</summary>
    protected internal virtual Task<string?> PickFile(string kind, string[] endings) => Task.FromResult<string?>(null);

    public virtual WindowMode WindowMode => WindowMode.Windowed;

    /// <summary>The sizes that the screen can show.</summary>
    public virtual IReadOnlyList<DisplayMode> DisplayModes => [];

    /// <summary>The largest window that fits on the screen.</summary>
    public virtual DisplayMode Room => Unlimited;

    protected internal static DisplayMode Unlimited => new(int.MaxValue, int.MaxValue, 60);

    /// <summary>In the units of <see cref="SetWindow"/>, which on fine screens are larger than pixels.</summary>
    public virtual DisplayMode WindowSize => new(Screen.Width, Screen.Height, 60);

    /// <summary>Asks for another window. <see cref="Screen"/> tells the size that came of it.</summary>
    public virtual void SetWindow(int width, int height, WindowMode mode) => Screen.SetSize(width, height);

    /// <summary>The picture of the last frame.</summary>
    public virtual SKImage Snapshot() => kept?.Snapshot() ?? throw new InvalidOperationException("No frame has been drawn yet.");

    /// <summary>Tells every component of an active object about the program itself.</summary>
    private protected static void Tell(Hook hook, bool value = false)
    {
        foreach (var component in Scenes.FindAll<Component>())
        {
            component.Call(hook, value);
        }
    }

    private static void Reset()
    {
        // Before the objects go, so that they don't hear of it.
        Pointer.Reset();
        Selection.Reset();
        Scenes.Reset();
        Routines.Reset();
        Tweens.Reset();
        Layout.Reset();
        ComponentLists.Reset();
        Time.Reset();
        Input.Reset();
        Screen.Reset();
        (IsQuitting, MayClose) = (false, null);
    }
}

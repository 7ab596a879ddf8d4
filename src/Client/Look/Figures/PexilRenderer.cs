/*
 * Shows the record it is given by letting the handlers of the render system draw into its graphic.
 * RenderAsync stores the record, hides the graphic while loading, has the handlers clean up and
 * prepare, and then draws, scales and raises Rendered. Data also marks the latest request, so an
 * older call that resumes late gives up without touching the slot.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Core;
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>A place on a screen for any figure: a creature's record or a chimera's row.</summary>
public class PexilRenderer : Component
{
    /// <summary>Degrees in a second.</summary>
    private const float kLoadingRotateSpeed = -180;

    private ComponentLinker _linker;

    [InTemplate]
    private bool _flipX;

    public Transform TfRoot => Linker.UnsafeGet<SceneObject>(0)?.Transform;

    public SkeletonGraphic Pexil => Linker.UnsafeGet<SkeletonGraphic>(1);

    public Transform TfLoading => Linker.UnsafeGet<SceneObject>(2)?.Transform;

    public Transform BelowGraphic => Linker.UnsafeGet<SceneObject>(3)?.Transform;

    public Transform AboveGraphic => Linker.UnsafeGet<SceneObject>(4)?.Transform;

    public object Data { get; private set; }

    /// <summary>What handlers attached to this slot.</summary>
    [NotInTemplate]
    public Dictionary<string, object> Extras { get; } = [];

    /// <summary>The figure has come, with all that it wears.</summary>
    public Listeners Rendered { get; } = new();

    [NotInTemplate]
    public bool FaceRight
    {
        get => _flipX;
        set
        {
            _flipX = value;
            UpdateScale();
        }
    }

    public bool IsLoading { get; private set; }

    /// <summary>
    /// Fetched at first use and kept, so that a resize or FaceRight can ask for it before anything
    /// has been rendered.
    /// </summary>
    private ComponentLinker Linker => _linker ??= Get<ComponentLinker>();

    public T GetExtra<T>(string key)
        where T : class => Extras.GetValueOrDefault(key) as T;

    /// <summary>Returns at once; the figure comes when it is ready, unless the slot is to show something else by then.</summary>
    public async void RenderAsync(object data)
    {
        Data = data;
        ShowLoading(true);
        try
        {
            var system = Locator<PexilRenderSystem>.Instance;
            // Comes before the wait, so that what belonged to the previous record, such as
            // accessories or an aura, is gone even if the new figure fails to load.
            system.Cleanup(this);
            await system.Prepare(this);
            // A newer call has replaced Data by now and will end the loading itself. The
            // comparison is by reference, so two calls with the same object both draw and both
            // raise Rendered.
            if (IsDestroyed || !ReferenceEquals(Data, data))
            {
                return;
            }
            system.Render(this);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"A figure of {data} can't be shown");
            // A failure in the current request goes on below like a success: the loading ends and
            // Rendered is raised, so listeners can't take it as proof of a figure.
            if (IsDestroyed || !ReferenceEquals(Data, data))
            {
                return;
            }
        }
        ShowLoading(false);
        UpdateScale();
        Rendered.Invoke();
    }

    /// <summary>Fits the figure into the slot.</summary>
    public void UpdateScale()
    {
        if (Linker == null || Pexil == null)
        {
            return;
        }
        var sizes = HttpConstants.Current.pexilRenderer;
        // Starters and other creatures are measured against base sizes of their own; data of an
        // unlisted kind keeps a fit of 1.
        var fit = Data switch
        {
            BaseMobuData mobu => Transform.Size / (mobu.IsStarter() ? sizes.baseStarterMobuSize : sizes.baseKavriMobuSize),
            ChimeraInfo => Transform.Size / sizes.baseChimeraSize,
            _ => Vector2.One,
        };
        // Only the graphic is mirrored, while the size goes to the root, so neither setting
        // overwrites the other.
        Pexil.Transform.LocalScale = new(_flipX ? -1 : 1, 1, 0);
        if (TfRoot != null)
        {
            // The larger ratio wins, so the figure covers the slot and may reach past it on the
            // other axis: ratios of 2 and 1 give a scale of 2.
            TfRoot.LocalScale = new(Math.Max(fit.X, fit.Y));
        }
    }

    protected override void RectChanged() => UpdateScale();

    protected override void Update()
    {
        if (TfLoading is { Owner.ActiveInHierarchy: true } loading)
        {
            // Multiplied by the frame time, so the speed doesn't depend on the frame rate: a frame
            // of 0.05 seconds turns it by -9 degrees.
            loading.LocalEuler += new Vector3(0, 0, kLoadingRotateSpeed * Time.Delta);
        }
    }

    /// <summary>
    /// Without this the aura drawer would keep the presenter of a destroyed slot in its set and go
    /// on rendering for it.
    /// </summary>
    protected override void Destroyed() => Locator<PexilRenderSystem>.Instance?.Cleanup(this);

    private void ShowLoading(bool loading)
    {
        IsLoading = loading;
        TfLoading?.Owner.SafeActive(loading);
        Pexil.Owner.Active = !loading;
    }
}

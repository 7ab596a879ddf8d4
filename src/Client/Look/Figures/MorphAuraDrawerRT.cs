/*
 * Renders the aura and star effects into two shared textures that all registered presenters
 * display, so the work of the two cameras doesn't grow with the number of creatures. Setup has to
 * run first, because it fetches the linker that the properties read and creates the targets of
 * both cameras. Register and Deregister keep the set of presenters, which decides whether the
 * effects are active and whether LateUpdate renders.
 */
using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu;

/// <summary>Draws the aura and the stars of changed creatures into two textures, once for all of them.</summary>
public class MorphAuraDrawerRT : Component
{
    private const int TextureSize = 512;

    /// <summary>
    /// Being a set, it counts a presenter once however often it registers, so a single Deregister
    /// takes it out.
    /// </summary>
    private readonly HashSet<MorphAuraPresenter> _presenters = [];
    private ComponentLinker _linker;

    public Transform TfRoot => _linker.UnsafeGet<SceneObject>(0)?.Transform;

    public Camera CameraAura => _linker.UnsafeGet<Camera>(1);

    public Camera CameraStar => _linker.UnsafeGet<Camera>(2);

    public Transform TfMorphAura => _linker.UnsafeGet<SceneObject>(3)?.Transform;

    public Transform TfMorphStar => _linker.UnsafeGet<SceneObject>(4)?.Transform;

    /// <summary>Copied for each creature, behind it and in front of it.</summary>
    public RawImage AuraTemplate => _linker.UnsafeGet<RawImage>(5);

    public RawImage StarTemplate => _linker.UnsafeGet<RawImage>(6);

    /// <summary>Once, before anybody registers.</summary>
    public void Setup()
    {
        _linker = Get<ComponentLinker>();
        CameraAura.Target = new(TextureSize, TextureSize, "morph aura");
        CameraStar.Target = new(TextureSize, TextureSize, "morph stars");
        SetEffectEnable(false);
    }

    public void SetEffectEnable(bool value)
    {
        TfMorphAura?.Owner.SafeActive(value);
        TfMorphStar?.Owner.SafeActive(value);
    }

    public void Register(MorphAuraPresenter presenter)
    {
        _presenters.Add(presenter);
        presenter.SetTextures(CameraAura.Target, CameraStar.Target);
        presenter.Show(true);
        SetEffectEnable(true);
    }

    public void Deregister(MorphAuraPresenter presenter)
    {
        _presenters.Remove(presenter);
        presenter.SetTextures(null, null);
        presenter.Show(false);
        // With two presenters, the first to leave brings the count to 1 and the effects stay on;
        // the second brings it to 0 and turns them off.
        SetEffectEnable(_presenters.Count > 0);
    }

    protected override void LateUpdate()
    {
        if (_presenters.Count > 0)
        {
            CameraAura.Render();
            CameraStar.Render();
        }
    }

    /// <summary>
    /// Setup created the targets for this component, so they go with it; presenters only borrow
    /// them.
    /// </summary>
    protected override void Destroyed()
    {
        CameraAura?.Target?.Dispose();
        CameraStar?.Target?.Dispose();
    }
}

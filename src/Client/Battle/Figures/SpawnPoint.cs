/*
 * Loads a marker for a battle place and switches it between hidden, highlighted and hovered. The
 * load takes time, so SetVisible keeps the wanted state in _isVisible, and Created applies it once
 * the marker is there. Pointer events change the hovering look and pass clicks on to onSelect.
 */
using System;
using Core;
using Engine;

namespace Mobu;

/// <summary>A place where a fighter stands. While a card asks for a place it can be seen and picked.</summary>
public class SpawnPoint : Component, IPointerEnter, IPointerExit, IPointerClick
{
    private Transform _tfRoot;
    private Transform _rtHover;
    private Transform _rtHighlight;
    private Collider _collider;
    private bool _isVisible;

    public Action<SpawnPoint> onSelect;

    public Transform TfRoot => _tfRoot;

    public void SetVisible(bool visible)
    {
        _isVisible = visible;
        _tfRoot.SafeActive(visible);
        SetHovering(false);
        _collider.SafeEnable(visible);
    }

    public void SetHovering(bool hovering)
    {
        _rtHover.SafeActive(hovering);
        _rtHighlight.SafeActive(!hovering);
    }

    /// <summary>Leaves the plain place behind.</summary>
    public void DestroySelf()
    {
        _collider.OrNull()?.Destroy();
        Destroy();
    }

    public void OnPointerEnter(PointerEvent pointer) => SetHovering(true);

    public void OnPointerExit(PointerEvent pointer) => SetHovering(false);

    public void OnPointerClick(PointerEvent pointer) => onSelect?.Invoke(this);

    protected override async void Created()
    {
        _collider = Get<Collider>();
        var template = await Locators.AssetDB.GetAsync<SceneObject>("battle-ui/figure_highlighter");
        // The place may have been destroyed during the load, so this is checked after the wait.
        if (template == null || this.IsMissing())
        {
            return;
        }
        // The copy of a place brings its marker along.
        var marker = Owner.Find(template.Name) ?? template.Copy(Owner);
        // Find above looks for this name, so a copied place uses the marker it brought and gets no
        // second one.
        marker.Name = template.Name;
        _tfRoot = marker.Transform;
        var linker = marker.Get<ComponentLinker>();
        _rtHover = linker.Get<SceneObject>("hover")?.Transform;
        _rtHighlight = linker.Get<SceneObject>("highlight")?.Transform;
        SetVisible(_isVisible);
    }
}

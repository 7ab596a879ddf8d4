using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A picture that can be chosen among others.</summary>
public class SelectableImage : Component
{
    public Image image;

    /// <summary>There only while it is chosen.</summary>
    public List<SceneObject> selectedGOs = [];

    /// <summary>The row that it shows.</summary>
    [NotInTemplate] public object data;

    public Action<SelectableImage> onSelect;

    public Sprite sprite { get; private set; }

    public void Setup(string address)
    {
        image.AwaitSprite(address, loaded => image.SafeSprite(sprite = loaded));
        SetSelected(false);
    }

    public void SetSelected(bool isOn) => selectedGOs.ForEach(mark => mark.SafeActive(isOn));

    public void OnClick() => onSelect?.Invoke(this);
}

/*
 * Makes objects and pictures follow a toggle in three ways. ToggleActive listens to the toggle's
 * Changed event, ToggleImageComp sets its pictures once when created and then whenever
 * OnSliderValueChange is called, and ImageChangeByToggle compares the toggle with the last state
 * it showed in each Update.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Shows objects while a toggle is on, or while it is off.</summary>
public class ToggleActive : Component
{
    [InTemplate] private bool _reverse;
    [InTemplate] private List<SceneObject> _objects = [];
    [InTemplate] private Toggle _toggle;

    protected override void Created()
    {
        _toggle ??= Get<Toggle>();
        // The exclusive or turns the state round if _reverse is set: on becomes hidden, off
        // becomes shown. Nothing is applied here at once, so until the first change the objects
        // stay as the template has them.
        _toggle.Changed.Add(isOn => _objects.ForEach(target => target.SafeActive(isOn ^ _reverse)));
    }
}

/// <summary>A toggle with one picture for on and another for off.</summary>
public class ToggleImageComp : Component
{
    public SceneObject onImgObj;
    public SceneObject offImgObj;
    public Toggle toggle;
    public Label content;

    [NotInTemplate]
    public bool IsOn
    {
        get => toggle.IsOn;
        set => toggle.IsOn = value;
    }

    public void AddListener(Action<bool> onValueChange) => toggle.Changed.Add(onValueChange);

    public void RemoveListener(Action<bool> onValueChange) => toggle.Changed.Remove(onValueChange);

    /// <summary>
    /// Clears the toggle's own event, so listeners that others added to it go as well.
    /// </summary>
    public void RemoveAllListener() => toggle.Changed.RemoveAll();

    public void SetContent(string text) => content.SafeText(text);

    public void OnSliderValueChange(bool isOn)
    {
        onImgObj.SafeActive(isOn);
        offImgObj.SafeActive(!isOn);
    }

    protected override void Created() => OnSliderValueChange(toggle.IsOn);
}

/// <summary>Gives a picture another sprite while a toggle is on.</summary>
public class ImageChangeByToggle : Component
{
    public Toggle toggle;
    public Image toggleImg;
    public Sprite onSprite;
    public Sprite offSprite;

    private bool _isToggleOn;

    /// <summary>
    /// The argument is not used; Show reads the toggle itself.
    /// </summary>
    public void OnToggleChange(bool isOn) => Show();

    protected override void Created() => Show();

    protected override void Update()
    {
        // A missing toggle gives null, which does not match the pattern, so the picture stays.
        if (toggle.OrNull()?.IsOn is { } isOn && isOn != _isToggleOn)
        {
            Show();
        }
    }

    private void Show()
    {
        if (!toggle.IsMissing())
        {
            _isToggleOn = toggle.IsOn;
            toggleImg.SafeSprite(_isToggleOn ? onSprite : offSprite);
        }
    }
}

/*
 * Keeps one on/off value and shows it by activating all the marks or none, with clicks going
 * through the isOn setter and quiet changes through SetIsOnWithoutNotify.
 */
using Engine;

namespace Mobu;

/// <summary>On or off, shown by any number of marks.</summary>
public class MyToggle : Selectable, IPointerClick
{
    public SceneObject[] checkMarks;
    public Listeners<bool> OnChanged = new();

    private bool _isOn;

    [NotInTemplate]
    public bool interactable { get => Interactable; set => Interactable = value; }

    public bool isOn
    {
        get => _isOn;
        set
        {
            if (_isOn != value)
            {
                _isOn = value;
                // The field is set first, so a listener that reads isOn gets the new value, though
                // the marks still show the old one.
                OnChanged?.Invoke(value);
            }
            // Runs for an unchanged value too, which brings marks that were assigned or switched
            // elsewhere back in line.
            UpdateVisual();
        }
    }

    public void SetIsOnWithoutNotify(bool value)
    {
        _isOn = value;
        UpdateVisual();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == MouseButton.Left && IsInteractable)
        {
            isOn = !isOn;
        }
    }

    protected override void Created()
    {
        base.Created();
        UpdateVisual();
    }

    protected virtual void UpdateVisual()
    {
        foreach (var mark in checkMarks ?? [])
        {
            mark.SafeActive(_isOn);
        }
    }
}

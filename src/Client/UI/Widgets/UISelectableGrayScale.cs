/*
 * Greys out its pictures while the control cannot be used, by comparing its state with the last
 * one seen.
 */
using Engine;

namespace Mobu;

/// <summary>Sleeps while its control is off.</summary>
public class UISelectableGrayScale : UIGrayScale
{
    [InTemplate] private Selectable _selectable;

    private bool _prevInteractable;

    protected override void Created()
    {
        base.Created();
        _selectable ??= Get<Selectable>();
        // The remembered state starts as false, so Update would not notice a control that is off
        // from the start.
        Follow();
    }

    protected override void Update()
    {
        if (_selectable.Interactable != _prevInteractable)
        {
            Follow();
        }
    }

    private void Follow()
    {
        _prevInteractable = _selectable.Interactable;
        SetGrayscaleForce(!_prevInteractable);
    }
}

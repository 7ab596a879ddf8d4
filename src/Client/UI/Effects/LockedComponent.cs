using Engine;

namespace Mobu;

/// <summary>Hides what is locked and takes its buttons out of play.</summary>
public class LockedComponent : Component
{
    [NotInTemplate] public OpacityGroup canvasGroup;

    protected override void Created()
    {
        canvasGroup = Get<OpacityGroup>();
        if (canvasGroup != null)
        {
            (canvasGroup.Alpha, canvasGroup.BlocksHits) = (0, false);
        }
        foreach (var trigger in Owner.GetAllBelow<ButtonEventTrigger>())
        {
            trigger.IsEnabled = false;
        }
    }
}

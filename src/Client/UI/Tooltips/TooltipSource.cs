using Engine;

namespace Mobu;

/// <summary>Where a tooltip stands, seen from what it is about.</summary>
public enum TooltipSide
{
    /// <summary>On the side that has more room.</summary>
    Auto,
    Left,
    Right,
}

public enum TooltipOrder
{
    Text_Card,
    Card_Text,
}

/// <summary>Gives an element a tooltip.</summary>
public class TooltipSource : Component, IPointerEnter, IPointerExit
{
    /// <summary>The pointer shows and hides it.</summary>
    public bool autoSentEvent = true;

    /// <summary>A panel of its own, else that of the scene.</summary>
    public TooltipView view;

    public TooltipType type;

    /// <summary>The kind of mission whose points it explains.</summary>
    public string additionType;

    /// <summary>The key or id that the type asks for. It is shown as it stands when nothing is found.</summary>
    public string staticText;

    public float width = 190;
    public TooltipSide side = TooltipSide.Left;
    public TooltipOrder order;
    public bool prefferedSingleColumn = true;
    public float cardScale = 1;

    private TooltipView View => view.OrNull() ?? TooltipView.instance;

    public void Show()
    {
        if (autoSentEvent)
        {
            View?.ShowTooltip(this);
        }
    }

    /// <summary>What it tells has changed.</summary>
    public void Renew()
    {
        if (View?.CurrentSource == this)
        {
            Show();
        }
    }

    public void Hide()
    {
        if (!view.IsMissing())
        {
            view.HideTooltip();
        }
        else if (TooltipView.instance is { } shared)
        {
            if (shared.CurrentSource == this)
            {
                shared.HideTooltip();
            }
            else
            {
                shared.RemoveSourceAndHideIfNeed(this);
            }
        }
    }

    public void OnPointerEnter(PointerEvent pointer) => Show();

    public void OnPointerExit(PointerEvent pointer)
    {
        if (autoSentEvent)
        {
            Hide();
        }
    }

    protected override void Disabled() => Hide();
}

/*
 * Shows a message and hands each living fighter that the player presses to the callback from the
 * ViewData. A press doesn't close the popup, so several fighters can be picked in one opening.
 * ActiveSelectFighter is posted with false when the view is enabled and with true when it is
 * disabled.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Says what to do while the player clicks fighters on the field. Who opened it closes it.</summary>
public class InGameSelectFightersPopup : BaseUIView, IPointerDown
{
    public Label content;

    private Action<FighterFigure> onSelectFighter;

    public sealed class ViewData
    {
        public string message;
        public Action<FighterFigure> onSelectFighter;
    }

    /// <summary>The field stays bright.</summary>
    public override Opening Opening => new(LayerType.Popup);

    public void OnPointerDown(PointerEvent pointer)
    {
        var point = Camera.Main?.ScreenToWorld(pointer.Position) ?? default;
        // Colliders are sought in world coordinates, hence the conversion above. A press beside
        // the fighters, or on a dead one, does nothing.
        if (Colliders.At(new(point.X, point.Y))?.GetAbove<FighterFigure>() is { } figure && figure.IsAlive())
        {
            onSelectFighter?.Invoke(figure);
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        if (initData is not ViewData data)
        {
            Hide();
            return;
        }
        onSelectFighter = data.onSelectFighter;
        content.SafeText(data.message);
    }

    protected override void Enabled() => BattleEvents.Post(new ActiveSelectFighter(false));

    protected override void Disabled() => BattleEvents.Post(new ActiveSelectFighter(true));
}

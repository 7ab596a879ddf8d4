using Engine;

namespace UIManagement;

/// <summary>
/// How views that are there at once, and gone at once, look softer than they are: a screen's parts rise, and what was seen
/// before fades. The game itself waits for none of it.
/// </summary>
public static class ViewSight
{
    private const float ScreenOut = .18f;
    private const float PopupOut = .14f;

    public static void ComeIntoSight(this BaseUIView view)
    {
        LeaveSight(view);
        if (view.viewProperty.Layer == LayerType.Panel)
        {
            Arrival.Begin(view.Transform);
        }
    }

    public static void LeaveSight(this BaseUIView view)
    {
        if (view.viewProperty.Layer is LayerType.Panel or LayerType.Popup or LayerType.Sytem)
        {
            AfterImage.Leave(view.viewProperty.Layer == LayerType.Panel ? ScreenOut : PopupOut);
        }
    }
}

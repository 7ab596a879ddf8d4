/*
 * Turns the choice between Hide and HideAndDestroy into a flag, handing the transition data and
 * delay on unchanged.
 */
namespace UIManagement;

public static class UIViewExtension
{
    public static void HideWithExtendTransition(this BaseUIView view, ITransitionData extendData, bool isDestroy = false, float delay = 0)
    {
        if (isDestroy)
        {
            view.HideAndDestroy(extendData, delay);
        }
        else
        {
            view.Hide(extendData, delay);
        }
    }
}

using UIManagement;

namespace Mobu;

/// <summary>Asks the player one thing about a metamorphosis, and is gone with the answer.</summary>
public abstract class MorphChoicePopup<T> : BaseUIView
{
    private MetamorphDetailView.Choice<T> _choice;

    protected MetamorphDetailView.Model Model => _choice.Model;

    public void OnClickClose()
    {
        HideAndDestroy();
        _choice.Cancel();
    }

    protected override void OnBeforeShow(object initData)
    {
        _choice = (MetamorphDetailView.Choice<T>)initData;
        Fill();
    }

    protected abstract void Fill();

    protected void Answer(T result)
    {
        HideAndDestroy();
        _choice.Complete(result);
    }
}

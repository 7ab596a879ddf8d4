namespace UIManagement;

public interface ITransitionData;

public class BaseTransitionData : ITransitionData
{
    public ViewTransitionType TransitionType;

    /// <summary>Seconds.</summary>
    public float Duration = .3f;
}

/// <summary>One way in which a view comes or goes.</summary>
public interface ITransitionLogic
{
    /// <param name="onFinished">Called once, also inside this call.</param>
    void OnStart(BaseUIView view, BaseTransitionData data, Action onFinished);

    void OnUpdate();

    /// <summary>Goes to its end at once.</summary>
    void OnFisnished()
    {
    }
}

#nullable enable
using System.Threading.Tasks;
using Plenk.Collections;
using Tovren.State;

namespace Mobu;

/// <summary>Shows one kind of action. Made anew for each action, and found by the class of the record it plays.</summary>
public abstract partial class StateProcessor
{
    public BattleController controller = null!;

    /// <summary>Seconds to wait once the action is played.</summary>
    public float delayFinish;

    /// <summary>Seconds that the action in whose list this one stands has to wait at least, once it is played.</summary>
    public float delayFinishParent;

    protected BattleState battleState => controller.battleState;

    protected BattleClock clock => controller.clock;

    protected virtual uint Turn => battleState.TurnNumber;

    internal abstract IAction Record { get; }

    internal abstract Task PlayRecord(IAction record);

    /// <summary>Plays the actions of these lists, one after the other.</summary>
    protected Task PlayLists(params Vector<BattleAction>[] lists) => controller.playback.PlayLists(this, lists);

    protected FighterFigure? FigureOf(uint fighterIndex) => controller.views.FigureOf(fighterIndex);
}

/// <summary>
/// Its method reads like what is seen: the lists with the changes, and between them the pictures. A picture that fails
/// or stays silent must not keep a list from being played, so each wait goes through the clock and has a limit.
/// </summary>
public abstract class StateProcessor<T> : StateProcessor
    where T : IAction
{
    protected T state = null!;

    internal sealed override IAction Record => state;

    public abstract Task Play(T record);

    internal sealed override Task PlayRecord(IAction record) => Play(state = (T)record);
}

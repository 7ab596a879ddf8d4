using System.Threading.Tasks;

namespace Mobu;

/// <summary>All copies are worn: the player chooses who gives its own away.</summary>
public abstract class TakePopup : WearersPopup
{
    private Wearer _taker;
    private Action _onTaken;

    protected void Setup(MobuData taker, PartType? part, Action onTaken) => (_taker, _onTaken) = (new(taker, part), onTaken);

    /// <returns>Whether the server agrees.</returns>
    protected abstract Task<bool> TakeOff(Wearer wearer);

    /// <returns>Whether the server agrees.</returns>
    protected abstract Task<bool> PutOn(Wearer wearer);

    protected override async void OnChosen(Wearer wearer)
    {
        if (await AwaitedRequest.Until(Take(wearer)))
        {
            _onTaken?.Invoke();
            HideAndDestroy();
        }
        else
        {
            TellFailure();
        }
    }

    private async Task<bool> Take(Wearer wearer)
    {
        if (!await TakeOff(wearer))
        {
            return false;
        }
        var isTaken = await PutOn(_taker);
        if (!isTaken)
        {
            // It goes back to where it was.
            await PutOn(wearer);
        }
        return isTaken;
    }
}

using System;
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
        var isTaken = false;
        await Wait(async () =>
        {
            // When it can't be put on, it goes back to where it was.
            if (await TakeOff(wearer) && !(isTaken = await PutOn(_taker)))
            {
                await PutOn(wearer);
            }
        });
        if (isTaken)
        {
            _onTaken?.Invoke();
            HideAndDestroy();
        }
        else
        {
            TellFailure();
        }
    }
}

using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What the player waits for: until the answer nothing can be pressed, and he is told when it fails.</summary>
public static class AwaitedRequest
{
    private const string Tag = "request";
    private const int NoAnswer = 0;

    /// <param name="afterFailure">Asks how things stand, since perhaps only the answer was lost.</param>
    public static void Send(FluxAction request, Action onDone = null, FluxAction afterFailure = null)
    {
        UIManager.ShowLoading(Tag);
        GameServerAPI.Dispatch(request, action =>
        {
            UIManager.HideLoading(Tag);
            if (action.IsSucceed)
            {
                onDone?.Invoke();
            }
            else
            {
                TellFailure(action.error);
                if (afterFailure != null)
                {
                    GameServerAPI.Dispatch(afterFailure);
                }
            }
        });
    }

    /// <summary>Without an answer it was perhaps done all the same, and the player has paid or gained something.</summary>
    public static void TellFailure(ErrorMessage error)
    {
        UIManager.ShowMessagePopup(I2L.error, error.errorMessage2L);
        if (error.errorCode == NoAnswer)
        {
            FluxActions.GetAllUserItems(showRewards: false).Watch();
        }
    }

    /// <summary>For work that tells about its failures itself.</summary>
    public static async Task Until(Task work)
    {
        UIManager.ShowLoading(Tag);
        try
        {
            await work;
        }
        finally
        {
            UIManager.HideLoading(Tag);
        }
    }

    public static async Task<T> Until<T>(Task<T> work)
    {
        await Until((Task)work);
        return await work;
    }
}

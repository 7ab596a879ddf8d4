using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What the player waits for: until the answer nothing can be pressed, and he is told when it fails.</summary>
public static class AwaitedRequest
{
    private const string Tag = "request";

    public static void Send(FluxAction request, Action onDone = null)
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
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
            }
        });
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

using System.Collections;
using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The question at which start-up stops when it can't go on: try again, or leave.</summary>
public static class Prompt
{
    private static Task loadAnswer = Task.CompletedTask;

    /// <summary>Goes on once the player wants to try again.</summary>
    public static IEnumerator RetryOrQuit(string title, string message, string retry)
    {
        var isAnswered = false;
        Ask(title, message, retry, () => isAnswered = true);
        yield return new WaitUntil(() => isAnswered);
    }

    public static Task RetryOrQuitAsync(string title, string message, string retry)
    {
        var answer = new TaskCompletionSource();
        Ask(title, message, retry, () => answer.TrySetResult());
        return answer.Task;
    }

    /// <summary>For data of the player that the game can't do without. Much of it fails at once, and one answer counts for all.</summary>
    public static Task RetryLoadAsync() => loadAnswer.IsCompleted ? loadAnswer = RetryOrQuitAsync(I2L.error, I2L.load_data_failed, I2L.retry) : loadAnswer;

    private static void Ask(string title, string message, string retry, Action onRetry) =>
        UIManager.ShowConfirmPopup(title, message, false, retry, isRetry =>
        {
            if (isRetry)
            {
                onRetry();
            }
            else
            {
                Main.Quit();
            }
        });
}

using System.Collections;
using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The question at which start-up stops when it can't go on: try again, or leave.</summary>
public static class Prompt
{
    private static (BaseUIView View, Task Answer) loadQuestion;

    /// <summary>Goes on once the player wants to try again.</summary>
    public static IEnumerator RetryOrQuit(string title, string message, string retry)
    {
        var isAnswered = false;
        Ask(title, message, retry, () => isAnswered = true);
        yield return new WaitUntil(() => isAnswered);
    }

    public static Task RetryOrQuitAsync(string title, string message, string retry) => AskAsync(title, message, retry).Answer;

    /// <summary>For data of the player that the game can't do without. Much of it fails at once, and one answer counts for all.</summary>
    public static Task RetryLoadAsync()
    {
        if (loadQuestion.View.OrNull() is not { IsOpen: true } || loadQuestion.Answer.IsCompleted)
        {
            loadQuestion = AskAsync(I2L.error, I2L.load_data_failed, I2L.retry);
        }
        return loadQuestion.Answer;
    }

    private static (BaseUIView View, Task Answer) AskAsync(string title, string message, string retry)
    {
        var answer = new TaskCompletionSource();
        return (Ask(title, message, retry, () => answer.TrySetResult()), answer.Task);
    }

    private static BaseUIView Ask(string title, string message, string retry, Action onRetry) =>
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

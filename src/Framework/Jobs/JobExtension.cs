using System.Threading.Tasks;

namespace Core;

public static class JobExtension
{
    private const int PollMilliseconds = 16;

    /// <summary>Ends when the job has completed, and fails when its start fails.</summary>
    public static async Task StartAsync(this Job job)
    {
        var isCompleted = false;
        job.OnComplete += _ => isCompleted = true;
        job.Start();
        while (!isCompleted)
        {
            await Task.Delay(PollMilliseconds);
        }
    }
}

using System;
using System.Threading.Tasks;

public static class TaskExt
{
    /// <summary>Asks once a frame, for as long as it takes.</summary>
    public static async Task WaitUntil(Func<bool> action)
    {
        while (action != null && !action())
        {
            await Task.Yield();
        }
    }
}

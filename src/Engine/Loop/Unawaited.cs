using System;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Work that nobody waits for.</summary>
public static class Unawaited
{
    /// <summary>Lets it run on by itself. What goes wrong in it is logged.</summary>
    public static async void Watch(this Task task, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        try
        {
            await task;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, what);
        }
    }
}

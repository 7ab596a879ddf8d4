using System;
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>Loads what the game can do without: whatever an answer holds, the start goes on.</summary>
public abstract class OptionalLoadJob : AsyncJob
{
    protected override async Task ExecuteAsync()
    {
        try
        {
            await Load();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"{Name} is given up");
        }
    }

    protected abstract Task Load();
}

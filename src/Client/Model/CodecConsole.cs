using System.Runtime.CompilerServices;
using Engine;

namespace Mobu;

static class CodecConsole
{
    /// <summary>The codec knows no engine, so it is told where to report.</summary>
    [ModuleInitializer]
    internal static void Connect()
    {
        Plenk.Console.Information = EngineLog.Info;
        Plenk.Console.Error = EngineLog.Error;
    }
}

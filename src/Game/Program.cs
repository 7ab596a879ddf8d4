using Engine;

Plenk.Console.Information = EngineLog.Info;
Plenk.Console.Error = EngineLog.Error;
using var host = new WindowHost("Mobu");
host.Run();
return 0;

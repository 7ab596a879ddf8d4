using System.Threading.Tasks;
using Engine;
using Mobu;

Plenk.Console.Information = EngineLog.Info;
Plenk.Console.Error = EngineLog.Error;
// The services start while the window opens.
var starting = Task.Run(() => Launch.StartAsync());
using var host = new WindowHost("Mobu");
Launch.ReadFirstScene();
var launch = starting.GetAwaiter().GetResult();
launch.OpenFirstScene();
host.Run();
Task.Run(async () => await launch.DisposeAsync()).GetAwaiter().GetResult();
return 0;

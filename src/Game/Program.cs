/*
 * Starts the game, runs its window until that closes, and then shuts the services down. Services
 * and fonts are prepared in the background while this thread opens the window and reads the first
 * scene; both are awaited before the scene opens. A failed start is told in the window and ends
 * with exit code 1.
 */
using System;
using System.IO;
using System.Threading.Tasks;
using Engine;
using Mobu;
using Mobu.Server;

Plenk.Console.Information = EngineLog.Info;
Plenk.Console.Error = EngineLog.Error;
if (Utils.GetArg("data", out var folder))
{
    // Has to be set before the tasks below start, since the services take their folder from it.
    Platform.DataFolder = Path.GetFullPath(folder);
}
// The services start, and the letters are read, while the window opens.
var starting = Task.Run(() => Launch.StartAsync());
var letters = Task.Run(Fonts.Prepare);
using var host = OpenWindow();
if (host == null)
{
    return 1;
}
Launch launch;
try
{
    Directory.CreateDirectory(Platform.DataFolder);
    Launch.ReadFirstScene();
    letters.GetAwaiter().GetResult();
    // GetResult throws the task's own exception, not an AggregateException, so the catches below
    // can tell the cases apart.
    launch = starting.GetAwaiter().GetResult();
}
catch (WorldInUseException)
{
    host.Tell("Mobu", "Mobu is running already. Go on playing in the other window, or close it and start again.");
    return 1;
}
catch (Exception exception) when (exception is IOException and not (FileNotFoundException or DirectoryNotFoundException) or UnauthorizedAccessException
    || !Directory.Exists(Platform.DataFolder))
{
    // Trouble with the disk or with rights ends here; missing files and a broken first scene go to
    // the last catch, unless the data folder doesn't exist.
    host.Tell("Mobu", $"Mobu can't start: {exception.Message}\n\nIs the disk there, is there room on it, and may you write to {Platform.DataFolder}?");
    return 1;
}
catch (Exception exception)
{
    EngineLog.Error(exception.ToString());
    host.Tell("Mobu", $"Mobu can't start: {exception.Message}\n\nSome of its files seem to be damaged. Please install it again; your progress is kept.");
    return 1;
}
launch.OpenFirstScene();
host.Run();
// Runs on the thread pool, so that its awaits don't need this thread, which is blocked until it is
// done.
Task.Run(async () => await launch.DisposeAsync()).GetAwaiter().GetResult();
return 0;

static WindowHost? OpenWindow()
{
    try
    {
        using var icon = typeof(Launch).Assembly.GetManifestResourceStream("icon");
        return new("Mobu", icon: icon);
    }
    catch (InvalidOperationException exception)
    {
        EngineLog.Error($"Mobu can't start: {exception.Message}");
        // Without a window there is nobody to tell, so the caller just ends the program.
        return null;
    }
}

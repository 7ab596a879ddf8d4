using System;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>The machine and the system that the game runs on.</summary>
public static class Platform
{
    private static string? dataFolder;
    private static string? deviceId;

    /// <summary>Everything that outlives the program lies here. Each process of a test run gets a folder of its own.</summary>
    public static string DataFolder
    {
        // Unless it may be missing, a folder that nobody has made yet would be named "", which is the one the game was started in.
        get => dataFolder ??= Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Mobu");
        set
        {
            (dataFolder, deviceId) = (value, null);
            Preferences.Forget();
        }
    }

    /// <summary>What stood behind the program's name when it was started.</summary>
    public static string[] Arguments { get; set; } = Environment.GetCommandLineArgs()[1..];

    /// <summary>"Windows", "macOS" or "Linux".</summary>
    public static string Name { get; } = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static string SystemDescription => RuntimeInformation.OSDescription;

    /// <summary>The player's language in two letters, as the system was set before the game changed anything.</summary>
    public static string Language { get; set; } =
        // On Windows, the installed culture is the form of dates and numbers.
        CultureInfo.CurrentUICulture.TwoLetterISOLanguageName is var code and not "iv" ? code : "en";

    /// <summary>Stays the same for as long as the game is installed, and says nothing of the machine.</summary>
    public static string DeviceId
    {
        get
        {
            if (deviceId is not null)
            {
                return deviceId;
            }
            const string Key = "DeviceId";
            if (!Preferences.Has(Key))
            {
                Preferences.SetText(Key, Guid.NewGuid().ToString("N"));
                Preferences.Flush();
            }
            return deviceId = Preferences.GetText(Key);
        }
    }

    public static ICameras Cameras { get; set; } = new SystemCameras();

    /// <summary>Opens a page in the player's browser. Anything but a whole http or https address is refused.</summary>
    /// <param name="address">"{language}" in it becomes the language that he plays in.</param>
    public static bool OpenAddress(string? address)
    {
        if (!Uri.TryCreate(address?.Replace("{language}", Fonts.Language), UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        {
            EngineLog.Warning("Only web addresses can be opened.");
            return false;
        }
        return Host.Current?.Open(uri) ?? false;
    }

    /// <summary>Shows a folder of this machine to the player.</summary>
    public static bool OpenFolder(string path) =>
        Directory.Exists(path) && (Host.Current?.Open(new Uri(Path.GetFullPath(path))) ?? false);

    /// <summary>Lets the player choose a file; null when he chose none.</summary>
    /// <param name="kind">What is asked for, in his language.</param>
    /// <param name="endings">Such as "png", without a dot.</param>
    public static Task<string?> PickFile(string kind, params string[] endings) =>
        Host.Current?.PickFile(kind, endings) ?? Task.FromResult<string?>(null);
}

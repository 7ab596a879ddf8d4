/*
 * Checks what the platform layer keeps in its data folder (preferences, secrets and the id of the
 * device) and which addresses it opens. Platform.DataFolder is static, and setting it, even to the
 * same path, makes the kept values be read again; the tests use this to play a new start of the
 * game. Some checks are left out on Windows, where files and folders work differently.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class PlatformTests
{
    /// <summary>
    /// Runs before each test, since the test runner makes a new object for every one, so no test
    /// finds the files of another.
    /// </summary>
    private readonly string folder = Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-platform").FullName;

    [Fact]
    public void PreferencesOutliveTheHostAndADamagedFile()
    {
        // No Flush is called in this block: the values have to outlast the host without one.
        using (new Host())
        {
            Preferences.SetText("language", "vi");
            Preferences.SetNumber("log_button", 3);
        }
        Platform.DataFolder = folder;
        Assert.Equal("vi", Preferences.GetText("language"));
        Assert.Equal(3, Preferences.GetNumber("log_button"));
        // A text that is no number gives the fallback.
        Assert.Equal(7, Preferences.GetNumber("language", 7));

        File.WriteAllText(Path.Combine(folder, "preferences.json"), "{ half");
        Platform.DataFolder = folder;
        // A broken file counts as an empty one, and the next save replaces it.
        Assert.False(Preferences.Has("language"));
        Preferences.SetText("language", "en");
        Preferences.Flush();
        Platform.DataFolder = folder;
        Assert.Equal("en", Preferences.GetText("language"));
    }

    [Fact]
    public void PreferencesAreSavedOnceASecondWhileTheGameRuns()
    {
        string file = Path.Combine(folder, "preferences.json");
        using var host = new Host();
        // The edge of the window is pulled for most of a second.
        for (int width = 800; width < 850; width++)
        {
            Preferences.SetNumber("width", width);
            // 50 steps at sixty a second are .83 seconds, too few for a save; the 20 below bring
            // it to 1.17.
            host.Step();
        }
        Assert.False(File.Exists(file));
        for (int i = 0; i < 20; i++)
        {
            host.Step();
        }
        // The file may appear a little after the step that asks for it, so the test waits up to 5
        // seconds.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(file), 5000));
        // Only the last of the 50 values matters, and a number is kept as quoted text.
        Assert.Contains("\"849\"", File.ReadAllText(file));
    }

    [Fact]
    public void ADataFolderThatDoesNotExistYetIsMadeInThePlayersHome()
    {
        // On Windows the system always has it.
        if (OperatingSystem.IsWindows())
        {
            return;
        }
        string home = Path.Combine(folder, "home");
        var (homeBefore, dataBefore) = (Environment.GetEnvironmentVariable("HOME"), Environment.GetEnvironmentVariable("XDG_DATA_HOME"));
        try
        {
            Environment.SetEnvironmentVariable("HOME", home);
            // Without this variable the data folder has to be found from HOME, which points to a
            // folder nobody has made yet.
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", null);
            Platform.DataFolder = null!;
            Preferences.SetText("language", "vi");
            Preferences.Flush();
            Assert.Single(Directory.GetFiles(home, "preferences.json", SearchOption.AllDirectories));
            // .NET can give an empty path for a system folder that does not exist; joined to a
            // name, that would land in the working folder.
            Assert.False(Directory.Exists("Mobu"));
        }
        finally
        {
            Environment.SetEnvironmentVariable("HOME", homeBefore);
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", dataBefore);
            Platform.DataFolder = folder;
        }
    }

    /// <summary>
    /// Takes the place of the real browser and remembers what it was asked to open.
    /// </summary>
    private sealed class Browser : Host
    {
        public string Opened = "";

        protected override bool Open(Uri place)
        {
            Opened = place.AbsoluteUri;
            return true;
        }
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("example.org", false)]
    [InlineData("", false)]
    public void OnlyWebAddressesAreOpened(string address, bool opens)
    {
        using var host = new Browser();
        Assert.Equal(opens, Platform.OpenAddress(address));
        // An address that is refused must not reach Open at all; the returned value alone would
        // not show that.
        Assert.Equal(opens, host.Opened.Length > 0);
    }

    [Fact]
    public void SecretsAreReadOnlyWhereTheyWereKept()
    {
        byte[] secret = [1, 2, 3, 4, 5, 6, 7, 8];
        SecretStore.Set("login", secret);
        Assert.Equal(secret, SecretStore.Get("login"));
        Assert.Null(SecretStore.Get("other"));

        string kept = Path.Combine(folder, "secrets");
        foreach (string file in Directory.GetFiles(kept))
        {
            // The bytes of the secret must not stand in any file of the folder as they are, the
            // key file included.
            Assert.Equal(-1, File.ReadAllBytes(file).AsSpan().IndexOf(secret));
            if (!OperatingSystem.IsWindows())
            {
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
            }
        }

        if (OperatingSystem.IsWindows())
        {
            return;
        }
        // Without its key a kept secret reads as null instead of throwing, and the next Set makes
        // a new key.
        File.Delete(Path.Combine(kept, "key"));
        Assert.Null(SecretStore.Get("login"));
        SecretStore.Set("login", secret);
        Assert.Equal(secret, SecretStore.Get("login"));
    }

    [Fact]
    public void TheDeviceKeepsItsId()
    {
        string id = Platform.DeviceId;
        Platform.DataFolder = folder;
        // The folder was set anew, so the id has to come from what was kept and not from memory.
        Assert.Equal(id, Platform.DeviceId);
        Assert.True(id.Length == 32 && id.All(char.IsAsciiHexDigit));
    }
}

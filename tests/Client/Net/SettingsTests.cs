/*
 * Writes player settings under one host and reads them back under the next, so what carries over
 * has gone through the file in the data folder. The settings are static, so the order of steps
 * matters: change, wait for the save, dispose, start again. A second test scripts key presses and
 * counts what the number key check offers.
 */
using System.Collections.Generic;
using System.IO;
using Engine;
using Xunit;

namespace Mobu.Tests.Net;

public sealed class SettingsTests
{
    private static readonly string SettingsFile = Path.Combine(Platform.DataFolder, "user_settings.json");

    [Fact]
    public void What_the_player_chose_is_there_again()
    {
        // Broken JSON must lead to the defaults, .5 and true, not to an exception.
        File.WriteAllText(SettingsFile, "{ damaged");
        var told = new List<string>();
        UserSettings.onChanged += told.Add;
        using (var host = new Host())
        {
            Assert.Equal((.5f, true), (UserSettings.MusicVolume, UserSettings.ShowOpponentSticker));
            UserSettings.MusicVolume = .2f;
            UserSettings.QuickSelectKeys = true;
            Frames.RunUntil(host, () => File.ReadAllText(SettingsFile).Contains("\"musicVolume\":0.2"));
        }
        UserSettings.onChanged -= told.Add;
        using (new Host())
        {
            Assert.Equal((.2f, true), (UserSettings.MusicVolume, UserSettings.QuickSelectKeys));
            UserSettings.instance.DeleteAndDestroy();
            Assert.Equal((.5f, false), (UserSettings.MusicVolume, File.Exists(SettingsFile)));
        }
        Assert.Equal(["MusicVolume", "QuickSelectKeys"], told);
    }

    [Theory]
    [InlineData(3, "3")]
    [InlineData(5, "3 5")]
    [InlineData(9, "3 5")]
    public void One_number_key_is_taken_in_a_frame(int wanted, string offered)
    {
        using var host = new Host();
        // Pressed as 5 then 3, but offered in ascending order until one is taken.
        Input.Script(new KeyDown(Key.Digit5, false));
        Input.Script(new KeyDown(Key.Keypad3, false));
        host.Step();
        var seen = new List<int>();
        CardQuickSelectKeys.CheckNumberKeys(digit =>
        {
            seen.Add(digit);
            return digit == wanted;
        });
        Assert.Equal(offered, string.Join(' ', seen));
    }
}

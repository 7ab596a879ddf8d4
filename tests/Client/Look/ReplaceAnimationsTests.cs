/*
 * Runs the ReplaceAnimations tool on a small table and ability list and checks the abilities.json
 * it writes.
 */
using System;
using System.IO;
using System.Text;
using Engine;
using Xunit;

namespace Mobu.Tests.Look;

public sealed class ReplaceAnimationsTests
{
    [Fact]
    public void NamesChangeAsTheTableTells()
    {
        using var host = new Host();
        static TextAsset File(string text) => new("file", Encoding.UTF8.GetBytes(text));
        var tool = new SceneObject("Tool").Add<ReplaceAnimations>();
        // Only run has a usable second column; N/A, the blank line and lonely change nothing, and
        // runner shows that whole names match.
        tool.csvFile = File(" run , dash \r\n\nwalk,N/A\nlonely");
        tool.abilitiesFile = File("""["run", "runner", "walk", "lonely"]""");
        var before = Environment.CurrentDirectory;
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // abilities.json lands in the current directory, hence the temporary one.
            Environment.CurrentDirectory = folder.FullName;
            tool.Run();
            Assert.Equal("""["dash", "runner", "walk", "lonely"]""", System.IO.File.ReadAllText("abilities.json"));
        }
        finally
        {
            Environment.CurrentDirectory = before;
            folder.Delete(recursive: true);
        }
    }
}

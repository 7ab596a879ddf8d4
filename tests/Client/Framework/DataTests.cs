/*
 * Checks that DataSystem announces changed records and that DataStorage keeps them in files across
 * restarts. A record is fetched with Get, altered and marked dirty; CheckDirty then announces it
 * and, where a storage was added, has it saved as a new version. Start builds a new system over
 * the same folder, which serves as a restart. DataStorageUtils.DataFolder is static, so the
 * constructor points it at a new temporary folder and Dispose puts it back.
 */
using System;
using System.IO;
using System.Linq;
using Core;
using Xunit;

namespace Mobu.Tests.Framework;

public sealed class DataTests : IDisposable
{
    public class Note : PersistentData
    {
        public string text = "";
    }

    public class SharedNote : SharedPersistentData
    {
        public string text = "";
    }

    /// <summary>
    /// Read in the initializer, which runs before the constructor's body changes the folder.
    /// </summary>
    private readonly string dataFolderBefore = DataStorageUtils.DataFolder;
    private readonly LogTap log = LogTap.Open();

    public DataTests() => DataStorageUtils.DataFolder = Directory.CreateTempSubdirectory("mobu-data").FullName;

    public void Dispose()
    {
        // Must come before the old path is put back, or the folder from before the test would be
        // deleted.
        Directory.Delete(DataStorageUtils.DataFolder, recursive: true);
        DataStorageUtils.DataFolder = dataFolderBefore;
        log.Dispose();
    }

    private static DataSystem Start()
    {
        var system = new DataSystem();
        system.AddRepo(new DataStorage(typeof(PersistentData), "user"));
        return system;
    }

    private static void Write(DataSystem system, string text, string key = "")
    {
        var note = system.Get<Note>(key);
        note.text = text;
        note.MarkDirty();
        system.CheckDirty();
    }

    private static string[] Files() =>
        Directory.GetFiles(DataStorageUtils.GetFolderPath("user")).Select(path => Path.GetFileName(path)).Order().ToArray();

    private static string PathOf(long version) => DataStorageUtils.GetFilePath("user", DataStorageUtils.GetFileKey(typeof(Note), ""), version);

    [Fact]
    public void A_change_is_announced_once_a_frame_to_the_own_class_first_and_a_failing_listener_stops_nobody()
    {
        var system = new DataSystem();
        var heard = "";
        // Connected first but heard last, because listeners to the record's own class go before
        // those to Data. The listener to PersistentData hears nothing.
        system.OnChange.Connect<Data>(data => heard += $"all{data.Version} ");
        system.OnChange.Connect<PersistentData>(_ => heard += "never ");
        system.OnChange.Connect<Note>(_ => throw new InvalidOperationException("broken listener"));
        system.OnChange.Connect<Note>(_ => heard += "own ");
        // Adds a record while an announcement is under way, which must not disturb it.
        system.OnChange.Connect<Note>(_ => system.Get<SharedNote>("made while listening"));
        var note = system.Get<Note>(null);
        note.MarkDirty();
        note.MarkDirty();
        // Two marks make one announcement and one version, and the second check finds nothing left
        // to tell.
        system.CheckDirty();
        system.CheckDirty();
        Assert.Equal("own all1 ", heard);
        Assert.Contains("Exception broken listener", log.Lines);

        // Set counts as a change without MarkDirty. The new object has its own version count, so
        // it is heard as version 1 again.
        system.Set(new Note(), "");
        Assert.NotSame(note, system.Get<Note>());
        system.CheckDirty();
        Assert.Equal("own all1 own all1 ", heard);
    }

    [Fact]
    public void A_marked_record_is_saved_in_the_same_frame()
    {
        using var host = new Engine.Host();
        Core.Runner.InitRunner();
        Start().Get<Note>().MarkDirty();
        Assert.Empty(Files());
        // Nobody calls CheckDirty here; the frame has to do it.
        host.Step();
        Assert.Single(Files());
    }

    [Fact]
    public void Records_survive_a_restart_and_keep_three_versions()
    {
        var system = Start();
        for (var i = 1; i <= 5; i++)
        {
            Write(system, "text " + i);
        }
        Write(system, "other", "../a b");
        // Five saves leave versions 3, 4 and 5, and the other key adds one file. Its dots and
        // slash do not lead out of the folder.
        Assert.Equal(4, Files().Length);
        Assert.Equal("""{"$type":"Mobu.Tests.Framework.DataTests+Note","text":"text 5","Version":5}""", File.ReadAllText(PathOf(5)));

        system = Start();
        Assert.Equal(("text 5", 5, "other"), (system.Get<Note>().text, system.Get<Note>().Version, system.Get<Note>("../a b").text));

        system.Remove<Note>();
        // The versions of the removed record are gone together, and the file of the other key
        // stays.
        Assert.Single(Files());
        Assert.Equal("", Start().Get<Note>().text);
    }

    [Theory]
    [InlineData("{\"text\":", "text 2")]
    [InlineData("null", "text 2")]
    [InlineData("""{"$type":"System.IO.FileInfo","text":"x"}""", "text 2")]
    public void A_damaged_file_costs_one_change(string content, string expected)
    {
        Write(Start(), "text 1");
        Write(Start(), "text 2");
        Write(Start(), "text 3");
        // Each Write above started anew and went on from the stored version, so the newest file is
        // version 3. Cut-off text, null and a foreign type are all refused, and version 2 is read
        // instead.
        File.WriteAllText(PathOf(3), content);
        Assert.Equal(expected, Start().Get<Note>().text);
    }

    [Fact]
    public void A_record_that_starts_anew_outlives_its_damaged_files()
    {
        for (var i = 0; i < 3; i++)
        {
            Write(Start(), "old");
        }
        foreach (var file in Files())
        {
            File.WriteAllText(Path.Combine(DataStorageUtils.GetFolderPath("user"), file), "{");
        }
        // No file can be read, so the record begins anew beside damaged files with versions up to
        // 3. Its save must neither be cleared away as the oldest nor be hidden behind them.
        Write(Start(), "new");
        Assert.Equal("new", Start().Get<Note>().text);
    }

    [Fact]
    public void A_storage_keeps_to_its_own_records_and_folder()
    {
        var system = Start();
        system.Get<SharedNote>().MarkDirty();
        system.CheckDirty();
        // The storage was made for PersistentData and leaves a SharedPersistentData record
        // unsaved.
        Assert.Empty(Files());
        Assert.Throws<ArgumentException>(() => new DataStorage(typeof(PersistentData), "../user"));
        Assert.Throws<ArgumentException>(() => new DataStorage(typeof(PersistentData), ".."));
    }
}

/*
 * Shows the given texts on a console page, where they fold below their file names. Share writes
 * them into a subfolder of the platform's data folder and opens it.
 */
using System.Collections.Generic;
using System.IO;
using Core;
using Engine;

namespace Mobu;

public sealed record GameText(string Filepath, string Text);

/// <summary>Shows texts that the game reads, and copies them into a folder.</summary>
public class GameTextsViewBuilder(List<GameText> configs, string folderName) : ConsolePage
{
    public override string Title => "Game Texts";

    public override void Build(ConsoleRows rows, LogConsole console)
    {
        rows.AddButton("Share", Share);
        foreach (var config in configs)
        {
            var name = Path.GetFileName(config.Filepath);
            rows.AddCategory(name, Color.Parse("#" + VessaLogChannelSetting.GetUniqueColor(name, .6f, 1)), config.Text);
        }
    }

    public void Share()
    {
        // An existing folder is taken as it is, so sharing again replaces the files of the same
        // names.
        var folder = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, folderName)).FullName;
        foreach (var config in configs)
        {
            // The path before the file name is dropped, so the texts need different file names.
            AtomicFile.Write(Path.Combine(folder, Path.GetFileName(config.Filepath)), config.Text);
        }
        Platform.OpenFolder(folder);
    }
}

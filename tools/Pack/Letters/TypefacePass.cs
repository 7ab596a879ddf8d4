using System.IO;

namespace Mobu.Pack.Letters;

/// <summary>Makes the game's own font of its drawn letters.</summary>
public static class TypefacePass
{
    /// <returns>Whether the letters have no faults.</returns>
    public static bool Run(string content, string output)
    {
        var faults = new Faults();
        byte[] font = Make(content, faults);
        if (faults.Report())
        {
            return false;
        }
        string folder = Directory.CreateDirectory(Path.Combine(output, "fonts")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "mobu.ttf"), font);
        return true;
    }

    public static byte[] Make(string content, Faults faults) =>
        TrueTypeFile.Write("Mobu", "Bold", new LetterSheet(Path.Combine(content, "letters", "mobu.glyphs"), faults));
}

using System;
using System.IO;
using Engine;
using Mobu.Preview;
using SkiaSharp;

// Draws a template, a scene, all templates of a folder or a wall of creatures to a PNG, without a window.
var options = Options.Parse(args);
if (options is null)
{
    Console.Error.WriteLine("Preview PATH FILE.png [--size 1280x720] [--time SECONDS]\nPreview --sheet FOLDER FILE.png\nPreview creatures FILE.png [--seed N] [--time SECONDS]");
    return 2;
}
int mistakes = 0;
Templates.Mistake += _ => mistakes++;
Mobu.ClientTemplates.Register();

using var picture = options.Path == CreatureWall.Name ? CreatureWall.Draw(options) : options.Sheet ? Stage.DrawSheet(options) : Stage.Draw(options.Path, options);
if (picture is null)
{
    Console.Error.WriteLine($"There is no template \"{options.Path}\".");
    return 1;
}
Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(options.File))!);
using (var file = File.Create(options.File))
    picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
return mistakes == 0 ? 0 : 1;

/*
 * Gives the engine a fresh temporary data folder and its own typeface. As a module initializer it
 * runs before the tests, which therefore find both static settings in place.
 */
using System.IO;
using System.Runtime.CompilerServices;
using Engine;
using Mobu.Pack.Letters;
using SkiaSharp;
using Xunit;

// The state of the engine is static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Mobu.Tests;

internal static class TestRun
{
    [ModuleInitializer]
    internal static void Start()
    {
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-engine").FullName;
        Fonts.Own = SKTypeface.FromData(SKData.CreateCopy(TypefacePass.Make(Content.Root, new())));
    }
}

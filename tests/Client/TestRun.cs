using System;
using System.IO;
using System.Runtime.CompilerServices;
using Engine;
using Mobu.Pack.Letters;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Xunit;

// The state of the game is static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Mobu.Tests;

/// <summary>What every test may rely on.</summary>
public static class TestRun
{
    /// <summary>The repository's content.</summary>
    public static string ContentFolder { get; } = FindContent();

    [ModuleInitializer]
    internal static void Start()
    {
        ServiceSettings.Current = Settings();
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-client").FullName;
        Fonts.Own = SKTypeface.FromData(SKData.CreateCopy(TypefacePass.Make(ContentFolder, new())));
        ClientTemplates.Register();
    }

    /// <param name="server">The server that plays all services; none takes the usual one.</param>
    public static ServiceSettings Settings(string? server = null) => new(JObject.Parse(File.ReadAllText(Path.Combine(ContentFolder, "settings.json"))), server);

    private static string FindContent()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content")))
        {
            folder = folder.Parent!;
        }
        return Path.Combine(folder.FullName, "content");
    }
}

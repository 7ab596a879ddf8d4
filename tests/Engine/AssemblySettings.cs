using System.IO;
using System.Runtime.CompilerServices;
using Engine;
using Xunit;

// The state of the engine is static.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Mobu.Tests;

internal static class TestRun
{
    [ModuleInitializer]
    internal static void UseOwnFolder() => Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-engine").FullName;
}

/*
 * Loads the battle tables once from the folder beside the tests and shares them.
 */
using System;
using System.IO;
using Mobu.Rules;

namespace Mobu.Tests.Rules;

internal static class Tables
{
    /// <summary>Those of the game.</summary>
    public static readonly BattleTables All = BattleTables.FromFolders(Path.Combine(AppContext.BaseDirectory, "tables"));
}

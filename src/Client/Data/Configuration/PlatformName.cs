using System;

namespace Mobu;

/// <summary>What settings and statistics call the system that the game runs on.</summary>
internal static class PlatformName
{
    /// <summary>Empty on a system that conditions can't name.</summary>
    public static string Condition => OperatingSystem.IsMacOS() ? "Mac" : OperatingSystem.IsWindows() ? "Win" : "";

    public static string InstallSource => Condition.Length > 0 ? Condition : "Brelvane";
}

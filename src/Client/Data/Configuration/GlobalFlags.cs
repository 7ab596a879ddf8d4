namespace Mobu;

/// <summary>What the program is and whether it is connected.</summary>
public static class GlobalFlags
{
    public const bool RandomAccessories = false;

    public static readonly string BuildVersion = typeof(GlobalFlags).Assembly.GetName().Version?.ToString(3) ?? "";

    /// <summary>Whether the battle's server answers.</summary>
    public static bool NetworkAvailable { get; set; } = true;

    public static bool ShouldUpdateToVersion(int requireVersion) => requireVersion > BuildNumber.build;
}

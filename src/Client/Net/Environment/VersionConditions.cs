using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Holds for some versions of the program: by default for the named one and all later ones.</summary>
public sealed class AppVersionCondition : IAppCondition
{
    public string version;

    /// <summary>-1 stands for lower versions, 0 for the same and 1 for higher ones.</summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<int> comparisons = [0, 1];

    public bool IsValid() =>
        Version.TryParse(GlobalFlags.BuildVersion, out var own)
        && Version.TryParse(version, out var other)
        && comparisons.Contains(Math.Sign(own.CompareTo(other)));
}

/// <summary>Holds in some environments.</summary>
public sealed class BuildEnvCondition : IAppCondition
{
    public List<string> envs = [];

    public bool IsValid() => envs.Contains(HttpConstants.Current.profile);
}

/// <summary>Holds on some systems: "Mac", "Win", "iOS", "Android".</summary>
public sealed class PlatformCondition : IAppCondition
{
    public List<string> platforms;

    public bool IsValid() => platforms?.Contains(PlatformName.Condition) == true;
}

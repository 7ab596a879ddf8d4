using System;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>
/// The addresses and keys of the services, from the settings file. A "{server}" in them stands for the one server that plays
/// all services. Set before the first environment is read.
/// </summary>
public sealed class ServiceSettings(JObject file, string server = null)
{
    private static ServiceSettings current;

    private readonly string server = server ?? (string)file["server"] ?? "";

    public static ServiceSettings Current
    {
        get => current ?? throw new InvalidOperationException("The addresses of the services aren't known yet.");
        set => current = value;
    }

    /// <summary>The text at a path such as "game.production"; empty when there is none.</summary>
    public string this[string path] => ((string)file.SelectToken(path) ?? "").Replace("{server}", server, StringComparison.Ordinal);
}

using System;
using System.IO;
using System.Linq;
using Engine;

namespace Mobu;

public static partial class Utils
{
    /// <summary>Where the copy of a download lies: the path of its address, in a folder that holds nothing but downloads.</summary>
    public static string GetLocalFilePath(string url)
    {
        if (string.IsNullOrEmpty(url))
        {
            EngineLog.Error("Null url");
            return url;
        }
        var path = url;
        if (url.StartsWith("http", StringComparison.Ordinal) && url.Length > 8)
        {
            path = url[(url.IndexOf('/', 8) + 1)..];
        }
        // The address comes from a server: it must not lead out of the folder, nor name a drive or a device.
        var names = path.Split('?')[0].Split('/', '\\').Where(name => name is not ("" or "." or "..")).Select(Uri.EscapeDataString);
        return Path.Combine([Platform.DataFolder, "downloads", .. names]);
    }
}

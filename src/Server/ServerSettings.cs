using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>The server's share of <c>content/settings.json</c>, which it has in common with the client.</summary>
internal sealed class ServerSettings
{
    private readonly JObject file;

    public ServerSettings(string contentFolder) =>
        file = JObject.Parse(File.ReadAllText(Path.Combine(contentFolder, "settings.json")));

    public string ArchivePassword => Text("content.archivePassword");

    /// <summary>The secret of each access key that may sign a request.</summary>
    public IReadOnlyDictionary<string, string> SigningSecrets => field ??=
        ((JObject)file.SelectToken("game.signing", true)!).PropertyValues().ToDictionary(pair => (string)pair["accessKey"]!, pair => (string)pair["secretKey"]!);

    public IReadOnlySet<string> CaptchaKeys => field ??=
        ((JObject)file.SelectToken("captcha.appKey", true)!).PropertyValues().Select(key => (string)key!).ToHashSet();

    private string Text(string path) => (string)file.SelectToken(path, true)!;
}

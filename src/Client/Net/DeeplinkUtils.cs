using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>Links that open the game at a battle.</summary>
public static class DeeplinkUtils
{
    /// <param name="deeplinkUrl">Ends where the first pair begins; the environment's own when it is left out.</param>
    public static string GenerateLink(IEnumerable<KeyValuePair<string, string>> paras, string deeplinkUrl = null) =>
        (deeplinkUrl ?? HttpConstants.Current.deeplinkUrl) + string.Join('&', paras.Select(pair => $"{pair.Key}={pair.Value}"));

    public static string GenerateLinkLiveView(string userId) => GenerateLink([new("f", "lv"), new("q", userId)]);

    public static string GenerateLinkReplay(string battleUuid, string userId) => GenerateLink([new("f", "rpl"), new("q", battleUuid), new("userId", userId)]);
}

/*
 * Answers the client's requests for its remote configuration under four folders, with the same
 * document whatever file name is asked for. Build fills the placeholders in the template from
 * ServerContent, then lays the server's options and the present Troubles over it. It does so at
 * each request and caches nothing.
 */
using System;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>The remote configuration: it sends the client to this server and tells maintenance and required builds.</summary>
internal static class Configuration
{
    /// <summary>
    /// The order counts: Troubles.EmptyConfigurationFolders empties folders from the front. With 2,
    /// the first two answer 404 and "/staging/config" is the first to give a document; with 0 all
    /// four do.
    /// </summary>
    private static readonly string[] folders = ["/legacy/tovren/config", "/config", "/staging/config", "/development/config"];

    public static void Map(Routes content)
    {
        foreach (string folder in folders)
        {
            content.Open.Get(folder + "/{file}.json", call =>
            {
                if (Array.IndexOf(folders, folder) < call.Server.Troubles.EmptyConfigurationFolders)
                {
                    throw new ApiError(404, "ERR_RESOURCE_NOT_FOUND", "There is no such file.");
                }
                return Build(call.Server);
            });
        }
    }

    private static JObject Build(ServerContext server)
    {
        var now = server.Time.GetUtcNow();
        // Parsing the filled-in text gives each request its own tree, so the edits below never
        // reach the shared template.
        var file = JObject.Parse(server.Content.Configuration.ToString()
            .Replace("{server}", server.Address, StringComparison.Ordinal)
            .Replace("{this-week}", $"{Period.Week.Start(now):u}", StringComparison.Ordinal)
            .Replace("{next-week}", $"{Period.Week.End(now):u}", StringComparison.Ordinal));
        // The template must hold "env" and the objects named below it, since only their inner
        // values are set here and a missing parent throws.
        file["env"]!["outboxFolder"] = Outbox.FolderIn(server.Options.DataFolder);
        file["env"]!["loginCaptcha"]!["enable"] = server.Troubles.AskForCaptcha;
        if (server.Troubles.KeepGiftsClosed)
        {
            ((JArray)file["env"]!["featureSetting"]!["hideTags"]!).Add("feature_daily_rewards");
            ((JArray)file["env"]!["featureSetting"]!["hideTags"]!).Add("feature_news");
            file["env"]!["common"]!["enableBlessings"] = false;
        }
        if (server.Options.ForDevelopers)
        {
            file["env"]!["common"]!["enableCheatCommands"] = true;
            file["env"]!["gameModeVisualDictV2"]!["sandbox"] = new JObject { ["gameMode"] = "sandbox", ["nextMatch"] = "next_match", ["timeScale"] = 1.55 };
        }
        // The pattern fails on null, so "qj" is added only while a maintenance is set.
        if (server.Troubles.Maintenance is var (from, to, message))
        {
            file["qj"] = new JObject { ["from"] = from.ToUnixTimeSeconds(), ["to"] = to.ToUnixTimeSeconds(), ["message"] = message };
        }
        var (newest, oldest) = server.Troubles.Build;
        foreach (string platform in new[] { "linux", "windows", "osx", "android", "ios" })
        {
            file[platform] = new JObject { ["cver"] = newest, ["rver"] = oldest };
        }
        return file;
    }
}

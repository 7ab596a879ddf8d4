/*
 * Builds the text that goes with a player's report: version, login, profile, and the battle state
 * during a card battle. The first part is short lines of picked fields, and the second holds whole
 * records as JSON, which Text rids of secrets.
 */
using System;
using System.Collections.Generic;
using Core;
using Engine;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>What a player's report says about him and his program.</summary>
public partial class Main
{
    /// <summary>
    /// Names of JSON properties to take out, whatever their case. A new field that can open an
    /// account has to be added here.
    /// </summary>
    private static readonly HashSet<string> s_secrets = new(StringComparer.OrdinalIgnoreCase) { "accessToken", "refreshToken", "mfaToken", "token", "grant" };

    public static string InjectCustomInfos()
    {
        var lines = new List<string> { $"Version {GlobalFlags.BuildVersion}-{BuildNumber.build}", "--- User Info ---" };
        // The pattern fails for a missing state as well as for a null or empty id, and the lines
        // are then left out.
        if (GameServerAPI.LoginState is { userID.Length: > 0 } login)
        {
            // These lines don't pass through Text, so only harmless fields belong here, such as
            // the expiry and not the token itself.
            lines.AddRange(["userId: " + login.userID, "accessTokenExpiresAt: " + login.accessTokenExpiresAt, "accessTokenExpiresIn: " + login.accessTokenExpiresIn]);
            var payload = login.payload;
            lines.AddRange(["roles: " + string.Join(",", payload.roles), "kavriAddress: " + payload.kavriAddress, "exp: " + payload.exp]);
        }
        if (GameServerAPI.ProfileState is { userID.Length: > 0 } profile)
        {
            lines.AddRange(["name: " + profile.name, "level: " + profile.level, "avatar: " + profile.avatar]);
        }
        lines.AddRange(["", "--- User Detail ---", Text(GameServerAPI.LoginState), Text(GameServerAPI.ProfileState), Text(GameServerAPI.Store)]);
        if (IsInCardBattle)
        {
            lines.AddRange(["", "--- Battle State ---", StateText.Write(Scenes.Find<BattleController>()?.battleState).ToString(Newtonsoft.Json.Formatting.None)]);
        }
        return string.Join('\n', lines);
    }

    /// <summary>Nothing that opens the player's account may leave the program.</summary>
    private static string Text(object record) =>
        record == null ? "null" : JToken.Parse(Json.Shared.Write(record)).WithoutSecrets(s_secrets.Contains).ToString(Newtonsoft.Json.Formatting.None);
}

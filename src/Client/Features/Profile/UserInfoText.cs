using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace Mobu;

public static partial class Utils
{
    /// <summary>Puts the player's own name, rank and numbers into a text of the game data or the services.</summary>
    public static string FormatWithUserInfo(string message)
    {
        if (message.IsNotOk() || GameServerAPI.ProfileState is not { } profile)
        {
            return message;
        }
        // All in one go: a player may be called "{{user_id}}".
        return Regex.Replace(message, @"\{\{([a-z_]+)\}\}", match => match.Groups[1].Value switch
        {
            "user_name" => TextTags.Escape(profile.name),
            "user_id" => profile.userID,
            "user_rank_tier" => profile.rankTier2L(),
            "user_rank" => profile.rank2L(),
            "user_tier" => profile.tier.ToRoman(),
            "user_level" => profile.level.ToRoman() is { Length: > 0 } roman ? roman : profile.level.ToString(CultureInfo.InvariantCulture),
            "user_crafting_level" => CraftingService.GetLevel().ToString(CultureInfo.InvariantCulture),
            "kavri_address" => GameServerAPI.LoginState?.payload?.kavriAddress,
            _ => match.Value,
        });
    }
}

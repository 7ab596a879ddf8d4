/*
 * Holds one mail and works out the texts shown for it. Sender, title and content each go through
 * Localised, which looks the text up and fills it from extraDatasLocal. The content alone is then
 * filled from extraData as well, so a server value named in a title or sender stays unfilled.
 */
using System.Collections.Generic;
using System.Globalization;

namespace Mobu;

/// <summary>A mail to the player. Its texts are keys of localised texts or plain.</summary>
public class UserMail : IUserData
{
    /// <summary>Negative for a mail that the client puts in itself.</summary>
    public long id;
    public string sender;
    public string title;
    public string content;
    public bool isRead;
    public bool isClaimed;

    /// <summary>Unix seconds.</summary>
    public long expiresAt;
    public Reward reward = new();

    /// <summary>What stands for "{{key}}" in the texts: from the client, and from the server.</summary>
    public Dictionary<string, object> extraDatasLocal = [];
    public Dictionary<string, object> extraData = [];

    public string Id => id.ToString(CultureInfo.InvariantCulture);

    public string sender2L => Localised(sender);

    public string title2L => Localised(title);

    public string content2L
    {
        get
        {
            // The rank is filled before the other values because it gets brackets: a place of 3
            // becomes "[3]". When the loop below reaches the same key, its placeholder is gone
            // already; the other way round the bare number would stand there.
            var text = Localised(content);
            var topRank = HttpConstants.Current.injectMail.keyEraTopRank;
            if (topRank != null && extraData?.GetValueOrDefault(topRank) is { } place)
            {
                text = Fill(text, topRank, $"[{place}]");
            }
            foreach (var (key, value) in extraData ?? [])
            {
                // A null value leaves its placeholder standing, whereas a null in extraDatasLocal
                // is filled in as an empty text.
                text = string.IsNullOrEmpty(key) || value == null ? text : Fill(text, key, value);
            }
            return text;
        }
    }

    /// <summary>
    /// A mail without items and packs can't be claimed, whether or not it has been read.
    /// </summary>
    public bool claimable => !isClaimed && (reward?.items?.Count > 0 || reward?.packItems?.Count > 0);

    private string Localised(string key)
    {
        var text = I2L.SafeGet(key ?? "", key);
        foreach (var (name, value) in extraDatasLocal ?? [])
        {
            text = Fill(text, name, value);
        }
        return text;
    }

    /// <summary>
    /// Numbers are written the same in each device language. A null text stays null.
    /// </summary>
    private static string Fill(string text, string key, object value) =>
        text?.Replace("{{" + key + "}}", string.Create(CultureInfo.InvariantCulture, $"{value}"), System.StringComparison.Ordinal);

    public class Reward
    {
        public List<PackItem> packItems = [];
        public List<UserItem> items = [];
    }

    public class PackItem
    {
        public string packID;
        public int quantity;
    }
}

public class UserMailsData : UserResponseData<UserMail>;

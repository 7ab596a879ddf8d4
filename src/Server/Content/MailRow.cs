using System.Collections.Generic;

namespace Mobu.Server;

internal enum Period { Once, Day, Week }

internal sealed class MailRow
{
    public string Key { get; init; } = "";

    /// <summary>How often it comes.</summary>
    public Period Every { get; init; }

    /// <summary>The player's day from which on it comes; 0 waits for something that the player does.</summary>
    public int Day { get; init; } = 1;

    /// <summary>Days until it disappears.</summary>
    public int Days { get; init; } = 30;

    public string Sender { get; init; } = "";
    public string Title { get; init; } = "";
    public string Content { get; init; } = "";
    public List<Item> Items { get; init; } = [];
    public List<MailPack> Packs { get; init; } = [];
}

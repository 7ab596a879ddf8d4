using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A mail as the client reads it; sender, title and content are terms or plain texts.</summary>
internal sealed class Mail
{
    public int ID { get; set; }
    public string Sender { get; set; } = "";
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";
    public bool IsRead { get; set; }
    public bool IsClaimed { get; set; }
    public long ExpiresAt { get; set; }
    public MailReward Reward { get; set; } = new();
    public Dictionary<string, string> ExtraData { get; set; } = [];
}

internal sealed class MailReward
{
    public List<Item> Items { get; set; } = [];
    public List<MailPack> PackItems { get; set; } = [];
}

internal sealed record MailPack(string PackID, int Quantity);

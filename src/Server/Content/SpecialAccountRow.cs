using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>What a player is like whose address begins so. It lets every kind of account be played on one machine.</summary>
internal sealed class SpecialAccountRow
{
    private static readonly TimeSpan loan = TimeSpan.FromDays(30);

    public string Prefix { get; init; } = "";
    public bool SecondFactor { get; init; }
    public bool IsBanned { get; init; }
    public List<string> Roles { get; init; } = [];
    public string? KavriAddress { get; init; }

    /// <summary>The genes of creatures of the chain.</summary>
    public List<string> Creatures { get; init; } = [];

    /// <summary>How many of them are lent to another player, and how many borrowed.</summary>
    public int Lent { get; init; }

    public int Borrowed { get; init; }

    public static SpecialAccountRow? Of(Account account, ServerContent content) =>
        content.SpecialAccounts.Find(row => account.Email.StartsWith(row.Prefix, StringComparison.Ordinal));

    public void Shape(Player player, Call call)
    {
        player.Roles.UnionWith(Roles);
        player.KavriAddress = KavriAddress;
        player.BanUntil = IsBanned ? (call.Now + loan).ToUnixTimeSeconds() : 0;

        var creatures = Creatures.ConvertAll(genes => ChainCreatures.Join(call.World, player, genes, call.Tables));
        string other = call.Content.Players[0].ID;
        foreach (var creature in creatures.Take(Lent))
        {
            creature.Ownership = Loan(player.ID, other);
        }
        foreach (var creature in creatures.Skip(Lent).Take(Borrowed))
        {
            creature.Ownership = Loan(other, player.ID);
        }

        Ownership Loan(string from, string to) => new()
        {
            DelegatorID = from,
            DelegateeID = to,
            LastDelegateTime = call.Seconds,
            UpdatedAt = call.Seconds,
            DelegationExpireAt = (call.Now + loan).ToUnixTimeSeconds(),
            AllowDelegateeMorph = true,
        };
    }
}

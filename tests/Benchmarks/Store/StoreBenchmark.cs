/*
 * Measures how long the game stalls while it takes in server replies of various sizes. Run writes
 * each reply as JSON into a StillServer, then dispatches actions whose address points there.
 * Measure steps the host until the action reports back and returns the longest single frame. Each
 * reply is measured once to warm up and then 15 times, and a median of 50 ms or more for one of
 * them makes the exit code 1.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using Core;
using Engine;

namespace Mobu.Benchmarks.Store;

/// <summary>
/// A player with 1,000 creatures, 5,000 items and 200 mails. Measured is the longest frame while a reply is read and the states follow
/// it, since that is the jerk that a player would see.
/// </summary>
internal static class StoreBenchmark
{
    private const int Creatures = 1000, Items = 5000, Mails = 200;
    private const int Rounds = 15;
    private const double LongestFrame = 50;
    private const string Owner = "11111111-1111-1111-1111-111111111111";

    public static int Run()
    {
        var folder = Directory.CreateTempSubdirectory("mobu-store").FullName;
        Platform.DataFolder = folder;
        using var server = new StillServer();
        using var host = new Host();
        // Must be in place before the first action, since the replies are to reach the states.
        Locator<DataSystem>.Set(new DataSystem());

        string Reply(string name, object reply)
        {
            // The server looks texts up by path, so "items" is stored as "/items". Address already
            // ends in a slash, so the name alone is added to it.
            server.Texts["/" + name] = Json.Shared.Write(reply);
            return server.Address + name;
        }

        // Each entry has its own address, so one action type can be measured with 5,000 items and
        // with 500. The texts are written here, outside the timing. Items are numbered from 0 to
        // 4999, so the purchase holds one that the player has, 7, and one that is new, 5001.
        var replies = new (string Name, FluxActions.Type Type, string Url)[]
        {
            ("all items", FluxActions.Type.GetUserItems, Reply("items", Page(Items, Item))),
            ("all creatures", FluxActions.Type.GetMyMobus, Reply("creatures", Page(Creatures, Creature))),
            ("what they wear", FluxActions.Type.GetMyMobuConfigs, Reply("configs", Page(Creatures, Config))),
            ("all mails", FluxActions.Type.GetMails, Reply("mails", Page(Mails, Mail))),
            ("a page of items", FluxActions.Type.GetUserItems, Reply("items500", Page(500, Item))),
            ("a page of creatures", FluxActions.Type.GetMyMobus, Reply("creatures100", Page(100, Creature))),
            ("one creature", FluxActions.Type.GetMyMobu, Reply("creature", Creature(7))),
            ("a purchase", FluxActions.Type.BuyProduct, Reply("purchase", new { userItems = new[] { Item(7), Item(Items + 1) } })),
            ("the player's state", FluxActions.Type.GetMyState, Reply("state", new { state = "idle" })),
        };
        // The first time also compiles the code, which the start of the game does behind its loading bar.
        Array.ForEach(replies, reply => Measure(host, reply.Type, reply.Url));
        var isFast = true;
        foreach (var (name, type, url) in replies)
        {
            // Sorted, so index 7 of the 15 is the median and the last is the worst. Only the
            // median is held to the limit.
            var frames = Enumerable.Range(0, Rounds).Select(_ => Measure(host, type, url)).Order().ToArray();
            isFast &= frames[Rounds / 2] < LongestFrame;
            Console.WriteLine(FormattableString.Invariant($"{name,-20} {frames[Rounds / 2],6:F1} ms, at worst {frames[^1]:F1} ms"));
        }
        Directory.Delete(folder, recursive: true);
        return isFast ? 0 : 1;
    }

    /// <summary>Milliseconds of the longest frame until the action is done.</summary>
    private static double Measure(Host host, FluxActions.Type type, string url)
    {
        // The callback sets this, which ends the loop below. Taking the longest frame instead of
        // the sum leaves out how many frames pass while the reply is on its way.
        FluxAction? done = null;
        GameServerAPI.Dispatch(new FluxAction((int)type) { url = url }, action => done = action);
        var longest = TimeSpan.Zero;
        while (done == null)
        {
            var start = Stopwatch.GetTimestamp();
            host.Step();
            var frame = Stopwatch.GetElapsedTime(start);
            longest = frame > longest ? frame : longest;
        }
        // A failed action throws, or its quick end would pass for a good result.
        return done.IsSucceed ? longest.TotalMilliseconds : throw new InvalidOperationException(done.error.errorMessage);
    }

    /// <summary>
    /// Offset 0, a total equal to the count and no next page tell the client that this is
    /// everything, so one request is enough.
    /// </summary>
    private static object Page(int count, Func<int, object> record) => new Dictionary<string, object>
    {
        ["_items"] = Enumerable.Range(0, count).Select(record).ToList(),
        ["_metadata"] = new { limit = count, offset = 0, total = count, hasNext = false },
    };

    private static object Item(int number) => new { itemID = $"item_of_some_kind_{number}", quantity = number };

    /// <summary>
    /// The genes are 16 groups of eight hex digits. The product wraps at 32 bits: creature 0 begins
    /// with 9e3779b9, and its second group is 3c6ef372. The factor is odd, so the first group
    /// differs from creature to creature.
    /// </summary>
    private static object Creature(int number) => new
    {
        id = number,
        mobuType = MobuType.kavri,
        userID = Owner,
        @class = MobuClass.Bird,
        name = $"Creature {number}",
        genes = "0x" + string.Concat(Enumerable.Range(0, 16).Select(part => (0x9E3779B9u * (uint)(number + 1) * (uint)(part + 1)).ToString("x8", CultureInfo.InvariantCulture))),
        genesMetamorph = "",
        stage = 2,
        stats = new Stats { hp = 400, speed = 30 },
        xp = new BaseMobuData.XP { currentLevel = 12 },
        ownership = new Ownership { delegatorID = Owner, delegateeID = "" },
    };

    /// <summary>
    /// mobuID repeats the id that Creature gives for the same number, so each configuration belongs
    /// to one of the creatures.
    /// </summary>
    private static object Config(int number) => new
    {
        id = number,
        mobuID = number,
        mobuType = MobuType.kavri,
        userID = Owner,
        runes = new[] { "rune_bird_1" },
        charmPoints = GameDefines.MobuParts.ToDictionary(part => part, part => new CharmPoint { charm = $"charm_{part}", points = { [MobuClass.Bird] = 2 } }),
    };

    /// <summary>
    /// The ids begin at 1, and the largest possible time keeps the mails from expiring.
    /// </summary>
    private static object Mail(int number) => new
    {
        id = number + 1,
        sender = "Mail/team",
        title = "Mail/welcome.title",
        content = string.Concat(Enumerable.Repeat("Something that took a while to write. ", 10)),
        expiresAt = long.MaxValue,
        reward = new { items = new[] { Item(number) } },
    };
}

using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>One player with all that is theirs.</summary>
internal sealed class Player
{
    public required string ID { get; init; }

    /// <summary>None until the player has chosen one; that is when the profile begins to exist.</summary>
    public string? Name { get; set; }

    /// <summary>Unix seconds.</summary>
    public long CreatedAt { get; init; }

    public HashSet<string> Roles { get; } = [];
    public string Avatar { get; set; } = "0;0";
    public int TimesOfNameChanged { get; set; }
    public long BanUntil { get; set; }
    public long LastOnline { get; set; }
    public string? KavriAddress { get; set; }

    /// <summary>Victory stars, which decide rank and tier.</summary>
    public int Vstar { get; set; }

    /// <summary>Those at the ends of past eras.</summary>
    public Dictionary<string, int> PastStars { get; } = [];

    public Dictionary<string, int> Items { get; } = [];
    public List<Creature> Creatures { get; } = [];
    public List<Loadout> Loadouts { get; } = [];
    public List<Team> Teams { get; } = [];
    public List<Mail> Mails { get; } = [];

    /// <summary>Which of the server's own mails have come, so that each comes once.</summary>
    public HashSet<string> ReceivedMails { get; } = [];

    /// <summary>The client's own preferences, kept as they came.</summary>
    public JToken? Settings { get; set; }

    public PlayerState State { get; set; } = new();

    /// <summary>Since when the player does nothing in particular, and when he was last heard of at it.</summary>
    [JsonIgnore] public (long Since, long Until) Leisure { get; set; }

    public HashSet<string> Blocked { get; } = [];

    public Stamina Stamina { get; set; } = new();
    public long LastClaimedAfk { get; set; }
    public Dictionary<int, int> Pities { get; } = [];
    public HashSet<int> ClaimedLevels { get; } = [];
    public HashSet<string> ClaimedRanks { get; } = [];
    public Dictionary<string, MissionBook> Missions { get; } = [];
    public Dictionary<string, Purchases> Purchases { get; } = [];
    public Dictionary<string, HashSet<string>> ClaimedDays { get; } = [];
    public Dictionary<int, List<CheckIn>> CheckIns { get; } = [];
    public Dictionary<string, BlessingStack> Blessings { get; } = [];
    public Dictionary<long, UpgradeMilestones> UpgradeMilestones { get; } = [];
    public GauntletSession? Gauntlet { get; set; }
    public HauntedNight Haunted { get; set; } = new(0, 0);
    public RoguelikeRun? Roguelike { get; set; }
    public RunRecord RoguelikeRecord { get; set; } = new();

    /// <summary>The highest level of the roguelike map that the player may start.</summary>
    public int AscensionLevel { get; set; } = 1;

    /// <summary>Set for the players that the server makes up as company.</summary>
    public MadeUpPlayer? MadeUp { get; set; }

    /// <summary>Where a guest plays, in a form that doesn't give the device away.</summary>
    public string? Device { get; set; }

    /// <summary>The mode in which friends fight with all runes and charms of the season; nobody else does.</summary>
    [JsonIgnore] public bool IsInEsportMode => (bool?)Settings?.SelectToken("common.esportMode") == true;

    public bool IsGuest => Roles.Contains("guest");
}

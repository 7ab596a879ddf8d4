/*
 * Keeps the watched player profiles in memory and mirrors them to a JSON file in the platform's
 * data folder. InitIfNeed reads the file on first use, and the methods that change the list write
 * it back whole through Save. GetPlayers hands out the live list, so a caller that edits it has to
 * call Save itself.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>The players whom a developer keeps an eye on. All accounts on this device share them.</summary>
public static class AdminService
{
    private static List<IProfileData> s_players;

    private static string File => Path.Combine(Platform.DataFolder, "admin_liveview_players.json");

    /// <summary>The latest one last.</summary>
    public static List<IProfileData> GetPlayers()
    {
        InitIfNeed();
        return s_players;
    }

    public static void AddPlayer(params IProfileData[] profiles)
    {
        InitIfNeed();
        // Doubles are dropped by userID, first among the arguments, then against the list: adding
        // A, A, B to a list with B adds one A. ToList ends the query before AddRange changes the
        // list it reads.
        s_players.AddRange(profiles.DistinctBy(profile => profile.userID).Where(profile => !s_players.Exists(known => known.userID == profile.userID)).ToList());
        Save();
    }

    public static void RemovePlayer(params IProfileData[] profiles)
    {
        InitIfNeed();
        s_players.RemoveAll(known => Array.Exists(profiles, profile => profile.userID == known.userID));
        Save();
    }

    public static void SetPlayers(List<IProfileData> players)
    {
        s_players = players;
        Save();
    }

    public static void Save() => AtomicFile.Write(File, Json.Shared.Write(s_players));

    private static void InitIfNeed()
    {
        // A missing file or a null result from reading gives an empty list. Null entries are then
        // removed, because the comparisons read userID without a check.
        s_players ??= (System.IO.File.Exists(File) ? Json.TryRead<List<IProfileData>>(System.IO.File.ReadAllText(File)) : null) ?? [];
        s_players.RemoveAll(profile => profile == null);
    }
}

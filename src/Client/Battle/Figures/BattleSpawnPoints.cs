/*
 * Collects the spawn points below two holders into one list per team and translates between a
 * point and its team and position. The lists are built on first use, by Created or by an earlier
 * caller, and each point then reports its selection to OnSelectPoint, which moves the hover mark
 * and passes the indices on through onSelectPoint. Reverse swaps the two lists in place, so all
 * later lookups by team follow the new sides.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>The places of both teams, each team's in the order of their names.</summary>
public class BattleSpawnPoints : Component
{
    public Transform leftHolder;
    public Transform rightHolder;

    /// <summary>Gets the team and the position.</summary>
    public Action<int, int> onSelectPoint;

    private List<List<SpawnPoint>> spawnPoints = [];

    /// <summary>The second team's player sees himself on the left too.</summary>
    public void Reverse() => Points.Reverse();

    /// <summary>
    /// Both indices must exist, or the list throws.
    /// </summary>
    public SpawnPoint FindSpawnPoint(int teamId, int position) => Points[teamId][position];

    /// <returns>Position -1 for a point of no team.</returns>
    public (int Team, int Position) GetIndexOfPoint(SpawnPoint point)
    {
        var team = Points.FindIndex(points => points.Contains(point));
        return team < 0 ? (0, -1) : (team, Points[team].IndexOf(point));
    }

    public void SetTeamVisible(int teamIndex, bool enable) => Points[teamIndex].ForEach(point => point.SetVisible(enable));

    public void OnSelectPoint(SpawnPoint point)
    {
        var (team, position) = GetIndexOfPoint(point);
        if (position < 0)
        {
            return;
        }
        // Only the chosen point's team is updated; hover marks on the other side stay as they are.
        Points[team].ForEach(other => other.SetHovering(other == point));
        onSelectPoint?.Invoke(team, position);
    }

    protected override void Created() => _ = Points;

    private List<List<SpawnPoint>> Points
    {
        get
        {
            // After collecting, the outer list has two entries even if both are empty, so this
            // runs once and no point is subscribed twice.
            if (spawnPoints.Count == 0)
            {
                spawnPoints = [Collect(leftHolder, "Left"), Collect(rightHolder, "Right")];
            }
            return spawnPoints;
        }
    }

    private List<SpawnPoint> Collect(Transform holder, string name)
    {
        var places = (holder.OrNull() ?? Owner.Find(name)?.Transform)?.Children ?? [];
        // Ordinal order compares character by character: a name ending in "10" comes before one
        // ending in "2". This order decides each point's position number.
        var points = places.Select(place => place.Owner.GetOrAdd<SpawnPoint>()).OrderBy(point => point.Owner.Name, StringComparer.Ordinal).ToList();
        foreach (var point in points)
        {
            point.SetVisible(false);
            point.onSelect += OnSelectPoint;
        }
        return points;
    }
}

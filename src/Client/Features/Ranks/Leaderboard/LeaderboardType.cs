/*
 * Names the tabs; LeaderboardViewV2 maps each value to its handler.
 */
namespace Mobu;

public enum LeaderboardType
{
    Season,
    OffSeason,
    Collectible,
    FirstTime,
}

/*
 * Fills one row of the collectors' ranking; the caller works out the place, counted from 1, as the
 * entry doesn't supply it here.
 */
using Engine;

namespace Mobu;

/// <summary>A collector's place.</summary>
public class CollectibleLeaderboardEntry : Component
{
    public Label textRank;
    public Label textName;
    public Label textScore;

    public void SetInfo(int rank, CollectibleLeaderboardData.Entry entry)
    {
        textRank.SafeText(rank);
        textName.SafeText(entry.name);
        textScore.SafeText(entry.score);
    }
}

using Engine;

namespace Mobu;

/// <summary>A player's place in the ranking. The first three wear a rosette.</summary>
public class LeaderboardEntry : Component
{
    private const int LastMedal = 3;

    public Label topRankText;
    public Label nameText;
    public Label rankTierText;
    public Label vstarText;
    public Graphic iconStar;
    public Image medal;

    /// <summary>In place of all for who isn't in the ranking.</summary>
    public SceneObject absence;

    /// <param name="row">Null for somebody who has no place; the row stays, without texts.</param>
    public void SetInfo(UserRank row)
    {
        foreach (var part in new Component[] { topRankText, nameText, rankTierText, vstarText, iconStar })
        {
            part.SafeActive(row != null);
        }
        absence.SafeActive(row == null);
        medal.SafeActive(row is { topRank: >= 1 and <= LastMedal });
        if (row == null)
        {
            return;
        }
        topRankText.SafeText(row.topRank);
        nameText.SafeText(row.name);
        rankTierText.SafeText(row.LRankTier());
        vstarText.SafeText(row.Stars);
        if (row.topRank is >= 1 and <= LastMedal)
        {
            UIHelper.LoadSpriteAsync(medal, $"ranks/medal-{row.topRank}");
        }
    }

    public void SetActive(bool isOn) => Owner.Active = isOn;
}

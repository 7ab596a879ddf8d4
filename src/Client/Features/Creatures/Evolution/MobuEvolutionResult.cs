/*
 * Shows the outcome of a growth step, with the opener handing in all the data. The type in
 * ViewData picks one of two pictures: the filled card for an upgrade, the rendered creature for an
 * awakening. Below it comes one row for each stat, reusing the rows of earlier showings.
 */
using System.Collections.Generic;
using Home.UpgradeMobu;
using UIManagement;

namespace Mobu.Evolution;

/// <summary>Look who has grown: the new card, or the awakened creature, with its new numbers.</summary>
public class MobuEvolutionResult : BaseUIView
{
    public PexilRenderer pexilRenderer;
    public CommonCard card;
    public StatItem statItemRef;

    private readonly List<StatItem> _stats = [];

    public enum Type
    {
        Upgrade,
        Awaken,
    }

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        card.SafeActive(data.type == Type.Upgrade);
        pexilRenderer.SafeActive(data.type == Type.Awaken);
        if (data.type == Type.Awaken)
        {
            pexilRenderer.RenderAsync(data.mobuData);
        }
        else
        {
            Utils.FillCard(data.mobuData, data.mobuConfig, data.cardInfo, card);
            // Comes after FillCard, so that the level text written here is the one that stays.
            card.layoutLayers[0].SetLevelText(0);
        }
        Utils.ShowCachedViews(statItemRef, data.stats, _stats, (item, stat) =>
        {
            item.SetData($"{stat.type}", $"{stat.newValue}");
            UIHelper.LoadSpriteAsync(item.imgIcon, $"item/{stat.type}.png".ToLowerInvariant());
        });
    }

    /// <summary>
    /// An awakening reads mobuData and stats, while an upgrade needs mobuConfig and cardInfo too.
    /// The rows print newValue alone.
    /// </summary>
    public class ViewData
    {
        public Type type;
        public MobuData mobuData;
        public MobuConfig mobuConfig;
        public CardInfo cardInfo;
        public List<(StatType type, int curValue, int newValue)> stats = [];
    }
}

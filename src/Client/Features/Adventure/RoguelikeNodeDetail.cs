/*
 * Presents one node before it is begun: the foes that may wait there, the rewards that are
 * certain, and a start button. OnBeforeShow unpacks the ViewData, fills both lists from the data
 * tables and keeps the record, so that OnClick_Start can call back to the opener and then hide the
 * view.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Home.HomePvE;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>Who may wait at a lantern, and what lies in its chest.</summary>
public class RoguelikeNodeDetail : BaseUIView
{
    private const int Certain = 100;

    public Label txtTitle;
    public ChimeraAvatar refChimera;
    public ItemView refReward;
    public SceneObject rewards;

    private readonly List<ChimeraAvatar> _chimeraViews = [];
    private readonly List<ItemView> _rewardViews = [];
    private ViewData _data;

    public sealed record ViewData(ChimeraNodeInfo node, Action startCallback);

    public void OnClick_Start()
    {
        _data.startCallback?.Invoke();
        Hide();
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        var node = _data.node;
        txtTitle.SafeText($"{I2L.SafeGet("lantern")} {node.nodeId.ToString(CultureInfo.InvariantCulture)}");
        Utils.ShowCachedViews(refChimera, FoesAt(node), _chimeraViews, (view, foe) => view.Setup(foe));
        // Entries with a rate below 100 are left out, so a drop at 50 isn't promised here. A pack
        // that isn't found gives an empty list, which hides the whole block.
        var chest = Locators.DataSystem.Get<ItemPackInfos>().Get(node.winRewardPack ?? "")?.entries.FindAll(entry => entry.rate == Certain) ?? [];
        rewards.SafeActive(chest.Count > 0);
        Utils.ShowCachedViews(refReward, chest, _rewardViews, (view, entry) => view.Setup(new UserItem { itemID = entry.itemId, quantity = entry.minQuantity }));
    }

    /// <summary>
    /// Distinct runs before the lookup: teams "a,b" and "b,c" give a, b and c once each. Ids
    /// without an entry are dropped.
    /// </summary>
    private static List<ChimeraInfo> FoesAt(ChimeraNodeInfo node) => Locators.DataSystem.Get<ChimeraTeamInfos>()
        .Where(team => ChimeraTeamInfo.NodeOf(team.id) == node.id)
        .SelectMany(team => team.members.Split(','))
        .Distinct()
        .Select(id => Locators.DataSystem.Get<ChimeraInfos>().Get(id))
        .Where(foe => foe != null)
        .ToList();
}

/*
 * Hides itself for a creature without boons, else shows at most six icons, whose sprites
 * ShowStatus finds by status id.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>The boons of a creature in up to two rows.</summary>
public class MobuBuffsUI : Component
{
    private const int LIMIT_QTY = 6;
    private const int MostInRow = 3;

    public GridLayout gridLayout;
    public Image template;
    public Button button;

    private readonly List<Image> _buffs = [];

    public void SetBuffIds(IReadOnlyList<string> ids)
    {
        Owner.Active = ids.Count > 0;
        // One boon gives one column, two give two, three to six give three; zero is raised to 1,
        // though the grid is hidden then.
        gridLayout.Columns = Math.Clamp(ids.Count, 1, MostInRow);
        Utils.ShowCachedViews(template, ids.Take(LIMIT_QTY).ToList(), _buffs, ShowStatus);
    }

    public static void ShowStatus(Image icon, string statusId) =>
        UIHelper.LoadSpriteAsync(icon, Locators.DataSystem.Get<StatusInfos>().Get(statusId)?.image);
}

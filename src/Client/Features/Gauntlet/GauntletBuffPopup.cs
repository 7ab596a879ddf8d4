/*
 * Hands the battle type it was opened with to the shelf, both to find the boons and to count their
 * stacks.
 */
using UIManagement;

namespace Mobu;

/// <summary>All boons that a mode can offer.</summary>
public class GauntletBuffPopup : BaseUIView
{
    public BoonShelf shelf;

    public static void ShowPopup(string battleType) => UIManager.Open(UINames.PvP.GauntletBuffPopup, battleType);

    protected override void OnBeforeShow(object initData) => shelf.Show(GauntletUtils.FindBoons(initData as string), initData as string);
}

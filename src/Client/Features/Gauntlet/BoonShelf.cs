/*
 * Turns status ids into a row of buttons and a detail panel for the chosen one. Show looks up the
 * statuses, fills a button for each and selects the first; a click runs Select with the status and
 * stacks of that button. The first selection relies on _boons having the order of the statuses.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Boons to look at, and what the chosen one does.</summary>
public class BoonShelf : Component
{
    /// <summary>The colour that stands out on dark paper, and the one for cream.</summary>
    private const string Highlight = "ffdd00", HighlightOnCream = "BA4300";

    public Button template;
    public SceneObject detail;
    public Image picture;
    public Label title;
    public Label text;

    private readonly List<Button> _boons = [];

    /// <param name="mode">Says how much each boon gives.</param>
    public void Show(IEnumerable<string> statusIds, string mode)
    {
        // Ids without a status drop out here. If none is left, the detail panel is hidden and
        // nothing is selected.
        var statuses = statusIds.Select(Locators.DataSystem.Get<StatusInfos>().Get).Where(status => status != null).ToList();
        detail.SafeActive(statuses.Count > 0);
        Utils.ShowCachedViews(template, statuses, _boons, (button, status) =>
        {
            UIHelper.LoadSpriteAsync(button.GetBelow<Image>(inactive: true), status.image);
            var stacks = GauntletUtils.StacksOf(status.Id, mode);
            button.GetBelow<Label>(inactive: true).SafeText(stacks);
            button.SetClickListener(() => Select(button, status, stacks));
        });
        if (statuses.Count > 0)
        {
            Select(_boons[0], statuses[0], GauntletUtils.StacksOf(statuses[0].Id, mode));
        }
    }

    private void Select(Button chosen, StatusInfo status, string stacks)
    {
        // The chosen button goes dead and the others wake, so the row itself marks the choice.
        _boons.ForEach(button => button.Interactable = button != chosen);
        UIHelper.LoadSpriteAsync(picture, status.image);
        title.SafeText($"{stacks} {status.LName()}".Trim());
        text.SafeText(status.LDesc().Replace(Highlight, HighlightOnCream));
    }
}

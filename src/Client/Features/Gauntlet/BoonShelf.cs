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

    public void Show(IEnumerable<string> statusIds)
    {
        var statuses = statusIds.Select(Locators.DataSystem.Get<StatusInfos>().Get).Where(status => status != null).ToList();
        detail.SafeActive(statuses.Count > 0);
        Utils.ShowCachedViews(template, statuses, _boons, (button, status) =>
        {
            UIHelper.LoadSpriteAsync(button.GetBelow<Image>(inactive: true), status.image);
            button.SetClickListener(() => Select(button, status));
        });
        if (statuses.Count > 0)
        {
            Select(_boons[0], statuses[0]);
        }
    }

    private void Select(Button chosen, StatusInfo status)
    {
        _boons.ForEach(button => button.Interactable = button != chosen);
        UIHelper.LoadSpriteAsync(picture, status.image);
        title.SafeText(status.LName());
        text.SafeText(status.LDesc().Replace(Highlight, HighlightOnCream));
    }
}

/*
 * Switches a window between the log and one page. Created fills the menu, and a press calls the
 * entry's Choose, which either closes the window and runs a command or comes back to Open with a
 * page. Open remembers that page until ClosePage returns to the log.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Shows what the game logs, and beside it a menu of what developers can do to the running game.</summary>
public class LogConsole : Component
{
    public Button openButton;
    public SceneObject window;
    public Button entryTemplate;
    public SceneObject log;
    public SceneObject page;
    public Label pageTitle;
    public ConsoleRows rows;

    /// <summary>
    /// Null while the log is shown. Close leaves it set, so the next Toggle builds the same page
    /// again.
    /// </summary>
    private ConsolePage shown;

    public void Toggle()
    {
        window.Active = !window.Active;
        // What a page shows may have changed meanwhile.
        if (window.Active && shown != null)
        {
            Open(shown);
        }
    }

    public void Close() => window.Active = false;

    public void Open(ConsolePage next)
    {
        shown = next;
        log.Active = false;
        page.Active = true;
        pageTitle.SafeText(next.Title);
        // Build expects an empty page, so the rows of the last one go first.
        rows.Clear();
        next.Build(rows, this);
        // 1 is the top, so a page is read from its beginning.
        rows.Get<ScrollRect>().VerticalPosition = 1;
    }

    public void ClosePage()
    {
        shown = null;
        page.Active = false;
        log.Active = true;
    }

    protected override void Created()
    {
        window.Active = false;
        List<Button> buttons = [];
        Utils.ShowCachedViews(entryTemplate, ConsoleEntries.All(), buttons, (button, entry) =>
        {
            // Runs for the whole menu at creation, so saved settings take effect without their
            // page being opened.
            entry.Restore();
            button.GetBelow<Label>(inactive: true).SafeText(entry.Title);
            button.Click.Add(() => entry.Choose(this));
        });
    }

    protected override void Start()
    {
        var tint = HttpConstants.Current.common.consoleLogColor;
        var icon = openButton.GetBelow<Icon>(inactive: true);
        // Takes the colour from the settings but keeps the icon's own transparency.
        icon.Color = new(tint.R, tint.G, tint.B, icon.Color.A);
    }
}

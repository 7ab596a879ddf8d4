/*
 * Fills a title and a long text from a ViewData before the dialog is shown, and lays out the
 * text's parent once it is shown.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A long text to read.</summary>
public class FullTextDialog : BaseUIView
{
    public Label tmpTitle;
    public Label tmpDescription;

    public class ViewData
    {
        public string title;
        public string content;
    }

    protected override void OnBeforeShow(object initData)
    {
        // Null or another type leaves both labels as they were.
        if (initData is ViewData data)
        {
            tmpTitle.SafeText(data.title);
            tmpDescription.SafeText(data.content);
        }
    }

    protected override void OnShown()
    {
        Layout.Rebuild(tmpDescription.Transform.Parent);
        Layout.MarkDirty(tmpDescription.Transform.Parent);
    }
}

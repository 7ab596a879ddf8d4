using System.Collections;
using Engine;
using UIManagement;

namespace Home.Guide;

/// <summary>Pages of pictures and words about one feature. They show themselves once they have found their places.</summary>
public class GuideDialog : BaseUIView
{
    /// <summary>Kept, because motions give the sheet a group of its own.</summary>
    private OpacityGroup _content;

    public override float defaultFaderAlpha => .8f;

    public void ShowContent(bool show)
    {
        _content ??= GetBelow<OpacityGroup>(inactive: true);
        if (_content != null)
        {
            _content.Alpha = show ? 1 : 0;
        }
    }

    public void OnButtonCloseClicked() => Hide();

    protected override void OnBeforeShow(object initData) => ShowContent(false);

    protected override void OnShown() => Run(ForceUpdateLayout());

    private IEnumerator ForceUpdateLayout()
    {
        if (GetBelow<ScrollRect>(inactive: true) is { } pages)
        {
            yield return null;
            Layout.Rebuild(pages.Content);
            yield return null;
        }
        ShowContent(true);
    }
}

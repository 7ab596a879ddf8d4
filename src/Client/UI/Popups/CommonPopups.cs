using Engine;
using UIManagement.Helper;

namespace Mobu;

/// <summary>Tells the player something. A long text scrolls.</summary>
public class CommonMessagePopup : SystemMessagePopup
{
    public ScrollRect scrollRect;
    public ContentSizeFilterMax contentSizeFilter;

    protected override void OnRebuildedLayout() => scrollRect.SafeEnable(contentSizeFilter.ReachToMaxHeight);
}

/// <summary>Asks the player something. A long text scrolls.</summary>
public class CommonConfirmPopup : SystemConfirmPopup
{
    public ScrollRect scrollRect;
    public ContentSizeFilterMax contentSizeFilter;

    public void OverrideMessageText(string message)
    {
        messageText.SafeText(message);
        Rebuild();
    }

    public void OverrideCancelText(string text) => cancelText.SafeText(text);

    protected override void OnRebuildedLayout() => scrollRect.SafeEnable(contentSizeFilter.ReachToMaxHeight);
}

/// <summary>Tells the player that something went wrong.</summary>
public class CommonErrorPopup : SystemMessagePopup;

using System.Collections.Generic;
using UIManagement;

namespace Mobu;

/// <summary>Ways to the game's pages on the web, and to screens of the game, as the configuration lists them.</summary>
public class AppDotMobuDialog : BaseUIView
{
    public ShortcutView template;

    private readonly List<ShortcutView> views = [];

    protected override void OnShown() =>
        Utils.ShowCachedViews(template, HttpConstants.Current.appDotMobu.shortcuts, views, (view, shortcut) => view.Setup(shortcut));
}

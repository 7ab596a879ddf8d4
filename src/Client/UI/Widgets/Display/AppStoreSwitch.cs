using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Shows its targets only where the store allows what they are about.</summary>
public class AppStoreSwitch : Component
{
    public enum AppStoreCondition
    {
        Show,
        Receive,
    }

    public List<SceneObject> targets = [];

    /// <summary>The kind of token, by its standard.</summary>
    public string tokenStandard;
    public AppStoreCondition condition;

    public void Refresh()
    {
        var isAllowed = condition == AppStoreCondition.Receive
            ? AppStoreHelper.ShouldReceiveNFT(tokenStandard)
            : AppStoreHelper.ShouldShowNFT(tokenStandard);
        targets.ForEach(target => target.SafeActive(isAllowed));
    }

    protected override void Start() => Refresh();

    protected override void Enabled() => Refresh();
}

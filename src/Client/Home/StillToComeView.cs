using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Stands where a screen will be, and says so.</summary>
public class StillToComeView : BaseUIView
{
    public override Opening Opening => Opening.Screen;

    public Label message;

    /// <summary>A panel hides all that lies behind it, so it brings its own world.</summary>
    public SceneObject scene;

    /// <summary>The view has no screen of its own yet.</summary>
    public static bool StandsFor(string viewName) => !Content.Exists($"prefabs/{viewName}.xml");

    protected override void OnBeforeShow(object initData)
    {
        message.SafeText((initData as ViewDataString)?.Value ?? I2L.screen_still_to_come);
        scene.SafeActive(viewProperty.Layer == LayerType.Panel);
    }
}

using Engine;

namespace Mobu;

/// <summary>The mark below a place of a team.</summary>
public class TeamPositionSlotView : Component
{
    public Graphic circleImage;
    public Graphic addImage;
    public Graphic tapExtraImage;
    public SceneObject highLight;

    public void Highlight() => Show(circle: false, add: false, light: true);

    public void Hide() => Show(circle: false, add: false, light: false);

    /// <summary>A creature can be put here.</summary>
    public void ShowAddMode() => Show(circle: true, add: true, light: false);

    /// <summary>A creature can be moved here.</summary>
    public void ShowRepositionMode() => Show(circle: true, add: false, light: false);

    private void Show(bool circle, bool add, bool light)
    {
        circleImage.SafeActive(circle);
        addImage.SafeEnable(add);
        highLight.SafeActive(light);
    }
}

using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>One thing that a craft may give, and how likely it is.</summary>
public class RecipeRateView : Component
{
    public Image icon;
    public Label tmpName;
    public Label tmpRate;
    public SceneObject iconUp;
    public SceneObject iconDown;

    /// <param name="change">Above 0 when helpers raise it, below when they lower it.</param>
    public void Setup(string image, string result, float share, int change)
    {
        icon.SafeSprite(MasterAssetDB.GetSprite(image));
        tmpName.SafeText(I2L.SafeGet("CraftInfo/craft.output.name." + result));
        tmpRate.SafeText((share * 100).ToString("F2", CultureInfo.CurrentCulture) + "%");
        tmpRate.SafeColor(change > 0 ? Color.Parse("#8BE3A0") : Theme.Current.Color(change < 0 ? "error" : "cream"));
        iconUp.SafeActive(change > 0);
        iconDown.SafeActive(change < 0);
    }
}

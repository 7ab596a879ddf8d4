/*
 * Ties a toggle to a class value, an icon and a name, which ClassToggleGroup fills in when it
 * starts.
 */
using Engine;

namespace Mobu.Utility;

/// <summary>Chooses one class of creatures.</summary>
public class ClassToggle : Component
{
    public Image imgIcon;
    public Label txtName;

    [InTemplate] private MobuClass @class = MobuClass.None;
    private Toggle _toggle;

    /// <summary>
    /// Found on first use, so the group can read it without any setup here.
    /// </summary>
    public Toggle Toggle => _toggle ??= Get<Toggle>();

    public MobuClass Class => @class;

    public void SetClass(MobuClass @class) => this.@class = @class;

    public void SetIcon(Sprite sprite) => imgIcon.SafeSprite(sprite);

    public void SetName(string text) => txtName.SafeText(text);
}

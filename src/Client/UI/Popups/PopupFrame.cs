/*
 * Sets the shape and the seal colour of a popup's title. With autoTitleColor on, Update looks for
 * a visible title label during the first frames after each enabling and derives the colour from
 * its text. The sprite is changed only when that colour differs from the last one found this way.
 */
using System.Collections.Generic;
using Engine;

/// <summary>The sheet that popups lie on. A seal on its upper edge tells by its colour what the popup is about.</summary>
public class PopupFrame : Component
{
    /// <summary>Titles are often written right after the popup has opened.</summary>
    private const int FramesToLook = 10;

    public Image titleRoll;
    public Image titleBoard;
    public List<Label> tmpTitles = [];
    public Button buttonClose;
    public List<Button> buttons = [];
    public Sprite sprError;
    public Sprite sprWarning;
    public Sprite sprInfo;
    public Sprite sprGeneral;
    public Sprite sprSuccess;

    /// <summary>Takes the colour from the words of the title.</summary>
    public bool autoTitleColor;

    /// <summary>
    /// Only Update writes this, so a colour set through SetTitleColor from elsewhere is not
    /// remembered here.
    /// </summary>
    private TitleColor _lastColor = TitleColor.Success;
    private Label _activeTitle;
    /// <summary>
    /// Falls below zero when the looking is over, and Enabled starts it again.
    /// </summary>
    private int _updateCount = FramesToLook;

    public enum TitleColor
    {
        Success,
        General,
        Info,
        Warning,
        Error,
    }

    public void SetTitleType(bool isRoll)
    {
        titleRoll.SafeActive(isRoll);
        titleBoard.SafeActive(!isRoll);
    }

    public void SetTitleColor(TitleColor color) => titleRoll.SafeSprite(color switch
    {
        TitleColor.Success => sprSuccess,
        TitleColor.General => sprGeneral,
        TitleColor.Info => sprInfo,
        TitleColor.Warning => sprWarning,
        TitleColor.Error => sprError,
        _ => titleRoll?.Sprite,
    });

    protected override void Enabled() => _updateCount = FramesToLook;

    protected override void Update()
    {
        if (!autoTitleColor || _updateCount < 0)
        {
            return;
        }
        _updateCount--;
        // Searched again each frame until a title is active; the label found is then kept for
        // later enablings too.
        _activeTitle ??= tmpTitles.Find(static title => title.OrNull()?.Owner.ActiveInHierarchy == true);
        if (_activeTitle != null && ColorOf(_activeTitle.Text) is var color && color != _lastColor)
        {
            _lastColor = color;
            SetTitleColor(color);
        }
    }

    /// <summary>
    /// Compares the whole text: where I2L.error reads "Error", a title "Error 5" still counts as
    /// Info.
    /// </summary>
    private static TitleColor ColorOf(string title) =>
        title == I2L.success ? TitleColor.Success
        : title == I2L.warning || title == I2L.generic_confirm ? TitleColor.Warning
        : title == I2L.error ? TitleColor.Error
        : TitleColor.Info;
}

/*
 * Created hooks Run to the button, looking one up if none is set; Run passes uiName to UIManager,
 * with isPanel choosing between ShowPanel and Show.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Opens a view.</summary>
public class ButtonOpenUI : Component
{
    public string uiName;
    public Button button;

    /// <summary>A whole screen; else a popup.</summary>
    public bool isPanel;

    public void Run()
    {
        if (isPanel)
        {
            UIManager.ShowPanel(uiName);
        }
        else
        {
            UIManager.Show(uiName);
        }
    }

    protected override void Created()
    {
        button ??= Get<Button>();
        button.AddClickListener(Run);
    }
}

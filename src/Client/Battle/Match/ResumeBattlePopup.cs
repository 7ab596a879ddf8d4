using UIManagement.Helper;

namespace Mobu;

/// <summary>Asks whether to go on with a battle, and keeps the answer for who waits for it.</summary>
public class ResumeBattlePopup : SystemConfirmPopup
{
    /// <summary>None while it is open.</summary>
    public bool? Result { get; private set; }

    public override void OnOKButtonClicked()
    {
        base.OnOKButtonClicked();
        Result = true;
    }

    public override void OnCancelButtonClicked()
    {
        Result = false;
        base.OnCancelButtonClicked();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Result = null;
    }
}

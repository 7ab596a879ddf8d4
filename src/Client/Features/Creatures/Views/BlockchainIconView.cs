/*
 * Shows an icon for a creature of the chain and a lock for one that is locked but not banned.
 * Assigning MobuData redraws both at once; after a change inside the same object, SetData has to
 * be called again.
 */
using Engine;
using Mobu;
using UIManagement;

/// <summary>Marks a creature of the chain, and one that can't do everything yet.</summary>
public class BlockchainIconView : Component
{
    public SceneObject iconBlockchain;
    public SceneObject iconLock;

    private BaseMobuData _mobuData;

    [NotInTemplate]
    public BaseMobuData MobuData
    {
        get => _mobuData;
        set
        {
            _mobuData = value;
            SetData();
        }
    }

    public void SetData()
    {
        iconBlockchain.SafeActive(_mobuData.IsKavri());
        iconLock.SafeActive(_mobuData.IsLocked && !_mobuData.IsBanned());
    }

    /// <summary>Explains the lock.</summary>
    public void ListenerClickIcon()
    {
        // The pattern also fails for null, so a click before any creature is set does nothing.
        if (_mobuData is { IsLocked: true })
        {
            UIManager.ShowMessagePopup(I2L.notice, _mobuData.LockNotice(), closable: false);
        }
    }
}

using Engine;
using UIManagement;

/// <summary>What a team gains from its creatures of the chain.</summary>
public class KavriSpiritView : Component
{
    public Label label;
    public SceneObject iconLock;

    /// <summary>Full when the whole team counts.</summary>
    public Slider bar;

    /// <param name="haveLocked">Some members don't count yet.</param>
    public void SetData(int kavriSprit, bool haveLocked)
    {
        Owner.Active = true;
        label.SafeText(kavriSprit);
        iconLock.SafeActive(haveLocked);
        bar.SafeValue(kavriSprit);
    }

    public void OnClickKavriSpiritBuff() => UIManager.Open(Mobu.UINames.Guide.KavriSpiritBuff);
}

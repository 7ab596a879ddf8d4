using System.Collections;
using Engine;

namespace Mobu.Shopping;

/// <summary>The name of a tab, with a dot while there is something new in it.</summary>
public class TabTitleView : Component
{
    private const double Interval = .2;

    [InTemplate] private Label _txtText;
    [InTemplate] private SceneObject _imgNotification;

    public Listeners<TabTitleView> ClickedEvent { get; } = new();

    [NotInTemplate] public string ShopId { get; private set; }

    [NotInTemplate] public string Id { get; private set; }

    public void Setup(ShopTab tab)
    {
        (ShopId, Id) = (tab.shopID, tab.id);
        _txtText.SafeText(I2L.SafeGet(tab.name, tab.name));
    }

    /// <summary>The button that is off is the tab that is open.</summary>
    public void SetSelected(bool isOn) => Get<Button>().SafeInteractable(!isOn);

    public void CheckNotification() =>
        _imgNotification.SafeActive(ShopUtility.HasNotification(ShopService.instance.shopsData.Find(ShopId)?.tabs.Find(tab => tab.id == Id)));

    public void OnClick() => ClickedEvent.Invoke(this);

    protected override void Enabled() => Run(Check());

    private IEnumerator Check()
    {
        while (true)
        {
            CheckNotification();
            yield return new WaitSeconds(Interval);
        }
    }
}

/*
 * Shows one player as a row and turns its buttons into home events that carry the player's id.
 * SetInfo fills the row and remembers the address, which the click handlers send later, so it has
 * to run before a click can name a player. The name comes separately, through a callback from
 * AddressBookStateCache.
 */
using Engine;
using QV.DynamicScroller;

namespace Mobu;

/// <summary>A player in the list of those to watch. What its buttons ask for is done by the list's view.</summary>
public class HomeDirectPlayerEntry : ScrollerCellView
{
    public Button watchButton;
    public SceneObject noneGO;
    public SceneObject addedGO;
    public Label watchButtonText;
    public Label nameText;
    public Label addressText;

    /// <summary>Who is idle sleeps.</summary>
    public Face paper;
    public FaceStyle awakeStyle;
    public FaceStyle asleepStyle;

    private string address;

    public void SetInfo(DirectPlayerData data)
    {
        address = data.address;
        watchButtonText.SafeText(data.isBattling ? I2L.battling : I2L.idle);
        // A player who is not battling cannot be watched. The click handler does not check this
        // again, so the button's state is what keeps the rule here.
        watchButton.SafeInteractable(data.isBattling);
        paper.Style = data.isBattling ? awakeStyle : asleepStyle;
        addressText.SafeText(address);
        addedGO.SafeActive(data.wasAdded);
        noneGO.SafeActive(!data.wasAdded);
        AddressBookStateCache.GetProfile(this, address, profile => nameText.SafeText(profile.OrUnknown(data.address).name));
    }

    public void OnWatchButtonClicked() => this.PostHomeEvent(HomeEventID.OnStartListenAddress, address);

    public void OnDeleteButtonClicked() => this.PostHomeEvent(HomeEventID.OnRemoveDirectAddress, address);

    public void OnAddButtonClicked() => this.PostHomeEvent(HomeEventID.OnAddDirectAddress, address);
}

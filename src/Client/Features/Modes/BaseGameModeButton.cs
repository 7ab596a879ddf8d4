using Core;
using Engine;

namespace Mobu;

/// <summary>A mode that the player can choose. The configuration tells whether it is open, and what it is called.</summary>
public class BaseGameModeButton : ComponentLinker
{
    /// <summary>How many seconds the player's state may take to become idle.</summary>
    protected const int IdleWait = 12;

    [InTemplate] private string id;

    public string Id => id;

    protected GameModeVisual Visual { get; private set; }

    protected Label TextDesc => Get<Label>(nameof(TextDesc));

    /// <param name="visual">None for a mode that the configuration doesn't know.</param>
    public void Init(GameModeVisual visual)
    {
        Visual = visual;
        Owner.Active = visual?.ShouldShowButton() == true;
        if (!Owner.Active)
        {
            return;
        }
        Get<Button>("Button").SetClickListener(OnClick);
        SetText(Get<Label>("TextTitle"), visual.title);
        SetText(TextDesc, visual.description);
        UIHelper.LoadSpriteAsync(Get<Image>("ImgIcon"), visual.icon);
        UIHelper.LoadSpriteAsync(Get<Image>("ImgSubIcon"), visual.subIcon);
        if (visual.order >= 0)
        {
            Transform.SiblingIndex = visual.order;
        }
        Setup();
    }

    protected virtual void Setup()
    {
    }

    protected virtual void OnClick() => Queue();

    protected void Queue()
    {
        if (!HttpConstants.Current.gameModeDictV2.TryGetValue(Visual?.gameMode ?? "", out var mode))
        {
            return;
        }
        MatchMaker.QueueMode(mode, IdleWait, null);
        SignalHub.Emit(new ScreenChangeSignal(mode.analyticEvent, "lobby_arena"));
    }

    private static void SetText(Label label, string term)
    {
        if (!string.IsNullOrEmpty(term))
        {
            label.SafeText(I2L.SafeGet(term, term));
        }
    }
}

public class RankedGameModeButton : BaseGameModeButton;

/*
 * Turns key presses into battle actions, once per frame. Update first answers the away state, then
 * lets CheckKeys run if shortcuts are allowed. CheckKeys takes at most one letter or Return action
 * through its else-if chain and then hands over to CheckEscape, which works over two events, press
 * and release. Two fields carry state between frames: wasCovered, written last in Update, and
 * escapeIsDown.
 */
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>The keys of the battle, as long as no lesson is on and nobody types.</summary>
public class BattleKeys : Component
{
    public BattlePanels panels;

    private BattleController controller;
    private bool escapeIsDown;
    private bool wasCovered;

    /// <summary>The key that closes a view means nothing else.</summary>
    private bool IsFree => !wasCovered && !UIManager.IsCovered();

    private PlayerInput cards => controller.views.BlockOf(controller.mainViewTeam)?.playerInput.OrNull();

    /// <summary>
    /// Without a block or its input, cards is null and this is false.
    /// </summary>
    private bool HoldsCard => cards?.draggingCard != null;

    protected override void Start() => controller = Scenes.Find<BattleController>();

    protected override void Update()
    {
        if (!controller.initialized)
        {
            return;
        }
        // Stands before the shortcut conditions, so any held key ends the away state, even while
        // typing or with shortcuts turned off. Connections other than a LiveBattleProcessor ignore
        // it.
        if (controller.battleState.Players[controller.mainViewTeam].Afk && controller.battleState.Winner.IsNone && Input.AnyKeyHeld)
        {
            (controller.connection as LiveBattleProcessor)?.RequestBreakAfk();
        }
        if (HttpConstants.Current.battle.shortcutKeys && !controller.rules.IsTutorial && !controller.end.isGameOver && Selection.Current?.Get<InputField>() == null)
        {
            CheckKeys();
        }
        // Must come after CheckKeys: IsFree needs the value of the frame before. Otherwise the
        // press that closed a view would act on the battle as well.
        wasCovered = UIManager.IsCovered();
    }

    private void CheckKeys()
    {
        if (IsFree && !HoldsCard && HttpConstants.Current.battle.chatEnable && controller.rules.Plays && Input.IsPressed(Key.Return))
        {
            panels.OpenChat();
        }
        else if (Input.IsPressed(Key.A))
        {
            panels.CheckAndShowPile(PileType.Draw);
        }
        else if (Input.IsPressed(Key.S))
        {
            panels.CheckAndShowPile(PileType.Discard);
        }
        else if (Input.IsPressed(Key.X))
        {
            panels.CheckAndShowPile(PileType.Banish);
        }
        else if (Input.IsPressed(Key.E))
        {
            if (IsFree && controller.rules.Plays && controller.IsOwnTurn)
            {
                controller.casting.EndTurnClick();
            }
        }
        else if (Input.IsPressed(Key.H))
        {
            if (IsFree)
            {
                BattleEvents.Post<ShowHistory>();
            }
        }
        else if (Input.IsPressed(Key.Q) && controller.rules.Plays)
        {
            controller.casting.CheckAndToggleKeep();
        }
        CheckEscape();
    }

    /// <summary>Ends what was begun last. Pressed and let go with nothing begun it opens the menu.</summary>
    private void CheckEscape()
    {
        if (Input.IsPressed(Key.Escape))
        {
            // The order matters. With a view open or a card held, the riddle and the history are
            // left alone, since the later calls aren't reached. HoldsCard is also read before
            // PutBack lets go of the card; the other way round, the same press could go on to open
            // the menu.
            escapeIsDown = IsFree && !HoldsCard && !panels.CloseRiddle() && !ClosesHistory();
            cards?.PutBack();
        }
        // A quick press may be over in the same frame.
        if (Input.IsReleased(Key.Escape))
        {
            // Asked again on release, because a view may have opened while the key was down.
            if (escapeIsDown && IsFree && controller.rules.Mode != LiveMode.Replay)
            {
                UIManager.Open(UINames.Battle.InGameMenu);
            }
            escapeIsDown = false;
        }
    }

    private static bool ClosesHistory()
    {
        var isShown = Scenes.Find<AttackHistoryView>() is { isShown: true };
        if (isShown)
        {
            // The same event that the H key posts, so it is sent only while the history is shown.
            BattleEvents.Post<ShowHistory>();
        }
        return isShown;
    }
}

/*
 * Draws one status from its table row and its counts. Setup copies id, code and counts from a
 * state and fills the labels; SetupStackAndNameFighterInfo then rearranges name and counts to suit
 * the room, so it has to come after Setup. A view with showOnStart fills itself from its own
 * fields instead, without a state. Later, a RevealStatus event with the same id makes a visible
 * view punch.
 */
using System.Numerics;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>An effect that lasts: its icon, its counts and what it does.</summary>
public class StatusView : Component
{
    private const float PunchTime = 1.2f;

    /// <summary>So many turns stand for a status without an end.</summary>
    private const uint Endless = 99;

    public Image icon;
    public Label textName;
    public Label textDescription;
    public Label textStack;
    public Label textTurn;
    public TooltipSource tooltipSource;

    /// <summary>The view shows by itself what the template says.</summary>
    public bool showOnStart;
    [NotInTemplate] public uint id;

    /// <summary>The status code.</summary>
    public string type;
    public uint stack;
    public uint turn;
    [NotInTemplate] public bool active;
    [NotInTemplate] public StatusState state;

    /// <summary>
    /// Looked up by type at each read, so type has to be set first. The users of the row allow for
    /// null.
    /// </summary>
    private StatusInfo Row => Locators.DataSystem.Get<StatusInfos>().Get(type ?? "");

    /// <summary>The numbers that the player sees; 0 for none.</summary>
    public static (uint Stacks, uint Turns) CountsOf(StatusState status) =>
        (status.ShouldShowStacks ? status.Stacks : 0, status.ShouldShowTurns && status.Turns < Endless ? status.Turns : 0);

    public void Setup(StatusState theState)
    {
        // Type, stack and turn are set before Fill, which reads them. By CountsOf, 98 turns stay
        // 98, while 99 become 0 and their label is hidden.
        state = theState;
        (id, type) = (theState.Info.Id, theState.Info.statusCode);
        (stack, turn) = CountsOf(theState);
        active = theState.IsActive;
        Owner.Active = true;
        // A view that is used again may have had its name hidden by SetupStackAndNameFighterInfo.
        textName.SafeActive(true);
        Fill(Row);
        if (icon.IsMissing())
        {
            Log.Error("Not found buff icon: " + type);
        }
        icon.SetSpriteFromMasterAssetDB(Row?.image);
    }

    public void SetTooltipVisible(bool visible)
    {
        if (visible && !tooltipSource.IsMissing())
        {
            tooltipSource.staticText = type;
        }
    }

    public void Emphasize()
    {
        // A punch cut short would leave the scale in mid-swing, so it goes back to one before the
        // next begins.
        Tweens.Kill(Transform);
        Transform.LocalScale = Vector3.One;
        Transform.PunchScale(new(2), PunchTime, 2).OnComplete(() => Transform.LocalScale = Vector3.One);
    }

    /// <summary>Names and counts where all statuses have room, else only icons with their counts.</summary>
    public void SetupStackAndNameFighterInfo(int totalStatuses, int max)
    {
        // With a max of 5, five statuses show their names and six show only icons.
        var hasRoom = max >= totalStatuses;
        textName.SafeActive(hasRoom);
        textStack.SafeActive(!hasRoom && stack > 1);
        textTurn.SafeActive(!hasRoom && turn > 1);
        var row = Row;
        var turns = row is { showTurn: true } && turn != 0 ? $"<color=#B3243F>{turn}</color> " : "";
        var stacks = row is { showStack: true } && stack > 1 ? $"{stack} " : "";
        // Three stacks with two turns left read as 3, a coloured 2, then the name. Without a row
        // all three parts are empty.
        textName.SafeText(stacks + turns + row?.LName());
    }

    public void ShowOnStart()
    {
        if (!showOnStart || Row is not { } row)
        {
            return;
        }
        Fill(row);
        SetTooltipVisible(true);
        icon.AwaitSprite(row.image, sprite =>
        {
            icon.SafeSprite(sprite);
            icon.SafeActive(sprite != null);
        });
    }

    protected override void Created() => BattleEvents.On<RevealStatus>(this, OnRevealStatus);

    protected override void Start() => ShowOnStart();

    private void Fill(StatusInfo row)
    {
        textName.SafeText(row?.LName());
        textDescription.SafeText(row?.LDesc());
        // A single stack goes without a number, but a single turn is shown.
        ShowCount(textStack, stack, stack > 1);
        ShowCount(textTurn, turn, turn != 0);
    }

    private static void ShowCount(Label label, uint count, bool isShown)
    {
        label.SafeActive(isShown);
        label.SafeText($"{count}");
    }

    private void OnRevealStatus(RevealStatus revealed)
    {
        if (revealed.StatusId == id && Owner.Active)
        {
            Emphasize();
        }
    }
}

using System.Globalization;
using System.Numerics;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>What the screen tells of one side: who plays, team health, energy, piles and hand.</summary>
public partial class BattlePlayerInfo : Component
{
    public Label nameText;
    public Label eloText;
    public UserAvatarView avatarView;
    public FighterHpBar hpBar;
    public Label energyText;
    public Label energyGainText;
    public EnergyView energyView;
    public Image energyHighlighter;
    public EnergyBurstView energyBurstView;
    public PlayerStatusesView playerStatusesView;
    public SceneObject endturnButton;

    /// <summary>Energy and piles of the other side.</summary>
    public SceneObject counts;
    public HandController handController;
    public PlayerInput playerInput;

    [NotInTemplate] public BattleController controller;
    [NotInTemplate] public PlayerState playerState;

    /// <summary>Darker while no card in the hand can be paid.</summary>
    public float HighlightEnergy
    {
        set => energyHighlighter.SafeAlpha(value);
    }

    /// <summary>Where the energy is shown, in the world; null when it isn't.</summary>
    public Vector3? EnergyPlace => energyText.OrNull()?.Transform.Position;

    public void SetPlayer(PlayerState player, string username)
    {
        playerState = player;
        var userId = player.Info.UserId;
        nameText.SafeText(username);
        AddressBookStateCache.GetProfile(userId, profile =>
        {
            if (this.IsMissing() || playerState != player)
            {
                return;
            }
            // Its name may be older than the one in the battle.
            avatarView.OrNull()?.Setup(profile ?? new ProfileData { userID = userId, name = username });
        });
    }

    /// <summary>They are no player: nobody has looked at their picture before, and they have neither cards nor energy.</summary>
    /// <param name="place">Which lantern they guard.</param>
    public void SetChimeras(PlayerState chimeras, string team, string place, string portrait)
    {
        playerState = chimeras;
        nameText.SafeText(team);
        eloText.SafeText(place);
        avatarView.OrNull()?.Setup(new ProfileData());
        avatarView.OrNull()?.avatar.SetSpriteFromMasterAssetDB(portrait);
        counts.SafeActive(false);
    }

    public void SetEnergy(int energy, int energyPerTurn)
    {
        if (!energyText.IsMissing())
        {
            energyText.SetPunchableText(
                I2L.energy_text
                    .Replace("{energy}", energy.ToString(CultureInfo.InvariantCulture))
                    .Replace("{energy_per_turn}", energyPerTurn.ToString(CultureInfo.InvariantCulture)),
                punchUp: true);
            energyText.GetAbove<TooltipSource>()?.Renew();
        }
        energyGainText.SafeText($"+{energyPerTurn}");
        energyView.OrNull()?.SetEnergy(energy);
    }

    public void UpdateBurst(int remnant, int maxRemnant, int burst) => energyBurstView.OrNull()?.UpdateBurst(remnant, maxRemnant, burst);

    /// <param name="isWhole">The hand has the whole width; else each side has a half.</param>
    public void SetHand(bool isShown, bool isWhole, bool isLeft)
    {
        handController.SafeActive(isShown);
        if (isShown)
        {
            handController.OrNull()?.SetLayout(isWhole, isLeft);
        }
    }

    public void EndTurn() => controller.casting.EndTurnClick();

    /// <summary>The battle is over.</summary>
    public void Leave()
    {
        endturnButton.SafeActive(false);
        energyView.SafeActive(false);
        drawPileView.SafeActive(false);
        discardPileView.SafeActive(false);
        banishPileView.SafeActive(false);
        handController.SafeActive(false);
    }

    /// <param name="isOwn">The turn is that of this block's player.</param>
    public void BeginTurn(bool isOwn, bool canPlay)
    {
        endturnButton.SafeActive(isOwn && canPlay);
        if (!isOwn)
        {
            playerInput.OrNull()?.EndInputPhase();
            handController.OrNull()?.MarkRelayout(0);
        }
    }
}

/*
 * Shows how the hand signs came out: both players, their teams and the two signs moving together.
 * OnBeforeShow fills in players and teams from the start data, while Show gets the two choices as
 * text, reads them as signs and sets both PlayedSigns going. Each PlayedSign works out for itself
 * whether it has won, so the two get the same pair in swapped order.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Both signs, side by side.</summary>
public class RpsResultView : BaseUIView
{
    private const float Way = 140;
    private const float LandingScale = 1.4f;
    private const float LandingTime = .25f;

    public PlayerProfileView leftAvatarView;
    public PlayerProfileView rightAvatarView;
    public Label leftRank;
    public Label rightRank;
    public PlayedSign leftRpsView;
    public PlayedSign rightRpsView;
    public TeamAvatarView leftTeam;
    public TeamAvatarView rightTeam;

    /// <summary>Who has lost has to wait now.</summary>
    public SceneObject waitingNotice;

    /// <summary>The letters between the teams.</summary>
    public Transform versus;

    public void Show(string left, string right)
    {
        versus.LocalScale = new(LandingScale);
        versus.TweenScale(1, LandingTime).SetEase(Ease.OutBack);
        var (own, other) = (Read(left), Read(right));
        // The left sign starts 140 to the left of its place and the right one 140 to the right, so
        // they move towards each other.
        leftRpsView.Play(own, other, -Way);
        rightRpsView.Play(other, own, Way);
        // Stays off after a draw, because then neither sign beats the other.
        waitingNotice.Active = other.Beats(own);
    }

    protected override void OnBeforeShow(object initData)
    {
        waitingNotice.Active = false;
        // Exactly two ids are needed, as the opponent is found as the one that isn't the player's
        // own.
        if (initData is not RpsStartedData { client_ids.Count: 2 } data)
        {
            return;
        }
        var (own, other) = data.GetTeams();
        leftTeam.OrNull()?.InitWithMorphGene(own, true, data.queueMode);
        rightTeam.OrNull()?.InitWithMorphGene(other, false, data.queueMode);
        leftAvatarView.OrNull()?.SetInfo(GameServerAPI.ProfileState);
        leftRank.SafeText(GameServerAPI.ProfileState?.rankTier2L());
        var opponent = data.client_ids.Find(id => id != GameServerAPI.LoginState.userID);
        AddressBookStateCache.GetProfile(opponent, profile =>
        {
            // Without a profile, a makeshift one carries the name of the team's owner or, failing
            // that, the bare id. The rank below still reads the real profile and so gets null.
            var shown = profile ?? new ProfileData { userID = opponent, name = other.ownerName ?? opponent };
            rightAvatarView.OrNull()?.SetInfo(shown);
            rightRank.SafeText(profile?.rankTier2L());
            if (!HttpConstants.Current.battle.rpsName)
            {
                // Blanked after SetInfo, so that a name written there doesn't stay.
                rightAvatarView.OrNull()?.nameText.SafeText("");
            }
        });
    }

    /// <summary>
    /// Case doesn't matter, so "Scissor" gives scissor; null or an unknown word counts as rock.
    /// </summary>
    private static RPS Read(string name) => Enum.TryParse<RPS>(name, ignoreCase: true, out var sign) ? sign : RPS.rock;
}

/// <summary>A sign that meets the other one, and is torn by a stronger one.</summary>
public class PlayedSign : RpsView
{
    private const float MeetingTime = .25f;
    private const float TearingTime = .15f;
    private const float LostAlpha = .6f;

    public Face sheet;
    public OpacityGroup sheetGroup;
    public Image torn;

    /// <param name="way">From where it comes.</param>
    public void Play(RPS own, RPS other, float way)
    {
        rps = own;
        // Both are false after a draw: the sheet then stays normal and nothing is torn.
        var (hasWon, hasLost) = (own.Beats(other), other.Beats(own));
        (sheetGroup.Alpha, torn.Alpha, title.Alpha, sheet.State) = (1, 0, 1, FaceState.Normal);
        torn.AwaitSprite($"battle/sign-torn-{own}", torn.SafeSprite);
        // Taken as the place to end at, so the sign must be standing there when Play is called.
        var rest = Transform.AnchoredPosition;
        Transform.AnchoredPosition = rest with { X = rest.X + way };
        // The outcome waits for the arrival, so that neither sign gives it away on its way.
        Transform.TweenAnchored(rest, MeetingTime).SetEase(Ease.OutSine).OnComplete(() =>
        {
            sheet.State = hasWon ? FaceState.Hovered : FaceState.Normal;
            if (hasLost)
            {
                sheetGroup.TweenAlpha(0, TearingTime);
                torn.TweenAlpha(1, TearingTime);
                title.TweenAlpha(LostAlpha, TearingTime);
            }
        });
    }
}

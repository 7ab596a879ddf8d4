/*
 * Slides a ribbon in from one side with the news of who goes first, lets it rest, and slides it
 * out on the other side. OnBeforeShow stores the ViewData that all later steps read. OnShown then
 * asks for the profile and starts ComeAndGo, which ends by hiding the view, and OnHided passes
 * that on to onHidden.
 */
using System.Collections;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Before the first turn: who begins. It comes from that one's side and goes by itself.</summary>
public class BattleTurnView : BaseUIView
{
    private const float StayTime = 1;
    private const float ComeTime = .25f;
    private const float GoTime = .2f;
    private const float Way = 1000;

    public Transform ribbon;
    public SceneObject ownPaper;
    public SceneObject foePaper;
    public Label tmpMessage;
    public Color ownInk = Color.White;
    public Color foeInk = Color.White;
    public UserAvatarView avatarView;

    private ViewData viewData;

    public sealed class ViewData
    {
        /// <summary>The viewing player begins.</summary>
        public bool yourTurn;

        /// <summary>Whose picture is shown.</summary>
        public string userID;
        public Action onHidden;
    }

    public override Opening Opening => new(LayerType.Popup);

    /// <summary>
    /// With -1 the ribbon starts at -1000 and leaves towards 1000; the other player's takes the
    /// opposite way.
    /// </summary>
    private int Side => viewData.yourTurn ? -1 : 1;

    protected override void OnBeforeShow(object initData)
    {
        viewData = (ViewData)initData;
        ownPaper.SafeActive(viewData.yourTurn);
        foePaper.SafeActive(!viewData.yourTurn);
        tmpMessage.SafeText(viewData.yourTurn ? I2L.you_go_first : I2L.you_go_second);
        tmpMessage.SafeColor(viewData.yourTurn ? ownInk : foeInk);
        ribbon.AnchoredPosition = ribbon.AnchoredPosition with { X = Side * Way };
    }

    protected override void OnShown()
    {
        AddressBookStateCache.GetProfile(viewData.userID, profile =>
        {
            // The profile may arrive after the view has gone. If there is none, the id also serves
            // as the name.
            if (!this.IsMissing())
            {
                avatarView.OrNull()?.Setup(profile ?? new ProfileData { userID = viewData.userID, name = viewData.userID });
            }
        });
        Run(ComeAndGo());
    }

    protected override void OnHided() => viewData.onHidden?.Invoke();

    private IEnumerator ComeAndGo()
    {
        ribbon.TweenAnchoredX(0, ComeTime).SetEase(Ease.OutCubic);
        // Starting a tween doesn't hold up the coroutine, so the wait covers the .25 seconds of
        // coming as well as the full second of rest.
        yield return new WaitSeconds(ComeTime + StayTime);
        ribbon.TweenAnchoredX(-Side * Way, GoTime).SetEase(Ease.InCubic);
        yield return new WaitSeconds(GoTime);
        Hide();
    }
}

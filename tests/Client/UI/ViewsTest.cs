/*
 * Checks how UIManager opens, covers, wakes and closes views, mostly by the order in which they
 * report. Start sets up the classes, a host and DrawnHere, which hands out the game's templates or
 * makes bare views for names that have none. Those views are TellingView or a kind of it and write
 * each step of their life to the static list Told; Take reads and empties it. Names decide the
 * kind: Home, Shop and Short are screens on the Panel layer, others such as Question become plain
 * views that are shown on the Popup layer.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.UI;

/// <summary>What opens and closes on the layers, and who is told when.</summary>
public sealed class ViewsTest
{
    /// <summary>
    /// Static because the views are created from templates and have no reference to the test. Start
    /// clears it, so each test begins with an empty list.
    /// </summary>
    private static readonly List<string> Told = [];

    private sealed class DrawnHere : IUIResources
    {
        private readonly Dictionary<string, SceneObject> _templates = [];

        public SceneObject GetViewPrefab(string viewName) => GetPrefab(viewName);

        /// <summary>
        /// Looks for a template of the game first, then for one already made here, and makes one
        /// last. Keeping the made ones gives the same prefab for the same name each time. "Nobody"
        /// stands for a view that doesn't exist and gives null.
        /// </summary>
        public SceneObject GetPrefab(string prefabName)
        {
            if (prefabName == "Nobody")
            {
                return null!;
            }
            return Templates.Load("Prefabs/" + prefabName) ?? (_templates.TryGetValue(prefabName, out var known)
                ? known
                : _templates[prefabName] = Templates.Read($"<Object class=\"{(prefabName switch { "Home" or "Shop" => "TellingScreen", "Short" => "ShortScreen", _ => "TellingView" })}\"/>", prefabName));
        }

        public string GetMessagePopupName() => UINames.Dialog.CommonMessagePopup;

        public string GetBigMessagePopupName() => UINames.Dialog.BigMessagePopup;

        public string GetConfirmPopupName() => UINames.Dialog.CommonConfirmPopup;

        public string GetLoadingViewName() => UISystemViewName.LoadingCircle;

        public string GetBroadcastViewName() => UISystemViewName.Broadcast;

        public Type GetTransitionComponentType() => typeof(BaseViewTransition);
    }

    public class TellingView : BaseUIView
    {
        protected override void OnBeforeShow(object initData) => Tell("before show " + initData);

        protected override void OnShown() => Tell("shown");

        /// <summary>
        /// Reports before it throws, so the list shows that closing had begun. A view fails this
        /// way when it was opened with an exception as its data.
        /// </summary>
        protected override void OnBeforeHide()
        {
            Tell("before hide");
            if (viewProperty.Data is Exception failure)
            {
                throw failure;
            }
        }

        protected override void OnHided() => Tell("hidden");

        protected override void OnFreezingChanged() => Tell(isFreezing ? "sleeps" : "wakes");

        /// <summary>
        /// Trim removes the space left at the end when a view is opened without data: "Shop before
        /// show" and not "Shop before show ".
        /// </summary>
        private void Tell(string what) => Told.Add($"{viewProperty.Name} {what}".Trim());
    }

    public sealed class TellingScreen : TellingView
    {
        public override Opening Opening => Opening.Screen;
    }

    /// <summary>Closes after a second.</summary>
    public sealed class ShortScreen : TellingView
    {
        public override Opening Opening => Opening.Screen;

        /// <summary>
        /// Doesn't call the base method, so this screen never reports "shown". Lists of expected
        /// reports for Short leave it out.
        /// </summary>
        protected override void OnShown() => this.RunAfterSeconds(1, Hide);
    }

    [Fact]
    public void A_guide_that_was_read_opens_again_at_its_beginning()
    {
        using var host = Start();
        // The first round leaves the guide scrolled to its end at 0. The second finds out whether
        // opening it again sets it back to 1.
        for (var i = 0; i < 2; i++)
        {
            UIManager.Open(UINames.Guide.Charm);
            host.Step();
            var pages = UIManager.GetCurrentView().GetBelow<ScrollRect>()!;
            Assert.Equal(1, pages.VerticalPosition);
            pages.VerticalPosition = 0;
            UIManager.GetCurrentView().Hide();
            host.Step();
        }
    }

    /// <summary>
    /// The template classes have to be known before a view is made, as the prefabs name them as
    /// text. The caller owns the host and has to dispose of it.
    /// </summary>
    internal static Host Start()
    {
        ClientTemplates.Register();
        TemplateClasses.Add(typeof(ViewsTest).Assembly);
        Told.Clear();
        var host = new Host();
        UIManager.Init(new DrawnHere());
        return host;
    }

    /// <summary>
    /// Copies before clearing, so the array returned keeps its contents.
    /// </summary>
    private static string[] Take()
    {
        var told = Told.ToArray();
        Told.Clear();
        return told;
    }

    [Fact]
    public void A_panel_puts_the_one_below_to_sleep_until_it_is_gone()
    {
        using var host = Start();
        // Kept in a variable so that the same handler can be taken off in the finally block. The
        // event is static and would otherwise go on telling later tests.
        UIManager.UIVisibleChangeEvent tell = (layer, view, motion) => Told.Add($"{view.viewProperty.Name} {motion} on {layer.Type}");
        UIManager.onUIVisibleChanged += tell;
        try
        {
            UIManager.Open("Home", "data", onHidden: _ => Told.Add("Home told its opener"));
            Assert.Equal(["Home before show data", "Home shown", "Home Shown on Panel"], Take());
            UIManager.Open("Shop");
            // Home falls asleep after the new screen has got its data but before it is shown. The
            // manager's own event comes last, after the view's reports.
            Assert.Equal(["Shop before show", "Home sleeps", "Shop shown", "Shop Shown on Panel"], Take());
            UIManager.Open("Question");
            Take();
            Assert.Equal("Question", UIManager.GetCurrentView().viewProperty.Name);

            // The panel goes first, below its popup; what it covered wakes up.
            UIManager.Hide("Shop", LayerType.Panel);
            Assert.Equal(["Shop before hide", "Shop hidden", "Home wakes", "Shop Hidden on Panel"], Take());
            Assert.Equal("Home", UIManager.GetTopViewName(LayerType.Panel));
            UIManager.Hide("Question", LayerType.Popup);
            UIManager.Hide("Home", LayerType.Panel);
            Assert.Contains("Home told its opener", Take());
            Assert.Null(UIManager.GetCurrentView());
        }
        finally
        {
            UIManager.onUIVisibleChanged -= tell;
        }
    }

    [Fact]
    public void A_view_that_fails_while_it_closes_is_gone_all_the_same()
    {
        using var host = Start();
        // The exception travels as the view's data and is thrown in OnBeforeHide. The manager must
        // neither let it out of Hide nor leave the view open, and "hidden" is still told.
        UIManager.Show("Question", initData: new InvalidOperationException("Wanted by the test"));
        UIManager.Hide("Question", LayerType.Popup);
        Assert.Null(UIManager.GetCurrentView());
        Assert.Contains("Question hidden", Take());
    }

    [Fact]
    public void An_unknown_view_leaves_everything_as_it_was()
    {
        using var host = Start();
        UIManager.ShowPanel("Home");
        // The prefab for this name is null. Home has to stay on top and active, and the onShown
        // callback must not run for a view that never came.
        UIManager.ShowPanel("Nobody", onShown: _ => Told.Add("shown"));
        Assert.Equal("Home", UIManager.GetTopViewName(LayerType.Panel));
        Assert.True(UIManager.GetTopView(LayerType.Panel).Active);
        Assert.DoesNotContain("shown", Take());
    }

    /// <summary>
    /// With an alpha of 0 the second view gets no shade, though the first one has .8. Once the
    /// second is gone, the shade has to serve the first view again, in both cases.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(.5f, true)]
    public void The_fader_lies_just_below_the_top_view(float alpha, bool dims)
    {
        using var host = Start();
        UIManager.Show("First", faderAlpha: .8f);
        UIManager.Show("Second", faderAlpha: alpha, tapFaderToClose: true);
        host.Step();
        var (first, second) = (Named("First"), Named("Second"));
        var fader = second.layer.fader;
        // Siblings with a higher index are drawn later. One place below the second view puts the
        // shade over the first, which therefore lies behind it.
        Assert.Equal(second.Transform.SiblingIndex - 1, fader.Transform.SiblingIndex);
        Assert.True(fader.Transform.SiblingIndex > first.Transform.SiblingIndex);
        Assert.Equal(dims, fader.IsShowing);
        UIManager.Hide("Second", LayerType.Popup);
        Assert.Equal(first, UIManager.GetTopView(LayerType.Popup));
        Assert.True(fader.IsShowing);

        static BaseUIView Named(string name) => Scenes.FindAll<TellingView>().Single(view => view.viewProperty.Name == name);
    }

    [Fact]
    public void A_question_is_answered_once_and_closes()
    {
        using var host = Start();
        var answers = new List<bool>();
        var popup = UIManager.ShowConfirmPopup("Leave?", "You will lose.", false, "Leave", "Stay", answers.Add);
        host.Step();
        var ok = popup.Owner.Find("BG/BottomButtons/ButtonOk")!;
        Assert.Equal("CommonConfirmPopup(Clone)", popup.Owner.Name);
        ok.Get<Button>()!.Click.Invoke();
        host.Step();
        Assert.Equal([true], answers);
        Assert.False(popup.Active);

        // Message popups stack unless told otherwise, so the second call gives a view of its own
        // and leaves the first one open.
        var stacked = (UIManager.ShowMessagePopup("One", "1"), UIManager.ShowMessagePopup("Two", "2"));
        Assert.NotSame(stacked.Item1, stacked.Item2);
        Assert.True(stacked.Item1.Active && stacked.Item2.Active);
    }

    [Fact]
    public void Waiting_signs_go_by_their_tags_or_after_their_time()
    {
        using var host = Start();
        UIManager.ShowLoading("a");
        UIManager.ShowLoading("b", .5f, _ => Told.Add("b gave up"));
        UIManager.HideLoading("a");
        // Hiding "a" leaves "b" waiting, so the sign is still there after .3 seconds. After about
        // 1.1 in all, the .5 seconds of "b" are over: its callback has run and the sign is gone.
        Wait(host, .3);
        Assert.NotNull(UIManager.GetTopView(LayerType.Loading));
        Wait(host, .8);
        Assert.Contains("b gave up", Take());
        Assert.Null(UIManager.GetTopView(LayerType.Loading));
    }

    /// <param name="requests">A small letter begins one, its capital ends it; a comma lets a moment pass, a full stop half a second.</param>
    [Theory]
    [InlineData("abA.Bc,Cd.")]
    [InlineData("abcB.AdD.")]
    public void The_player_waits_as_long_as_anything_is_awaited(string requests)
    {
        using var host = Start();
        foreach (var step in requests)
        {
            if (char.IsLower(step))
            {
                UIManager.ShowLoading(step.ToString());
            }
            else if (char.IsUpper(step))
            {
                UIManager.HideLoading(char.ToLowerInvariant(step).ToString());
            }
            else
            {
                Wait(host, step == '.' ? .5 : .2);
            }
            // Checked after each letter, also right after a capital that ended the last open
            // request. In "Bc" nothing is awaited between the two, yet the player is still held,
            // so the sign must not go in the very call that ends a request.
            Assert.True(UIManager.IsWaiting);
        }
        // Finds the one small letter without its capital, which is d in the first row and c in the
        // second. Ending that last request and waiting a moment has to release the player.
        UIManager.HideLoading(requests.Single(step => char.IsLower(step) && !requests.Contains(char.ToUpperInvariant(step))).ToString());
        Wait(host, .2);
        Assert.False(UIManager.IsWaiting);
    }

    /// <summary>Home, the shop over it, and from there home again: whatever goes first, nothing is left open at the end.</summary>
    [Theory]
    [InlineData("Home", "Shop", "Question")]
    [InlineData("Shop", "Home", "Question")]
    [InlineData("Home", "Question", "Shop")]
    [InlineData("Shop", "Question", "Home")]
    [InlineData("Question", "Shop", "Home")]
    [InlineData("Question", "Home", "Shop")]
    public void Views_that_opened_each_other_close_in_any_order(params string[] order)
    {
        using var host = Start();
        UIManager.ShowPanel("Home");
        UIManager.ShowPanel("Shop");
        UIManager.ShowPanel("Home");
        UIManager.Show("Question", BGName: "Night");
        // Home was opened twice but is one view, so its name occurs once in each order. Each view
        // is hidden twice in a row, and the second call must do nothing: below, no view may have
        // told "hidden" more than once.
        foreach (var name in order)
        {
            UIManager.Hide(name, name == "Question" ? LayerType.Popup : LayerType.Panel);
            UIManager.Hide(name, name == "Question" ? LayerType.Popup : LayerType.Panel);
            host.Step();
        }
        Assert.All(Take().Where(told => told.EndsWith("hidden")).GroupBy(told => told), told => Assert.Single(told));
        Assert.DoesNotContain(Scenes.FindAll<BaseUIView>(), view => view.Owner.ActiveInHierarchy);
        Assert.Null(UIManager.GetCurrentView());
    }

    [Fact]
    public void A_view_that_waits_to_close_closes_also_while_it_sleeps()
    {
        using var host = Start();
        UIManager.ShowPanel("Home");
        UIManager.Hide("Home", LayerType.Panel, delay: .3f);
        // While Home waits out its delay, input is blocked. Opening Shop over it has to lift the
        // block at once, or the new screen couldn't be used.
        var blocker = UIManager.instance.Owner.GetAllBelow<HitArea>(inactive: true).Single(area => area.Owner.Name == "blockUI").Owner;
        Assert.True(blocker.ActiveInHierarchy);
        UIManager.ShowPanel("Shop");
        Assert.False(blocker.ActiveInHierarchy);
        Wait(host, .5);
        // The delay ran out while Home was asleep below Shop. With Shop gone nothing may come
        // back, which shows that Home was closed for good and not just covered.
        UIManager.Hide("Shop", LayerType.Panel);
        Assert.Contains("Home hidden", Take());
        Assert.Null(UIManager.GetCurrentView());
    }

    [Fact]
    public void A_view_goes_on_while_it_sleeps_and_begins_anew_when_it_is_opened_anew()
    {
        using var host = Start();
        UIManager.Open("Home");
        UIManager.Open("Short");
        Wait(host, .8);
        // Opened again after .8 seconds, Short must start its second anew: at 1.6 it is still
        // open. Covered by Shop it then waits another .8, which makes 1.6 since the second
        // opening, and closes in its sleep.
        UIManager.Open("Short");
        Wait(host, .8);
        UIManager.Open("Shop");
        Assert.Equal(("Shop", true), (UIManager.GetTopViewName(LayerType.Panel), Scenes.FindAll<ShortScreen>(inactive: true).Single().IsOpen));
        Take();
        Wait(host, .8);
        // Home still sleeps, below the shop.
        Assert.Equal(["Short before hide", "Short hidden"], Take());
        UIManager.Hide("Shop", LayerType.Panel);
        Assert.Equal(["Shop before hide", "Shop hidden", "Home wakes"], Take());
    }

    [Fact]
    public void A_screen_that_is_opened_anew_in_its_sleep_covers_the_one_above_it()
    {
        using var host = Start();
        UIManager.Open("Home");
        UIManager.Open("Shop");
        UIManager.Open("Short");
        Take();
        // Shop lies asleep between Home and Short and moves to the top, so the order becomes Home,
        // Short, Shop. It tells "before show" and "shown" again but not "wakes", and closing the
        // screens afterwards follows the new order.
        UIManager.Open("Shop");
        Assert.Equal(["Shop before show", "Short sleeps", "Shop shown"], Take());
        UIManager.Hide("Shop", LayerType.Panel);
        Assert.Equal(["Shop before hide", "Shop hidden", "Short wakes"], Take());
        UIManager.Hide("Short", LayerType.Panel);
        Assert.Equal(["Short before hide", "Short hidden", "Home wakes"], Take());
    }

    [Fact]
    public void Closing_everything_takes_views_along_that_still_come_in()
    {
        using var host = Start();
        host.Step(1 / 60f);
        UIManager.Show("First", transitionType: ViewTransitionType.FadeIn);
        UIManager.Show("Second", transitionType: ViewTransitionType.ScaleIn);
        // Both views are still in their opening transitions. Closing has to work on them as well,
        // and not be undone when the transition would have ended.
        UIManager.HideAll(LayerType.Popup);
        host.Step();
        Assert.DoesNotContain(Scenes.FindAll<TellingView>(), view => view.Active);
        UIManager.Show("Question", onHidden: _ => Told.Add("The opener goes on"));
        UIManager.ShowPanel("Shop");
        UIManager.HideAll(LayerType.Popup);
        Assert.Contains("The opener goes on", Take());
        UIManager.Hide("Shop", LayerType.Panel);
        UIManager.Show("Third", transitionType: ViewTransitionType.FadeIn);
        host.Step(1 / 60f);
        UIManager.Hide("Third", LayerType.Popup);
        var frames = 0;
        // The bound of 100 ends the loop if the view never goes, and the count then fails the
        // check. Normally it takes 18 frames at 1/60, which is .3 seconds for the way out,
        // although the view had just one frame to come in.
        for (; UIManager.GetTopView(LayerType.Popup) != null && frames < 100; frames++)
        {
            host.Step(1 / 60f);
        }
        Assert.Equal(18, frames);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_opens_while_all_others_close_can_be_closed_too(bool isDestroy)
    {
        using var host = Start();
        // Answer is opened from within HideAll, while the manager is still closing the others. It
        // must outlive that first call and yet be an ordinary view that the second call closes,
        // whether views are kept or destroyed.
        UIManager.Show("Question", onHidden: _ => UIManager.Show("Answer"));
        UIManager.HideAll(LayerType.Popup, isDestroy);
        host.Step();
        Assert.Equal("Answer", UIManager.GetTopViewName(LayerType.Popup));
        UIManager.HideAll(LayerType.Popup, isDestroy);
        host.Step();
        Assert.DoesNotContain(Scenes.FindAll<TellingView>(), view => view.Active);
    }

    [Fact]
    public void A_message_from_the_answer_to_the_last_one_is_not_lost()
    {
        using var host = Start();
        // Without stacking, the second message uses the popup that is just being answered. Its
        // callback runs during the press of OK, so the closing that belongs to the first message
        // must not take the second along.
        var popup = (SystemMessagePopup)UIManager.ShowMessagePopup("One", "1", onCallback: () => UIManager.ShowMessagePopup("Two", "2", stackPopup: false), stackPopup: false);
        popup.OnOKButtonClicked();
        Assert.True(popup.Active);
        Assert.Equal("2", popup.messageText.Text);
        popup.OnOKButtonClicked();
        Assert.False(popup.Active);
    }

    [Fact]
    public void The_shade_closes_only_views_that_allow_it()
    {
        using var host = Start();
        UIManager.Show("Must");
        UIManager.Show("May", tapFaderToClose: true);
        // The shade is shared by the views of a layer and follows the top one. A click closes May;
        // then Must is on top, which doesn't allow it, so the button can no longer be pressed.
        var shade = UIManager.GetTopView(LayerType.Popup).layer.fader.imgFader.Get<Button>()!;
        shade.Click.Invoke();
        Assert.Equal("Must", UIManager.GetTopViewName(LayerType.Popup));
        Assert.False(shade.Interactable);
    }

    /// <summary>
    /// Goes in steps of .05 rather than in one long one, so timers and transitions run through the
    /// moments in between.
    /// </summary>
    private static void Wait(Host host, double seconds)
    {
        for (double time = 0; time < seconds; time += .05)
        {
            host.Step(.05);
        }
    }
}

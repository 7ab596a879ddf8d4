/*
 * Plays the transition sheet of one template in steps of a hundredth of a second and notes which
 * elements are moving at chosen times. A second, loaded copy of the template is never played and
 * serves as the measure for where each element has to end. The times add up over the calls of
 * Pass, so the checks look at .1, .25 and .35 seconds and then well after the end.
 */
using System.Linq;
using Engine;
using Mobu.UITransition;
using Xunit;

namespace Mobu.Tests.UI;

public class TransitionTests
{
    [Fact]
    public void A_sheet_moves_its_elements_at_their_times_and_brings_them_to_rest()
    {
        using var host = new Host();
        var screen = Templates.Create("Dev/Transition", new SceneObject("Canvas").Add<Canvas>().Owner)!;
        var rest = Templates.Load("Dev/Transition")!;
        string[] paths = ["Title", "Rows/One", "Rows/Two", "Rows/Three", "Sheet"];
        string Moving() => string.Join(" ", paths.Where(path => screen.Find(path)!.Get<ClipPlayer>()!.IsPlaying));
        void Pass(float seconds)
        {
            // Taking off half a step keeps a rounding error of the float from adding one: .15
            // gives 15 steps, even if the product comes out slightly above 15.
            for (var i = 0; i < seconds * 100 - .5f; i++)
            {
                host.Step(.01);
            }
        }

        Pass(.1f);
        Assert.Equal("Title", Moving());
        Pass(.15f);
        Assert.Equal("Title Rows/One Sheet", Moving());
        Pass(.1f);
        Assert.Equal("Rows/One Rows/Two", Moving());
        // One that is started again on its way still finds back.
        screen.Find("Rows/Two")!.Get<ClipPlayer>()!.Play("sink");
        // The second clip starts while the first has just begun. The end position is compared with
        // the untouched template, so a clip that took the current place as its rest would be found
        // out.
        screen.Find("Rows/Two")!.Get<ClipPlayer>()!.Play("rise");
        Pass(1);
        Assert.Equal("", Moving());
        Assert.All(paths, path => Assert.Equal(rest.Find(path)!.Transform.AnchoredPosition.Y, screen.Find(path)!.Transform.AnchoredPosition.Y, .001f));
        Assert.Equal(1, screen.Find("Sheet")!.Transform.LocalScale.X, .001f);
        Assert.All(paths, path => Assert.Equal(1, screen.Find(path)!.Get<OpacityGroup>()!.Alpha));
        // A name the sheet doesn't know must pass without an exception; nothing else is checked
        // here.
        screen.Get<UITransitionController>()!.TriggerTransition("unknown");
    }
}

/*
 * Checks the timing of CommonUIEffect: when a transition's values change, and what becomes of one
 * that another interrupts. Transitions are set on a widget and started, and the clock is then
 * moved in steps of a twentieth of a second, so the expected values can be worked out by hand.
 */
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests.UI;

public class EffectTests
{
    private const float Frame = .05f;

    /// <summary>
    /// The delayed fade keeps the widget's own alpha of 1 at .15 seconds, for its start value waits
    /// too; at .3 it is halfway, at .4 done. The scale peaks at .2 and needs another .2 to return.
    /// The stall of .5 counts as .1, half of the .2 fade.
    /// </summary>
    [Theory]
    // After a delay the value starts late and ends late; there and back ends where it began; a stall counts as a tenth of a second.
    [InlineData("alpha-delayed", 3, 0, 1)]
    [InlineData("alpha-delayed", 6, 0, .5f)]
    [InlineData("alpha-delayed", 8, 0, 1)]
    [InlineData("scale-back", 4, 0, 1.05f)]
    [InlineData("scale-back", 8, 0, 1)]
    [InlineData("alpha", 0, .5f, .5f)]
    public void Transitions_follow_their_times(string kind, int frames, float stall, float expected)
    {
        using var host = new Host();
        var effect = new SceneObject("Widget").Add<CommonUIEffect>();
        effect.SetTransitionIn([kind switch
        {
            "alpha" => TransitionData.NewAlphaTransition(0, 1, .2f),
            "alpha-delayed" => TransitionData.NewAlphaTransition(0, 1, .2f, delay: .2f),
            _ => TransitionData.NewScaleTransition(1, 1.05f, .2f, moveBack: true),
        }]);
        effect.TransitionIn();
        for (int i = 0; i < frames; i++)
        {
            host.Step(Frame);
        }
        if (stall > 0)
        {
            host.Step(stall);
        }
        float value = kind == "scale-back" ? effect.Transform.LocalScale.X : effect.Get<OpacityGroup>()!.Alpha;
        Assert.Equal(expected, value, .001f);
    }

    [Fact]
    public void Another_effect_ends_the_running_one_without_its_callback()
    {
        using var host = new Host();
        var heard = new List<string>();
        var effect = new SceneObject("Widget").Add<CommonUIEffect>();
        // Without any transition set, the callback must still come, or callers would wait for
        // ever.
        effect.TransitionIn(() => heard.Add("nothing to do"));
        effect.SetTransitionIn([TransitionData.NewMoveTransition(default, new(100, 0), 1)]);
        effect.SetTransitionOut(UIEffectHelper.TransitionPanelAlphaOut());
        effect.TransitionIn(() => heard.Add("in"));
        host.Step(Frame);
        effect.TransitionOut(() => heard.Add("out"));
        // The broken-off move jumps to its end at once, though only .05 of its one second has
        // passed.
        Assert.Equal(100, effect.Transform.AnchoredPosition.X);
        for (int i = 0; i < 10; i++)
        {
            host.Step(Frame);
        }
        Assert.Equal(["nothing to do", "out"], heard);
        Assert.Equal(0, effect.Get<OpacityGroup>()!.Alpha);
    }
}

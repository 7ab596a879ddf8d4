/*
 * SetText refills lifeTime and enables the component; Update then counts down, drives opacity and
 * scale from one curve, and disables the component at the end.
 */
using Engine;

namespace Mobu;

/// <summary>A word that pops up, stays for a moment and shrinks away.</summary>
public class BalloonTextController : Component
{
    public const float MaxLifeTime = 2;

    public OpacityGroup canvasGroup;
    public Label msg;
    [NotInTemplate] public Curve animationCurve;
    [NotInTemplate] public float lifeTime;

    public void SetText(string text) => SetText(text, Color.White);

    public void SetText(string text, Color color)
    {
        msg.SafeText(text);
        msg.SafeColor(color);
        lifeTime = MaxLifeTime;
        IsEnabled = true;
    }

    protected override void Created()
    {
        msg ??= Get<Label>();
        canvasGroup ??= Owner.GetOrAdd<OpacityGroup>();
        msg.SafeText("");
        canvasGroup.Alpha = 0;
        // Keys are shares of MaxLifeTime: the word starts at half size, peaks at 1.1 after 0.4
        // seconds, is back at 1 after 1.4 and reaches 0 after 2.
        animationCurve = new(new(0, .5f), new(.2f, 1.1f), new(.7f, 1), new(1, 0));
        animationCurve.Smooth(1, .5f);
        animationCurve.Smooth(2, .5f);
        IsEnabled = false;
    }

    protected override void Update()
    {
        lifeTime -= Time.UnscaledDelta;
        var passed = (MaxLifeTime - lifeTime) / MaxLifeTime;
        if (passed >= 1)
        {
            // There is no return here, so the last frame still writes its opacity and scale.
            IsEnabled = false;
        }
        var value = animationCurve.Evaluate(passed);
        canvasGroup.Alpha = value;
        Transform.LocalScale = new(value);
    }
}

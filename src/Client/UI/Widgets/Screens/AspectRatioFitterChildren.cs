/*
 * Lets a fitter envelop the parent in the ratio of screenSize, and scales one child by the width
 * reached over the width of screenSize. Unset fields become its own transform and its first child;
 * without a child nothing is scaled.
 */
using System.Numerics;
using Engine;

/// <summary>Covers its parent in the shape of a screen, and enlarges its content with itself.</summary>
public class AspectRatioFitterChildren : Component
{
    public Vector2 screenSize = Screen.Reference;
    public Transform rectTransform;
    public Transform children;
    public float scale = 1;

    protected override void Start()
    {
        rectTransform ??= Transform;
        children ??= Transform.Children.Count > 0 ? Transform.Children[0] : null;
        var fitter = Owner.GetOrAdd<AspectFitter>();
        (fitter.Ratio, fitter.Mode) = (screenSize.X / screenSize.Y, AspectMode.EnvelopeParent);
    }

    protected override void Update()
    {
        if (!children.IsMissing())
        {
            children.LocalScale = new(scale * rectTransform.Size.X / screenSize.X);
        }
    }
}

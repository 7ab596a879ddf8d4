/*
 * Builds lists of transitions for buttons and panels, and paints the pictures under a transform.
 * Every call makes new TransitionData objects, because these keep their own clock and target and
 * couldn't be shared by two widgets that run at once. The recursive painters go through Below,
 * which asks PictureOf for the picture of each descendant.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Ready-made transitions of buttons and panels, and colours of whole subtrees.</summary>
public static class UIEffectHelper
{
    /// <summary>
    /// How far a panel stands from its place when it is away: a side of (0, 1) gives (0, 1000).
    /// </summary>
    private const float OutOfSight = 1000;

    /// <summary>Sets the opacity of every picture below; texts keep theirs.</summary>
    public static void AlphaRecursive(Transform rectTransform, float val, int recursiveLevel = 0) =>
        Below(rectTransform, picture => picture.Alpha = val);

    public static void ColorRecursive(Transform rectTransform, Color toColor) =>
        Below(rectTransform, picture => picture.Color = toColor);

    /// <summary>
    /// Grows to 1.05 and back in .4 s. The delay lets the second fade take over at .8 just when the
    /// first one ends there.
    /// </summary>
    public static List<TransitionData> TransitionButtonFadeIn() =>
    [
        TransitionData.NewScaleTransition(1, 1.05f, .2f, moveBack: true),
        TransitionData.NewAlphaTransition(.6f, .8f, .2f),
        TransitionData.NewAlphaTransition(.8f, 1, .2f, delay: .2f),
    ];

    public static List<TransitionData> TransitionButtonFadeOut() =>
    [
        TransitionData.NewScaleTransition(1, 1.5f, .2f),
        TransitionData.NewAlphaTransition(1, 0, .2f),
    ];

    /// <param name="dx">The side it comes from; 1 is the right.</param>
    /// <param name="dy">1 is above.</param>
    public static List<TransitionData> TransitionPanelFadeIn(float dx = 0, float dy = 1) =>
    [
        TransitionData.NewMoveTransition(new Vector2(dx, dy) * OutOfSight, Vector2.Zero, .25f),
        TransitionData.NewAlphaTransition(0, 1, .25f),
    ];

    public static List<TransitionData> TransitionPanelFadeOut(float dx = 0, float dy = 1) =>
    [
        TransitionData.NewMoveTransition(Vector2.Zero, new Vector2(dx, dy) * OutOfSight, .25f),
        TransitionData.NewAlphaTransition(1, 0, .25f),
    ];

    /// <summary>
    /// In a frame that passes .05 s both scales are applied and the later one in the list wins, so
    /// the shrinking back to 1 must come last.
    /// </summary>
    public static List<TransitionData> TransitionPanelScaleIn() =>
    [
        TransitionData.NewScaleTransition(.9f, 1.1f, .05f),
        TransitionData.NewAlphaTransition(0, 1, .1f),
        TransitionData.NewScaleTransition(1.1f, 1, .05f, delay: .05f),
    ];

    public static List<TransitionData> TransitionPanelScaleOut() =>
    [
        TransitionData.NewScaleTransition(1, .9f, .1f),
        TransitionData.NewAlphaTransition(1, 0, .1f),
    ];

    public static List<TransitionData> TransitionPanelAlphaIn() => [TransitionData.NewAlphaTransition(0, 1, .2f)];

    public static List<TransitionData> TransitionPanelAlphaOut() => [TransitionData.NewAlphaTransition(1, 0, .2f)];

    /// <summary>An image or the paper that it stands on.</summary>
    internal static Graphic PictureOf(SceneObject target) =>
        target.Get<Image>() ?? target.Get<RawImage>() ?? (Graphic)target.Get<Face>();

    /// <summary>
    /// The transform itself is left out; a child without a picture is still searched further down.
    /// </summary>
    private static void Below(Transform rect, Action<Graphic> change)
    {
        foreach (var child in rect.Children)
        {
            if (PictureOf(child.Owner) is { } picture)
            {
                change(picture);
            }
            Below(child, change);
        }
    }
}

/*
 * Enlarges and straightens a card under the pointer, and puts it back afterwards. Created notes
 * the scale and turn at rest, which OnPointerExit restores. The place among the siblings is noted
 * at each entry instead.
 */
using System.Numerics;
using Engine;
using Mobu;

namespace Home.Guide;

/// <summary>A card in the picture of a guide. The pointer brings it to the front, upright and large enough to read.</summary>
public class GuideCard : SimpleCard, IPointerEnter, IPointerExit
{
    private const float Seconds = .16f;

    public string ability = "";
    public int stage;
    public float readingScale = 1.1f;

    private float _scale;
    private Vector3 _turn;
    private int _place;

    public void OnPointerEnter(PointerEvent pointer)
    {
        // Has to be read before MoveLast, or the card would stay in front after the pointer
        // leaves.
        _place = Transform.SiblingIndex;
        Transform.MoveLast();
        Turn(readingScale, Vector3.Zero);
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        Transform.SiblingIndex = _place;
        Turn(_scale, _turn);
    }

    protected override void Created()
    {
        base.Created();
        (_scale, _turn) = (Transform.LocalScale.X, Angles.FromRotation(Transform.LocalRotation));
        if (CardInfoDictionary.Find(ability, stage) is { } card)
        {
            SetCardInfo(card, nameof(MobuType.starter), null);
        }
    }

    private void Turn(float scale, Vector3 degrees)
    {
        // If the pointer leaves within the .16 seconds, the old tweens would pull against the new
        // ones.
        Tweens.Kill(Transform);
        Transform.TweenScale(scale, Seconds);
        Transform.TweenRotation(degrees, Seconds);
    }
}

/*
 * Turns its icon by 360 degrees a second, or drives the phase of a FoldingSheet from 0 up to 1 if
 * the icon has one. Beside that a coroutine watches for a negative world scale and undoes it.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Shows that something is awaited, one round a second.</summary>
public class LoadingCircle : Component
{
    private const float MirrorCheck = .2f;

    private FoldingSheet _sheet;

    [NotInTemplate] public Transform iconTF;
    [NotInTemplate] public float rotateAngle;

    [NotInTemplate] public Transform rectTransform { get; set; }

    protected override void Created()
    {
        rectTransform = Transform;
        iconTF = Transform.Owner.Find("Icon")?.Transform;
        _sheet = iconTF.SafeGetComponent<FoldingSheet>();
    }

    protected override void Start() => Run(StayReadable());

    protected override void Update()
    {
        rotateAngle = (rotateAngle + Time.Delta * 360) % 360;
        if (_sheet != null)
        {
            // Paper folds, everything else turns.
            _sheet.Phase = rotateAngle / 360;
        }
        else if (iconTF != null)
        {
            iconTF.Rotation = Angles.ToRotation(new(0, 0, -rotateAngle));
        }
    }

    /// <summary>In a mirrored place it mirrors itself back, once.</summary>
    private IEnumerator StayReadable()
    {
        // The mirroring may come after the start, so it is looked for again and again. After the
        // one flip the coroutine ends; going on would need another test, as the flip itself
        // changes the sign that is read here.
        while (Transform.WorldScale.X >= 0)
        {
            yield return new WaitSeconds(MirrorCheck);
        }
        Transform.LocalScale *= new Vector3(-1, 1, 1);
    }
}

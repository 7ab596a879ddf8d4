using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Brings the face of a creature into the middle of a small picture, before the colour of its class.</summary>
public class MobuPortrait : Component
{
    private const string Face = "eyes";

    public MobuView view;
    public Graphic ground;

    private Skeleton _framed;

    protected override void LateUpdate()
    {
        if (view.Mobu == null || view.Pexil is not { Skeleton: { } figure } pexil || figure == _framed || figure.FindSlot(Face) is not { } eyes)
        {
            return;
        }
        _framed = figure;
        ground.Color = GameDefines.GetColorHexMobuBgFromClass(view.Mobu.morphOrTovrenClass).HexToColor();
        if (Transform.TryPointToLocal(pexil.Transform.PointToWorld(new System.Numerics.Vector2(eyes.Bone.WorldX, eyes.Bone.WorldY)), out var face))
        {
            view.renderer.Transform.AnchoredPosition -= face - Transform.Rect.Center;
        }
    }
}

using System.Collections.Generic;
using System.Numerics;
using Engine;
using Mobu;

namespace Home.RoguelikePVE;

// Whoever waits at the last lantern stands on the horizon and grows as the player comes closer.
public partial class RoguelikeMap
{
    /// <summary>A chimera for each level.</summary>
    public List<string> giants = [];
    public PexilRenderer giant;

    /// <summary>Its places at the first and at the last lantern. They also say how large it is.</summary>
    public Transform giantFar;
    public Transform giantNear;

    private void ShowGiant()
    {
        var foe = Locators.DataSystem.Get<ChimeraInfos>().Get(giants.SafeGet(_level - 1) ?? "");
        giant.SafeActive(foe != null);
        if (foe != null)
        {
            giant.RenderAsync(foe);
        }
        PlaceGiant();
    }

    private void PlaceGiant()
    {
        var way = float.Clamp(scrollRect.HorizontalPosition, 0, 1);
        giant.Transform.AnchoredPosition = Vector2.Lerp(giantFar.AnchoredPosition, giantNear.AnchoredPosition, way);
        giant.Transform.LocalScale = new(float.Lerp(giantFar.Size.X, giantNear.Size.X, way) / giantNear.Size.X);
    }
}

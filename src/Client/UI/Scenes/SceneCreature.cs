using Brelvane.MobuMixer.Vessa;
using Engine;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>A creature that lives in a scene before any player's data is there.</summary>
public class SceneCreature : Component
{
    private const float Size = 770;

    public string genes = "";
    public bool faceRight;
    public string motion = FigureDressing.Idle;

    protected override async void Start()
    {
        await Mixer.InitAsync();
        if (this.IsMissing())
        {
            return;
        }
        var result = Mixer.Builder.BuildPexilFromGene("1", genes, null, Transform.Size.Y / Size);
        if (result.skeletonDataAsset != null)
        {
            var graphic = Owner.GetOrAdd<SkeletonGraphic>();
            graphic.InitialFlipX = faceRight;
            graphic.Show(result, motion);
        }
    }
}

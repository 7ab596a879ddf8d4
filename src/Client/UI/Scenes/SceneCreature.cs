using Brelvane.MobuMixer.Vessa;
using Engine;
using Mobu.Look;

namespace Mobu;

/// <summary>A creature that lives in a scene before any player's data is there. Its object is as high as the drawing of a creature, and its feet stand on the pivot.</summary>
public class SceneCreature : StandingFigure
{
    private const float Size = 770;

    public string genes = "";
    public bool faceRight;
    public string motion = FigureDressing.Idle;

    /// <summary>Puts the feet into the middle of the object's lower edge, so that it is placed like any other picture.</summary>
    public bool fits;

    public SceneCreature() => shadow = 0;

    protected override void Created()
    {
        if (fits)
        {
            Transform.SetPivotInPlace(new(.5f, 0));
        }
    }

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
            InitialFlipX = faceRight;
            this.Show(result, motion);
        }
    }
}

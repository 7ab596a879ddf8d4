using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>A creature with its name and level. A template may leave out any of its parts but the figure.</summary>
public class MobuView : Component
{
    public PexilRenderer renderer;
    public Icon classIcon;
    public Label nameText;
    public Label levelText;

    public MobuData Mobu { get; private set; }

    public SkeletonGraphic Pexil => renderer.Pexil;

    public void Setup(MobuData creature)
    {
        Mobu = creature;
        renderer.RenderAsync(creature);
        if (!classIcon.IsMissing())
        {
            classIcon.Name = "class-" + creature.morphOrTovrenClass.ToString().ToLowerInvariant();
        }
        nameText.SafeText(creature.Name());
        levelText.SafeText(creature.xp.currentLevel);
    }
}

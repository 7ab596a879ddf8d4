/*
 * Draws a flower with one petal for each changed part, on a frame made for the allowed number,
 * with a count and a warning above that number. Setup can be called again and again, as the petals
 * come from a pool that is emptied first. The frame follows the size of the view through FitFrame,
 * both in Setup and whenever the rect changes. Its pieces are found by name in the
 * ComponentLinker.
 */
using System.Globalization;
using System.Numerics;
using Core;
using Engine;

namespace Mobu;

/// <summary>Shows how many parts of a creature are changed, as petals of a flower, and warns when they are too many.</summary>
public class MetamorphPetalView : Component
{
    private const int MinSize = 2, MaxSize = 6;

    /// <summary>The size for which the flower is drawn.</summary>
    public Vector2 designSize = new(96, 96);

    private ComponentLinker _linker;
    private VormPool<Transform> _petals;

    public Button Button => Linker.Get<Button>("Button");

    public TooltipSource Tooltip => Linker.Get<TooltipSource>("Button");

    private ComponentLinker Linker => _linker ??= Get<ComponentLinker>();

    private SceneObject Petal => Linker.Get<SceneObject>("Petal");

    /// <param name="size">How many may be changed.</param>
    public void Setup(int size, int current)
    {
        // Sizes outside 2 to 6 are logged and hide the view.
        if (size is < MinSize or > MaxSize)
        {
            Log.Error($"Invalid morph metal size: {MinSize} <= {size} <= {MaxSize}");
            this.SafeActive(false);
            return;
        }
        this.SafeActive(true);
        FitFrame();
        // The petal in the template serves as the pattern for the copies and isn't shown itself.
        Petal.SafeActive(false);
        Linker.Get<Image>("ImgFrame").SetSpriteFromMasterAssetDB($"morph/morph_frame_{size}");
        // Made once, on first use, so later calls reuse the petals.
        _petals ??= new(() => Petal.Copy(Linker.Get<SceneObject>("TfPetalRoot")).Transform);
        _petals.ReleaseActiveItems();
        for (var i = 0; i < current; i++)
        {
            var petal = _petals.Get();
            // Petals are spread evenly over the allowed number: for size 4 they stand at 0, -90,
            // -180 and -270 degrees. A fifth lands at -360, on top of the first, and the warning
            // tells of it.
            petal.LocalEuler = petal.LocalEuler with { Z = -360f / size * i };
        }
        var number = Linker.Get<Label>("TextNumber");
        number.SafeText(current);
        number.SafeActive(current > 0);
        Linker.Get<SceneObject>("TfWarning").SafeActive(current > size);
        // Set in both cases, or a reused view would keep an old warning.
        Tooltip.staticText = current > size
            ? I2L.SafeGet("tooltip_devolve_mobu_warning").Replace("{num}", size.ToString(CultureInfo.InvariantCulture))
            : "";
    }

    protected override void RectChanged() => FitFrame();

    private void FitFrame()
    {
        if (Linker?.Get<SceneObject>("TfFrame") is { } frame)
        {
            // The frame is stretched on each axis by itself: a view of 48 by 96 with the design
            // size of 96 by 96 gives 0.5 and 1.
            frame.Transform.LocalScale = new(Transform.Size / designSize, 0);
        }
    }
}

/*
 * Loads the petal component from its template, sets it up with a size and a current count, and
 * compares the active petals, the warning and the tooltip with the table. The host, the texts and
 * an empty AssetDB are put in place before the template is loaded.
 */
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class PetalTests
{
    /// <summary>
    /// Petals stand 360 / size degrees apart: 90 for size 4, 180 for size 2, where the third comes
    /// round onto the first.
    /// </summary>
    [Theory]
    [InlineData(4, 3, true, false, new[] { 0f, -90, -180 })]
    [InlineData(2, 3, true, true, new[] { 0f, -180, -360 })]
    [InlineData(4, 0, true, false, new float[0])]
    [InlineData(7, 1, false, false, new float[0])]
    public void Each_changed_part_is_a_petal(int size, int current, bool isShown, bool warns, float[] turns)
    {
        using var host = new Host();
        using var speech = new Speech(("tooltip_devolve_mobu_warning", "only {num}"));
        Locator<AssetDB>.Set(new());
        var flower = Templates.Load("Components/MorphPetals")!.Copy(null).Get<MetamorphPetalView>()!;
        flower.Setup(size, current);
        var petals = flower.Owner.Find("Frame/Petals")!.Transform.Children.Where(petal => petal.Owner.Active).ToList();
        Assert.Equal((isShown, warns, warns ? $"only {size}" : ""), (flower.Owner.Active, flower.Owner.Find("Warning")!.Active, flower.Tooltip.staticText ?? ""));
        // Both sides are brought into one turn before they are compared, so -90 and 270 are equal
        // and -360 becomes 0.
        Assert.Equal(turns.Select(turn => (turn % 360 + 360) % 360), petals.Select(petal => (float)System.Math.Round((petal.LocalEuler.Z % 360 + 360) % 360)));
    }
}

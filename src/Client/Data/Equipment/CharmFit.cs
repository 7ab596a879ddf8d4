using System.Linq;

namespace Mobu;

/// <summary>Where a charm can hang, whether there are points for it or not.</summary>
public static class CharmFit
{
    public static bool Fits(this CharmInfo charm, CardInfo card) => charm.FitsClass(card) && charm.FitsTags(card);

    public static bool FitsClass(this CharmInfo charm, CardInfo card) => charm.@class == MobuClass.None || charm.@class == card.partClass;

    public static bool FitsTags(this CharmInfo charm, CardInfo card) =>
        charm.tags is not { Count: > 0 } || card.Tags is not { Count: > 0 } || charm.tags.Exists(card.Tags.Contains);
}

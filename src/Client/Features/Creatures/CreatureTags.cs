using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public static partial class ExtensionUtils
{
    private static readonly Dictionary<string, List<string>> _tags = [];

    /// <summary>The collections that a creature belongs to, as far as they have a picture. Worked out once for each creature.</summary>
    public static List<string> GetAllTags(this BaseMobuData mobuData)
    {
        if (!_tags.TryGetValue(mobuData.PackedId, out var tags))
        {
            _tags[mobuData.PackedId] = tags = mobuData.parts.Select(part => part.SkinName)
                .Prepend(mobuData.BodySkin)
                .Prepend(mobuData.BodyContribution)
                .Where(tag => tag.IsOk() && Locators.AssetDB.IsLoaded(Utils.GetTagSpriteName(tag)))
                .Distinct()
                .ToList();
        }
        return tags;
    }
}

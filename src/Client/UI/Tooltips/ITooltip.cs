using System.Collections.Generic;

namespace Mobu;

/// <summary>A text whose words in brackets lead to other rows of the tables.</summary>
public interface ITooltip
{
    /// <summary>In English, where the ids stand.</summary>
    string description { get; set; }

    /// <summary>In the player's language, with the references highlighted.</summary>
    string description2L { get; set; }

    string description2LRaw { get; }

    List<string> refCards { get; set; }

    List<string> refTooltips { get; set; }

    List<string> refStatuses { get; set; }
}

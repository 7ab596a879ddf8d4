using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Encodings.Web;
using System.Text.RegularExpressions;

namespace Mobu;

/// <summary>Fills queries, whose own braces stay.</summary>
public static partial class StringExtension
{
    /// <summary>Puts values in the places "{0}", "{1}"... Quotes in them can't end the text that they stand in.</summary>
    public static string FormatGraphQL(this string self, params object[] paras) =>
        Regex.Replace(self, @"\{([0-9]{1,3})\}", match =>
        {
            var index = int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture);
            return index < paras.Length
                ? JavaScriptEncoder.UnsafeRelaxedJsonEscaping.Encode(string.Create(CultureInfo.InvariantCulture, $"{paras[index]}"))
                : match.Value;
        });

    public static string FormatV2(this string self, List<int> paras) => self.FormatGraphQL(paras.Cast<object>().ToArray());
}

/*
 * Answers GraphQL requests without a GraphQL engine: regular expressions and a text search pick
 * one of three known questions out of the query. Answer tries accessories first, then genes, then
 * badges, and returns only the first that fits. The answers have a fixed shape, whatever fields
 * the query lists.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu.Server;

/// <summary>The three questions that the client asks the gateway, each known by the field it asks for.</summary>
internal static partial class GraphQL
{
    /// <summary>Where accessories are worn. There is one for each place.</summary>
    private static readonly string[] Places = ["cheek", "hip", "neck", "air", "ground"];

    private sealed record Question(string? Query);

    /// <summary>
    /// Captures the text between the brackets, which may be empty; the answer is then an empty
    /// list.
    /// </summary>
    [GeneratedRegex(@"mobusEquipments\s*\(\s*mobuIds:\s*\[([\d,\s]*)\]")]
    private static partial Regex AccessoriesOf();

    /// <summary>
    /// The quote before the number is optional, so the id may come as a number or as a string.
    /// </summary>
    [GeneratedRegex(@"mobu\s*\(\s*mobuId:\s*""?(\d+)")]
    private static partial Regex GenesOf();

    public static void Map(Routes graphQL)
    {
        graphQL.Open.Post("/graphql", Answer);
        graphQL.Open.Post("/staging/graphql", Answer);
    }

    private static object Answer(Call call)
    {
        // A missing query becomes empty text, which fits none of the questions and ends in the
        // "Unknown query" error.
        string query = call.Body<Question>().Query ?? "";
        if (AccessoriesOf().Match(query) is { Success: true } accessories)
        {
            // Accessories are worked out from the id alone, so a creature wears the same at each
            // request. Creature 5 gets 5 % 3 = 2 pieces, at Places[5 % 5], "cheek", and Places[7 %
            // 5], "neck".
            return new
            {
                data = new
                {
                    mobusEquipments = accessories.Groups[1].Value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                        .Select(id => long.Parse(id, CultureInfo.InvariantCulture)).Select(id => new { mobuId = id, accessories = WornBy(id) }),
                },
            };
        }
        if (GenesOf().Match(query) is { Success: true } genes)
        {
            long id = long.Parse(genes.Groups[1].Value, CultureInfo.InvariantCulture);
            var creature = Creatures.Find(call.World, MobuType.kavri, id);
            // An unknown creature isn't an error: "mobu" is null then.
            return new { data = new { mobu = creature == null ? null : new { newGenes = creature.Genes } } };
        }
        return query.Contains("badges(", StringComparison.Ordinal)
            ? new { data = new { badges = new { results = call.Content.Badges.Select(badge => new { id = badge.ID, name = badge.Name, description = badge.Description, imageUrl = $"{call.Server.Address}/badges/{badge.ID}.webp" }) } } }
            : throw ApiError.Invalid("Unknown query");
    }

    /// <summary>Every third creature wears nothing, every third one thing, and the others two.</summary>
    private static IEnumerable<object> WornBy(long creature) =>
        Enumerable.Range(0, (int)(creature % 3)).Select(piece => Places[(creature + 2 * piece) % Places.Length])
            .Select(place => new { attributes = new { key = place + "1", placement = place } });
}

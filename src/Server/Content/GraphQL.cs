using System;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu.Server;

/// <summary>The three questions that the client asks the gateway, each known by the field it asks for.</summary>
internal static partial class GraphQL
{
    private sealed record Question(string? Query);

    [GeneratedRegex(@"mobusEquipments\s*\(\s*mobuIds:\s*\[([\d,\s]*)\]")]
    private static partial Regex AccessoriesOf();

    [GeneratedRegex(@"mobu\s*\(\s*mobuId:\s*""?(\d+)")]
    private static partial Regex GenesOf();

    public static void Map(Routes graphQL)
    {
        graphQL.Open.Post("/graphql", Answer);
        graphQL.Open.Post("/staging/graphql", Answer);
    }

    private static object Answer(Call call)
    {
        string query = call.Body<Question>().Query ?? "";
        if (AccessoriesOf().Match(query) is { Success: true } accessories)
        {
            return new
            {
                data = new
                {
                    mobusEquipments = accessories.Groups[1].Value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                        .Select(id => new { mobuId = long.Parse(id, CultureInfo.InvariantCulture), accessories = Array.Empty<object>() }),
                },
            };
        }
        if (GenesOf().Match(query) is { Success: true } genes)
        {
            long id = long.Parse(genes.Groups[1].Value, CultureInfo.InvariantCulture);
            var creature = Creatures.Find(call.World, MobuType.kavri, id);
            return new { data = new { mobu = creature == null ? null : new { newGenes = creature.Genes } } };
        }
        return query.Contains("badges(", StringComparison.Ordinal)
            ? new { data = new { badges = new { results = Array.Empty<object>() } } }
            : throw ApiError.Invalid("Unknown query");
    }
}

using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using ICSharpCode.SharpZipLib.Zip;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

public sealed class RealContentTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private const string me = "/game/v2/users/me";

    [Fact]
    public async Task All_that_the_server_offers_exists_and_has_its_texts()
    {
        var guest = await Visitor.Guest(house.Server);
        List<JToken> replies = [];
        foreach (string path in new[] { "/items", "/teams", "/missions", "/mails", "/levels/reward" })
        {
            replies.Add(await guest.Do($"GET {me}{path}"));
        }
        replies.Add(await guest.Do("GET /game/v2/events?limit=1&offset=0"));
        replies.Add(await guest.Do("GET /contest/v1/news?limit=50&offset=0&lang=en"));
        var shops = await guest.Do("GET /game/v2/shops");
        replies.Add(shops);
        foreach (var shop in shops["_items"]!)
        {
            foreach (var tab in shop["tabs"]!)
            {
                replies.Add(await guest.Do($"GET {me}/shops/{shop["id"]}/tabs/{tab["id"]}/products"));
            }
        }

        string[] Named(params string[] names) =>
            [.. replies.SelectMany(reply => reply.SelectTokens("$..*").Where(token => token.Type == JTokenType.String && token.Parent is JProperty { Name: var name } && names.Contains(name))).Select(token => (string)token!)];
        var tables = Entry("game_data.json").Where(table => table["_items"] != null).ToDictionary(table => (string)table["$type"]!, table => table["_items"]!.Select(row => (string?)row["id"]).ToHashSet());
        Assert.Empty(Named("itemID").Except(tables["Mobu.ItemInfos"]!));
        Assert.Empty(Named("packID", "reward").Except(tables["Mobu.ItemPackInfos"]!));

        var texts = Entry("localizations/localized_data.json")["keys"]!.Select(key => (string?)key).ToHashSet();
        var quests = Named("questID").SelectMany(id => new[] { "Mission/mission_name_" + id, "Mission/mission_desc_" + id });
        Assert.Empty(Named("sender", "title", "content", "tabName", "description").Concat(quests).Except(texts!));
        Assert.Empty(Named("name").Where(name => name.Contains('/')).Except(texts!));
    }

    [Fact]
    public async Task A_new_guest_has_a_team_and_can_help_it_grow()
    {
        var guest = await Visitor.Guest(house.Server);
        var team = (await guest.Do($"GET {me}/teams"))["_items"]!.Single();
        Assert.All(team["fighters"]!, fighter => Assert.True((int)fighter["stats"]!["hp"]! > 0));
        foreach (var fighter in team["fighters"]!)
        {
            await guest.Do($"PUT {me}/starter-mobus", new { mobuID = fighter["id"], partType = "horn" });
        }
        await guest.Do($"POST {me}/items/craft", new { recipeID = "craft_simple", quantity = 1 });
    }

    private JToken Entry(string name)
    {
        using var zip = new ZipFile(house.Archive) { Password = "Plumtree2817" };
        using var text = new StreamReader(zip.GetInputStream(zip.GetEntry("remote/" + name)));
        return JToken.Parse(text.ReadToEnd());
    }
}

using System.Linq;
using System.Threading.Tasks;
using Xunit;

namespace Mobu.Tests;

/// <summary>Requests that an honest client doesn't send.</summary>
public sealed class RefusalTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private const string me = "/game/v2/users/me", rpc = "/game/v2/rpc/users/me", shop = me + "/shops/mini/tabs/stuff/products";

    [Theory]
    [InlineData("GET /game/v2/nowhere", null, 404)]
    [InlineData($"GET {me}/teams/abc", null, 404)]
    [InlineData($"PUT {me}/teams/{{foreign}}", """{"name":"Mine now"}""", 404)]
    [InlineData($"DELETE {me}/teams/{{foreign}}", null, 404)]
    [InlineData($"POST {me}/matches", """{"teamID":{foreign},"gameMode":"ranked"}""", 404)]
    [InlineData($"POST {me}/teams", """{"name":"x","fighters":[{"id":4,"mobuType":"starter","position":0}]}""", 400)]
    [InlineData($"POST {me}/teams", """{"name":"x","fighters":[{"id":1,"mobuType":"starter","position":0},{"id":1,"mobuType":"starter","position":1}]}""", 400)]
    [InlineData($"POST {me}/teams", """{"name":"x","fight""", 400)]
    [InlineData($"POST {me}/teams", "[]", 400)]
    [InlineData($"POST {me}/teams", null, 400)]
    [InlineData($"POST {shop}", """{"productID":"gem","quantity":1}""", 400)]
    [InlineData($"POST {shop}", """{"productID":"wood","quantity":-1}""", 400)]
    [InlineData($"POST {shop}", """{"productID":"wood","quantity":99999999999}""", 400)]
    [InlineData($"POST {shop}", """{"productID":"wood","quantity":"many"}""", 400)]
    [InlineData($"POST {shop}", """{"productID":"fish","quantity":1}""", 404)]
    [InlineData($"POST {rpc}/items/chest/claim-random-pack", """{"quantity":1}""", 400)]
    [InlineData($"POST {rpc}/items/gold/claim-random-pack", """{"quantity":1}""", 404)]
    [InlineData($"POST {me}/items/craft", """{"itemID":"utility","quantity":1}""", 400)]
    [InlineData($"POST {me}/items/craft", """{"itemID":"sunstone","quantity":1}""", 409)]
    [InlineData($"POST {rpc}/runes/mass-upgrade", """{"items":[{"items":[{"itemID":"rune_spark","quantity":-3}]}]}""", 400)]
    [InlineData($"POST {rpc}/runes/mass-upgrade", """{"items":[{"items":[{"quantity":3}]}]}""", 400)]
    [InlineData($"POST {rpc}/runes/mass-upgrade", """{"items":[null]}""", 400)]
    [InlineData($"POST {rpc}/items/choice_chest/claim-selection-pack", """{"items":[{"id":"wood","quantity":2147483647},{"id":"wood","quantity":2}]}""", 400)]
    [InlineData($"POST {me}/items/disenchant", """{"runes":[{"itemId":"rune_spark","quantity":1}]}""", 400)]
    [InlineData($"PATCH {me}/profiles?withRanking=true", """{"avatar":"7;0"}""", 400)]
    [InlineData($"PATCH {me}/profiles?withRanking=true", """{"name":"  "}""", 400)]
    [InlineData($"PATCH {me}/mails/rewards", """{"ids":[1]}""", 404)]
    [InlineData($"POST {me}/friends", """{"friendID":"{me}"}""", 400)]
    [InlineData("POST /game/v2/rpc/users/11111111-1111-4111-8111-111111111111/cheats/unlock-item", """{"quantity":1,"itemIDs":["gem"]}""", 403)]
    public async Task They_change_nothing(string request, string? body, int status)
    {
        var (guest, other) = (await Visitor.Guest(house.Server), await Visitor.Guest(house.Server));
        string foreign = (string)(await other.Do($"GET {me}/teams"))["_items"]![0]!["id"]!;
        string before = (await guest.Do($"GET {me}/items")).ToString();

        var (answered, reply) = await guest.Ask(request.Replace("{foreign}", foreign), body?.Replace("{foreign}", foreign).Replace("{me}", guest.ID));
        Assert.True(answered == status, $"{answered}: {reply}");
        Assert.False(string.IsNullOrEmpty((string?)reply["_errorMessage"]));
        Assert.Equal(before, (await guest.Do($"GET {me}/items")).ToString());
        Assert.Single((await guest.Do($"GET {me}/teams"))["_items"]!);
        Assert.Equal("First Team", (string?)(await other.Do($"GET {me}/teams"))["_items"]!.Single()["name"]);
    }

    [Fact]
    public async Task A_signed_request_needs_its_signature()
    {
        var guest = await Visitor.Guest(house.Server);
        guest.Signs = false;
        Assert.Equal("ERR_INVALID_SIGNATURE", await guest.Refused($"GET {me}/profiles?withRanking=true"));
        await guest.Do($"GET {me}/teams");
    }
}

using System.Linq;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>The client's own settings, which the server keeps without reading them.</summary>
internal static class Preferences
{
    public static void Map(Routes game)
    {
        game.Get("/users/me/settings", call => new { setting = call.Me.Settings });
        game.Post("/users/me/settings", call =>
        {
            if (call.Body<JObject>()["setting"] is not JObject setting)
            {
                throw ApiError.Invalid("The request holds no setting.");
            }
            // A null would empty the client's own record when it comes back.
            foreach (var empty in setting.Descendants().OfType<JProperty>().Where(member => member.Value.Type == JTokenType.Null).ToList())
            {
                empty.Remove();
            }
            call.Me.Settings = setting;
            return new { setting };
        });
    }
}

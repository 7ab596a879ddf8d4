using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

static class Blessings
{
    public static void Map(Routes game)
    {
        game.Get("/blessings", call => call.Page(call.Tables.Blessings));
        game.Get("/users/me/blessings", call => call.Page(call.Me.Blessings
            .Where(blessing => blessing.Value.ExpiredAt > call.Seconds)
            .Select(blessing => new { blessingID = blessing.Key, blessing.Value.Stack, blessing.Value.ExpiredAt })));
    }

    public static void Feed(Call call, string blessing, TimeSpan time)
    {
        var old = call.Me.Blessings.GetValueOrDefault(blessing);
        long start = old != null && old.ExpiredAt > call.Seconds ? old.ExpiredAt : call.Seconds;
        call.Me.Blessings[blessing] = new(1, start + (long)time.TotalSeconds);
    }
}

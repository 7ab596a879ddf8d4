using System;
using System.Linq;

namespace Mobu.Server;

/// <summary>The battles that players have fought. None are fought on this server yet.</summary>
static class BattleHistory
{
    public static void Map(Routes gateway) => gateway.Get("/tovren/battle-history", call =>
        // Both formats ask the same address: the older one counts pages, or names one battle.
        call.Query("page") != null || call.Query("battle_uuid") != null
            ? new { battles = Array.Empty<object>() }
            : call.Page(Enumerable.Empty<object>()));
}

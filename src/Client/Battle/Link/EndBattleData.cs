using System.Collections.Generic;

namespace Mobu;

/// <summary>What a battle brought, as the server tells it.</summary>
public sealed class EndBattleData
{
    public string message;
    public Data data;

    public sealed class Data
    {
        public int? mxp;
        public RankedData ranked_data;
        public List<UserItem> items = [];

        /// <summary>The level of the adventure that is open now.</summary>
        public int acension_level;
    }

    public sealed class RankedData
    {
        public int old_vstar;
        public int new_vstar;
    }
}

using System;
using System.Collections.Generic;

namespace Home.RoguelikePVE;

/// <summary>The riddles that some opponents of a run carry.</summary>
public static class RoguelikeConfig
{
    public const string RiddleStatusCode_Prefix = "Pve_Chimera_Card_Riddler_";
    public const string RiddleStatusCode_1 = RiddleStatusCode_Prefix + "1";
    public const string RiddleStatusCode_2 = RiddleStatusCode_Prefix + "2";

    /// <summary>Comes up when the others are solved.</summary>
    public const string RiddleStatusCode_Final = "PveRiddle";

    public static List<string> PrefixRiddlerFighterIds => ["DryadMage:"];

    /// <summary>New ones for each battle, which keeps its progress in them.</summary>
    public static List<RiddlerFighterData> Datas =>
    [
        new() { Index = 0, code = RiddleStatusCode_1, i2l_title_key = "pve_riddle_title_1", i2l_message_key = "pve_riddle_card_hint_1" },
        new() { Index = 1, code = RiddleStatusCode_2, i2l_title_key = "pve_riddle_title_2", i2l_message_key = "pve_riddle_card_hint_2" },
        new() { Index = 2, code = RiddleStatusCode_Final, i2l_title_key = "pve_riddle_title_3", i2l_message_key = "pve_riddle_card_hint_3" },
    ];

    public static bool IsRiddlerFighter(string packedId) =>
        packedId != null && PrefixRiddlerFighterIds.Exists(prefix => packedId.StartsWith(prefix, StringComparison.Ordinal));
}

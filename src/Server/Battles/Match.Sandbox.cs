using System;
using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>A sandbox battle may be changed while it goes on.</summary>
internal sealed partial class Match
{
    /// <summary>The computer's turn ends without another play.</summary>
    private bool skipsComputer;

    private void Edit(BattleRequest request)
    {
        StateEdit? edit = null;
        try
        {
            edit = request.Record<StateEdit>("state");
        }
        catch (Exception exception) when (exception is JsonException or OverflowException)
        {
            // Refused below.
        }
        if (edit == null || !BattleEditor.TryEdit(battle!, server.BattleTables, edit))
        {
            request.Refuse("The battle can't be changed like this.");
            return;
        }
        skipsComputer |= edit.SkipBotAction;
        request.Grant();
        TellNews();
    }
}

using System;
using Plenk.Codec;

namespace Tovren.State;

public sealed partial class BattleLog
{
    private const int HeaderSize = 4;

    /// <summary>Reads a stored battle. Some stores put a header of four bytes in front of it.</summary>
    public static BattleLog Create(byte[] log)
    {
        var whole = TryRead(log);
        if (whole is { IsBattle: true })
        {
            return whole;
        }
        byte[] behindHeader = log[Math.Min(HeaderSize, log.Length)..];
        if (whole == null)
        {
            return Deserialize(new ByteReader(behindHeader));
        }
        // A header can happen to read as fields of other versions, which gives an empty battle instead of an error.
        return TryRead(behindHeader) is { IsBattle: true } battle ? battle : whole;
    }

    private bool IsBattle => InitiateLog.Players.Count > 0 && ActionLogs.Count > 0;

    private static BattleLog TryRead(byte[] bytes)
    {
        try
        {
            return Deserialize(new ByteReader(bytes));
        }
        catch (Exception)
        {
            return null;
        }
    }
}

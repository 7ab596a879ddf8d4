using System;
using System.Diagnostics;
using System.Linq;
using Google.Protobuf;
using Mobu.Rules.Model;
using Plenk.Codec;

namespace Mobu.Benchmarks.Codec;

/// <summary>Decodes the start of a battle, and the same data as a Protobuf message. Ours may not be slower.</summary>
internal static class CodecBenchmark
{
    private const int Rounds = 15;
    private const int DecodesPerRound = 2000;

    public static int Run()
    {
        var battle = SampleBattle.Create();
        byte[] bytes = Writer.Bytes(battle);
        var message = new Proto.BattleState();
        ProtobufCopy.Fill(message, battle);
        byte[] protobufBytes = message.ToByteArray();

        // Rounds take turns, so that a busy machine slows both alike.
        var ours = new double[Rounds];
        var theirs = new double[Rounds];
        for (int round = 0; round < Rounds; round++)
        {
            ours[round] = Time(() => Tovren.State.BattleState.Deserialize(new ByteReader(bytes)));
            theirs[round] = Time(() => Proto.BattleState.Parser.ParseFrom(protobufBytes));
        }
        double ratio = ours.Min() / theirs.Min();
        Console.WriteLine(FormattableString.Invariant($"ours      {bytes.Length} bytes, {ours.Min():F1} us"));
        Console.WriteLine(FormattableString.Invariant($"Protobuf  {protobufBytes.Length} bytes, {theirs.Min():F1} us"));
        Console.WriteLine(FormattableString.Invariant($"ratio     {ratio:F2}"));
        return ratio <= 1 ? 0 : 1;
    }

    /// <summary>Microseconds for one decode.</summary>
    private static double Time(Func<object> decode)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < DecodesPerRound; i++)
        {
            decode();
        }
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds / DecodesPerRound;
    }
}

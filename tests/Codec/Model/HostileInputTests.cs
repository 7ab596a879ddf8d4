/*
 * Feeds the codec damaged, deeply nested and very long input, to show that it stops with a result
 * or a known error and allocates in proportion to the input. Valid frames come from RandomModel
 * and are then broken at random; the nested and the long input are built by hand.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Mobu.Rules.Model;
using Plenk.Codec;
using Plenk.Collections;
using Xunit;

namespace Mobu.Tests.Model;

/// <summary>Whatever arrives, decoding ends soon, in a result or in one of the codec's own errors.</summary>
public class HostileInputTests
{
    private const int Frames = 20_000;

    private static void Decode(byte[] frame)
    {
        try
        {
            var message = Tovren.State.BinaryMessage.Deserialize(new ByteReader(frame));
            foreach (var action in message.TheActionMessageVariant?.Message.GetActions() ?? [])
            {
                // Actions are asked for their children too, so that nested content is also read.
                action.GetChildrenActions();
            }
        }
        catch (Exception error) when (error is EndOfStreamException or ArgumentException or OverflowException or InvalidDataException)
        {
        }
    }

    [Fact]
    public void DamagedFrames()
    {
        var random = new Random(4);
        var make = new RandomModel(random);
        byte[][] frames = [.. Enumerable.Range(0, 50).Select(_ => Writer.Bytes(make.Make<BinaryMessage>()))];
        for (int i = 0; i < Frames; i++)
        {
            // The copy matters: some changes write in place and would otherwise spoil the shared
            // frame for later rounds.
            byte[] frame = [.. frames[random.Next(frames.Length)]];
            // Zero to three changes, so some frames stay whole. A frame cut to nothing ends the
            // loop, as it has no place left to change.
            for (int changes = random.Next(4); changes > 0 && frame.Length > 0; changes--)
            {
                int place = random.Next(frame.Length);
                switch (random.Next(4))
                {
                    case 0: frame = frame[..place]; break;
                    case 1: frame[place] = (byte)random.Next(256); break;
                    // A length of two thousand million.
                    case 2: frame = [.. frame[..place], 0xFF, 0xFF, 0xFF, 0xFF, 0x07, .. frame[place..]]; break;
                    default: random.NextBytes(frame.AsSpan(place)); break;
                }
            }
            Decode(frame);
        }
    }

    [Fact]
    public void AMillionNestedActions()
    {
        // Built from the innermost action outwards and reversed at the end, because appending is
        // cheap and each length must be known before it is written. The first round reads forwards
        // as 3, tag, 2, 0; the second puts 7, tag, 2, 4 before it.
        var backwards = new List<byte>();
        for (int i = 0; i < 1_000_000; i++)
        {
            Length(backwards.Count);
            backwards.Add(2);
            backwards.Add((byte)Rules.Model.Action.CommonChangeTag);
            Length(backwards.Count);
        }
        backwards.Reverse();
        var list = new ByteReader(backwards.ToArray());
        Assert.Throws<InvalidDataException>(() => Vector<Tovren.State.Action>.Deserialize(list));

        // Seven bits to a byte, lowest first, turned round to suit the final reversal: 300 is AC
        // 02 and is added as 02 AC.
        void Length(int size)
        {
            var writer = new List<byte>();
            for (; size >= 0x80; size >>= 7)
            {
                writer.Add((byte)(size | 0x80));
            }
            writer.Add((byte)size);
            backwards.AddRange(Enumerable.Reverse(writer));
        }
    }

    [Fact]
    public void MemoryGrowsWithTheInputOnly()
    {
        const int size = 100_000;
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Each byte is an empty record.
        Assert.Equal(size, StateList<Tovren.State.PlayerState>.Deserialize(new ByteReader(new byte[size])).Count);
        // The counter includes memory already freed, and the input array itself; the limit is 30
        // million bytes.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 300L * size);
    }
}

/*
 * Decodes model nodes, lists, maps and optional values from hex, replays change entries on them,
 * and checks the values, paths and events that result. Bytes makes the reader; Replay decodes one
 * entry and applies it to the caller's root. Events of the model types and of Maybe are static, so
 * a test clears its handlers or later tests would call them too; those of StateList and StateMap
 * belong to one instance. Listeners hear of a change before it is made, so the expected strings
 * show the old state.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Plenk.Builtins;
using Plenk.Codec;
using Plenk.Collections;
using Plenk.State;
using Tovren.Common;
using Xunit;
using Path = Plenk.State.Path;

namespace Mobu.Tests;

/// <summary>Decoding and replaying, on some of the smaller types of the model.</summary>
public class StateTests
{
    private static ByteReader Bytes(string hex) => new(Convert.FromHexString(hex.Replace(" ", "")));

    /// <summary>
    /// An entry is a kind followed by fields. In "00 02 01 01 0A 01 05", 00 is an update, 02 the
    /// key of field 0 (the path, one byte: step 1) and 0A that of field 1 (the new value, one byte:
    /// 5). The root goes by ref because an entry without a path replaces it.
    /// </summary>
    private static void Replay<T>(ref T root, string entry) where T : IState => StateReplayer.Replay(ref root, LogEntry.Deserialize(Bytes(entry)));

    /// <summary>
    /// The bytes are case 3, whose field 0 takes one byte, again case 3. Cases and fields each add
    /// a step, so below /7 this makes /7/3/0/3. GetNested gives null for [2, 0] because the part
    /// holds case 3.
    /// </summary>
    [Fact]
    public void NodesKnowTheirPaths()
    {
        var part = MobuAquaticPart.Deserialize(Bytes("03 02 01 03"), Path.Root.GetNested(7));
        Assert.Equal("/7/3/0/3", part.HornVariant.F0.Variant.Path.ToString());
        Assert.Equal("", new MobuAquaticPart(null).Path.ToString());
        Assert.Same(Path.Root, new MobuAquaticPart().Path);
        Assert.Same(part.HornVariant.F0, Plenk.State.State.GetNested(part, [3, 0]));
        Assert.Null(Plenk.State.State.GetNested(part, [2, 0]));
    }

    /// <summary>
    /// Key 08 is field 1 as a varint, which Stage is read from; 38 and 3A are field 7 as a varint
    /// and as sized bytes. 0A is field 1 but sized, so Stage stays 0. AC 02 is 300, of which a byte
    /// keeps 300 - 256 = 44.
    /// </summary>
    [Theory]
    [InlineData("08 03 08 05", 5)]                  // a field that comes twice keeps the later value
    [InlineData("38 96 01 08 02", 2)]               // unknown fields are skipped
    [InlineData("3A 03 01 02 03 08 02", 2)]
    [InlineData("0A 01 03", 0)]                     // so is one of another wire type
    [InlineData("08 AC 02", 44)]
    public void RecordsTakeTheFieldsTheyKnow(string hex, byte stage) =>
        Assert.Equal(stage, MobuPartGroup.Deserialize(Bytes(hex)).Stage);

    [Fact]
    public void AFieldOfAnotherWireTypeIsReportedAFewTimes()
    {
        var heard = new List<string>();
        var console = Plenk.Console.Information;
        Plenk.Console.Information = heard.Add;
        try
        {
            // Each pair is field 1 as sized bytes of length 0, so 100,000 mismatches may give at
            // most 100 messages.
            MobuPartGroup.Deserialize(new ByteReader([.. Enumerable.Repeat<byte[]>([0x0A, 0x00], 100_000).SelectMany(field => field)]));
        }
        finally
        {
            Plenk.Console.Information = console;
        }
        Assert.Equal("Expected wire type Varint for path /1, got Sized.", heard[0]);
        Assert.InRange(heard.Count, 1, 100);
    }

    /// <summary>
    /// The unknown tag 3 decodes as tag 0. 8C 00 is 12 spread over two bytes.
    /// </summary>
    [Theory]
    [InlineData("02", 2u, "Hermit")]
    [InlineData("03", 0u, "Unknown")]               // no such part
    [InlineData("04 08 01", 4u, "BlueMoon")]        // fields of a case without fields are skipped
    [InlineData("8C 00", 12u, "Perch")]
    public void UnionsTakeTheCasesTheyKnow(string hex, uint tag, string name)
    {
        var reader = Bytes(hex);
        var part = MobuAquaticBack.Deserialize(reader);
        Assert.Equal((tag, name, 0), (part.Tag, part.CaseName, reader.Remaining()));
    }

    /// <summary>
    /// Decoding turns tag 3 into 0, but this constructor keeps it. The case object has the path /0,
    /// yet GetNested finds it under 3 and not under 0.
    /// </summary>
    [Fact]
    public void AUnionMadeWithAnUnknownTagKeepsItOnItsFirstCase()
    {
        var part = new MobuAquaticBack(default, 3);
        Assert.Equal((3u, 3u, "/0"), (part.Tag, part.PartValue(), part.Variant.Path.ToString()));
        Assert.Same(part.UnknownVariant, part.GetNested(3));
        Assert.Null(part.GetNested(0));
        Assert.Null(part.GetWireType(3));
        Assert.Throws<EndOfStreamException>(() => MobuAquaticBack.Deserialize(Bytes("")));
    }

    /// <summary>
    /// Stage is told even when the value stays the same. A change inside the eyes reaches the
    /// listener of Eyes, not that of Dominant. Steps to a missing field or to a case not held are
    /// dropped without an exception, so five entries give three messages.
    /// </summary>
    [Fact]
    public void AFieldTellsItsListenersBeforeItChanges()
    {
        var group = MobuPartGroup.Deserialize(Bytes("08 03 02 04 00 02 01 00"));
        var heard = new List<string>();
        MobuPartGroup.OnStageUpdate += (sender, change) =>
            heard.Add($"{change.Tag}: {change.OldValue} to {change.NewValue} at {((MobuPartGroup)sender!).Stage}");
        MobuPartGroup.OnDominantUpdate += (_, change) =>
            heard.Add($"{change.OldValue.PartType()} to {change.NewValue.PartType()}, {ReferenceEquals(change.OldValue, change.Container.Dominant)}");
        MobuBeastPart.Eyes.OnF0Update += (_, change) => heard.Add($"{change.OldValue.CaseName} to {change.NewValue.CaseName}");
        try
        {
            Replay(ref group, "00 02 01 01 0A 01 03");                 // Stage = 3, as it was
            // The five steps are Dominant, its case 0, F0, the eyes as case 0, and their F0.
            Replay(ref group, "00 02 05 00 00 00 00 00 0A 01 08");  // the part in the dominant part's eyes
            Replay(ref group, "00 02 01 00 0A 04 00 02 01 05");     // the whole dominant part
            Replay(ref group, "00 02 01 09 0A 01 00");                 // no such field
            Replay(ref group, "00 02 03 00 04 00 0A 01 00");           // through a class that the part does not have
        }
        finally
        {
            MobuPartGroup.ClearUpdateHandlers();
            MobuBeastPart.Eyes.ClearUpdateHandlers();
        }
        Assert.Equal(["1: 3 to 3 at 3", "Unknown to Puppy", "eyes to tail, True"], heard);
    }

    [Fact]
    public void AFailingListenerKeepsTheOldValue()
    {
        var group = new MobuPartGroup();
        MobuPartGroup.OnStageUpdate += (_, _) => throw new InvalidDataException();
        try
        {
            // The handler runs before the field is set, so its exception passes out of Replay with
            // Stage still 0.
            Assert.Throws<InvalidDataException>(() => Replay(ref group, "00 02 01 01 0A 01 05"));
        }
        finally
        {
            MobuPartGroup.ClearStageUpdateHandlers();
        }
        Assert.Equal(0, group.Stage);
    }

    /// <summary>
    /// The step is the tag of the new case, and the value holds its fields, here none. Tag 5 has no
    /// case, so that entry raises no event and Flonk stays.
    /// </summary>
    [Fact]
    public void AUnionChangesItsCaseInPlace()
    {
        var part = new MobuBirdHorn(default, MobuBirdHorn.EggshellTag);
        var heard = new List<string>();
        MobuBirdHorn.OnUpdate += (_, change) => heard.Add(
            $"{change.OldTag} {change.OldVariant.GetType().Name} to {change.NewTag} {change.NewVariant.GetType().Name}, still {change.Container.Tag}");
        try
        {
            Replay(ref part, "00 02 01 06 0A 00");
            Replay(ref part, "00 02 01 05 0A 00");      // no part has this number
        }
        finally
        {
            MobuBirdHorn.ClearUpdateHandlers();
        }
        Assert.Equal(["2 Eggshell to 6 Flonk, still 2"], heard);
        Assert.Equal("Flonk", part.CaseName);
    }

    /// <summary>
    /// The entry has no field 0, and 08 05 is read as a whole new group. It takes over the path /4,
    /// but whoever holds the old object doesn't see the change.
    /// </summary>
    [Fact]
    public void AnUpdateWithoutAPathReplacesTheRoot()
    {
        var old = new MobuPartGroup(Path.Root.GetNested(4));
        var group = old;
        Replay(ref group, "00 0A 02 08 05");
        Assert.Equal((5, "/4"), (group.Stage, group.Path.ToString()));
        Assert.NotSame(old, group);
    }

    [Fact]
    public void AChangeOfAnUnknownKindIsDropped()
    {
        var group = MobuPartGroup.Deserialize(Bytes("08 03"));
        // Here a length stands before each entry: 04 covers the one of kind 3, 07 the update. It
        // lets the replayer step over the unknown kind and go on.
        StateReplayer.Replay(ref group, Bytes("04 03 02 01 01 07 00 02 01 01 0A 01 05"));
        Assert.Equal(5, group.Stage);
        Assert.Throws<InvalidOperationException>(() => StateReplayer.GetPath(new LogEntry { Tag = 3 }));
    }

    /// <summary>
    /// Numbers follow one another without a count, so 01 AC 02 is 1 and 300. Kind 08 pushes and 09
    /// pops. Updating index 2 of two elements throws, as does popping an empty list.
    /// </summary>
    [Fact]
    public void ListsChangeAtTheirElementsAndTheirEnd()
    {
        var list = StateList<uint>.Deserialize(Bytes("01 AC 02"));
        Assert.Equal([1, 300], list);
        var heard = new List<string>();
        list.OnUpdate += (_, change) => heard.Add($"{change.Tag}: {change.OldValue} to {change.NewValue} in {string.Join(' ', list)}");
        list.OnPush += (_, change) => heard.Add($"push {change.Tag}: {change.Item} to {string.Join(' ', list)}");
        list.OnPop += (_, change) => heard.Add($"pop {change.Tag}: {change.Item} of {string.Join(' ', list)}");
        Replay(ref list, "00 02 01 01 0A 01 07");
        Replay(ref list, "08 0A 01 09");
        Replay(ref list, "09");
        Assert.Equal(["1: 300 to 7 in 1 300", "push 2: 9 to 1 7", "pop 2: 9 of 1 7 9"], heard);
        Assert.Equal([1, 7], list);
        Assert.Throws<IndexOutOfRangeException>(() => Replay(ref list, "00 02 01 02 0A 01 07"));
        Assert.Throws<InvalidOperationException>(() => new StateList<uint>().ReplayListPop());
        Assert.Throws<NotSupportedException>(() => list.ReplayMapRemove(0));
        Assert.Throws<InvalidOperationException>(() => new StateList<float>());
    }

    /// <summary>
    /// 02 08 05 is a group of two bytes, and 00 one of none, with Stage 0. Path [1, 1] is element
    /// 1, then Stage; a path through the missing element 5 is dropped.
    /// </summary>
    [Fact]
    public void NodesInListsStandBehindTheirLength()
    {
        var list = StateList<MobuPartGroup>.Deserialize(Bytes("02 08 05 00"), Path.Root.GetNested(3));
        Assert.Equal([5, 0], list.Select(group => group.Stage));
        Assert.Equal("/3/1", list[1].Path.ToString());
        Replay(ref list, "00 02 02 01 01 0A 01 09");
        Replay(ref list, "00 02 02 05 01 0A 01 09");    // no such element
        Assert.Equal([5, 9], list.Select(group => group.Stage));
        Assert.Equal(["hi", ""], Vector<string>.Deserialize(Bytes("02 68 69 00")));
        Assert.Throws<EndOfStreamException>(() => StateList<MobuPartGroup>.Deserialize(Bytes("03 08 05")));
    }

    /// <summary>
    /// 18 is key 3 shifted by three bits. The second entry for key 2, 12 04, replaces its value but
    /// keeps its place. Removing 3 and then 1 frees slots 0 and 2; 7 takes slot 2 and 8 takes slot
    /// 0, hence 8, 2, 7.
    /// </summary>
    [Fact]
    public void MapsReuseTheSlotThatWasFreedLast()
    {
        var map = StateMap<uint>.Deserialize(Bytes("18 01 10 02 08 03 12 04"));
        Assert.Equal([3, 2, 1], map.Keys.AsEnumerable());
        Assert.Equal(4u, map[2]);
        var heard = new List<string>();
        map.OnRemove += (_, change) => heard.Add($"-{change.Tag} of {map.Count}");
        map.OnInsert += (_, change) => heard.Add($"+{change.Tag} to {map.Count}");
        map.OnUpdate += (_, change) => heard.Add($"{change.Tag}: {change.OldValue} to {change.NewValue}");
        Replay(ref map, "0C 08 03");
        Replay(ref map, "0C 08 01");
        Replay(ref map, "00 02 01 07 0A 01 00");
        Replay(ref map, "00 02 01 08 0A 01 00");
        Replay(ref map, "00 02 01 07 0A 01 05");
        Assert.Equal(["-3 of 3", "-1 of 2", "+7 to 1", "+8 to 2", "7: 0 to 5"], heard);
        Assert.Equal([8, 2, 7], map.Keys.AsEnumerable());
        Assert.Throws<KeyNotFoundException>(() => map.ReplayMapRemove(99));
        Assert.Throws<ArgumentException>(() => StateMap<uint>.Deserialize(Bytes("09 01")));
    }

    /// <summary>
    /// An Option has a value if bytes remain. Maybe is a union whose case 1 holds the value in
    /// field 0: 01 alone gives 0, the unknown tag 2 gives none, and no bytes throw.
    /// </summary>
    [Fact]
    public void OptionalValues()
    {
        Assert.Equal(["None", "Some(5)", "Some(5)"], new[] { "", "05", "05 07" }.Select(hex => Option<uint>.Deserialize(Bytes(hex)).ToString()));
        Assert.Equal("/0", Option<MobuPartGroup>.Deserialize(Bytes("00")).ValueOrDefault!.Path.ToString());

        uint?[] maybes = [.. new[] { "00", "01 00 05", "01", "02 05" }.Select(hex => Maybe<uint>.Deserialize(Bytes(hex)))
            .Select(maybe => maybe.IsSome ? maybe.ValueOrDefault : (uint?)null)];
        Assert.Equal([null, 5, 0, null], maybes);
        Assert.Throws<EndOfStreamException>(() => Maybe<uint>.Deserialize(Bytes("")));

        var value = new Maybe<uint>();
        var heard = new List<string>();
        Maybe<uint>.OnUpdate += (_, change) => heard.Add($"{change.OldTag} to {change.NewTag}, some {value.IsSome}");
        Maybe<uint>.Some.OnF0Update += (_, change) => heard.Add($"{change.OldValue} to {change.NewValue}");
        Replay(ref value, "00 02 02 01 00 0A 01 07");   // there is no value to change yet
        Replay(ref value, "00 02 01 01 0A 02 00 05");
        Replay(ref value, "00 02 02 01 00 0A 01 07");
        Maybe<uint>.ClearUpdateHandlers();
        Maybe<uint>.Some.ClearUpdateHandlers();
        Assert.Equal(["0 to 1, some False", "5 to 7"], heard);
        Assert.True(value.Is(7) && value.Is(new Maybe<uint>(default, 7)) && !value.Is(new Maybe<uint>()));
    }
}

/*
 * Compares the server's model types with the client's types of the same name by way of their
 * bytes. Reflection finds the types, RandomModel fills them, and Shape looks for differences after
 * the client has decoded them. A second test reads stored battles with and without a header.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules.Model;
using Plenk.Codec;
using Plenk.State;
using Xunit;

namespace Mobu.Tests.Model;

/// <summary>The server's copy of the model against the client's.</summary>
public class ModelTests
{
    /// <summary>
    /// Nested types are left out here because the cases of a union are reached through the union.
    /// </summary>
    private static IEnumerable<Type> ModelTypes => typeof(BattleState).Assembly.GetTypes()
        .Where(type => typeof(IWritable).IsAssignableFrom(type) && type is { IsInterface: false, IsNested: false });

    /// <summary>
    /// Looks in the State namespace first, then in Common, and throws when neither has the name, so
    /// a server type without a client twin fails the test.
    /// </summary>
    private static Type ClientType(Type type) => typeof(Tovren.State.BattleState).Assembly.GetType($"Tovren.State.{type.Name}")
        ?? typeof(Tovren.State.BattleState).Assembly.GetType($"Tovren.Common.{type.Name}", throwOnError: true)!;

    private static StateNode Decode(Type type, byte[] bytes)
    {
        var node = (StateNode)Activator.CreateInstance(type)!;
        Plenk.State.State.Replace(node, new ByteReader(bytes), shouldNotify: false);
        return node;
    }

    [Fact]
    public void EveryCaseAndFieldReachesTheClient()
    {
        var make = new RandomModel(new Random(1));
        int records = 0;
        int cases = 0;
        foreach (var type in ModelTypes)
        {
            bool isUnion = typeof(IEnumState).IsAssignableFrom(type);
            // Some rounds, so that each field has other values than its defaults in one of them.
            foreach (uint tag in isUnion ? RandomModel.Cases(type) : [0, 1, 2, 3, 4])
            {
                for (int round = 0; round < 5; round++)
                {
                    object node = isUnion ? make.MakeUnion(type, tag) : make.Make(type, 0)!;
                    byte[] bytes = Writer.Bytes((IWritable)node);
                    Assert.Null(Shape.Difference(node, Decode(ClientType(type), bytes), type.Name));
                    // The server's own reader must also give back exactly the bytes that were
                    // written.
                    Assert.Equal(bytes, Writer.Bytes((IWritable)Decode(type, bytes)));
                }
                if (isUnion)
                {
                    cases++;
                }
            }
            if (!isUnion)
            {
                records++;
            }
        }
        // Fixed totals catch a search that silently finds too little. They have to be updated when
        // a case or record is added to the model.
        Assert.Equal((957, 31), (cases, records));
    }

    [Fact]
    public void StoredBattlesMayHaveAHeader()
    {
        byte[] log = Writer.Bytes(new BattleLog { InitiateLog = new() { Players = [new(), new()] }, ActionLogs = [new ActionMessage { Index = 4 }] });
        var random = new Random(2);
        byte[] header = [];
        for (int i = 0; i < 20_000; i++)
        {
            var battle = Tovren.State.BattleLog.Create([.. header, .. log]);
            Assert.Equal((2, 4u), (battle.InitiateLog.Players.Count, battle.ActionLogs[0].Index));
            // Made after the check, so the first round runs without a header and the rest with
            // four random bytes, which may happen to look like the start of a log.
            header = new byte[4];
            random.NextBytes(header);
        }
        Assert.Empty(Tovren.State.BattleLog.Create([]).ActionLogs);
        // A lone 0x80 announces a further byte that never comes; it counts as an empty log, while
        // the longer nonsense below must throw.
        Assert.Empty(Tovren.State.BattleLog.Create([0x80]).ActionLogs);
        Assert.ThrowsAny<Exception>(() => Tovren.State.BattleLog.Create([3, 3, 3, 3, 3]));
    }
}

/*
 * Runs GeneStore against a test server and counts its requests: callers who ask while one is under
 * way share it, a failure answers 0 and isn't kept, and genes given to Cache are answered without
 * the server.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading;
using Mobu.Tests.Net;
using MobuMixer.Vessa.Helper;
using Xunit;

namespace Mobu.Tests.Look;

public sealed class GeneStoreTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private const string Stranger = "kavri_987654_somebody";

    [Fact]
    public void A_failed_request_answers_everybody_and_is_forgotten()
    {
        using var client = new RunningClient(house.Server).LogIn();
        var answers = new List<BigInteger>();
        void AskAndWait(int times)
        {
            var wanted = answers.Count + times;
            for (var i = 0; i < times; i++)
            {
                GeneStore.instance.GetGenesAsync(Stranger, answers.Add);
            }
            for (var frame = 0; frame < 500 && answers.Count < wanted; frame++)
            {
                client.Host.Step();
                Thread.Sleep(2);
            }
        }

        // This callback throws, yet the three callers queued behind it must still get their answer
        // from the same request.
        GeneStore.instance.GetGenesAsync(Stranger, _ => throw new InvalidOperationException("a broken screen"));
        AskAndWait(3);
        Assert.Equal([0, 0, 0], answers);
        Assert.Equal(1, client.Count("/fighters/987654"));
        // Asking again after the failure must send a second request.
        AskAndWait(1);
        Assert.Equal(2, client.Count("/fighters/987654"));

        GeneStore.instance.Cache(Stranger, 77);
        AskAndWait(1);
        Assert.Equal([0, 0, 0, 0, 77], answers);
        Assert.Equal(2, client.Count("/fighters/987654"));
    }
}

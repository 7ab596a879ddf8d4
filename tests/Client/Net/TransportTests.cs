/*
 * Sends actions through the dispatcher to a small local web server and checks how each one ends.
 * The first test turns the outcome into one line of text: the response if there is no error,
 * otherwise code, status, message, detail and any signal raised. The second test collects failures
 * that bring no HTTP answer, adds listeners that throw, and then dispatches a chain. Frames must
 * run on the host for the awaited results to arrive.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>What becomes of an action, whatever a service answers.</summary>
public sealed class TransportTests
{
    private static FluxAction Ask(string url) => new((int)FluxActions.Type.GetShops) { url = url };

    [Theory]
    [InlineData(200, """{"a":1}""", """{"a":1}""")]
    [InlineData(200, "[1]", "[1]")]
    [InlineData(200, " null ", "")]
    [InlineData(200, """{"_error":7}""", """{"_error":7}""")]
    [InlineData(200, """{"error":"a word","a":1}""", """{"error":"a word","a":1}""")]
    [InlineData(200, """{"errorMessage":"No"}""", "200 '' No ''")]
    [InlineData(404, """{"_error":404017,"_errorStatus":"ERR_X","error_message":"Gone"}""", "404017 'ERR_X' Gone '' signal")]
    [InlineData(400, """{"error":5,"error_details":{"mfaToken":"t"}}""", """5 '' HTTP/1.1 400 Bad Request '{"mfaToken":"t"}' signal""")]
    [InlineData(500, "<html>", "500 '' Invalid JSON format ''")]
    [InlineData(200, """{"a":1} trailing""", "200 '' Invalid JSON format ''")]
    [InlineData(503, "", "503 '' HTTP/1.1 503 Service Unavailable '' signal")]
    public void Every_reply_becomes_a_text_or_an_error(int status, string body, string expected)
    {
        using var server = new LocalWeb(context => LocalWeb.Answer(context, status, body));
        using var host = new Host();
        var signals = new List<string>();
        // The signal carries the HTTP status even where the body has its own code. For the 404
        // reply the action's error code is 404017 while the signal has 404; any other number would
        // add a question mark and fail the comparison.
        Action<RequestErrorSignal> listener = error => signals.Add($" signal{(error.errorCode == status ? "" : "?")}");
        SignalHub.Bind(listener);
        var done = Frames.Await(host, GameServerAPI.DispatchAsync(Ask(server.Address + "shops")));
        SignalHub.UnBind(listener);
        var error = done.error;
        var detail = error?.errorDetail is Newtonsoft.Json.Linq.JToken token ? token.ToString(Newtonsoft.Json.Formatting.None) : error?.errorDetail;
        Assert.Equal(expected, error == null ? done.response : $"{error.errorCode} '{error.errorStatus}' {error.errorMessage} '{detail}'{string.Concat(signals)}");
    }

    [Fact]
    public void An_action_ends_when_nobody_answers_or_somebody_fails()
    {
        // Accepts requests but leaves them without an answer, so the slow action can end only by
        // its timeout.
        using var server = new LocalWeb(_ => { });
        using var host = new Host();
        // Both listeners throw, and the actions below must complete all the same.
        GameServerAPI.RegisterStateChangeEvent<UserItemsData>((_, _) => throw new InvalidOperationException("listener"));
        GameServerAPI.RegisterActionResponsedEvent(_ => throw new InvalidOperationException("listener"));
        var slow = Ask(server.Address);
        slow.timeout = 1;
        // Four ways to fail: a timeout, a port that refuses, an address that can't be parsed and
        // data that can't be serialized. None yields an HTTP status, hence code 0 for all.
        FluxAction[] actions = [slow, Ask("http://127.0.0.1:1/"), Ask("no address"), new((int)FluxActions.Type.BuyProduct) { url = "http://127.0.0.1:1/", data = new Unwritable() }];
        var done = Frames.Await(host, Task.WhenAll(actions.Select(GameServerAPI.DispatchAsync)));
        Assert.All(done, action => Assert.Equal(0, action.error.errorCode));

        var (rest, idle) = (0, false);
        DataStore.eventAllWorkDone += () => idle = true;
        // The response is filled in beforehand, so the item is in the state as soon as Dispatch
        // returns. The two followers fail, one by the shape of its JSON and one by its address,
        // and the chain must still run out.
        var chain = new FluxAction((int)FluxActions.Type.GetUserItems) { response = """{"_items":[{"itemID":"a","quantity":1}]}""" };
        chain.Next(new FluxAction((int)FluxActions.Type.GetClientData) { response = "[\"another shape\"]" }.Next(Ask("no address")));
        GameServerAPI.Dispatch(chain, _ =>
        {
            rest++;
            throw new InvalidOperationException("caller");
        });
        // The callback has run once and thrown, yet the work isn't reported as done until frames
        // have run.
        Assert.Equal((1, 1, false), (GameServerAPI.UserItems.GetQuantity("a"), rest, idle));
        Frames.RunUntil(host, () => idle);
        Assert.Null(chain.next);
    }

    private sealed class Unwritable
    {
        [Newtonsoft.Json.JsonProperty]
        public int Value => throw new InvalidOperationException("not today");
    }
}

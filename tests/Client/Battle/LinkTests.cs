/*
 * Runs the battle connector against a small WebSocket server that can repeat, skip and reorder
 * messages, close the line or fall silent. Connect starts Serve in the background and waits for
 * the link; Serve passes each connection to Answer, which notes the requests in heard and confirms
 * them. Send pushes action messages to the client over the latest line. The queue is a concurrent
 * one because Answer fills it while the test reads it. The ping times are static, so Dispose
 * restores them.
 */
using System;
using System.Collections.Concurrent;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Mobu.Rules.Model;
using MobuCore;
using Newtonsoft.Json.Linq;
using Xunit;
using Action = System.Action;

namespace Mobu.Tests.Net;

/// <summary>The line to a battle, with a server that does what servers shouldn't.</summary>
public sealed class LinkTests(RealServerHouse house) : IClassFixture<RealServerHouse>, IDisposable
{
    private readonly HttpListener listener = new();
    private readonly ConcurrentQueue<string> heard = [];
    private readonly (TimeSpan Interval, TimeSpan Timeout) usual = (WebSocketMainThread.PingInterval, WebSocketMainThread.PingTimeout);
    private WebSocket? line;
    private bool isSilent;

    private static BattleConnector Link => BattleConnector.instance;

    public void Dispose()
    {
        Link.Disconnect();
        Link.onRetryConfirm = retry => retry();
        (WebSocketMainThread.PingInterval, WebSocketMainThread.PingTimeout) = usual;
        listener.Close();
    }

    [Fact]
    public void Messages_arrive_once_and_in_order_also_after_the_line_broke()
    {
        using var client = new RunningClient(house.Server).LogIn();
        Connect(client);
        Link.BeginNewBattle(-1);
        // While 0 is missing, each of the first three messages brings a request from 0 on. When 0
        // comes, the waiting 1 and 2 can follow it, its repetition is dropped and 3 fits on
        // directly.
        foreach (var index in new uint[] { 2, 1, 2, 0, 0, 3 })
        {
            Send(index);
        }
        Frames.RunUntil(client.Host, () => Link.messageQueue.Count == 4 && heard.Count == 4);
        Assert.Equal([0, 1, 2, 3], Link.messageQueue.Select(message => message.messageIndex));
        Assert.Equal(["authenticate", "get_action_logs 0", "get_action_logs 0", "get_action_logs 0"], heard);

        heard.Clear();
        // Only the server's side is closed here. The client has to connect again by itself,
        // authenticate and ask from 4, the first index that it lacks.
        _ = line!.CloseOutputAsync(WebSocketCloseStatus.EndpointUnavailable, null, CancellationToken.None);
        Frames.RunUntil(client.Host, () => heard.Count == 2);
        Assert.Equal(["authenticate", "get_action_logs 4"], heard);
    }

    [Fact]
    public void A_message_that_never_comes_is_not_asked_for_without_end()
    {
        using var client = new RunningClient(house.Server).LogIn();
        Connect(client);
        Link.BeginNewBattle(-1);
        for (uint index = 1; index < 40; index++)
        {
            Send(index);
        }
        Send(0);
        Frames.RunUntil(client.Host, () => Link.messageQueue.Count == 40 && heard.Count > 1);
        // The authentication is one of these, so 39 early messages may cause one to nine requests
        // for the missing one.
        Assert.InRange(heard.Count, 2, 10);
    }

    [Fact]
    public void A_silent_server_is_asked_for_a_sign_of_life_and_then_the_player_is_asked()
    {
        using var client = new RunningClient(house.Server).LogIn();
        (WebSocketMainThread.PingInterval, WebSocketMainThread.PingTimeout) = (TimeSpan.FromSeconds(.1), TimeSpan.FromSeconds(2));
        Action? tryAgain = null;
        Link.onRetryConfirm = retry => tryAgain = retry;
        Connect(client);
        // At a tenth of a second each, 25 pings take about 2.5 seconds. That is longer than the
        // timeout of two, so the answers must have kept the link up.
        Frames.RunUntil(client.Host, () => heard.Count(request => request == "ping") >= 25);
        Assert.True(Link.IsConnected());

        isSilent = true;
        Frames.RunUntil(client.Host, () => tryAgain != null);
        Assert.Equal((false, false), (Link.IsConnected(), GlobalFlags.NetworkAvailable));
        // The server has to answer again before the retry, or the new connection's requests would
        // stay unconfirmed as well.
        isSilent = false;
        tryAgain!();
        Frames.RunUntil(client.Host, Link.IsConnected);
    }

    private void Connect(RunningClient client)
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            // Port 0 lets the system choose a free one. Its number is needed for the listener's
            // prefix, and this socket is closed before the listener takes the port.
            free.Start();
            Link.url = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Link.url);
        listener.Start();
        _ = Task.Run(Serve);
        Link.Connect();
        Frames.RunUntil(client.Host, Link.IsConnected);
    }

    private async Task Serve()
    {
        // Has no end of its own: waiting for a connection throws once Dispose closes the listener,
        // and nobody awaits the task.
        while (true)
        {
            line = (await (await listener.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
            _ = Answer(line);
        }
    }

    private async Task Answer(WebSocket socket)
    {
        var buffer = new byte[4096];
        while (await socket.ReceiveAsync(buffer, CancellationToken.None) is { MessageType: WebSocketMessageType.Text } part)
        {
            var request = JObject.Parse(Encoding.UTF8.GetString(buffer, 0, part.Count));
            var data = request["data"]!;
            // Gives entries such as "get_action_logs 4". Requests without a "from" leave a blank
            // at the end, which is trimmed.
            heard.Enqueue($"{data["action"] ?? data["type"] ?? data["module"]} {data["from"]}".Trim());
            if (!isSilent)
            {
                await socket.SendAsync(Encoding.UTF8.GetBytes($$"""{"id":{{request["id"]}},"success":true}"""), WebSocketMessageType.Text, true, CancellationToken.None);
            }
        }
    }

    private void Send(uint index)
    {
        var frame = Writer.Bytes((BinaryMessage)new BinaryMessage.TheActionMessage { Message = new() { Index = index } });
        line!.SendAsync(frame, WebSocketMessageType.Binary, true, CancellationToken.None).Wait();
    }
}

using System;
using System.Collections.Generic;
using System.Net;
using System.Text;
using System.Threading.Tasks;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class RequestTests
{
    [Fact]
    public void RequestsRetryTimeOutAndEscape()
    {
        using var server = new HttpListener();
        var port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        var seen = new List<string>();
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
            {
                var context = await server.GetContextAsync();
                seen.Add(context.Request.RawUrl!);
                if (context.Request.RawUrl!.StartsWith("/slow", StringComparison.Ordinal))
                {
                    continue;
                }
                context.Response.StatusCode = seen.Count < 3 ? 503 : 200;
                context.Response.OutputStream.Write(Encoding.UTF8.GetBytes("answer"));
                context.Response.Close();
            }
        });

        using var host = new Host();
        var service = new APIService($"http://127.0.0.1:{port}/");
        var log = new List<string>();
        var request = service.Get("Test", "/a/b/").SetParam("offset", 0).SetParam("name", "x&y=1").SetRetryTimes(0, 0);
        request.onPostSend += sent => log.Add(sent.WebRequest.responseCode.ToString());
        request.onCompleted += _ => log.Add("completed");
        Wait(host, request.SendAsync());
        Assert.True(request.IsSuccess);
        Assert.Equal(["503", "503", "200", "completed"], log);
        Assert.Equal("/a/b?offset=0&name=x%26y%3D1", seen[0]);
        Assert.Equal("answer", request.WebRequest.text);

        var slow = service.Post("Slow", "slow").SetBody("{}").SetTimeout(1);
        Wait(host, slow.SendAsync());
        Assert.Equal((false, true, 0L), (slow.IsSuccess, slow.WebRequest.isTimeout, slow.WebRequest.responseCode));

        var nonsense = new APIRequest("no address");
        Wait(host, nonsense.SendAsync());
        Assert.False(nonsense.IsSuccess);
        server.Stop();
    }

    private static void Wait(Host host, Task task)
    {
        for (var i = 0; i < 1000 && !task.IsCompleted; i++)
        {
            host.Step();
            System.Threading.Thread.Sleep(5);
        }
        task.GetAwaiter().GetResult();
    }

    private static int FreePort()
    {
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}

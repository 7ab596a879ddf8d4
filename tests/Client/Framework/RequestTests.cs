/*
 * Runs the request code against servers on the loopback address, covering retries, timeouts,
 * escaping, log reports, downloads and the copies kept on disk. Tests that go through APIService,
 * Runner or AssetFetcher open a Host and let Frames step it until the work is done, while a bare
 * WebRequest is simply awaited. Most servers are a LocalWeb, whose list of requests shows what was
 * really sent. One test speaks raw TCP, because it has to hang up without an answer.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Tests.Framework;
using Xunit;

namespace Mobu.Tests;

public sealed class RequestTests
{
    [Fact]
    public async Task AfterAFailureNothingMoreBegins()
    {
        int begun = 0;
        // At most 8 of the 90 run side by side. Those eight may begin before a failure is noticed;
        // the other 82 must not.
        await Assert.ThrowsAsync<IOException>(() => SideBySide.ForEach(Enumerable.Range(0, 90), 8, _ =>
        {
            begun++;
            return Task.FromException(new IOException());
        }));
        Assert.Equal(8, begun);
    }

    [Fact]
    public void RequestsRetryTimeOutAndEscape()
    {
        var answers = 0;
        using var server = new LocalWeb(context =>
        {
            // A path under /slow is left open without an answer, which makes the client run into
            // its timeout.
            if (!context.Request.RawUrl!.StartsWith("/slow", StringComparison.Ordinal))
            {
                LocalWeb.Answer(context, ++answers < 3 ? 503 : 200, "answer");
            }
        });
        using var host = new Host();
        var service = new APIService(server.Address);
        var log = new List<string>();
        var request = service.Get("Test", "/a/b/").SetParam("offset", 0).SetParam("name", "x&y=1").SetRetryTimes(0, 0);
        // onPostSend comes after every attempt, onCompleted once after the last. The server
        // refuses twice, so the log holds three codes and one end.
        request.onPostSend += sent => log.Add(sent.WebRequest.responseCode.ToString(CultureInfo.InvariantCulture));
        request.onCompleted += _ => log.Add("completed");
        Frames.Await(host, request.SendAsync());
        Assert.True(request.IsSuccess);
        Assert.Equal(["503", "503", "200", "completed"], log);
        // The slash at the end of the path is gone, and & and = inside the value are escaped, so
        // they can't start a parameter of their own.
        Assert.Equal("GET /a/b?offset=0&name=x%26y%3D1", server.Requests.First());
        Assert.Equal("answer", request.WebRequest.text);

        var slow = service.Post("Slow", "slow").SetBody("{}").SetTimeout(1);
        Frames.Await(host, slow.SendAsync());
        Assert.Equal((false, true, 0L), (slow.IsSuccess, slow.WebRequest.isTimeout, slow.WebRequest.responseCode));

        // No usable address, a null address, and a header value whose line break would add a
        // second header: each has to end as a failed request and not throw out of SendAsync.
        foreach (var nonsense in new APIRequest[] { new("no address"), new(null), service.Get("Token", "a").SetHeader("Authorization", "a\r\nX-Role: admin") })
        {
            Frames.Await(host, nonsense.SendAsync());
            Assert.False(nonsense.IsSuccess);
        }
    }

    [Fact]
    public async Task WhatMayChangeSomethingIsSentOnceThoughTheServerHangsUp()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var changes = 0;
        _ = Serve();
        // The first one opens a line, which the second one takes.
        foreach (var method in new[] { "GET", "POST" })
        {
            // The results don't matter here, only how often the server saw the POST.
            await new WebRequest($"http://{listener.LocalEndpoint}/", method).SendAsync();
        }
        Assert.Equal(1, changes);

        async Task Serve()
        {
            var buffer = new byte[4096];
            while (true)
            {
                using var line = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                // A GET gets an empty 200 and the line stays open. A POST leaves the loop, and the
                // line is closed unanswered. If the client sent it again over a new line, changes
                // would become 2.
                while (await line.GetStream().ReadAsync(buffer).ConfigureAwait(false) > 0 && buffer[0] == 'G')
                {
                    await line.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8.ToArray()).ConfigureAwait(false);
                }
                changes += buffer[0] == 'P' ? 1 : 0;
            }
        }
    }

    [Fact]
    public async Task AReportOfAFailureTellsNoSecret()
    {
        using var server = new LocalWeb(context =>
        {
            // Both the cookie of the answer and the token of the request contain the word
            // "secret", so one check at the end covers both directions.
            context.Response.AddHeader("Set-Cookie", "session=secret1");
            LocalWeb.Answer(context, 401, "refused");
        });
        using var log = LogTap.Open();
        using var request = new WebRequest(server.Address + "teams");
        request.SetRequestHeader("Authorization", "Bearer secret2");
        request.SetRequestHeader("X-Version", "7");
        await request.SendAsync();
        request.LogResponse("Teams", false, request.responseCode, request.error);
        var report = Assert.Single(log.Lines);
        Assert.StartsWith("Error [Response] [Teams] 401 - FAILED: [401]", report);
        Assert.Contains("refused", report);
        Assert.Contains("\tX-Version: 7", report);
        // The name of the Authorization header may stand in the report, but its value may not; a
        // harmless header shows both.
        Assert.Contains("\tAuthorization", report);
        Assert.DoesNotContain("secret", report);
    }

    [Fact]
    public void ADownloadTriesAgainAndTellsOfErrors()
    {
        using var server = new LocalWeb(context => LocalWeb.Answer(context, 404, ""));
        using var host = new Host();
        var errors = new List<long>();
        Action<RequestErrorSignal> listener = error => errors.Add(error.errorCode);
        // The hub is shared, so the listener has to be taken off again before the test ends.
        SignalHub.Bind(listener);
        var ended = new List<string?>();
        Runner.DownloadText(server.Address + "a?b=1", text => ended.Add(text));
        Frames.RunUntil(host, () => ended.Count > 0, .3);
        SignalHub.UnBind(listener);
        Assert.Null(Assert.Single(ended));
        // Each of the three failed attempts sends a signal, but the caller hears only once, with
        // null. The clock must have reached 10 by then, so waiting between attempts is part of the
        // expectation.
        Assert.Equal([404, 404, 404], errors);
        Assert.True(Time.Now >= 10);
        // The address already has a query, so the added parameter z is joined with &. Only the
        // start of its value is compared.
        Assert.All(server.Requests, request => Assert.StartsWith("GET /a?b=1&z=1", request));
    }

    [Fact]
    public void ACopyOfADownloadIsUsedUntilItIsDamaged()
    {
        using var server = new LocalWeb(context => LocalWeb.Answer(context, 200, "log"));
        using var host = new Host();
        var url = server.Address + "logs/one.bin?v=2";
        Assert.Equal("log", Fetch(false));
        Assert.Equal("log", Fetch(false));
        Assert.Single(server.Requests);
        // An emptied copy is reported as FileInvalid without asking the server, and the next fetch
        // downloads anew. With the first fetch and the forced one that makes three requests.
        File.WriteAllBytes(Utils.GetLocalFilePath(url), []);
        Assert.Equal("FileInvalid", Fetch(false));
        Assert.Equal("log", Fetch(false));
        Assert.Equal("log", Fetch(true));
        Assert.Equal(3, server.Requests.Count);

        string? Fetch(bool isForce)
        {
            string? result = null;
            // The callback gives either an error or the bytes. RunUntil steps the host until one
            // of them has set the result.
            Runner.StartCoroutine(AssetFetcher.CreateFileBinaryRequestWithCache(url, isForce, (error, bytes) =>
                result = error?.errorStatus ?? Encoding.UTF8.GetString(bytes)));
            Frames.RunUntil(host, () => result != null);
            return result;
        }
    }

    /// <summary>
    /// Host and query are dropped, and backslashes separate like slashes. Segments of dots are left
    /// out, not resolved, so a/../../b gives a/b. The colon is escaped, because Path.Combine
    /// forgets the folder before a rooted part such as C:/.
    /// </summary>
    [Theory]
    [InlineData("https://host/../../evil", "evil")]
    [InlineData("http://host/a/..\\..\\b?c=../d", "a/b")]
    [InlineData("/etc/passwd", "etc/passwd")]
    [InlineData("https://host/C:/a", "C%3A/a")]
    public void NoAddressLeadsOutOfTheDownloads(string url, string path) =>
        Assert.Equal(Path.Combine([Platform.DataFolder, "downloads", .. path.Split('/')]), Utils.GetLocalFilePath(url));
}

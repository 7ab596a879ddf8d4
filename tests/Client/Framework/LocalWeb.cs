/*
 * Listens on the loopback address for tests that need real HTTP. The constructor finds a port,
 * starts the listener and launches Serve, which notes each request and then hands it to the
 * callback given by the test. The notes sit in a concurrent queue, because the test reads them
 * while the loop may be writing. Disposing closes the listener, which also ends the loop.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;

namespace Mobu.Tests;

/// <summary>A real web server on a free port. A test says how it answers.</summary>
public sealed class LocalWeb : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly Action<HttpListenerContext> answer;
    private readonly ConcurrentQueue<string> requests = [];

    /// <param name="answer">Leave the response open to let the client wait.</param>
    public LocalWeb(Action<HttpListenerContext> answer)
    {
        this.answer = answer;
        // Port 0 lets the system choose a free port. The probe has to stop before the listener can
        // take that port over.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve();
    }

    public string Address { get; }

    /// <summary>Method and path with query, in order.</summary>
    public IReadOnlyCollection<string> Requests => requests;

    public void Dispose() => listener.Close();

    public static void Answer(HttpListenerContext context, int status, string body)
    {
        context.Response.StatusCode = status;
        context.Response.Close(Encoding.UTF8.GetBytes(body), willBlock: true);
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync().ConfigureAwait(false);
                // Noted before it is answered, so a client that has its reply also finds its
                // request in Requests.
                requests.Enqueue($"{context.Request.HttpMethod} {context.Request.RawUrl}");
                answer(context);
            }
            catch (Exception) when (!listener.IsListening)
            {
                // Closing the listener makes the pending GetContextAsync throw, and that is the
                // normal way out of the loop.
                return;
            }
        }
    }
}

/*
 * Serves prepared texts over HTTP on this machine. The constructor finds a port, starts the
 * listener and leaves Answer running in the background. Dispose closes the listener, which makes
 * the pending wait in Answer throw, and that ends its loop.
 */
using System;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;

namespace Mobu.Benchmarks.Store;

/// <summary>Answers every request with the text that was laid at its path, so that only the client works.</summary>
internal sealed class StillServer : IDisposable
{
    private readonly HttpListener listener = new();

    public StillServer()
    {
        // Port 0 lets the system choose a free one. The finder must be gone before the listener
        // takes the same port.
        using (var finder = new TcpListener(IPAddress.Loopback, 0))
        {
            finder.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)finder.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Task.Run(Answer);
    }

    public string Address { get; }

    /// <summary>
    /// Keys are paths with their leading slash, and a text must be there before its path is
    /// requested.
    /// </summary>
    public ConcurrentDictionary<string, string> Texts { get; } = [];

    public void Dispose() => listener.Close();

    private async Task Answer()
    {
        while (listener.IsListening)
        {
            try
            {
                var call = await listener.GetContextAsync();
                call.Response.Close(Encoding.UTF8.GetBytes(Texts[call.Request.Url!.AbsolutePath]), willBlock: false);
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
        }
    }
}

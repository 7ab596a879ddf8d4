using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Mobu.Tests.Tables;

/// <summary>Serves one file with any tag and remembers what was asked.</summary>
public sealed class ArchiveServer : IDisposable
{
    private readonly HttpListener listener = new();

    public ArchiveServer()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve();
    }

    public string Address { get; }

    public byte[] File { get; set; } = [];

    public string? Tag { get; set; } = "\"one\"";

    public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;

    public List<string> Requests { get; } = [];

    public void Dispose() => listener.Close();

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await listener.GetContextAsync();
            }
            catch (Exception) when (!listener.IsListening)
            {
                return;
            }
            Requests.Add(context.Request.HttpMethod);
            using var response = context.Response;
            response.StatusCode = (int)Status;
            if (Tag != null)
            {
                response.AddHeader("ETag", Tag);
            }
            if (context.Request.HttpMethod == "GET")
            {
                await response.OutputStream.WriteAsync(File);
            }
        }
    }
}

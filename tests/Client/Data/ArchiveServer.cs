/*
 * Builds each answer from the properties as they stand when a request arrives, so a test can
 * change file, tag or status between two requests.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;

namespace Mobu.Tests.Tables;

/// <summary>Serves one file with any tag and remembers what was asked.</summary>
public sealed class ArchiveServer : IDisposable
{
    private readonly LocalWeb web;

    public ArchiveServer() => web = new LocalWeb(Answer);

    public string Address => web.Address;

    public byte[] File { get; set; } = [];

    public string? Tag { get; set; } = "\"one\"";

    public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;

    /// <summary>
    /// The first word of each noted request is its method, which is all that is kept here.
    /// </summary>
    public List<string> Requests => web.Requests.Select(request => request.Split(' ')[0]).ToList();

    public void Dispose() => web.Dispose();

    private void Answer(HttpListenerContext context)
    {
        // Disposing the response closes it, which completes the answer.
        using var response = context.Response;
        response.StatusCode = (int)Status;
        if (Tag != null)
        {
            response.AddHeader("ETag", Tag);
        }
        if (context.Request.HttpMethod == "GET")
        {
            response.OutputStream.Write(File);
        }
    }
}

using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Microsoft.AspNetCore.Routing;

namespace Mobu.Server;

/// <summary>The page behind the links that players share. Any web page can open it, so only a click on it reaches a game.</summary>
/// <param name="follow">Opens a link in the host's game.</param>
internal sealed class SharedLinks(ServerContext server, Action<string> follow)
{
    /// <summary>The games that play here without being the host's.</summary>
    private readonly List<Line> guests = [];

    public void Map(IEndpointRouteBuilder builder)
    {
        const string address = "/content/tovren.html";
        IResult Show(HttpContext http, string page) => WebPages.Show(http, Path.Combine(server.Options.ContentFolder, "server", "web", page));
        builder.MapGet(address, (HttpContext http) => Show(http, "shared.html"));
        builder.MapPost(address, (HttpContext http) =>
        {
            Follow(http.Request);
            return Show(http, "shared-opened.html");
        });
        builder.Map("/links", Listen);
    }

    /// <summary>A guest's game hears of links as soon as it runs, long before anybody logs in there.</summary>
    private async Task Listen(HttpContext http)
    {
        await using var line = await Line.Accept(http, server.Stopping);
        if (line == null)
        {
            return;
        }
        lock (guests)
        {
            guests.Add(line);
        }
        await foreach (string _ in line.Receive())
        {
            // It only asks whether anybody is there.
            line.Send("");
        }
        lock (guests)
        {
            guests.Remove(line);
        }
    }

    /// <summary>Players share links that name them: what comes from the host is for the others.</summary>
    private void Follow(HttpRequest request)
    {
        string link = request.GetEncodedUrl();
        bool isFromHost = server.Options.Host?.Invoke() is { } host && request.Query.Any(pair => pair.Value == host);
        lock (guests)
        {
            if (isFromHost && guests.Count > 0)
            {
                guests.ForEach(guest => guest.Send(link));
                return;
            }
        }
        follow(link);
    }
}

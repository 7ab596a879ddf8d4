using System;
using System.IO;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Microsoft.AspNetCore.Routing;

namespace Mobu.Server;

/// <summary>The page behind the links that players share. Any web page can open it, so only a click on it reaches the game.</summary>
internal static class SharedLinks
{
    public static void Map(IEndpointRouteBuilder builder, string address, string contentFolder, Action<string> follow)
    {
        IResult Show(HttpContext http, string page) => WebPages.Show(http, Path.Combine(contentFolder, "server", "web", page));
        builder.MapGet(address, (HttpContext http) => Show(http, "shared.html"));
        builder.MapPost(address, (HttpContext http) =>
        {
            follow(http.Request.GetEncodedUrl());
            return Show(http, "shared-opened.html");
        });
    }
}

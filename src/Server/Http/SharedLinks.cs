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
        IResult Show(string page) => Results.File(Path.GetFullPath(Path.Combine(contentFolder, "server", "web", page)), "text/html; charset=utf-8");
        builder.MapGet(address, () => Show("shared.html"));
        builder.MapPost(address, (HttpContext http) =>
        {
            follow(http.Request.GetEncodedUrl());
            return Show("shared-opened.html");
        });
    }
}

using System.Collections.Generic;
using System.IO;
using System.Linq;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Mobu.Server;

/// <summary>The pages that the game opens in the browser.</summary>
internal static class WebPages
{
    public static void Map(IEndpointRouteBuilder builder, string prefix, string contentFolder)
    {
        var pages = Directory.GetFiles(Path.Combine(contentFolder, "server", "web"), "*.html").ToDictionary(path => Path.GetFileNameWithoutExtension(path));
        builder.MapGet(prefix + "/{**page}", (HttpContext http) =>
            Results.File(pages.GetValueOrDefault((string?)http.Request.RouteValues["page"] ?? "") ?? pages["elsewhere"], "text/html; charset=utf-8"));
    }
}

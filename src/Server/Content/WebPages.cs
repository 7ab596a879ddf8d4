using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Mobu.Server;

/// <summary>The pages that the game opens in the browser. Each file says the same in all of the game's languages.</summary>
internal static class WebPages
{
    private static readonly string[] languages = ["en", "es", "pt", "ja", "vi"];

    public static void Map(IEndpointRouteBuilder builder, string prefix, string contentFolder)
    {
        var pages = Directory.GetFiles(Path.Combine(contentFolder, "server", "web"), "*.html").ToDictionary(path => Path.GetFileNameWithoutExtension(path));
        builder.MapGet(prefix + "/{**page}", (HttpContext http) =>
            Show(http, pages.GetValueOrDefault((string?)http.Request.RouteValues["page"] ?? "") ?? pages["elsewhere"]));
    }

    /// <summary>In the language that the game asks for, else in the browser's.</summary>
    public static IResult Show(HttpContext http, string path)
    {
        string language = http.Request.GetTypedHeaders().AcceptLanguage.Select(accepted => accepted.Value.ToString().Split('-')[0])
            .Prepend(http.Request.Query["lang"].ToString()).FirstOrDefault(languages.Contains) ?? languages[0];
        string page = Regex.Replace(File.ReadAllText(path), $"""<main lang="(?!{language}").*?</main>\s*""", "", RegexOptions.Singleline);
        return Results.Text(page, "text/html", Encoding.UTF8);
    }
}

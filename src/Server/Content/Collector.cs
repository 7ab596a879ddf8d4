using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Mobu.Server;

/// <summary>Takes analytics events and forgets them. They come often and change nothing, so the world isn't saved for them.</summary>
internal static class Collector
{
    public static void Map(IEndpointRouteBuilder builder, string address) =>
        builder.MapPost(address, () => Results.Text("""{"status":"ok"}""", "application/json"));
}

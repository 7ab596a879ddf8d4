namespace Mobu.Server;

/// <summary>Takes analytics events and forgets them.</summary>
internal static class Collector
{
    public static void Map(Routes gateway) => gateway.Open.Post("/track", _ => new { status = "ok" });
}

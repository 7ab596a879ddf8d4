namespace Mobu.Server;

/// <summary>What every wallet has to show. The picture in <c>content/server/badges</c> is named by the id.</summary>
internal sealed record BadgeRow(string ID, string Name, string Description);

namespace Mobu.Server;

/// <param name="Day">The player's day on which it appears; 1 is the first.</param>
internal sealed record NewsRow(int ID, string Title, string Content, string TabName, string Banner, int Day = 1);

namespace Mobu.Server;

sealed record NewsRow(int ID, string Title, string Content, string TabName, string Banner);

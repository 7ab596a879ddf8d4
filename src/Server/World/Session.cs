namespace Mobu.Server;

/// <summary>One login on one device. The refresh token itself is with the client only.</summary>
internal sealed record Session(string ID, string PlayerID, string RefreshTokenHash, long ExpiresAt);

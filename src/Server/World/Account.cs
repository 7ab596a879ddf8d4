namespace Mobu.Server;

/// <summary>An e-mail address with its password, kept by the account service.</summary>
internal sealed class Account
{
    public required string Email { get; init; }
    public required string Password { get; set; }
    public bool IsVerified { get; set; }

    /// <summary>What its player wants to be called; he may have left before he had a profile.</summary>
    public string? Name { get; init; }

    /// <summary>The player who logs in with it; none until the first login.</summary>
    public string? PlayerID { get; set; }
}

namespace Tovren.State;

public sealed partial class StatusCode
{
    /// <summary>A status that the server no longer has.</summary>
    public const string Blackmail_Str = "Blackmail";
}

namespace Tovren.State;

public sealed partial class StatusInfo
{
    /// <summary>The code of a status that the client made up itself.</summary>
    public string fakeCode;

    /// <summary>The key of the status in the game data.</summary>
    public string statusCode =>
        !string.IsNullOrEmpty(fakeCode) ? fakeCode
        : !string.IsNullOrEmpty(CodeString) ? CodeString
        : Code.CaseName;

    public Mobu.StatusInfo master => Mobu.Locators.DataSystem.Get<Mobu.StatusInfos>().Get(statusCode);

    public static StatusInfo Create(uint id, bool invisible, string code) =>
        new() { Id = id, Invisible = invisible, fakeCode = code };
}

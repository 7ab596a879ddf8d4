namespace Tovren.State;

public sealed partial class RuneInfo
{
    /// <summary>Runes that share it do not add up in a team.</summary>
    public string runeCode => Mobu.HttpConstants.Current.battle.soloUseMasterId ? MasterId : CodeString;
}

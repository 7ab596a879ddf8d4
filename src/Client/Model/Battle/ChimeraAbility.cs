namespace Tovren.State;

public sealed partial class ChimeraAbility
{
    /// <summary>The id of the ability's card, as "gray-wolf-03".</summary>
    public string AbilityId => $"{SnakeCase(CaseName, '-')}-{Number:D2}";

    private byte Number => (byte)Variant.GetType().GetProperty(nameof(Slime.F0)).GetValue(Variant);

    public static string SnakeCase(string s, char separator) => s.SnakeCase(separator, char.IsUpper);
}

namespace Tovren.State;

public sealed partial class AbilityType
{
    public bool IsSecret => SkillVariant?.F0.SecretVariant != null;
}

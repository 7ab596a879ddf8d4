/*
 * Tells an ability's kind by which variant is set; a secret is also a skill.
 */
namespace Tovren.State;

public sealed partial class AbilityType
{
    public bool IsAttack => AttackVariant != null;

    public bool IsSkill => SkillVariant != null;

    public bool IsPower => PowerVariant != null;

    public bool IsSecret => SkillVariant?.F0.SecretVariant != null;
}

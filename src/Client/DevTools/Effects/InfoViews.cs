/*
 * Carries the texts of an effect and puts them, or those of a card, into labels; each Setup writes
 * all three labels of its view, so the same view can take one choice after another without being
 * cleared.
 */
using Engine;

namespace Mobu.Vfx;

/// <summary>An effect that lies on a fighter, as designers speak of it.</summary>
public sealed class BuffInfo
{
    public string id;
    public string name;
    public string type;
    public string description;
    public string note;
}

public class BuffInfoView : Component
{
    public Label tmpId;
    public Label tmpName;
    public Label tmpType;

    public void Setup(BuffInfo info)
    {
        tmpId.SafeText(info.id);
        tmpName.SafeText(info.name);
        tmpType.SafeText(info.type);
    }
}

public class AbilityInfoView : Component
{
    public Label tmpAbilityId;
    public Label tmpAbilityName;
    public Label tmpAttackType;

    public void Setup(BaseCardInfo cardInfo)
    {
        tmpAbilityId.SafeText(cardInfo.abilityId);
        tmpAbilityName.SafeText(cardInfo.LName());
        tmpAttackType.SafeText($"{cardInfo.attackType}");
    }
}

namespace Mobu;

/// <summary>A fighter as the choice of a buff shows it.</summary>
public class RoguelikeBuffFighter
{
    public string fighterId;
    public int position;
    public int hp;
    public int maxHp;
}

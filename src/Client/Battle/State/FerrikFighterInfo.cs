using Tovren.State;

namespace Mobu;

/// <summary>A fighter as it is at this moment of a battle.</summary>
public class FerrikFighterInfo(FighterState state) : IFighterInfo
{
    public override string packedId => state.FighterId;

    public override int teamIndex => (int)state.PlayerIndex;

    public override int position => state.Position;

    public override uint hp => state.Hp;

    public override uint maxHp => state.MaxHp;

    public override bool alive => state.IsAlive;

    public override int level => (int)state.Info.Level;

    public int Shield => (int)state.ShieldPublic;

    /// <summary>Empty for chimeras and helpers.</summary>
    public string Genes => state.Info.Genes;

    public override MobuClass @class => state.Info.CharacterClass?.MobuClass is { } known and not MobuClass.None ? known : MobuClass.Beast;
}

/*
 * Holds the motion names that figures are asked to play, and builds lists of substitutes for
 * bodies that lack one. FigureController looks the names up in the skeleton's data, so they must
 * match it exactly. The Fallback methods put the wanted name first and a fixed group after it, in
 * the form that FighterFigure.Play takes: the first name the body knows is played.
 */
namespace Mobu;

/// <summary>What fighters can do, by the names of their motions. Not every body knows them all.</summary>
public static class FigureAnimationList
{
    public const string RandomIdle1 = "action/idle/random-01";
    public const string RandomIdle2 = "action/idle/random-02";
    public const string RandomIdle3 = "action/idle/random-03";
    public const string RandomIdle4 = "action/idle/random-04";
    public const string AttackMeleeNormal = "attack/melee/normal-attack";
    public const string AttackMeleeHornGore = "attack/melee/horn-gore";
    public const string AttackMeleeMouthBite = "attack/melee/mouth-bite";
    public const string AttackMeleeShrimp = "attack/melee/shrimp";
    public const string AttackMeleeTailSmash = "attack/melee/tail-smash";
    public const string AttackMeleeTailThrash = "attack/melee/tail-thrash";
    public const string AttackMeleeTailRoll = "attack/melee/tail-roll";
    public const string AttackRangedCastFly = "attack/ranged/cast-fly";
    public const string AttackRangedCastHigh = "attack/ranged/cast-high";
    public const string AttackRangedCastLow = "attack/ranged/cast-low";
    public const string AttackRangedCastTail = "attack/ranged/cast-tail";
    public const string AttackRangedCastMulti = "attack/ranged/cast-multi";
    public const string HitByHornAttack = "defense/hit-by-horn-attack";
    public const string HitByHornAttackCrit = "defense/hit-by-horn-attack-crit";
    public const string HitByNormalAttack = "defense/hit-by-normal";
    public const string HitByNormalAttackCrit = "defense/hit-by-normal-crit";
    public const string HitWithShield = "defense/hit-with-shield";
    public const string GetBuff = "battle/get-buff";
    public const string Idle = "action/idle/normal";
    public const string Run = "action/run";
    public const string MoveBack = "action/move-back";
    public const string MoveForward = "action/move-forward";
    public const string Sleep = "activity/sleep";
    public const string VictoryPoseBackFlip = "activity/victory-pose-back-flip";
    /// <summary>
    /// Only the end of a name. FigureController.Initialize takes the last motion that ends like
    /// this as the death, whatever stands before it.
    /// </summary>
    public const string HitDiePostfix = "/hit-die";

    /// <summary>
    /// The order is the order of preference: a body that lacks the wanted attack tries the normal
    /// one first.
    /// </summary>
    private static readonly string[] Melee =
    [
        AttackMeleeNormal, AttackMeleeHornGore, AttackMeleeMouthBite, AttackMeleeShrimp, AttackMeleeTailSmash, AttackMeleeTailThrash, AttackMeleeTailRoll,
    ];

    private static readonly string[] Ranged = [AttackRangedCastFly, AttackRangedCastHigh, AttackRangedCastLow, AttackRangedCastTail, AttackRangedCastMulti];

    private static readonly string[] Hits = [HitByNormalAttack, HitByNormalAttackCrit, HitByHornAttack, HitByHornAttackCrit, HitWithShield];

    /// <summary>The wanted attack first, then what may stand in for it.</summary>
    public static string[] FallbackAttacks(string wanted) => [wanted, .. wanted?.Contains("melee") == true ? Melee : Ranged];

    /// <summary>
    /// Here the group doesn't depend on the wanted name: a missing horn hit falls back to the
    /// normal hit before the other horn hit is tried.
    /// </summary>
    public static string[] FallbackHits(string wanted) => [wanted, .. Hits];
}

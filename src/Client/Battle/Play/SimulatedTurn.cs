/*
 * Holds the data of a simulated exchange of attacks and answers whether the current blow hits and
 * crits. TurnData serves two of the interfaces from the same fields: the flags are written on the
 * HitData of each blow and read back through shouldHit and shouldCrit for the blow at hitIndex.
 * Set hitTimes before filling in flags, because a new count replaces the hits.
 */
using System.Linq;

namespace Mobu;

public interface IHitData
{
    bool shouldHit { get; set; }

    bool shouldCrit { get; set; }
}

public interface ITurnAttackData
{
    string attackerId { get; set; }

    string defenderId { get; set; }

    string attackAbilityId { get; }

    AttackType attackAbilityType { get; }

    string defenseAbilityId { get; }

    int multihit { get; set; }

    int hitTimes { get; }

    bool shouldCounter { get; }
}

/// <summary>
/// The view of one blow at a time: whoever moves hitIndex or isCounteringAttack changes what
/// shouldHit and shouldCrit answer.
/// </summary>
public interface ITurnAttackCommand
{
    bool isCounteringAttack { get; set; }

    int hitIndex { get; set; }

    bool shouldHit { get; }

    bool shouldCrit { get; }
}

/// <summary>One turn of an exchange of blows that is only thought through.</summary>
public class SimulatedTurn
{
    public bool isUsingItem { get; }

    public int reposition { get; } = -1;

    public bool isAbilityUsing { get; set; }

    public bool isAttack { get; set; }

    public bool hasCounter { get; }

    public sealed class HitData : IHitData
    {
        public bool shouldHit { get; set; }

        public bool shouldCrit { get; set; }
    }

    /// <summary>One attack. A counter always hits, and never hard.</summary>
    public sealed class TurnData : ITurnAttackData, ITurnAttackCommand
    {
        /// <summary>
        /// Stays null until hitTimes is set to 1 or more, or a hit is first asked for.
        /// </summary>
        private HitData[] hitsData;
        private int times = 1;

        /// <summary>A new number brings new hits; below 1 the old ones stay.</summary>
        public int hitTimes
        {
            get => times;
            // Setting the same number again also clears the flags. After 0 the array stays, but
            // GetHitDataAt finds nothing in it.
            set
            {
                times = value;
                if (value >= 1)
                {
                    hitsData = [.. Enumerable.Range(0, value).Select(_ => new HitData())];
                }
            }
        }

        public int counterDamage { get; set; }

        public string attackerId { get; set; }

        public string defenderId { get; set; }

        public string attackAbilityId { get; set; }

        public AttackType attackAbilityType { get; set; }

        public string defenseAbilityId { get; set; }

        public int multihit { get; set; }

        public bool shouldCounter { get; set; }

        public bool isCounteringAttack { get; set; }

        public int hitIndex { get; set; }

        /// <summary>
        /// A counter never looks at the hits. Otherwise an index out of range counts as a miss.
        /// </summary>
        public bool shouldHit => isCounteringAttack || GetHitDataAt(hitIndex)?.shouldHit == true;

        public bool shouldCrit => !isCounteringAttack && GetHitDataAt(hitIndex)?.shouldCrit == true;

        /// <summary>
        /// With 3 hits, indices 0 to 2 give a hit, while -1 and 3 give null.
        /// </summary>
        public HitData GetHitDataAt(int idx)
        {
            if (idx < 0 || idx >= times)
            {
                return null;
            }
            if (hitsData == null)
            {
                // Goes through the setter to create the hits. The range check above means times is
                // at least 1 here, so the array is filled.
                hitTimes = times;
            }
            return hitsData[idx];
        }
    }
}

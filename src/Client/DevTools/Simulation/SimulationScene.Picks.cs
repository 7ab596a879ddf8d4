using System.Collections.Generic;
using System.Linq;

namespace Mobu.Simulation;

// Which cards the three creatures of the next battle have.
public partial class SimulationScene
{
    private const int Creatures = 3;

    /// <summary>They fill the places for which no case is left.</summary>
    private static readonly Dictionary<PartType, string> stableParts = new()
    {
        [PartType.Eyes] = "beast-eyes-10",
        [PartType.Ears] = "bug-ears-12",
        [PartType.Tail] = "beast-tail-12",
        [PartType.Back] = "beast-back-12",
        [PartType.Horn] = "plant-horn-04",
        [PartType.Mouth] = "bug-mouth-10",
    };

    private static bool IsStable(string ability) => stableParts.ContainsValue(ability);

    private bool IsPending(TestCase test) => test.results.Count == step && (test.results.Count(result => result == 0) >= fewestFailures || IsStable(test.abilityId));

    /// <summary>As many new cards as fit.</summary>
    private List<List<string>> PickCases()
    {
        var left = testCases.FindAll(IsPending);
        return [.. Enumerable.Range(0, Creatures).Select(_ => GameDefines.MobuParts.Select(Take).ToList())];

        string Take(PartType part)
        {
            var next = left.Find(test => test.partType == part);
            left.Remove(next);
            return next?.abilityId ?? stableParts[part];
        }
    }

    /// <summary>One new card, on all of them; none when there is no case left.</summary>
    private List<List<string>> PickCasesFail()
    {
        if (testCases.Find(test => IsPending(test) && !IsStable(test.abilityId)) is not { } next)
        {
            return [];
        }
        List<string> cards = [.. stableParts.Where(stable => stable.Key != next.partType).Select(stable => stable.Value), next.abilityId];
        return [.. Enumerable.Repeat(cards, Creatures)];
    }
}

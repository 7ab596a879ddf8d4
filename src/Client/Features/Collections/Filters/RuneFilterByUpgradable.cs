/*
 * Passes a rune if it is in at least one state that is switched on, so with all three off nothing
 * passes.
 */
namespace Mobu;

/// <summary>Any of these is enough.</summary>
public class RuneFilterByUpgradable : DataFilterRule<RuneInfo>
{
    public bool readyToUpgrade = true;
    public bool notUpgradable = true;
    public bool upgradable = true;

    public void Reset() => readyToUpgrade = notUpgradable = upgradable = true;

    public override bool IsMatch(RuneInfo item) =>
        (notUpgradable && item.IsNotUpgradable()) || (readyToUpgrade && item.IsReadyToUpgrade()) || (upgradable && item.IsUpgradable());
}

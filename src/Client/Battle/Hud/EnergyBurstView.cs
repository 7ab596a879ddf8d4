using Engine;

namespace Mobu;

/// <summary>Energy that is saved up for a burst: how much there is, and how many bursts.</summary>
public class EnergyBurstView : Component
{
    private const float FillTime = .25f;

    public Label textBurst;
    public Label textRemnant;
    public Slider remnantProgress;

    /// <summary>Nothing is shown in battles that don't know remnants.</summary>
    public void UpdateBurst(int remnant, int maxRemnant, int burst)
    {
        Owner.Active = maxRemnant > 0;
        if (maxRemnant <= 0)
        {
            return;
        }
        textBurst.SafeText($"{burst}");
        textRemnant.SafeText($"{remnant}/{maxRemnant}");
        if (!remnantProgress.IsMissing())
        {
            Tweens.Kill(remnantProgress);
            Tweens.To(() => remnantProgress.Value, value => remnantProgress.Value = value, (float)remnant / maxRemnant, FillTime).SetOwner(remnantProgress);
        }
    }
}

using Engine;
using Mobu;

/// <summary>What a creature has learnt today, and how much it can.</summary>
public class XpCapacityPopup : Component
{
    public Label tmpNumbers;
    public Slider xpSlider;
    public FaceStyle spriteRed;
    public FaceStyle spriteGreen;

    public void Setup(MobuData mobu)
    {
        var (gained, cap) = (mobu.xp.todayGained, mobu.xp.todayCap);
        xpSlider.SafeValue(cap > 0 ? (float)gained / cap : 0);
        tmpNumbers.SafeText($"{gained.Format()} / {cap.Format()}");
        xpSlider.Fill.Owner.Get<Face>().Style = gained < cap ? spriteGreen : spriteRed;
    }
}

using Engine;

namespace Mobu;

/// <summary>Shows how many frames the last second had.</summary>
public class FrameRate : Component
{
    private double start;
    private int frames;

    protected override void Update()
    {
        frames++;
        if (Time.RealNow - start >= 1)
        {
            Get<Label>().SafeText(frames);
            (start, frames) = (Time.RealNow, 0);
        }
    }
}

using System.Collections;

namespace Mobu.Tutorial;

/// <summary>Offers a tutorial when one is due. None is yet.</summary>
public static partial class TutorialTrigger
{
    public static IEnumerator JobCheckAndShow(float delay)
    {
        yield break;
    }
}

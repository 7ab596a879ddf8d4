using System.Collections;
using Core;
using Engine;

namespace Mobu;

/// <summary>The first scene comes out of the dark.</summary>
public class FadeSplashSceneJob(Graphic imgBlack) : CoroutineJob
{
    private const float Duration = .2f;

    protected override IEnumerator ExecuteCoroutine()
    {
        yield return null;
        imgBlack.Color = Color.Black;
        yield return imgBlack.TweenAlpha(0, Duration);
    }
}

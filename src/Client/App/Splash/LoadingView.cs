using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A moving picture behind a loading screen, or a still one where that is asked for.</summary>
public class LoadingView : Component
{
    public MoviePlayer videoPlayer;
    public RawImage rawImage;
    public Graphic image;
    public List<string> staticImageScenes = [];

    protected override void Start()
    {
        rawImage.Owner.Active = image.Owner.Active = true;
        if (HttpConstants.Current.home.loadingVideo && !staticImageScenes.Contains(Scenes.Current.Name))
        {
            Run(PlayVideo());
        }
        else
        {
            PutAbove(image, rawImage);
        }
    }

    private IEnumerator PlayVideo()
    {
        // The still picture covers the film until it has its first frame.
        PutAbove(image, rawImage);
        videoPlayer.Prepare();
        yield return new WaitUntil(() => videoPlayer.IsPrepared);
        yield return EndOfFrame.Wait;
        videoPlayer.Play();
        PutAbove(rawImage, image);
    }

    private static void PutAbove(Graphic above, Graphic below)
    {
        var (lower, higher) = (Math.Min(above.Transform.SiblingIndex, below.Transform.SiblingIndex), Math.Max(above.Transform.SiblingIndex, below.Transform.SiblingIndex));
        below.Transform.SiblingIndex = lower;
        above.Transform.SiblingIndex = higher;
    }
}

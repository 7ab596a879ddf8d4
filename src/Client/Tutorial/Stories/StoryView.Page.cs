/*
 * Fills a page of a story with its background, words and speakers, and loads the pictures of the
 * next page ahead. A background is either a sprite or, where its address ends in "prefab", a
 * copied object kept in _backgrounds under that address. Pictures arrive in callbacks, possibly
 * after the view is gone or the page has turned, so the callbacks check what still exists before
 * they touch it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>What one page of a story shows.</summary>
public partial class StoryView
{
    private const string Words = "StoryStep/";
    private const float ArrivalSeconds = .28f;
    private const float ArrivalWay = 24;

    private void ShowBackground(string address)
    {
        // A missing address compares null with true and so counts as no scene, which hides both
        // kinds of background below.
        var isScene = address?.EndsWith("prefab", StringComparison.Ordinal) == true;
        if (string.IsNullOrEmpty(address) || isScene)
        {
            background.SafeActive(false);
        }
        // Scenes are only switched off, not destroyed, so that ShowScene can switch them on again
        // by address.
        if (!isScene)
        {
            foreach (var scene in _backgrounds.Values)
            {
                scene.SafeActive(false);
            }
        }
        if (string.IsNullOrEmpty(address))
        {
            return;
        }
        if (isScene)
        {
            ShowScene(address);
            return;
        }
        MasterAssetDB.LoadSpriteAsync(address, (_, sprite) =>
        {
            // The player may have turned the page while the sprite was loading. A late one is
            // dropped unless the current page names the same address, and the index is checked
            // first because it can lie past the last page.
            if (this.IsMissing() || _index >= _stories.Count || _stories[_index].background != address)
            {
                return;
            }
            // Two pages in a row with the same visible sprite change nothing, so they get no
            // transition. This has to be compared before the sprite is replaced below.
            if (background.Sprite != sprite || !background.Owner.Active)
            {
                AfterImage.Leave(ArrivalSeconds);
            }
            background.SafeActive(sprite != null);
            if (sprite != null)
            {
                background.Sprite = sprite;
                (ratioFitter.Ratio, ratioFitter.Mode) = (sprite.Rect.Width / sprite.Rect.Height, AspectMode.EnvelopeParent);
            }
        });
    }

    private void ShowScene(string address)
    {
        if (_backgrounds.TryGetValue(address, out var loaded))
        {
            loaded.Active = true;
            return;
        }
        MasterAssetDB.LoadAsync<SceneObject>(address, (_, scene) =>
        {
            // Two loads of one address can be under way at once; the second to arrive finds the
            // key taken and makes no second copy.
            if (scene == null || this.IsMissing() || _backgrounds.ContainsKey(address))
            {
                return;
            }
            var copy = _backgrounds[address] = scene.Copy(backgroundParent);
            copy.Name = address;
            copy.Transform.SetFullParent();
        });
    }

    private void ShowWords(StoryStepInfo step)
    {
        // The box belongs to the left and right messages; a middle message alone leaves it hidden.
        messageBox.SafeActive(!string.IsNullOrEmpty(step.leftMessage) || !string.IsNullOrEmpty(step.rightMessage));
        ShowName(tmpLeftName, step.leftNames);
        ShowName(tmpRightName, step.rightNames);
        ShowMessage(tmpLeftMessage, tmpLeftMessage.Owner.Parent, step.leftMessage);
        ShowMessage(tmpRightMessage, tmpRightMessage.Owner.Parent, step.rightMessage);
        ShowMessage(tmpMidMessage, tmpMidMessage.Owner, step.midMessage);
    }

    private static void ShowName(Label label, string key)
    {
        label.Owner.Parent.SafeActive(!string.IsNullOrEmpty(key));
        // The key itself is the fallback: "Anna" is looked up as "StoryStep/Anna" and shown as
        // "Anna" if there is no such text.
        label.SafeText(string.IsNullOrEmpty(key) ? "" : I2L.SafeGet(Words + key, key));
    }

    private static void ShowMessage(TypingTextMesh message, SceneObject holder, string key)
    {
        holder.SafeActive(!string.IsNullOrEmpty(key));
        if (!string.IsNullOrEmpty(key))
        {
            message.SetText(I2L.SafeGet(Words + key));
        }
    }

    /// <param name="side">-1 is the left edge, from where who is new comes in, 1 the right one.</param>
    private static void ShowSpeakers(SceneObject template, List<string> addresses, List<SceneObject> speakers, int side)
    {
        // Counted before ShowCachedViews changes who is active. With two active speakers and three
        // addresses, places 0 and 1 only change their picture, while place 2 is new and slides in.
        var before = speakers.Count(speaker => speaker.Active);
        Utils.ShowCachedViews(template, addresses, speakers, (speaker, address) =>
        {
            var isNew = speakers.IndexOf(speaker) >= before;
            var picture = speaker.GetBelow<Image>(inactive: true);
            if (isNew)
            {
                // Hidden until its sprite has come, so a reused view doesn't show its former
                // picture meanwhile.
                picture.SafeActive(false);
            }
            MasterAssetDB.LoadSpriteAsync(address, (_, sprite) =>
            {
                if (picture.IsMissing())
                {
                    return;
                }
                picture.SafeActive(sprite != null);
                if (sprite == null)
                {
                    Log.Error("Story", "Not found avatar: " + address);
                    return;
                }
                picture.Sprite = sprite;
                if (picture.Get<AspectFitter>() is { } fitter)
                {
                    (fitter.Ratio, fitter.Mode) = (sprite.Rect.Width / sprite.Rect.Height, AspectMode.HeightControlsWidth);
                }
                if (isNew)
                {
                    SlideIn(picture, side);
                }
            });
        });
    }

    private static void SlideIn(Image picture, int side)
    {
        // Running tweens are completed, not just stopped, because the position read next is taken
        // as the resting place. Stopped halfway, a slide would leave the picture off its place for
        // good. For side -1 and a resting place at 100, the picture starts at 76 and moves back to
        // 100.
        Tweens.Kill(picture.Transform, complete: true);
        Tweens.Kill(picture, complete: true);
        var place = picture.Transform.AnchoredPosition;
        picture.Transform.AnchoredPosition = place + new Vector2(side * ArrivalWay, 0);
        picture.Transform.TweenAnchored(place, ArrivalSeconds);
        picture.Alpha = 0;
        picture.TweenAlpha(1, ArrivalSeconds);
    }

    /// <summary>The pictures of the next page are drawn while this one is read.</summary>
    private static void LoadAhead(StoryStepInfo next)
    {
        foreach (var address in next.GetLeftAvatars().Concat(next.GetRightAvatars()).Append(next.background).Where(address => !string.IsNullOrEmpty(address)))
        {
            // Loaded as plain objects, since a background may be a sprite or a prefab. No callback
            // is given, as nothing is to be shown yet.
            MasterAssetDB.LoadAsync<object>(address, null);
        }
    }
}

/*
 * Fades in a sticker from the side that the bubble stands for, and fades it out again after
 * StayTime. OnReceiveMessage filters the messages and passes Show to the picture as a callback,
 * and Show notes the time that CanShowOpponentSticker later measures the pause against.
 */
using System;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>The last sticker that one side sent, for a while.</summary>
public class StickerBubble : Component
{
    private const float FadeTime = .2f;
    private const float StayTime = 3;

    /// <summary>Of the viewing player.</summary>
    public bool isLeft;
    public MovingPicture picture;
    public OpacityGroup canvasGroup;

    private Sequence sequence;
    private long lastStickerShownTime;

    public static long CurrentTimeMilliseconds() => new DateTimeOffset(Time.UtcNow).ToUnixTimeMilliseconds();

    /// <summary>The other player can't flood the screen, and can be silenced in the settings.</summary>
    public bool CanShowOpponentSticker(DirectMessageData data)
    {
        if (BattleData.instance.liveMode == LiveMode.LiveView || data.isLeft)
        {
            return true;
        }
        var pause = HttpConstants.Current.common.stickerCooldownInSecond;
        // The pause is in seconds and the clock in milliseconds: with a pause of 5, a sticker 4999
        // ms after the last is refused and one at 5000 ms passes. Zero or less means no pause.
        return UserSettings.ShowOpponentSticker && (pause <= 0 || CurrentTimeMilliseconds() - lastStickerShownTime >= pause * 1000L);
    }

    protected override void Created()
    {
        canvasGroup.Alpha = 0;
        BattleEvents.On<DirectMessageData>(this, OnReceiveMessage);
    }

    private void OnReceiveMessage(DirectMessageData data)
    {
        if (data.isLeft == isLeft && CanShowOpponentSticker(data) && DirectMessage.Read(data.message) is { ft: DirectMessage.ftSticker } message)
        {
            var known = Locators.DataSystem.Get<StickerInfos>().FirstOrDefault(sticker => sticker.image == message.dt);
            picture.Show(message.dt, known?.prefab, Show);
        }
    }

    private void Show()
    {
        // Only a sticker that is shown starts the pause anew; refused ones don't lengthen it.
        lastStickerShownTime = CurrentTimeMilliseconds();
        // Otherwise the fade-out of the sticker before would hide this one too early.
        sequence?.Kill();
        sequence = Tweens.Sequence(canvasGroup)
            .Append(canvasGroup.TweenAlpha(1, FadeTime))
            .Wait(StayTime)
            .Append(canvasGroup.TweenAlpha(0, FadeTime));
    }
}

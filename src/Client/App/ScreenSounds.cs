/*
 * Plays a sound effect when a view moves, chosen by the view's type first and by its layer after
 * that.
 */
using UIManagement;

namespace Mobu;

/// <summary>What is heard when views come and go.</summary>
internal static class ScreenSounds
{
    public static void Listen()
    {
        // Removing the handler first keeps it bound once, however often Listen is called. Bound
        // twice, it would play each sound double.
        BaseUIView.Moving -= OnMoving;
        BaseUIView.Moving += OnMoving;
    }

    private static void OnMoving(BaseUIView view, UIMotion motion)
    {
        // The first matching arm wins: BattleTurnView sounds when shown, and its other motions
        // fall through to null.
        var sound = (view, motion) switch
        {
            (RewardsView, UIMotion.Shown) => "reward",
            (BattleTurnView, UIMotion.Shown) => "battle_start",
            (ToastMessage, UIMotion.Shown) => "toast",
            // These bring music, or go by themselves.
            (GameOver or GameOverRoguelike or BattleTurnView, _) => null,
            _ when view.viewProperty.Layer != LayerType.Popup => null,
            (_, UIMotion.Shown) => "popup",
            _ => "popup_close",
        };
        if (sound != null)
        {
            AudioManager.instance.PlaySfxSound(sound);
        }
    }
}

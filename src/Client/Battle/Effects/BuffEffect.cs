using System.Linq;
using Engine;

namespace Mobu.Vfx;

/// <summary>A short effect on a fighter, a place or a counter: a status that arrives, a shield, a healing.</summary>
public class BuffEffect : BattleEffect
{
    /// <summary>Several of a kind can play at once. An effect that doesn't exist shows nothing.</summary>
    public static async void PlayBuff(SceneObject target, string id)
    {
        var effect = Find(target, id, isPlaying: false) ?? await Make<BuffEffect>(target, id);
        if (!effect.IsMissing())
        {
            effect.Begin();
            BattleSounds.PlaySign(id);
        }
    }

    public static void HideBuff(SceneObject target, string id)
    {
        while (Find(target, id, isPlaying: true) is { } effect)
        {
            effect.Owner.Active = false;
        }
    }

    private static BuffEffect Find(SceneObject target, string id, bool isPlaying) =>
        target.GetAllBelow<BuffEffect>(inactive: true).FirstOrDefault(effect => effect.Owner.Name == id && effect.IsPlaying == isPlaying);
}

using System.Collections.Generic;
using System.Numerics;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Shows short particle effects in the world of a battle, and keeps them for the next time. Nobody waits for them.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public class BattleParticleSystem : VessaSingleton<BattleParticleSystem>
{
    private readonly Dictionary<string, List<SceneObject>> shown = [];

    /// <param name="id">The effect's resource path, and behind a colon maybe colours, which these effects don't need.</param>
    public static void Spawn(string id, Vector3 place) => UnsafeInstance?.SpawnParticle(id.Split(':')[0], place);

    private void SpawnParticle(string id, Vector3 place)
    {
        if (!shown.TryGetValue(id, out var all))
        {
            shown[id] = all = [];
        }
        var effect = all.Find(idle => !idle.Active);
        if (effect == null)
        {
            effect = Templates.Create("Resources/" + id, Owner);
            if (effect == null)
            {
                Log.Error("error particle: " + id);
                return;
            }
            all.Add(effect);
            effect.Get<ClipPlayer>()?.Ended.Add(this, _ => effect.Active = false);
        }
        effect.Transform.Position = place with { Z = 0 };
        effect.Active = true;
    }
}

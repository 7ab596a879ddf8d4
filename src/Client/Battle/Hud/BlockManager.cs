using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Keeps the pointer off the sheet on which it lies for as long as somebody in the battle asks for it.</summary>
public sealed class BlockManager : Component
{
    private readonly Dictionary<string, int> refCount = [];
    private Canvas sheet;

    protected override void Created()
    {
        sheet = Get<Canvas>();
        BattleEvents.On<BlockTouch>(this, news => Count(news.Key, 1));
        BattleEvents.On<UnblockTouch>(this, news => Count(news.Key, -1));
    }

    private void Count(string key, int change)
    {
        refCount[key] = refCount.GetValueOrDefault(key) + change;
        if (refCount[key] <= 0)
        {
            refCount.Remove(key);
        }
        sheet.TakesHits = refCount.Count == 0;
    }
}

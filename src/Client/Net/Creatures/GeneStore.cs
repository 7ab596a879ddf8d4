using System;
using System.Collections.Generic;
using System.Numerics;
using Core;
using Mobu;
using MobuCore.Singleton;
using MobuMixerHelper;

namespace MobuMixer.Vessa.Helper;

/// <summary>Knows the genes of any creature by its packed id, from whoever learnt them, else from the game API.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public class GeneStore : VessaSingleton<GeneStore>
{
    private readonly Dictionary<string, GeneRequestInfo> cache = [];

    public static BigInteger ParseGene(string str) => MixerCache.GetGenesBigInt(str);

    public void Cache(string packedId, BigInteger genes)
    {
        var known = new GeneRequestInfo();
        known.Complete(genes);
        cache[packedId] = known;
    }

    /// <summary>Calls back once, with 0 for a creature whose genes nobody knows. Those who ask at the same time share one request.</summary>
    public void GetGenesAsync(string packedId, Action<BigInteger> onCompleted)
    {
        if (string.IsNullOrEmpty(packedId))
        {
            onCompleted?.Invoke(BigInteger.Zero);
        }
        else if (cache.TryGetValue(packedId, out var info))
        {
            info.Ask(onCompleted);
        }
        else if (FindAtHome(packedId) is { } genes)
        {
            onCompleted?.Invoke(genes);
        }
        else
        {
            Load(packedId, onCompleted);
        }
    }

    private static BigInteger? FindAtHome(string packedId)
    {
        var (type, id, _) = BaseMobuData.UnpackId(packedId);
        if (type == MobuType.starter && Locators.DataSystem.Get<StarterMobuInfos>().TryGet((int)id, out var starter))
        {
            // The table has the creature as it was at the beginning.
            Log.Error("fix me: starter mobu needs body stage");
            return starter.GeneBigInt();
        }
        return GameServerAPI.MobusData?.Find(packedId)?.genesBigInt;
    }

    private void Load(string packedId, Action<BigInteger> onCompleted)
    {
        var info = cache[packedId] = new();
        info.Ask(onCompleted);
        var (type, id, userID) = BaseMobuData.UnpackId(packedId);
        GameServerAPI.Dispatch(FluxActions.GetMobu(type, id, userID), action =>
        {
            var mobu = action.IsSucceed ? Json.TryRead<MobuData>(action.response) : null;
            if (mobu == null && cache.GetValueOrDefault(packedId) == info)
            {
                // The next one who asks may have more luck.
                cache.Remove(packedId);
            }
            info.Complete(mobu?.genesBigInt ?? BigInteger.Zero);
        });
    }

    private sealed class GeneRequestInfo
    {
        private bool done;
        private BigInteger genes;
        private Action<BigInteger> onCompleted;

        public void Ask(Action<BigInteger> callback)
        {
            if (done)
            {
                callback?.Invoke(genes);
            }
            else
            {
                onCompleted += callback;
            }
        }

        public void Complete(BigInteger found)
        {
            (done, genes) = (true, found);
            var waiting = onCompleted;
            onCompleted = null;
            // One who fails must not leave the others without their answer.
            foreach (var callback in Delegate.EnumerateInvocationList(waiting))
            {
                CallQueue.Guard(() => callback(found));
            }
        }
    }
}

using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer.Vessa;
using Core;
using Engine;
using Engine.Figures;
using Mobu.Look;
using MobuMixer.Vessa.Helper;
using MobuMixerHelper;

namespace Mobu;

/// <summary>Makes the figures of creatures. All graphics that show the same creature share one.</summary>
public class Mobu2dPexilGenerator
{
    public const float DEFAULT_SCALE = 0.003125f;

    private const float BuildFactor = 0.81f;
    private const int MostRepeats = 4;

    private readonly Dictionary<string, RequestInfo> cached = [];

    /// <summary>The figure of a starter, which comes from its stage's stored figure.</summary>
    public class StarterMobu2DBuilderResult : Mobu2dBuilderResult
    {
        public StarterMobusStageInfo starterInfo;
    }

    private sealed class RequestInfo
    {
        public int tryCount;

        /// <summary>Null as long as every try has failed.</summary>
        public Mobu2dBuilderResult result;
    }

    public void RenderMobuAsync(
        SkeletonGraphic graphic,
        string mobuPackedId,
        string genes,
        Dictionary<string, string> meta = null,
        Action<string, Mobu2dBuilderResult> onComplete = null,
        bool flipX = false,
        string anim = null,
        bool isMorphed = false) =>
        RenderMobuAsync(graphic, mobuPackedId, GeneStore.ParseGene(genes), meta, onComplete, flipX, anim, isMorphed);

    /// <param name="meta">What the creature wears, by place.</param>
    /// <param name="onComplete">Always called, with no result when there is no figure.</param>
    /// <param name="anim">Instead of idling.</param>
    /// <param name="isMorphed">Builds also a starter from its genes.</param>
    public void RenderMobuAsync(
        SkeletonGraphic graphic,
        string mobuPackedId,
        BigInteger genes,
        Dictionary<string, string> meta = null,
        Action<string, Mobu2dBuilderResult> onComplete = null,
        bool flipX = false,
        string anim = null,
        bool isMorphed = false)
    {
        var isAwaited = graphic.Await();
        RequestMobu(
            mobuPackedId,
            genes,
            meta,
            (packedId, result) =>
            {
                if (isAwaited() && result?.skeletonDataAsset != null)
                {
                    Apply(graphic, result, meta, flipX, anim);
                }
                onComplete?.Invoke(packedId, result);
            },
            isMorphed);
    }

    public void RequestMobu(string packedId, BigInteger genes, Dictionary<string, string> meta, Action<string, Mobu2dBuilderResult> onComplete, bool isMorphed)
    {
        // A starter that the table doesn't know is built like any other creature.
        if (packedId.IsStarterMobuId() && !isMorphed && (genes.IsZero || StageOf(packedId, genes) != null))
        {
            RequestMobuStarter(packedId, StageOf(packedId, genes), onComplete);
        }
        else if (!genes.IsZero)
        {
            RequestMobuWithGenes(packedId, genes, meta, DEFAULT_SCALE, onComplete);
        }
        else
        {
            GeneStore.instance.GetGenesAsync(packedId, found => RequestMobuWithGenes(packedId, found, meta, DEFAULT_SCALE, onComplete));
        }
    }

    public void RequestMobuWithGenes(string packedId, BigInteger genes, Dictionary<string, string> meta, float scale, Action<string, Mobu2dBuilderResult> onComplete)
    {
        var key = CombineKey(packedId, genes, meta);
        if (!cached.TryGetValue(key, out var request))
        {
            cached[key] = request = new();
        }
        if (request.result != null || request.tryCount > MostRepeats)
        {
            onComplete?.Invoke(packedId, request.result);
            return;
        }
        request.tryCount++;
        request.result = Build(packedId, genes, meta, scale);
        CallQueue.Guard(() => onComplete?.Invoke(packedId, request.result));
    }

    /// <summary>Creature, genes and what it wears in one text.</summary>
    public static string CombineKey(string packedId, BigInteger genes, Dictionary<string, string> meta) =>
        packedId + genes.ToString(CultureInfo.InvariantCulture)
        + string.Concat((meta ?? []).OrderBy(worn => worn.Key, StringComparer.Ordinal).Select(worn => $"{worn.Key}:{worn.Value}"));

    /// <summary>Forgets all figures. Graphics that show one keep it.</summary>
    public void Clear() => cached.Clear();

    public void ClearCache(string id) => cached.Remove(id);

    /// <summary>Null after a failure, which is logged: whoever waits for the figure has to go on without it.</summary>
    private static Mobu2dBuilderResult Build(string packedId, BigInteger genes, Dictionary<string, string> meta, float scale)
    {
        try
        {
            var result = MixerCache.mobu2dBuilderV3.BuildPexilFromGene(
                packedId.UnpackId().id.ToString(CultureInfo.InvariantCulture),
                GeneText.Format(genes),
                HttpConstants.Current.accessory.enable ? meta : null,
                scale * BuildFactor);
            return result?.skeletonDataAsset == null ? null : result;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"The creature {packedId} can't be built");
            return null;
        }
    }

    /// <summary>What a starter looks like as grown as its genes say; null for an unknown one.</summary>
    internal static StarterMobusStageInfo StageOf(string packedId, BigInteger genes)
    {
        var id = (int)packedId.UnpackId().id;
        var stages = Locators.DataSystem.Get<StarterMobusStageInfos>();
        return stages.Get(id, StarterStageParser.Parse(GeneText.Format(genes), HttpConstants.Current.geneBitPosition).bodyStage) ?? stages.Find(row => row.mobuId == id);
    }

    private static void RequestMobuStarter(string packedId, StarterMobusStageInfo stage, Action<string, Mobu2dBuilderResult> onComplete)
    {
        if (string.IsNullOrEmpty(stage?.asset))
        {
            onComplete?.Invoke(packedId, null);
            return;
        }
        MasterAssetDB.LoadAsync<SkeletonDataAsset>(stage.asset, (_, asset) =>
            onComplete?.Invoke(packedId, asset == null ? null : new StarterMobu2DBuilderResult { skeletonDataAsset = asset, starterInfo = stage }));
    }

    private static void Apply(SkeletonGraphic graphic, Mobu2dBuilderResult result, Dictionary<string, string> meta, bool flipX, string anim)
    {
        graphic.Owner.Active = true;
        graphic.InitialFlipX = flipX;
        graphic.Show(result, string.IsNullOrEmpty(anim) ? FigureDressing.Idle : anim);
        if (result is StarterMobu2DBuilderResult { starterInfo: var stage })
        {
            graphic.PlayStarterLayers(stage);
        }
        graphic.Wear(meta, HttpConstants.Current.accessory.ingameDefaultScale);
    }
}

public static partial class Locators
{
    public static Mobu2dPexilGenerator Mobu2dPexilGenerator => Locator<Mobu2dPexilGenerator>.Instance;
}

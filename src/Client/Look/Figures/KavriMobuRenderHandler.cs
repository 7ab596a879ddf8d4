using System.Collections.Generic;
using System.Globalization;
using System.Threading.Tasks;
using Brelvane.MobuMixer.Vessa;
using Core;
using Mobu.Look;

namespace Mobu;

/// <summary>Creatures of the chain, and of computer players, built from their genes: one in a frame, so that a full screen never stalls.</summary>
public sealed class KavriMobuRenderHandler : IPexilRenderHandler
{
    /// <summary>Of all that were built, so many can come back at once. A player may have a thousand, with half a megabyte each.</summary>
    private const int Kept = 150;

    private readonly List<(MobuData Mobu, TaskCompletionSource Built)> _loadingQueue = [];

    /// <summary>A creature that could not be built has no result. Mystic twins have numbers of their own.</summary>
    private readonly Dictionary<(long Id, string Genes, MobuAccessory Accessory), Mobu2dBuilderResult> _cacheMixerResult = [];
    private readonly Queue<(long Id, string Genes, MobuAccessory Accessory)> _oldestFirst = [];

    public bool CanHandle(PexilRenderer renderer) => renderer.Data is MobuData { genes.Length: > 0 } mobu && (mobu.IsKavri() || mobu.GetStarterStageInfo() == null);

    public Task Prepare(PexilRenderer renderer)
    {
        var mobu = (MobuData)renderer.Data;
        if (_cacheMixerResult.ContainsKey(KeyOf(mobu)))
        {
            return Task.CompletedTask;
        }
        if (_loadingQueue.Count == 0)
        {
            Core.Runner.ScheduleUpdate(BuildNext);
        }
        var built = new TaskCompletionSource();
        _loadingQueue.Add((mobu, built));
        return built.Task;
    }

    public void Render(PexilRenderer renderer)
    {
        var mobu = (MobuData)renderer.Data;
        if (_cacheMixerResult.GetValueOrDefault(KeyOf(mobu)) is not { skeletonDataAsset: not null } result)
        {
            // Whoever stood there before is somebody else.
            renderer.Pexil.SkeletonDataAsset = null;
            return;
        }
        renderer.Pexil.Show(result);
        renderer.Pexil.Wear(mobu.GetAccessory()?.Meta, (mobu as MobuCustomRenderData)?.accessoryScale ?? 100);
    }

    public void Cleanup(PexilRenderer renderer) => renderer.Pexil.HideAccessories();

    private static (long, string, MobuAccessory) KeyOf(MobuData mobu) => (mobu.id, mobu.genes, mobu.GetAccessory());

    private void BuildNext()
    {
        var (mobu, built) = _loadingQueue[0];
        _loadingQueue.RemoveAt(0);
        if (_loadingQueue.Count == 0)
        {
            // The runner must not keep the figures of a handler that a new start has replaced.
            Core.Runner.UnscheduleUpdate(BuildNext);
        }
        var key = KeyOf(mobu);
        if (!_cacheMixerResult.ContainsKey(key))
        {
            _cacheMixerResult[key] = null;
            _oldestFirst.Enqueue(key);
            if (_oldestFirst.Count > Kept)
            {
                _cacheMixerResult.Remove(_oldestFirst.Dequeue());
            }
            CallQueue.Guard(() => _cacheMixerResult[key] =
                Mixer.Builder.BuildPexilFromGene(mobu.id.ToString(CultureInfo.InvariantCulture), mobu.genes, mobu.GetAccessory()?.Meta, 1));
        }
        built.SetResult();
    }
}

using System.Numerics;
using System.Threading.Tasks;
using Brelvane.MobuMixer.Vessa;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>Who is seen on a portrait, and before which sky.</summary>
/// <param name="Genes">0 for one that has a figure of its own.</param>
/// <param name="Address">Of a stored figure.</param>
public sealed record PortraitSubject(BigInteger Genes, string Address, string Sky)
{
    public bool HasFigure => Address != null || !Genes.IsZero;

    /// <summary>The same portrait without anybody on it.</summary>
    public PortraitSubject SkyAlone => new(BigInteger.Zero, null, Sky);

    /// <summary>Null while nothing is known of the creature.</summary>
    public static PortraitSubject Of(string packedId, BigInteger genes, MobuClass mobuClass, bool isMorphed)
    {
        var sky = GameDefines.GetColorHexMobuBgFromClass(mobuClass);
        return packedId.IsStarterMobuId() && !isMorphed && Mobu2dPexilGenerator.StageOf(packedId, genes)?.asset is { Length: > 0 } figure ? new(BigInteger.Zero, figure, sky)
            : genes.IsZero ? null
            : new(genes, null, sky);
    }

    public static PortraitSubject OfGenes(string text) => new(GeneText.Parse(text), null, GameDefines.GetColorHexMobuBgFromClass((MobuClass)GeneText.Decode(text).@class));

    public static PortraitSubject OfFigure(string address, MobuClass mobuClass) => new(BigInteger.Zero, address, GameDefines.GetColorHexMobuBgFromClass(mobuClass));

    /// <summary>Draws it beside the main thread. A creature that can't be built leaves its sky.</summary>
    internal async Task<SKImage> Draw(PortraitLook look)
    {
        await Mixer.InitAsync();
        var stored = Address == null ? null : await StoredFigureFetcher.RequestAsync(Address);
        return await Task.Run(() =>
        {
            var figure = Address == null ? Mixer.Builder?.BuildPexilFromGene("", GeneText.Format(Genes), null, 1).skeletonDataAsset?.Data : stored?.skeletonData.Data;
            var picture = PortraitPainter.Draw(figure, look);
            if (Address == null)
            {
                figure?.DropPictures();
            }
            return picture;
        });
    }
}

/// <summary>One picture of a subject.</summary>
/// <param name="Size">In pixels.</param>
/// <param name="Corner">As a part of the size.</param>
public readonly record struct PortraitLook(PortraitSubject Subject, bool FaceRight, int Size, float Corner);

using System;
using System.Numerics;
using Engine;
using Mobu.Look;
using MobuMixer.Vessa.Helper;
using SkiaSharp;

namespace Mobu;

/// <summary>The face of a creature, a chimera or a summoned fighter before the sky of its class. It is a still picture, so a long list may be full of them.</summary>
public class CreaturePortrait : Graphic
{
    public float corner = 16;
    public bool faceRight;

    /// <summary>For a creature that no player owns.</summary>
    public string genes = "";

    /// <summary>None shows nothing.</summary>
    [NotInTemplate]
    public PortraitSubject Subject { get; set; }

    /// <summary>As its figures outside of battles, a changed creature keeps the look of its birth.</summary>
    public void Show(MobuData mobu) =>
        Subject = mobu == null ? null : PortraitSubject.Of(mobu.PackedId, GeneStore.ParseGene(mobu.genes), mobu.morphOrTovrenClass, isMorphed: false);

    /// <param name="isMorphed">Takes the genes also of a starter, instead of its own figure.</param>
    public void Show(string packedId, BigInteger genes, MobuClass mobuClass, bool isMorphed = false) =>
        Subject = PortraitSubject.Of(packedId, genes, mobuClass, isMorphed);

    /// <param name="address">Of a stored figure, as the tables of chimeras and summoned fighters have it.</param>
    public void ShowFigure(string address, MobuClass mobuClass) => Subject = PortraitSubject.OfFigure(address, mobuClass);

    protected override void Created()
    {
        if (genes.Length > 0 && Subject == null)
        {
            Subject = PortraitSubject.OfGenes(genes);
        }
    }

    protected override int? Look => HashCode.Combine(Subject, faceRight, corner, Portraits.Revision);

    protected override void Draw(Painter painter)
    {
        var side = Math.Min(painter.Area.Width, painter.Area.Height);
        if (Subject == null || side <= 0)
        {
            return;
        }
        var pixels = (int)MathF.Ceiling(side * painter.PictureScale);
        var picture = Portraits.Find(new(Subject, faceRight, pixels, corner / side));
        painter.Draw(picture, SKRect.Create(painter.Area.MidX - side / 2, painter.Area.MidY - side / 2, side, side), Color);
    }
}

using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Puts the pictures below it to sleep in the colours of the night: locked, not owned, out of reach. Texts stay.</summary>
public partial class UIGrayScale : Component
{
    /// <summary>0 is full colour, 1 fully asleep.</summary>
    public float amount;
    public bool includeInactiveChildren;
    [NotInTemplate] public List<Graphic> allRenderers = [];

    /// <summary>What the pictures wear while they are awake.</summary>
    private readonly Dictionary<Graphic, Material> _ownMaterials = [];

    public void SetGrayscaleForce(float value)
    {
        amount = value;
        Setup();
    }

    public void SetGrayscaleForce(bool value) => SetGrayscaleForce(value ? 1f : 0f);

    /// <summary>Takes in pictures that were added since.</summary>
    public void Renew()
    {
        allRenderers.Clear();
        Setup();
    }

    protected override void Created() => Get<PexilRenderer>()?.Rendered.Add(Renew);

    protected override void Enabled() => Setup();

    /// <summary>Pictures that go with it stay as they are, since the player still sees them fade.</summary>
    protected override void Disabled()
    {
        if (Owner.ActiveInHierarchy)
        {
            Wear(0);
        }
    }

    protected void Setup()
    {
        allRenderers.RemoveAll(static graphic => graphic.IsMissing());
        if (allRenderers.Count == 0)
        {
            allRenderers = Owner.GetAllBelow<Graphic>(includeInactiveChildren);
            allRenderers.RemoveAll(static graphic => graphic is Label || graphic.Get<RectMask>() != null);
            foreach (var graphic in allRenderers)
            {
                // Another switch further up may have put it to sleep already.
                _ownMaterials.TryAdd(graphic, graphic.Material?.Effect == Effects.Grayscale ? null : graphic.Material);
            }
        }
        Wear(amount);
    }

    private void Wear(float amount)
    {
        // One material for each amount, however many pictures wear it.
        var sleep = amount > 0 ? Material.Shared(Effects.Grayscale, Effects.GrayscaleAmount, amount) : null;
        foreach (var graphic in allRenderers)
        {
            if (!graphic.IsMissing())
            {
                graphic.Material = sleep ?? _ownMaterials.GetValueOrDefault(graphic);
            }
        }
    }
}

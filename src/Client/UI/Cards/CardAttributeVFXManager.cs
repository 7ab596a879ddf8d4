using System.Collections.Generic;
using Engine;

namespace Tovren;

/// <summary>
/// Draws the effects on the borders of special cards: each once a frame into a texture of its own, however many cards show
/// it, and only while one does.
/// </summary>
public class CardAttributeVFXManager : Component
{
    public Camera camera;

    /// <summary>Of every texture in pixels, and of the pictures on the cards in units.</summary>
    public int width = 224;
    public int height = 314;
    public List<CardAttributeVFXSource> sources = [];

    private readonly Dictionary<string, VFXRegister> registers = [];

    private sealed record VFXRegister(CardAttributeVFXSource Source)
    {
        public readonly HashSet<CardAttributeVFXPresenter> Presenters = [];
        public RenderTexture Texture;
    }

    /// <summary>None where no card shows such effects.</summary>
    public static CardAttributeVFXManager Instance { get; private set; }

    /// <summary>A card shows one effect at a time; none for an effect that isn't there.</summary>
    public void Register(CardAttributeVFXPresenter presenter, string vfxId)
    {
        Deregister(presenter);
        if (!presenter.IsMissing() && registers.TryGetValue(vfxId, out var register))
        {
            register.Presenters.Add(presenter);
            presenter.Transform.SetSize(new(width, height));
        }
    }

    public void Deregister(CardAttributeVFXPresenter presenter)
    {
        foreach (var register in registers.Values)
        {
            if (register.Presenters.Remove(presenter))
            {
                presenter.SafeActive(false);
            }
        }
    }

    protected override void Created()
    {
        Instance = this;
        foreach (var source in sources)
        {
            registers[source.id] = new(source);
            source.Owner.Active = false;
        }
    }

    protected override void LateUpdate()
    {
        foreach (var register in registers.Values)
        {
            register.Presenters.RemoveWhere(static presenter => presenter.IsMissing());
            if (register.Presenters.Count > 0)
            {
                Draw(register);
            }
            else if (register.Texture != null)
            {
                Free(register);
            }
        }
    }

    protected override void Destroyed()
    {
        Instance = Instance == this ? null : Instance;
        foreach (var register in registers.Values)
        {
            register.Texture?.Dispose();
        }
    }

    /// <summary>The others lie far away meanwhile, so that each texture holds one effect.</summary>
    private void Draw(VFXRegister register)
    {
        var source = register.Source;
        source.Owner.Active = true;
        register.Texture ??= new(width, height, source.id);
        foreach (var presenter in register.Presenters)
        {
            presenter.Texture = register.Texture;
            presenter.Owner.Active = true;
        }
        source.Transform.AnchoredPosition = default;
        camera.Target = register.Texture;
        camera.Render();
        source.Transform.AnchoredPosition = CardAttributeVFXSource.Aside;
    }

    private static void Free(VFXRegister register)
    {
        register.Texture.Dispose();
        register.Texture = null;
        register.Source.Owner.Active = false;
    }
}

/// <summary>One moving effect, drawn for all cards that have it.</summary>
public class CardAttributeVFXSource : Component
{
    internal static readonly System.Numerics.Vector2 Aside = new(1_000_000);

    public string id;
}

/// <summary>Lies around a card and shows the effect that the card has.</summary>
public class CardAttributeVFXPresenter : RawImage
{
    protected override void Destroyed() => CardAttributeVFXManager.Instance?.Deregister(this);
}

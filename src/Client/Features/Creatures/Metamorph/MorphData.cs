using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>A change of a creature before it is made: what it becomes, how likely, and what it takes.</summary>
public abstract class MorphData
{
    public MobuData Mobu { get; protected set; }

    public SortedDictionary<string, int> RequiredMaterials { get; } = new(StringComparer.Ordinal);

    public SortedDictionary<string, int> RequiredCurrencies { get; } = new(StringComparer.Ordinal);

    /// <summary>Percent. The player can pay for more, up to a limit.</summary>
    public int Rate { get; protected set; }

    /// <summary>The one that would be used; empty when the player has none that fits.</summary>
    public string MorphTicket =>
        (HasMorphObject && !IsReverting ? Price?.morphTickets.Find(ticket => GameServerAPI.UserItems.GetQuantity(ticket) > 0) : null) ?? "";

    public abstract bool IsReverting { get; }

    /// <summary>The player has chosen what it becomes.</summary>
    public abstract bool HasMorphObject { get; }

    public bool HasEnoughMaterials => HasEnoughItems(RequiredMaterials);

    public bool HasEnoughCurrencies => HasEnoughItems(RequiredCurrencies);

    public int SuccessRate => Price?.successRate ?? 0;

    public int AssuranceRate => Rate - SuccessRate;

    public int MaterialFailureRefundRate => Price?.materialFailureRefundRate ?? 0;

    public bool CanAddRate => Rate < (Price?.maxAssuranceRate ?? 0);

    protected MorphPrice Price { get; set; }

    public abstract void Refresh(MobuData mobu);

    public void AddRate(int value)
    {
        Rate = Math.Max(Math.Min(Rate + value, Price?.maxAssuranceRate ?? Rate), SuccessRate);
        CalculateCurrencies();
    }

    /// <summary>One box gives one of any material.</summary>
    public bool HasEnoughConvertBox(out List<ItemQuantity> missing)
    {
        missing = RequiredMaterials.Select(item => new ItemQuantity { itemId = item.Key, quantity = item.Value - GameServerAPI.UserItems.GetQuantity(item.Key) })
            .Where(item => item.quantity > 0).ToList();
        return GameServerAPI.UserItems.GetQuantity(HttpConstants.Current.metamorph.materialConvertBoxId) >= missing.Sum(item => item.quantity);
    }

    /// <param name="materials">What it takes of the class that goes, and of the one that comes.</param>
    protected void Calculate(params (MobuClass mobuClass, int quantity)[] materials)
    {
        Rate = Price?.successRate ?? Rate;
        RequiredMaterials.Clear();
        if (HasMorphObject && Price != null && !IsReverting)
        {
            foreach (var (mobuClass, quantity) in materials)
            {
                Add(RequiredMaterials, Locators.DataSystem.Get<MetamorphClassMaterialInfos>().Get(mobuClass).materialId, quantity);
            }
        }
        CalculateCurrencies();
    }

    private void CalculateCurrencies()
    {
        RequiredCurrencies.Clear();
        if (!HasMorphObject || Price == null)
        {
            return;
        }
        AddPack(IsReverting ? Price.revertFeeItemPack : Price.requiredItemPack, 1);
        if (!IsReverting && AssuranceRate > 0)
        {
            AddPack(Price.assuranceItemPack, AssuranceRate);
        }
    }

    private void AddPack(string pack, int times)
    {
        foreach (var entry in Locators.DataSystem.Get<ItemPackInfos>().Get(pack)?.entries ?? [])
        {
            Add(RequiredCurrencies, entry.itemId, entry.minQuantity * times);
        }
    }

    private static void Add(SortedDictionary<string, int> items, string id, int quantity) => items[id] = items.GetValueOrDefault(id) + quantity;

    private static bool HasEnoughItems(IEnumerable<KeyValuePair<string, int>> items) => items.All(item => GameServerAPI.UserItems.GetQuantity(item.Key) >= item.Value);
}

/// <summary>One part of a creature that becomes another one.</summary>
public class MorphPartData : MorphData
{
    private MetamorphCollectibleInfo collectibleInfo;

    /// <summary>What it was born with there.</summary>
    public Part TovrenPart { get; private set; }

    public Part FromPart { get; private set; }

    public Part ToPart { get; private set; }

    public int TotalMorph => Mobu.GetTotalMorphedPart();

    public int MaxMagicCard => collectibleInfo?.maxMagicCard ?? 0;

    /// <summary>Another part has to change back first.</summary>
    public bool IsLocked => TotalMorph >= MaxMagicCard && !FromPart.isMorphed;

    public override bool HasMorphObject => ToPart != null;

    public override bool IsReverting => ToPart != null && Mobu.IsOriginalPart(ToPart);

    public override void Refresh(MobuData mobu)
    {
        Mobu = mobu;
        collectibleInfo = mobu.GetMorphCollectibleInfo();
        SetFromPart(mobu.GetParts()[0]);
    }

    /// <summary>With too many changed parts, only the way back is open.</summary>
    public void SetFromPart(Part part)
    {
        FromPart = part;
        TovrenPart = Mobu.parts.Find(born => born.type == part.type);
        SetToPart(TotalMorph > MaxMagicCard ? TovrenPart : null);
    }

    public void SetToPart(Part part)
    {
        ToPart = part;
        var amount = TotalMorph + (IsReverting || FromPart.isMorphed ? 0 : 1);
        var price = Locators.DataSystem.Get<MetamorphPriceInfos>().Find(row => row.collectionId == collectibleInfo?.collectionId && row.nextMagicCardAmount == amount);
        Price = price;
        Calculate((FromPart.@class, price?.requiredMaterialBaseCardClass ?? 0), (ToPart?.@class ?? FromPart.@class, price?.requiredMaterialMagicCardClass ?? 0));
    }
}

/// <summary>A body that becomes that of another class.</summary>
public class MorphBodyData : MorphData
{
    public MobuClass FromClass => Mobu.morphOrTovrenClass;

    /// <summary>None until the player has chosen.</summary>
    public MobuClass ToClass { get; private set; } = MobuClass.None;

    public override bool HasMorphObject => ToClass != MobuClass.None;

    public override bool IsReverting => ToClass == Mobu.tovrenClass;

    public override void Refresh(MobuData mobu) => (Mobu, ToClass) = (mobu, MobuClass.None);

    public void SetTo(MobuClass mobuClass)
    {
        ToClass = mobuClass;
        var price = IsReverting ? Mobu.GetRevertBodyInfo() : Mobu.GetMorphBodyInfo(mobuClass);
        Price = price;
        Calculate((FromClass, price?.requiredMaterialBaseClass ?? 0), (ToClass, price?.requiredMaterialMagicClass ?? 0));
    }
}

using System;
using Engine;

namespace Mobu;

/// <summary>A card of the game's tables, as it is seen outside battles.</summary>
public partial class CardView : Component
{
    public CardInfo CardInfo { get; private set; }

    /// <summary>The charm that its part wears, or null.</summary>
    public IItemRef CharmInfo { get; private set; }

    public void SetCardInfo(CardInfo cardInfo, CardViewOptions options) => CardInfo = cardInfo;

    /// <summary>Gives it the room of its design size times the scale.</summary>
    public void Resize(float scale) => throw new NotImplementedException();
}

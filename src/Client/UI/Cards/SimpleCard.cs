using System;
using Engine;

namespace Mobu;

/// <summary>A card with nothing but its face.</summary>
public partial class SimpleCard : Component
{
    public void SetCardInfo(CardInfo cardInfo, string typeText, Part part) => throw new NotImplementedException();
}

using System;
using Engine;

namespace Mobu;

/// <summary>How a card is shown apart from what stands on it.</summary>
public class CardViewOptions
{
    public string mobuType;
    public int skin = -1;
}

/// <summary>The card, as it is seen in battle, in collections and in the shop.</summary>
public partial class CommonCard : Component
{
    public CardInfo cardInfo;

    public IItemRef CharmInfo { get; set; }

    public void ResizeByHeight(float height) => throw new NotImplementedException();

    public void ResetPosition() => throw new NotImplementedException();

    public void SetCardInfo(CardInfo cardInfo, string typeText, int skin) => throw new NotImplementedException();

    public CommonCard ShowAvatar(bool show) => throw new NotImplementedException();

    public CommonCard ShowPart(bool show) => throw new NotImplementedException();

    public CommonCard ShowCharmInfo(bool show) => throw new NotImplementedException();
}

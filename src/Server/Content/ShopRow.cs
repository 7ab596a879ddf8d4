using System.Collections.Generic;

namespace Mobu.Server;

internal sealed class ShopRow
{
    public string ID { get; init; } = "";
    public string Name { get; init; } = "";
    public string Icon { get; init; } = "";
    public string Banner { get; init; } = "";
    public List<ShopTabRow> Tabs { get; init; } = [];
}

internal sealed class ShopTabRow
{
    public string ID { get; init; } = "";
    public string Name { get; init; } = "";
    public string BehaviorWhenEmpty { get; init; } = "hide";
    public List<ProductRow> Products { get; init; } = [];
}

internal sealed class ProductRow
{
    public string ID { get; init; } = "";
    public string Name { get; init; } = "";
    public string Image { get; init; } = "";
    public string FrameSize { get; init; } = "regular";
    public List<string> Tags { get; init; } = [];

    /// <summary>Purchases allowed in each period; 0 stands for any number.</summary>
    public int Limit { get; init; }

    /// <summary>When the limit begins anew; once is once for each account.</summary>
    public Period Every { get; init; }

    /// <summary>It takes turns with others: it is on offer in one of so many periods. 0 is always.</summary>
    public int Turns { get; init; }
    public int Turn { get; init; }

    /// <summary>None makes it free.</summary>
    public List<Item> Prices { get; init; } = [];

    public List<Item> Items { get; init; } = [];
}

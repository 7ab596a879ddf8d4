/*
 * Small contracts through which shared code reads an id or a rank from a row without knowing its
 * class.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace Mobu;

/// <summary>A row that its table finds by id.</summary>
public interface IIdentifiable
{
    string Id { get; }
}

public interface IDataList : IEnumerable
{
    Type DataType { get; }

    /// <summary>
    /// DataList casts the rows to its own row type, so they have to match DataType.
    /// </summary>
    void SetItems(IEnumerable<object> items);
}

public interface IItemRef
{
    string ItemId { get; }
}

public interface IItemPackRef
{
    string ItemPackId { get; }
}

public interface ISeasonRef
{
    int SeasonId { get; }
}

public interface IRankRef
{
    SeasonRank Rank { get; }

    /// <summary>
    /// With 0 the rank is shown without a numeral.
    /// </summary>
    int Tier { get; }
}

public interface IBlessingRef
{
    string BlessingId { get; }
}

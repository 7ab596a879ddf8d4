using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Mobu.Pack;

/// <summary>A table of the client as the packer fills it.</summary>
public sealed class Table(Type type)
{
    public Type Type => type;

    public string Name => type.Name;

    public Type RowType { get; } = ((IDataList)Activator.CreateInstance(type)!).DataType;

    public List<Row> Rows { get; } = [];

    /// <summary>What the table says beside its rows.</summary>
    public List<JProperty> Members { get; } = [];

    public IEnumerable<string> Ids => Rows.Select(row => row.Id).OfType<string>();

    public static Table? Find(string name) =>
        typeof(IDataList).Assembly.GetType($"Mobu.{name}") is { } type && type.IsAssignableTo(typeof(IDataList)) ? new Table(type) : null;
}

public sealed record Row(JObject Json, Place Place)
{
    /// <summary>What the table finds the row by; none in a plain list.</summary>
    public string? Id { get; set; }
}

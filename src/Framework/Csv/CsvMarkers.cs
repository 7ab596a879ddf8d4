using System;

/// <summary>The column that fills a member, where it is not the member's own name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class CSVHeaderAttribute(string header) : Attribute
{
    public readonly string header = header;
}

/// <summary>Says that a member has no column of its own in the sheets of the game's makers. The reader fills it all the same.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class CSVIgnore : Attribute;

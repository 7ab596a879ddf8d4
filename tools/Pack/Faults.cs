using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Pack;

/// <summary>Where in a sheet something stands. Row 1 is the header.</summary>
public sealed record Place(string File, int Row, string Column);

/// <summary>What is wrong with the content, in the form in which a build shows its errors.</summary>
public sealed class Faults
{
    private const int MostShown = 50;

    private readonly List<string> found = [];

    public IReadOnlyList<string> Found => found;

    public void Add(Place place, string sentence) => Add(place.File, place.Row, $"Column \"{place.Column}\": {sentence}");

    public void Add(string file, int line, string sentence) => found.Add($"{file}({line}): error CONTENT: {sentence}");

    /// <returns>Whether there is any.</returns>
    public bool Report()
    {
        foreach (var fault in found.Take(MostShown))
        {
            Console.Error.WriteLine(fault);
        }
        return found.Count > 0;
    }
}

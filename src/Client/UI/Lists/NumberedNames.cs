using System.Collections.Generic;
using System.Globalization;

namespace Core;

/// <summary>Names of cells by their number, such as "_Cell12". They are kept, so that scrolling makes none.</summary>
internal sealed class NumberedNames(string prefix)
{
    private readonly List<string> _names = [];

    public string this[int number]
    {
        get
        {
            Prepare(number + 1);
            return _names[number];
        }
    }

    public void Prepare(int count)
    {
        while (_names.Count < count)
        {
            _names.Add(prefix + _names.Count.ToString(CultureInfo.InvariantCulture));
        }
    }
}

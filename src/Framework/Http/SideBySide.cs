using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Mobu;

public static class SideBySide
{
    /// <summary>Does the same for each, at most so many at once, and ends with the last of them. After a failure no other begins.</summary>
    public static async Task ForEach<T>(IEnumerable<T> all, int atOnce, Func<T, Task> act)
    {
        var open = new List<Task>();
        foreach (var one in all)
        {
            if (open.Count >= atOnce)
            {
                var done = await Task.WhenAny(open);
                if (!done.IsCompletedSuccessfully)
                {
                    break;
                }
                open.Remove(done);
            }
            open.Add(act(one));
        }
        await Task.WhenAll(open);
    }
}

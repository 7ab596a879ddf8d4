using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public static class UserDB
{
    /// <summary>What is new, what changed and what is gone. Of several records with one id the first counts.</summary>
    public static (List<T> add, List<(T old, T neww)> update, List<T> delete) CompareList<T>(IEnumerable<T> oldList, IEnumerable<T> newList)
        where T : IUserData
    {
        var before = oldList.DistinctBy(record => record.Id).ToList();
        var after = newList.DistinctBy(record => record.Id).ToDictionary(record => record.Id);
        var known = before.Select(record => record.Id).ToHashSet();
        return (
            after.Values.Where(record => !known.Contains(record.Id)).ToList(),
            before.Where(record => after.TryGetValue(record.Id, out var neww) && !neww.Equals(record)).Select(record => (record, after[record.Id])).ToList(),
            before.Where(record => !after.ContainsKey(record.Id)).ToList());
    }
}

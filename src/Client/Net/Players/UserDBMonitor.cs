/*
 * Collects the changes to the player's items between StartMonitor and an end call, and can reduce
 * them to gains. StartMonitor subscribes OnChangeItems, which has UserDB.CompareList find the
 * differences and files each through Monitor_OnChangeData under its record type.
 * EndMonitorUserItems calls EndMonitor itself, and until one of them runs the subscription stays.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>Watches the player's items from one moment to another and tells what they gained. Used once.</summary>
public class UserDBMonitor
{
    private Dictionary<Type, List<IUserData>> listAdd = [];
    private Dictionary<Type, List<(IUserData old, IUserData neww)>> listUpdate = [];
    private Dictionary<Type, List<IUserData>> listDelete = [];

    public void StartMonitor()
    {
        (listAdd, listUpdate, listDelete) = ([], [], []);
        GameServerAPI.RegisterStateChangeEvent<UserItemsData>(OnChangeItems);
    }

    public (Dictionary<Type, List<IUserData>> listAdd, Dictionary<Type, List<(IUserData old, IUserData neww)>> listUpdate, Dictionary<Type, List<IUserData>> listDelete) EndMonitor()
    {
        GameServerAPI.UnregisterStateChangeEvent<UserItemsData>(OnChangeItems);
        return (listAdd, listUpdate, listDelete);
    }

    /// <summary>New items first, then those of which there are more now, by how many.</summary>
    public List<UserItem> EndMonitorUserItems()
    {
        EndMonitor();
        var gains = listAdd.GetValueOrDefault(typeof(UserItem), []).Cast<UserItem>().ToList();
        // Each update counts by itself and losses are skipped: 5 to 8 and then 8 to 10 gives two
        // entries, 3 and 2, while 10 to 4 and back to 10 gives a gain of 6.
        foreach (var (old, neww) in listUpdate.GetValueOrDefault(typeof(UserItem), []).Select(pair => ((UserItem)pair.old, (UserItem)pair.neww)))
        {
            if (neww.quantity > old.quantity)
            {
                gains.Add(new() { itemID = neww.itemID, quantity = neww.quantity - old.quantity });
            }
        }
        return gains;
    }

    /// <summary>Notes a change of one record of any kind.</summary>
    public void Monitor_OnChangeData(Type type, IUserData olddata, IUserData newdata)
    {
        // Which side is null decides the kind: both present is an update, only the new one an
        // addition, only the old one a deletion.
        if (olddata != null && newdata != null)
        {
            Of(listUpdate, type).Add((olddata, newdata));
        }
        else if (newdata != null)
        {
            Of(listAdd, type).Add(newdata);
        }
        else if (olddata != null)
        {
            Of(listDelete, type).Add(olddata);
        }
    }

    public void Monitor_OnChangeDataListItem(Type type, IUserData olddata, IUserData newdata) => Monitor_OnChangeData(type, olddata, newdata);

    private void OnChangeItems(UserItemsData oldData, UserItemsData newData)
    {
        // A missing state counts as an empty list, so when there was no old data all items come
        // out as added.
        var (add, update, delete) = UserDB.CompareList(oldData?.Items ?? [], newData?.Items ?? []);
        add.ForEach(item => Monitor_OnChangeData(typeof(UserItem), null, item));
        update.ForEach(pair => Monitor_OnChangeData(typeof(UserItem), pair.old, pair.neww));
        delete.ForEach(item => Monitor_OnChangeData(typeof(UserItem), item, null));
    }

    private static List<T> Of<T>(Dictionary<Type, List<T>> lists, Type type)
    {
        if (!lists.TryGetValue(type, out var list))
        {
            // The new list is stored before it is returned, so what the caller adds stays in the
            // dictionary.
            lists[type] = list = [];
        }
        return list;
    }
}

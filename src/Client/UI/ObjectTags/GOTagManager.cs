using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>Every tag that is alive, for those who point at or lock buttons by name.</summary>
public static class GOTagManager
{
    private static readonly List<GOTag> _goTags = [];

    public static event Action<GOTag> OnTagRegistered;
    public static event Action<GOTag> OnTagUnregistered;

    /// <summary>The tag's object was switched on.</summary>
    public static event Action<GOTag> OnTagStateChanged;

    /// <summary>The player's items changed, so the tag's feature may have opened.</summary>
    public static event Action<GOTag> OnChangeDataItem;

    public static IReadOnlyList<GOTag> GOTags => _goTags;

    public static void Register(GOTag tag)
    {
        if (tag != null)
        {
            _goTags.Add(tag);
            OnTagRegistered?.Invoke(tag);
        }
    }

    public static void Unregister(GOTag tag)
    {
        _goTags.Remove(tag);
        OnTagUnregistered?.Invoke(tag);
    }

    public static void StateChange(GOTag tag) => OnTagStateChanged?.Invoke(tag);

    public static void ChangeDataItem(GOTag tag) => OnChangeDataItem?.Invoke(tag);
}

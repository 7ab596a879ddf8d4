/*
 * Keeps a group of toggles in which the box for all excludes the others. Add copies a box from the
 * template for each key, Follow ties a hidden box to a visible one, and Show sets the boxes from a
 * rule. A click goes to OnChosen, which settles the boxes and then hands the chosen keys to
 * onChanged. The key for all must have been added before Show or the first click, since both look
 * up its box.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>Boxes of which any number can be chosen, and one for all of them, which is on while no other is.</summary>
public class MobuFilterBoxes<TKey>(ComponentLinker linker, TKey all, Action<HashSet<TKey>> onChanged)
{
    private readonly Dictionary<TKey, Toggle> _boxes = [];
    /// <summary>
    /// From the visible key to the hidden one. A key has one follower at most; a second Follow
    /// replaces the first.
    /// </summary>
    private readonly Dictionary<TKey, TKey> _followers = [];

    private Toggle All => _boxes[all];

    /// <param name="picture">Without one the name is shown.</param>
    public void Add(TKey key, string picture, string name)
    {
        var box = linker.UnsafeGet<SceneObject>(1).Copy(linker.UnsafeGet<SceneObject>(0));
        box.Active = true;
        var parts = box.Get<ComponentLinker>();
        parts.UnsafeGet<Image>(1).SafeActive(picture != null);
        UIHelper.LoadSpriteAsync(parts.UnsafeGet<Image>(1), picture);
        parts.UnsafeGet<Label>(2).SafeText(name);
        parts.UnsafeGet<Label>(2).SafeActive(picture == null);
        var toggle = _boxes[key] = parts.UnsafeGet<Toggle>(0);
        // The new state isn't passed on, because OnChosen reads it from the boxes.
        toggle.Changed.Add(_ => OnChosen(key));
    }

    public void HideTemplate() => linker.UnsafeGet<SceneObject>(1).Active = false;

    /// <summary>A box that isn't seen, and is on whenever the other one is.</summary>
    public void Follow(TKey hidden, TKey other)
    {
        _boxes[hidden].Transform.Parent.SafeActive(false);
        _followers[other] = hidden;
    }

    public void Show(IReadOnlySet<TKey> chosen)
    {
        foreach (var (key, box) in _boxes)
        {
            box.SetQuietly(chosen.Contains(key));
        }
        // While it is on, the box for all can't be clicked off, which would leave nothing chosen.
        All.Interactable = !All.IsOn;
    }

    private void OnChosen(TKey key)
    {
        if (Equals(key, all))
        {
            foreach (var box in _boxes.Values)
            {
                box.SetQuietly(box == All);
            }
        }
        else
        {
            if (_followers.TryGetValue(key, out var follower))
            {
                _boxes[follower].SetQuietly(_boxes[key].IsOn);
            }
            // Comes after the follower is set, since hidden boxes count here too. Switching off
            // the last other box turns this one on.
            All.SetQuietly(_boxes.All(box => Equals(box.Key, all) || !box.Value.IsOn));
        }
        All.Interactable = !All.IsOn;
        // Holds either the key for all alone or the chosen keys without it. If B follows A,
        // choosing A gives both A and B.
        onChanged(_boxes.Where(box => box.Value.IsOn).Select(box => box.Key).ToHashSet());
    }
}

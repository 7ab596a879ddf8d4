/*
 * Runs a filter made of one "all" toggle and a list of class toggles. Start gives each toggle its
 * class, icon and name and listens to it; from then on a change on one side switches the other
 * side off. Those switches are made quietly, so the two handlers do not set each other off, and
 * ToggleChangedEvent is raised once for each change a toggle reports.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Utility;

/// <summary>Filters by class: all of them, or those that are chosen.</summary>
public class ClassToggleGroup : Component
{
    [InTemplate] private ClassToggle toggleAll;

    /// <summary>One for each class.</summary>
    [InTemplate] private List<ClassToggle> toggles = [];
    private HoverZoom zoomToggleAll;

    public Listeners<(ClassToggle ToggleAll, List<ClassToggle> Toggles)> ToggleChangedEvent { get; } = new();

    public ClassToggle ToggleAll => toggleAll;

    /// <summary>
    /// A new array on each read, so changing it leaves the group alone; ToggleChangedEvent hands
    /// out the list itself.
    /// </summary>
    public ClassToggle[] Classes => [.. toggles];

    public bool IsOnAll => toggleAll.Toggle.IsOn;

    /// <summary>Back to all classes; nobody is told.</summary>
    public void ResetToggles()
    {
        toggleAll.Toggle.SetQuietly(true);
        SwitchClassesOff();
    }

    protected override void Created() => zoomToggleAll = toggleAll.Get<HoverZoom>();

    protected override void Start()
    {
        // Those without a class come first.
        var classes = Enum.GetValues<MobuClass>().OrderBy(value => value != MobuClass.None).ToArray();
        for (var i = 0; i < classes.Length; i++)
        {
            // Classes and toggles are paired by index, so the template needs at least as many
            // toggles as MobuClass has values; a shorter list throws here.
            var (toggle, name) = (toggles[i], classes[i].ToString());
            toggle.SetClass(classes[i]);
            toggle.SetIcon(MasterAssetDB.GetSprite($"class/{name}.png"));
            toggle.SetName(classes[i] == MobuClass.None ? I2L.neutral : I2L.SafeGet("class_" + name.ToLowerInvariant()));
            toggle.Toggle.Changed.Add(_ => OnClassChanged());
        }
        toggleAll.SetName(I2L.all);
        toggleAll.Toggle.Changed.Add(OnAllChanged);
    }

    private void OnClassChanged()
    {
        // Turning off one of several chosen classes also ends up here, and "all" simply stays off.
        if (toggles.Exists(toggle => toggle.Toggle.IsOn))
        {
            toggleAll.Toggle.SetQuietly(false);
            LockAll(false);
        }
        ToggleChangedEvent.Invoke((toggleAll, toggles));
    }

    /// <summary>"All" is left only by choosing a class.</summary>
    private void OnAllChanged(bool isOn)
    {
        if (isOn)
        {
            SwitchClassesOff();
            LockAll(true);
        }
        ToggleChangedEvent.Invoke((toggleAll, toggles));
    }

    private void SwitchClassesOff() => toggles.ForEach(toggle => toggle.Toggle.SetQuietly(false));

    private void LockAll(bool isLocked)
    {
        // The hover zoom goes with the lock, so "all" does not grow under the pointer while it
        // cannot be clicked.
        toggleAll.Toggle.Interactable = !isLocked;
        zoomToggleAll.SafeEnable(!isLocked);
    }
}

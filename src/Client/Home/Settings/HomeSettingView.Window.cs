/*
 * Lets the player choose the window's size and full screen. SetupResolutionDropDown ties the
 * controls to ResolutionManager, and ListSizes refills the dropdown at each showing and after the
 * window is pulled. The dropdown reports only an index, so _sizes has to keep the same order as
 * its options.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

public partial class HomeSettingView
{
    private List<Resolution> _sizes = [];

    private void SetupResolutionDropDown()
    {
        var window = ResolutionManager.instance;
        resolutionDropdown.dropdown.Changed.Add(index =>
        {
            window.SavedResolution = _sizes[index];
            window.UpdateAppResolution();
        });
        // Set before the handler is added, so that this first value doesn't change the window.
        fullScreenToggle.IsOn = window.IsFullScreen;
        fullScreenToggle.Changed.Add(window.UpdateAppResolution);
        window.OnFullScreenChanged.Add(this, () => fullScreenToggle.IsOn = window.IsFullScreen);
        window.OnPulled.Add(this, ListSizes);
    }

    /// <summary>A window that was pulled by its edge has a size of its own.</summary>
    private void ListSizes()
    {
        var window = ResolutionManager.instance;
        // A saved width of 0 means that no size is saved; outside full screen the window's real
        // size then counts.
        var current = window.IsFullScreen || window.SavedResolution.width > 0 ? window.SavedResolution : new(Screen.WindowSize.Width, Screen.WindowSize.Height);
        _sizes = window.AvailableResolutions.Append(current).Where(size => size.width > 0).Distinct().ToList();
        resolutionDropdown.SetOptions(_sizes.Select(size => $"{size.width} x {size.height}"));
        // A current size without width was filtered out above; IndexOf then gives -1, and the
        // first entry is taken.
        resolutionDropdown.dropdown.SetQuietly(System.Math.Max(0, _sizes.IndexOf(current)));
    }
}

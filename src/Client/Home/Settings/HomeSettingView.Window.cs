using System.Linq;
using Engine;

namespace Mobu;

public partial class HomeSettingView
{
    private void SetupResolutionDropDown()
    {
        var window = ResolutionManager.instance;
        // A window that was pulled by its edge has a size of its own.
        var current = window.IsFullScreen || window.SavedResolution.width > 0 ? window.SavedResolution : new(Screen.WindowSize.Width, Screen.WindowSize.Height);
        var sizes = window.AvailableResolutions.Append(current).Where(size => size.width > 0).Distinct().ToList();
        resolutionDropdown.SetOptions(sizes.Select(size => $"{size.width} x {size.height}"));
        resolutionDropdown.dropdown.SetQuietly(System.Math.Max(0, sizes.IndexOf(current)));
        resolutionDropdown.dropdown.Changed.Add(index =>
        {
            window.SavedResolution = sizes[index];
            window.UpdateAppResolution();
        });
        fullScreenToggle.IsOn = window.IsFullScreen;
        fullScreenToggle.Changed.Add(window.UpdateAppResolution);
        window.OnFullScreenChanged += OnFullScreenChanged;
        WhenGone(() => window.OnFullScreenChanged -= OnFullScreenChanged);
    }

    private void OnFullScreenChanged() => fullScreenToggle.IsOn = ResolutionManager.instance.IsFullScreen;
}

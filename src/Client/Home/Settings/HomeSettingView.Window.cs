using System.Linq;

namespace Mobu;

public partial class HomeSettingView
{
    private void SetupResolutionDropDown()
    {
        var window = ResolutionManager.instance;
        var sizes = window.AvailableResolutions;
        resolutionDropdown.SetOptions(sizes.Select(size => $"{size.width} x {size.height}"));
        resolutionDropdown.dropdown.SetQuietly(System.Math.Max(0, sizes.ToList().LastIndexOf(window.SavedResolution)));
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

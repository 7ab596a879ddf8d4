using System.Linq;

namespace Mobu;

public partial class HomeSettingView
{
    private void SetupResolutionDropDown()
    {
        var sizes = ResolutionManager.AvailableResolutions;
        resolutionDropdown.SetOptions(sizes.Select(size => $"{size.width} x {size.height}").ToList());
        resolutionDropdown.dropdown.Changed.Add(index => ResolutionManager.Apply(sizes[index]));
        fullScreenToggle.IsOn = ResolutionManager.IsFullScreen;
        fullScreenToggle.Changed.Add(isOn => ResolutionManager.IsFullScreen = isOn);
    }
}

using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>A size of the window.</summary>
public readonly record struct Resolution(int width, int height);

/// <summary>Keeps the window in the size that the player has chosen. Phones have none.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed class ResolutionManager : VessaSingleton<ResolutionManager>
{
    private const string kKeySavedResolution = "AppResolution";
    private const double SettleSeconds = .25;

    private List<Resolution> _availableResolutions = [];

    /// <summary>The player switched full screen on or off outside the game.</summary>
    public Listeners OnFullScreenChanged { get; } = new();

    /// <summary>The player pulled the window to another size.</summary>
    public Listeners OnPulled { get; } = new();

    private sealed class SavedSize
    {
        public int width;
        public int height;
        public int refreshRate = 0;
    }

    public IReadOnlyList<Resolution> AvailableResolutions => _availableResolutions;

    /// <summary>0 by 0 while nothing was chosen.</summary>
    public Resolution SavedResolution
    {
        get
        {
            var text = Preferences.GetText(kKeySavedResolution);
            var saved = JsonHelper.IsJObjectString(text) ? Json.Shared.Read<SavedSize>(text) : new();
            return new(saved.width, saved.height);
        }
        set => Preferences.SetText(kKeySavedResolution, Json.Shared.Write(new SavedSize { width = value.width, height = value.height }));
    }

    public bool IsFullScreen => Screen.WindowMode != WindowMode.Windowed;

    public WindowMode GetFullScreenMode(bool isFullScreen) => isFullScreen ? WindowMode.FullScreen : WindowMode.Windowed;

    /// <summary>Chooses a middle size where the player has not, or on a larger screen than he has now.</summary>
    public void UpdateAppResolution()
    {
        if (Screen.IsPhone)
        {
            return;
        }
        var saved = SavedResolution;
        if (saved is { width: 0 } or { height: 0 } || saved.width > Screen.Room.Width || saved.height > Screen.Room.Height)
        {
            if (_availableResolutions.Count == 0)
            {
                return;
            }
            SavedResolution = _availableResolutions[_availableResolutions.Count / 2];
        }
        UpdateAppResolution(IsFullScreen);
    }

    public void UpdateAppResolution(bool isFullScreen)
    {
        if (!Screen.IsPhone)
        {
            Screen.SetWindow(SavedResolution.width, SavedResolution.height, GetFullScreenMode(isFullScreen));
        }
    }

    protected override void Created()
    {
        base.Created();
        _availableResolutions = Screen.DisplayModes.Where(mode => mode.RefreshRate > 0).Select(mode => new Resolution(mode.Width, mode.Height)).Distinct().ToList();
        Run(WatchFullScreen());
    }

    private IEnumerator WatchFullScreen()
    {
        var wasFullScreen = IsFullScreen;
        var (size, changedAt) = (Screen.WindowSize, double.PositiveInfinity);
        while (!Screen.IsPhone)
        {
            yield return EndOfFrame.Wait;
            if (size != Screen.WindowSize)
            {
                (size, changedAt) = (Screen.WindowSize, Time.RealNow);
            }
            else if (Time.RealNow - changedAt > SettleSeconds && !IsFullScreen && !wasFullScreen)
            {
                // Pulled by its edge, the window has the size that the player wants, too.
                (SavedResolution, changedAt) = (new(size.Width, size.Height), double.PositiveInfinity);
                OnPulled.Invoke();
            }
            if (wasFullScreen != IsFullScreen)
            {
                wasFullScreen = IsFullScreen;
                yield return new WaitRealSeconds(SettleSeconds);
                UpdateAppResolution();
                OnFullScreenChanged.Invoke();
            }
        }
    }
}

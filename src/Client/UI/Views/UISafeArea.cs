using System.Numerics;
using Engine;

namespace UIManagement;

/// <summary>Keeps a part of a screen clear of what covers the edges of a display.</summary>
public class UISafeArea : Component
{
    public Canvas canvas;
    public Transform safeAreaTransform;

    private static Vector2 s_lastResolution;

    private Rect _lastSafeArea;

    public static event Action OnResolutionOrOrientationChanged;

    protected override void Created()
    {
        canvas ??= Owner.GetAbove<Canvas>(inactive: true);
        safeAreaTransform ??= Transform;
        if (s_lastResolution == default)
        {
            s_lastResolution = new(Screen.Width, Screen.Height);
        }
        Apply();
    }

    protected override void Update()
    {
        if (Screen.SafeArea != _lastSafeArea)
        {
            Apply();
        }
        var resolution = new Vector2(Screen.Width, Screen.Height);
        if (resolution != s_lastResolution)
        {
            s_lastResolution = resolution;
            OnResolutionOrOrientationChanged?.Invoke();
        }
    }

    /// <summary>A display that lies on its side is covered at the left and right, an upright one above and below.</summary>
    private void Apply()
    {
        _lastSafeArea = Screen.SafeArea;
        var (width, height) = ((float)Screen.Width, (float)Screen.Height);
        if (width > height)
        {
            safeAreaTransform.SetAnchors(new(_lastSafeArea.XMin / width, 0), new(_lastSafeArea.XMax / width, 1));
        }
        else
        {
            safeAreaTransform.SetAnchors(new(0, _lastSafeArea.YMin / height), new(1, _lastSafeArea.YMax / height));
        }
    }
}

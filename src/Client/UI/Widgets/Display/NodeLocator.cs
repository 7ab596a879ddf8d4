using System.Globalization;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Helps to lay scenes out: writes where its children stand, in parts of half the screen.</summary>
public class NodeLocator : Component
{
    public void Run() => Log.Info("NodeLocator", string.Concat(Transform.Children.Select(child => string.Create(CultureInfo.InvariantCulture,
        $"{child.AnchoredPosition.X * 2 / Screen.Reference.X:F3}, {child.AnchoredPosition.Y * 2 / Screen.Reference.Y:F3}\n"))));
}

using UIManagement;

namespace Mobu.Tutorial;

/// <summary>The screen that the player has before him, waiting signs and messages included.</summary>
public static class TopView
{
    public static BaseUIView Find()
    {
        if (!UIManager.InstanceExists)
        {
            return null;
        }
        for (var layer = LayerType.Toast; layer > LayerType.None; layer--)
        {
            if (UIManager.GetTopView(layer) is { Active: true } view)
            {
                return view;
            }
        }
        return null;
    }

    /// <summary>Copies of a template are the same screen.</summary>
    public static string NameOf(Engine.SceneObject screen) => screen?.Name.Replace("(Clone)", "").Trim();
}

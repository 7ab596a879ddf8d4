/*
 * Gives typed access to the parts of a riddle's mark, which RiddlerFighter switches and fills; by
 * itself it only hides the completed part at the start.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>The mark of one riddle beside the fighter who asks it.</summary>
public class RiddlerStatus : Component
{
    private LinkerView _view;

    /// <summary>
    /// Made on first use, so RiddlerFighter can reach it from its own Created whichever of the two
    /// runs first.
    /// </summary>
    public LinkerView View => _view ??= new(Get<ComponentLinker>());

    protected override void Created() => View.rtCompleted.SafeActive(false);

    public sealed class LinkerView(ComponentLinker linker)
    {
        public SceneObject rtLocked => linker.UnsafeGet<SceneObject>(0);

        public SceneObject rtUnlocked => linker.UnsafeGet<SceneObject>(1);

        public Image imgType => linker.UnsafeGet<Image>(2);

        public Image imgClassBG => linker.UnsafeGet<Image>(3);

        public SceneObject rtCompleted => linker.UnsafeGet<SceneObject>(4);

        public Button button => linker.UnsafeGet<Button>(5);
    }
}

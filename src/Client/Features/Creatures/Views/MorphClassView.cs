/*
 * Shows a class icon and switches three frames around it, finding these parts by name through a
 * ComponentLinker. The setters return the view itself, so calls can be chained, as HideAllFrames
 * does.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>The class of a creature, with frames that tell whether it is its first one.</summary>
public class MorphClassView : Component
{
    private ComponentLinker _linker;

    private ComponentLinker Linker => _linker ??= Get<ComponentLinker>();

    public MorphClassView SetClass(MobuClass mobuClass)
    {
        Linker.Get<Image>("ImgClass").SafeSprite(mobuClass.GetSprite());
        return this;
    }

    public MorphClassView ShowFrameBase(bool isOn) => Show("ImgFrameBase", isOn);

    public MorphClassView ShowFrameMorph(bool isOn) => Show("ImgFrameMorph", isOn);

    public MorphClassView ShowFrameSelected(bool isOn) => Show("ImgFrameSelected", isOn);

    public MorphClassView HideAllFrames() => ShowFrameBase(false).ShowFrameMorph(false).ShowFrameSelected(false);

    /// <summary>
    /// Touches the named frame alone; showing one frame doesn't hide the other two.
    /// </summary>
    private MorphClassView Show(string frame, bool isOn)
    {
        Linker.Get<SceneObject>(frame).SafeActive(isOn);
        return this;
    }
}

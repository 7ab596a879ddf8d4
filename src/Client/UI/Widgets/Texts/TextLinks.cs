using Engine;

namespace Mobu;

/// <summary>Opens the address of the link that is clicked in a text.</summary>
public class TextLinks : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Get<Label>() is { } label && pointer.TryGetLocal(Transform, out var place) && label.LinkAt(place) is { } address)
        {
            Platform.OpenAddress(address);
        }
    }
}

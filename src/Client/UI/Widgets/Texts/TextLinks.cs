using Engine;

namespace Mobu;

/// <summary>Colours the links in a text, and opens the address of the one that is clicked.</summary>
public class TextLinks : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.TryGetLocal(Transform, out var place) && Get<Label>().LinkAt(place) is { } address)
        {
            Platform.OpenAddress(address);
        }
    }

    protected override void Created()
    {
        var label = Get<Label>();
        label.TakesHits = true;
        label.LinkColor = Theme.Current.Text("text-link").ColorOn(Owner.Parent?.GetAbove<Face>()?.Style);
    }
}

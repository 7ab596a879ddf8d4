using Engine;

namespace Mobu;

/// <summary>Colours the links in a text, and opens the address of the one that is clicked.</summary>
public class TextLinks : Component, IPointerClick
{
    /// <summary>Leads to the folder with the mails of a server on this machine.</summary>
    public const string Outbox = "outbox";

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!pointer.TryGetLocal(Transform, out var place) || Get<Label>().LinkAt(place) is not { } address)
        {
            return;
        }
        if (address == Outbox)
        {
            Platform.OpenFolder(HttpConstants.Current.outboxFolder);
        }
        else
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

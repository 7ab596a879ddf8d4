/*
 * Fetches its sprite when created, when enabled or when LoadSprite is called; two switches of the
 * template choose among the first two. An empty address or a sprite that is not found disables the
 * image, while without an asset database it is left as it is.
 */
using Engine;

namespace Mobu;

/// <summary>A picture of the asset database that must be there already.</summary>
public class AddressableImage : Image
{
    [InTemplate] private string _address;
    [InTemplate] private bool _loadOnAwake = true;
    [InTemplate] private bool _loadOnEnable;

    public void LoadSprite()
    {
        if (string.IsNullOrEmpty(_address))
        {
            IsEnabled = false;
        }
        else if (Locators.AssetDB is { } assets)
        {
            Sprite = assets.Get<Sprite>(_address);
            IsEnabled = Sprite != null;
        }
    }

    protected override void Created()
    {
        base.Created();
        if (_loadOnAwake)
        {
            LoadSprite();
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        if (_loadOnEnable)
        {
            LoadSprite();
        }
    }
}

using Engine;

namespace Mobu;

/// <summary>Loads the picture that its template names.</summary>
public class ImageLoader : Component
{
    /// <summary>An address of the asset database.</summary>
    public string imagePath;

    /// <summary>The first one below, if none is set.</summary>
    public Image image;

    public void Load()
    {
        if (imagePath.IsOk())
        {
            image.AwaitSprite(imagePath, image.SafeSprite);
        }
    }

    protected override void Created()
    {
        image ??= GetBelow<Image>();
        Load();
    }
}

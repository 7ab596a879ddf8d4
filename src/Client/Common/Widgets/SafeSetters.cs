using Engine;
using Engine.Figures;
using Mobu;

/// <summary>What screens do to their widgets. A widget that was never linked, or is gone, costs nothing and raises nothing.</summary>
public static partial class GeneralExtensions
{
    public static bool IsNull(this Destroyable target) => target.IsMissing();

    /// <summary>The object that it is or belongs to; null when it is missing.</summary>
    public static SceneObject ObjectOf(this Destroyable target) => target.OrNull() switch
    {
        Component component => component.Owner,
        Transform transform => transform.Owner,
        var other => (SceneObject)other,
    };

    public static void SafeActive(this Destroyable target, bool active)
    {
        if (target.ObjectOf() is { } found)
        {
            found.Active = active;
        }
    }

    /// <summary>Numbers get their separators, so ids must come as texts.</summary>
    public static void SafeText(this Label target, object value)
    {
        if (target.IsMissing())
        {
            return;
        }
        if (TryFormatNumber(value, out var text))
        {
            ShownNumbers.Show(target, value, text);
        }
        else
        {
            target.Text = value?.ToString() ?? "";
        }
    }

    public static void SafeText(this InputField target, object value)
    {
        if (!target.IsMissing())
        {
            target.Text = ToShownText(value);
        }
    }

    /// <summary>What the image was still loading stays away.</summary>
    public static void SafeSprite(this Image target, Sprite sprite)
    {
        if (!target.IsMissing())
        {
            LateArrivals.Forget(target);
            target.Sprite = sprite;
        }
    }

    public static void SafeTexture(this RawImage target, Texture texture)
    {
        if (!target.IsMissing())
        {
            target.Texture = texture;
        }
    }

    public static void SafeColor(this Graphic target, Color color)
    {
        if (!target.IsMissing())
        {
            target.Color = color;
        }
    }

    public static void SafeAlpha(this Graphic target, float alpha)
    {
        if (!target.IsMissing())
        {
            target.Alpha = alpha;
        }
    }

    public static void SafeValue(this Slider target, float value)
    {
        if (!target.IsMissing())
        {
            target.Value = value;
        }
    }

    public static void SafeInteractable(this Selectable target, bool interactable)
    {
        if (!target.IsMissing())
        {
            target.Interactable = interactable;
        }
    }

    public static void SafeEnable(this Component target, bool enabled)
    {
        if (!target.IsMissing())
        {
            target.IsEnabled = enabled;
        }
    }

    /// <summary>Keeps the place in the world. Without a parent it moves to the top of the scene.</summary>
    public static void SafeParent(this Destroyable target, Transform parent) =>
        target.ObjectOf()?.Transform.SetParent(parent.OrNull(), keepWorldPlace: true);

    /// <summary>Gives the rectangle the shape of the sprite.</summary>
    public static void SafeAspecRatio(this AspectFitter target, Sprite sprite)
    {
        if (!target.IsMissing() && sprite != null)
        {
            target.Ratio = sprite.Bounds.Width / sprite.Bounds.Height;
        }
    }

    /// <summary>Plays the first of these that the figure knows.</summary>
    public static void SafePlayAnimation(this AnimationState state, int track, bool loop, params string[] names)
    {
        foreach (var name in names)
        {
            if (state.Data.FindAnimation(name) is { } animation)
            {
                state.SetAnimation(track, animation, loop);
                return;
            }
        }
    }
}

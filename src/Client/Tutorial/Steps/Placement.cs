using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu.Tutorial;

/// <summary>Puts the pivot of something on an anchor of its target.</summary>
public class Position
{
    public string target;
    public Alignment anchor;
    public Alignment pivot;

    /// <summary>"x,y"</summary>
    public string offset;

    public Vector3 getOffset() => new(Read(offset), 0);

    protected static Vector2 Read(string pair)
    {
        if (string.IsNullOrEmpty(pair))
        {
            return Vector2.Zero;
        }
        var numbers = pair.Split(',').Select(number => float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0).ToArray();
        return new(numbers[0], numbers.ElementAtOrDefault(1));
    }
}

public class Sizeable : Position
{
    /// <summary>"width,height"</summary>
    public string size;

    public Vector2 getSize() => Read(size);
}

public class SizeableText : Sizeable
{
    private const int Centred = 514;

    public string text;
    public float hideAfter = -1;
    public int alignment = Centred;

    public string textI2 => TutorialTexts.Find(text, text);

    /// <summary>The lower byte says where it stands across, the upper one how high.</summary>
    public void Align(Label label)
    {
        (label.Align, label.VerticalAlign) = ((TextAlign)(alignment & 0xFF), (VerticalAlign)(alignment >> 8));
    }
}

public class Bubble : SizeableText;

public class FloatingText : SizeableText
{
    /// <summary>Without a target: its height on the screen, from 0 to 1.</summary>
    public float y;
    public bool hasBg;
}

public class Arrow : Position
{
    /// <summary>Without it the arrow points from its offset to the target.</summary>
    public float? rotation;

    /// <summary>The target belongs to the tutorial itself.</summary>
    public bool tutorialRoot;
}

public class Pointer : Position
{
    public PointerAnimator.Anim anim;
    public float dragInterval;

    /// <summary>In heights of the screen.</summary>
    public float dragRatio;
    public Position dragTarget;
}

/// <summary>Words across the whole width, with who says them.</summary>
public class Ribbon
{
    public float y;
    public string text;
    public float hideAfter = -1;
    public string avatar;
    public bool hasBg;

    public string textI2 => TutorialTexts.Find(text, text);

    public string avatarUrl => $"tutorial/{avatar}.png";
}

/// <summary>A picture, placed in parts of the screen.</summary>
public class DynamicImage
{
    public float x = .5f;
    public float y = .5f;
    public float scale = 1;
    public string url;
}

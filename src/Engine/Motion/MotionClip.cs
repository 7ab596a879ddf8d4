using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;

namespace Engine;

/// <summary>What a clip moves. Places and turns count from where the object rests.</summary>
public enum MotionProperty { X, Y, Turn, Scale, Alpha, Active }

public sealed class MotionTrack
{
    /// <summary>The object below the player's; empty for his own.</summary>
    public string Path { get; set; } = "";

    public MotionProperty Property { get; set; }

    public Curve Curve { get; set; } = new();
}

/// <summary>A motion of a subtree that any object can play.</summary>
public sealed class MotionClip
{
    private static Dictionary<string, MotionClip>? shared;

    public string Name { get; set; } = "";

    /// <summary>Starts over at its end.</summary>
    public bool Loop { get; set; }

    public List<MotionTrack> Tracks { get; set; } = [];

    public float Length => Tracks.Count == 0 ? 0 : Tracks.Max(static track => track.Curve.Length);

    /// <summary>One of the clips that stand in content/clips.xml.</summary>
    public static MotionClip? Find(string name)
    {
        shared ??= XDocument.Parse(Content.ReadText("clips.xml") ?? "<Clips/>").Root!.Elements().Select(Read).ToDictionary(static clip => clip.Name);
        return shared.GetValueOrDefault(name);
    }

    private static MotionClip Read(XElement element) => new()
    {
        Name = (string?)element.Attribute("name") ?? "",
        Loop = (bool?)element.Attribute("loop") ?? false,
        Tracks =
        [
            .. element.Elements().Select(static track => new MotionTrack
            {
                Property = Enum.Parse<MotionProperty>(track.Name.LocalName),
                Path = (string?)track.Attribute("path") ?? "",
                Curve = (Curve)TemplateValues.Read(track.Value, typeof(Curve))!,
            }),
        ],
    };
}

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

/// <summary>Something that a clip does on its way.</summary>
public sealed class MotionCall
{
    public float Time { get; set; }

    /// <summary>A public method of the components beside the player.</summary>
    public string Method { get; set; } = "";

    /// <summary>What the method is told, if anything.</summary>
    public string? Argument { get; set; }

    internal void Make(ClipPlayer player)
    {
        bool isHeard = false;
        foreach (var component in player.Owner.Components.ToArray())
        {
            if (EventBinding.Choose(component.GetType(), Method, null, Argument) is not { } method)
            {
                continue;
            }
            isHeard = true;
            try { new EventBinding(player, Method, component, method, Argument).Run(); }
            catch (Exception e) { EngineLog.Exception(e, $"{component.GetType().Name}.{Method}"); }
        }
        if (!isHeard)
        {
            EngineLog.Warning($"A clip calls \"{Method}\" on \"{player.Owner.Path}\", where nothing has such a method.");
        }
    }
}

/// <summary>A motion of a subtree that any object can play.</summary>
public sealed class MotionClip
{
    private static Dictionary<string, MotionClip>? shared;

    public string Name { get; set; } = "";

    /// <summary>Starts over at its end.</summary>
    public bool Loop { get; set; }

    public List<MotionTrack> Tracks { get; set; } = [];

    public List<MotionCall> Calls { get; set; } = [];

    public float Length => Math.Max(Tracks.Select(static track => track.Curve.Length).DefaultIfEmpty().Max(), Calls.Select(static call => call.Time).DefaultIfEmpty().Max());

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
            .. element.Elements().Where(static track => track.Name != "Call").Select(static track => new MotionTrack
            {
                Property = Enum.Parse<MotionProperty>(track.Name.LocalName),
                Path = (string?)track.Attribute("path") ?? "",
                Curve = (Curve)TemplateValues.Read(track.Value, typeof(Curve))!,
            }),
        ],
        Calls =
        [
            .. element.Elements("Call").Select(static call => new MotionCall
            {
                Time = (float)call.Attribute("time")!,
                Method = call.Value,
                Argument = (string?)call.Attribute("argument"),
            }),
        ],
    };
}

/*
 * Reads the theme's XML into tables of colours, faces and text roles, and looks names up in them.
 * The constructor goes through the elements in document order: a face or text starts as a copy of
 * its "from" element or of a plain record, and Fill sets its attributes by reflection. Names are
 * resolved while reading, so a colour or face must stand above the one that uses it. Current holds
 * the shared theme until Forget drops it. When reading fails, an empty theme marked as broken
 * answers unknown names with plain values instead of throwing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;

namespace Engine;

/// <summary>How a kind of text looks, such as a title.</summary>
public sealed record TextRole
{
    /// <summary>
    /// Must not be zero: Style divides the outline's width by it, and EngineWidgets.Apply the
    /// line's height, so 20 / 16 gives a LineHeight of 1.25.
    /// </summary>
    public float Size { get; init; } = 16;

    /// <summary>From one line to the next, in units.</summary>
    public float Line { get; init; } = 20;

    /// <summary>None takes the colour of the paper below.</summary>
    public Color? Color { get; init; }

    /// <summary>The colour in place of that one on cream paper.</summary>
    public Color? OnCream { get; init; }

    /// <summary>Its colour on a paper; without one it lies on the evening sky.</summary>
    public Color ColorOn(FaceStyle? paper) =>
        (paper?.Ground.IsCream() == true ? OnCream : null) ?? Color ?? paper?.Ink ?? Theme.Current.Color("cream");

    public bool EqualDigits { get; init; }

    public Color Outline { get; init; }

    /// <summary>
    /// In the same units as Size; Style turns it into a share of the size, so a width of 2 at size
    /// 16 becomes 0.125.
    /// </summary>
    public float OutlineWidth { get; init; }

    /// <summary>
    /// Made when Style is first read and kept from then on. A record's copy takes this field along,
    /// so Style must not be read before Fill has set the last property.
    /// </summary>
    private TextStyle? style;

    public TextStyle Style => style ??= new TextStyle { EqualDigits = EqualDigits, OutlineColor = Outline, OutlineWidth = OutlineWidth / Size };
}

/// <summary>The colours, papers and texts that templates name. They stand in one file, content/theme.xml.</summary>
public sealed class Theme
{
    private static Theme? current;
    private bool isBroken;

    private readonly Dictionary<string, Color> colors = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, FaceStyle> faces = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// The state elements that count for each face, inherited ones included. They stay XML so that
    /// a face made from it can apply them to its own plain look.
    /// </summary>
    private readonly Dictionary<string, XElement[]> states = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Key and value are the same object: the lookup goes by the record's value equality and
    /// returns the instance that was stored first.
    /// </summary>
    private readonly Dictionary<FaceStyle, FaceStyle> varied = [];
    private readonly Dictionary<string, TextRole> texts = new(StringComparer.OrdinalIgnoreCase);

    public Theme(string xml)
    {
        foreach (var element in XDocument.Parse(xml).Root!.Elements())
        {
            string name = (string?)element.Attribute("name") ?? throw new FormatException($"A {element.Name} of the theme has no name.");
            if (element.Name.LocalName == "Face" && faces.ContainsKey(name) || element.Name.LocalName == "Text" && texts.ContainsKey(name))
            {
                Templates.Report("theme.xml", 0, $"There are two {element.Name}s \"{name}\"; only the last one counts.");
            }
            try
            {
                switch (element.Name.LocalName)
                {
                    case "Color": colors[name] = Color((string)element.Attribute("value")!); break;
                    case "Face": faces[name] = ReadFace(element, name); break;
                    case "Text": texts[name] = Fill(Base(element, texts, new TextRole()), element, "name", "from"); break;
                    default: throw new FormatException($"The theme knows no {element.Name}.");
                }
            }
            catch (Exception e)
            {
                // Turns whatever went wrong into a FormatException, the kind that Read catches,
                // and adds the element's name.
                throw new FormatException($"theme.xml, \"{name}\": {e.Message}", e);
            }
        }
    }

    public static Theme Current => current ??= Read();

    /// <summary>A broken theme is told once, not for everything that it should have dressed.</summary>
    private static Theme Read()
    {
        try
        {
            // When ReadText returns null the theme is empty but not marked as broken, so an
            // unknown name in it still throws.
            return new(Content.ReadText("theme.xml") ?? "<Theme/>");
        }
        catch (Exception e) when (e is System.Xml.XmlException or FormatException)
        {
            Templates.Report("theme.xml", (e as System.Xml.XmlException)?.LineNumber ?? 0, e.Message);
            return new("<Theme/>") { isBroken = true };
        }
    }

    public IReadOnlyDictionary<string, FaceStyle> Faces => faces;

    public IReadOnlyDictionary<string, TextRole> Texts => texts;

    /// <summary>A named colour or a hexadecimal one, with a part of its opacity behind a slash: "night/0.5".</summary>
    public Color Color(string text)
    {
        int slash = text.IndexOf('/');
        if (slash >= 0)
        {
            // Multiplies the opacities instead of replacing one: if "night" has an alpha of 0.8,
            // "night/0.5" gets 0.4. The part before the slash goes through this method again, so
            // it may be a name or a hexadecimal colour.
            return Color(text[..slash]) is var solid ? solid.WithAlpha(solid.A * TemplateValues.Numbers(text[(slash + 1)..], 1)[0]) : default;
        }
        // The order decides: a named colour wins over a hexadecimal reading. A broken theme
        // returns what TryParse left in color.
        if (colors.TryGetValue(text, out var color) || Engine.Color.TryParse(text, out color) || isBroken)
        {
            return color;
        }
        throw new FormatException($"There is no colour \"{text}\".{TemplateNames.Suggest(text, colors.Keys)}");
    }

    public FaceStyle Face(string name) =>
        faces.GetValueOrDefault(name) ?? (isBroken ? new FaceStyle() : null) ?? throw new FormatException($"There is no face \"{name}\".{TemplateNames.Suggest(name, faces.Keys)}");

    public TextRole Text(string name) =>
        texts.GetValueOrDefault(name) ?? (isBroken ? new TextRole() : null) ?? throw new FormatException($"There is no text style \"{name}\".{TemplateNames.Suggest(name, texts.Keys)}");

    /// <summary>A state says only what it changes. A face made from another one takes over these changes, not their results.</summary>
    private FaceStyle ReadFace(XElement element, string name)
    {
        // The states are cleared because those of the base were worked out from the base's look;
        // they are built anew below from the elements in states.
        var plain = Fill(Base(element, faces, new FaceStyle()), element, "name", "from") with { Hovered = null, Pressed = null, Off = null };
        // OnCream isn't inherited: it is set only when the element names it itself.
        if (element.Attribute("on-cream") is null)
        {
            plain = plain with { OnCream = null };
        }
        var inherited = (string?)element.Attribute("from") is { } from ? states[from] : [];
        var own = element.Elements().ToArray();
        // An own state replaces the inherited one of its name as a whole. With Hovered and Pressed
        // in the base and an own Hovered, the list is the inherited Pressed and the own Hovered.
        states[name] = [.. inherited.Where(state => Array.TrueForAll(own, o => o.Name != state.Name)), .. own];
        var face = plain;
        foreach (var state in states[name])
        {
            // Starts from plain and not from face, so that one state's look doesn't carry the
            // others inside it.
            var look = Fill(plain, state);
            face = state.Name.LocalName switch
            {
                "Hovered" => face with { Hovered = look },
                "Pressed" => face with { Pressed = look },
                "Off" => face with { Off = look },
                _ => throw new FormatException($"A face has no state \"{state.Name}\"."),
            };
        }
        return face;
    }

    /// <summary>A face with changes of its own, such as paper="#DC4343" or corner="12". Equal ones are one object, since pictures are kept by it.</summary>
    internal FaceStyle Vary(FaceStyle face, IEnumerable<(string Name, string Value)> changes)
    {
        var changed = Fill(face, new XElement("Face", changes.Select(c => new XAttribute(c.Name == "paper" ? "fill" : c.Name, c.Value))));
        if (varied.TryGetValue(changed, out var known))
        {
            return known;
        }
        return varied[changed] = changed;
    }

    private static T Base<T>(XElement element, Dictionary<string, T> known, T plain) where T : class =>
        (string?)element.Attribute("from") is not { } name ? plain
            : known.GetValueOrDefault(name) ?? throw new FormatException($"\"{name}\" must stand above.");

    private T Fill<T>(T from, XElement element, params string[] handled) where T : class
    {
        // A record's copy, which "with" makes too.
        var copy = (T)typeof(T).GetMethod("<Clone>$")!.Invoke(from, null)!;
        foreach (var attribute in element.Attributes().Where(a => !handled.Contains(a.Name.LocalName)))
        {
            string name = attribute.Name.LocalName;
            // An init-only property counts as writable to reflection; computed ones such as Style
            // don't, so an attribute can't set them.
            var property = typeof(T).GetProperties().FirstOrDefault(p => p.CanWrite && TemplateNames.AreSame(p.Name, name))
                ?? throw new FormatException($"there is no \"{name}\".{TemplateNames.Suggest(name, typeof(T).GetProperties().Select(p => p.Name))}");
            property.SetValue(copy, Read(attribute.Value, property.PropertyType));
        }
        return copy;
    }

    private object? Read(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(Color))
        {
            return Color(text);
        }
        if (type == typeof(FaceStyle))
        {
            return Face(text);
        }
        if (type == typeof(Paper))
        {
            return Paper.Parse(Resolve(text));
        }
        if (type == typeof(PaperShadow))
        {
            // "none" gives null, with which a face can drop the shadow it took over from its base.
            return text == "none" ? null : PaperShadow.Parse(Resolve(text));
        }
        if (type == typeof(PaperRing))
        {
            return text == "none" ? null : PaperRing.Parse(Resolve(text));
        }
        return TemplateValues.Read(text, type);
    }

    /// <summary>Puts colours in the place of their names.</summary>
    private string Resolve(string text) =>
        string.Join(' ', text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => char.IsLetter(word[0]) || word[0] == '#' ? Color(word).ToString() : word));

    internal static void Forget() => current = null;
}

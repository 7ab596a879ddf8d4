using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Makes the object of a widget; what it doesn't take of the element's attributes is set on the object's components.</summary>
public delegate void WidgetMaker(SceneObject it, WidgetElement element);

/// <summary>Views, cells and widgets that stand as XML in the content folder.</summary>
public static class Templates
{
    private static readonly string[] Folders = ["", "prefabs/", "resources/", "assets/"];
    private static readonly Dictionary<string, SceneObject?> Known = new(StringComparer.OrdinalIgnoreCase);

    internal static readonly Dictionary<string, WidgetMaker> Widgets = new(StringComparer.Ordinal);
    internal static readonly Dictionary<string, Action<SceneObject, string>> Attributes = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Told of every mistake in a template; the rest of it is made all the same.</summary>
    public static event Action<string>? Mistake;

    static Templates() => EngineWidgets.Register();

    /// <summary>Teaches templates another element.</summary>
    public static void Register(string element, WidgetMaker make) => Widgets[element] = make;

    /// <summary>Gives a known element something more.</summary>
    public static void Extend(string element, WidgetMaker more) => Widgets[element] += more;

    /// <summary>Teaches templates an attribute that works on every object.</summary>
    public static void RegisterAttribute(string name, Action<SceneObject, string> apply) => Attributes[name] = apply;

    internal static void Apply(string attribute, SceneObject it, string value)
    {
        if (!Attributes.TryGetValue(attribute, out var apply))
        {
            throw new FormatException($"\"{attribute}\" has no meaning here.");
        }
        apply(it, value);
    }

    /// <summary>Notes an object that a widget made for a field of its component: every copy of the widget gets its own.</summary>
    public static T Own<T>(T record) where T : class
    {
        Copier.AddRecord(record);
        return record;
    }

    /// <summary>The template at a path such as "NewUI/RuneCollection", to be copied; null when there is none.</summary>
    public static SceneObject? Load(string path)
    {
        if (Known.TryGetValue(path, out var known))
        {
            return known;
        }
        string? file = Folders.Select(folder => folder + path + ".xml").FirstOrDefault(Content.Exists);
        if (file is null)
        {
            return null;
        }
        Known[path] = null;
        try
        {
            var root = XDocument.Parse(Content.ReadText(file)!, LoadOptions.SetLineInfo).Root!;
            return Known[path] = new TemplateReader(file).Read(root, Path.GetFileNameWithoutExtension(Content.Find(file))!);
        }
        catch (XmlException e)
        {
            Report(file, e.LineNumber, e.Message);
            return null;
        }
    }

    /// <summary>A copy of the template, or null when there is none.</summary>
    public static SceneObject? Create(string path, SceneObject? parent = null) => Load(path)?.Copy(parent);

    /// <summary>Makes an object of a template's text.</summary>
    public static SceneObject Read(string xml, string name = "Text") =>
        new TemplateReader(name).Read(XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!, name);

    /// <summary>Reads all templates and the theme again at their next use.</summary>
    public static void Forget()
    {
        Known.Clear();
        Theme.Forget();
        Pictures.Forget();
    }

    /// <summary>For <see cref="Scenes.Prepare"/>: a scene's objects are the children of its template's root.</summary>
    public static Action PrepareScene(string name)
    {
        var scene = Load("scenes/" + name);
        if (scene is null)
        {
            EngineLog.Error($"There is no scene \"{name}\".");
        }
        return () =>
        {
            if (scene is not null)
            {
                Scenes.AddChildrenOf(Copier.Copy(scene));
            }
        };
    }

    internal static void Report(string file, int line, string what)
    {
        string text = $"{file}({line}): {what}";
        EngineLog.Error(text);
        Mistake?.Invoke(text);
    }
}

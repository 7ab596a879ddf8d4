using System;
using System.Collections.Generic;
using System.Xml.Linq;

namespace Engine;

/// <summary>An element of a template while its widget is made.</summary>
public sealed class WidgetElement
{
    private readonly HashSet<string> taken = new(StringComparer.OrdinalIgnoreCase);
    private readonly XElement xml;

    internal WidgetElement(XElement xml) => this.xml = xml;

    internal List<Action> Last { get; } = [];

    /// <summary>Where child elements go, when not into the object itself.</summary>
    public SceneObject? Holder { get; set; }

    /// <summary>The value of an attribute, which then isn't set on the components any more.</summary>
    public string? Take(string name)
    {
        taken.Add(name);
        return (string?)xml.Attribute(name);
    }

    public T Take<T>(string name, T missing) => Take(name) is { } text ? (T)TemplateValues.Read(text, typeof(T))! : missing;

    /// <summary>Whether it stands there; it stays for the components.</summary>
    public bool Has(string name) => xml.Attribute(name) is not null;

    /// <summary>Runs after the element's children were made and its fields set.</summary>
    public void AtEnd(Action finish) => Last.Add(finish);

    internal bool IsTaken(string name) => taken.Contains(name);
}

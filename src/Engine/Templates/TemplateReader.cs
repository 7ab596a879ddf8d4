/*
 * Builds a tree of scene objects from XML in two passes. Read makes the root, and Fill works
 * through each element, coming back to itself by way of ReadChild; steps that need other objects
 * are queued in later and run in that order once the tree is complete. Steps go through Try, which
 * reports an exception with its line and lets the next step run. A reader serves one Read, as
 * later is never emptied.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml;
using System.Xml.Linq;
using Core;

namespace Engine;

/// <summary>Makes the objects of one template. Mistakes are told with their line, and the rest goes on.</summary>
internal sealed partial class TemplateReader(string file)
{
    /// <summary>References and events can be found only when all objects are there.</summary>
    private readonly List<Action> later = [];
    /// <summary>
    /// Set by Read before anything is filled; LinkUp falls back on it when no linker stands above
    /// an object.
    /// </summary>
    private SceneObject root = null!;

    public SceneObject Read(XElement element, string name)
    {
        root = SceneObject.Detached(name);
        Fill(root, element);
        // Counting by index lets a step append further steps during the run, which foreach would
        // answer with an exception.
        for (int i = 0; i < later.Count; i++)
        {
            later[i]();
        }
        return root;
    }

    /// <summary>
    /// What a step did before it threw stays done. The node must be an attribute or an element, and
    /// its line is known only if the XML was loaded with SetLineInfo.
    /// </summary>
    private void Try(XObject at, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            string where = at is XAttribute attribute ? $"{attribute.Name}=\"{attribute.Value}\": " : $"<{((XElement)at).Name}>: ";
            // Reflection wraps what a property's setter throws, so the inner exception holds the
            // message worth telling.
            Templates.Report(file, ((IXmlLineInfo)at).LineNumber, where + (e.InnerException ?? e).Message);
        }
    }

    /// <summary>
    /// The order matters: components from "class" and Add exist before attributes look for their
    /// members, the widget's maker runs before widget.Holder is read for the children, and the
    /// remaining attributes wait until the maker and Placement have taken theirs. The steps in
    /// widget.Last run after all of that, but before those in later.
    /// </summary>
    private void Fill(SceneObject it, XElement element)
    {
        var widget = new WidgetElement(element);
        // These names are dealt with elsewhere. Taking them here keeps the attribute pass below
        // from looking for fields called "name" or "id".
        foreach (string handled in new[] { "name", "class", "path", "slot", "id", "field" })
        {
            widget.Take(handled);
        }
        if (element.Attribute("class") is { } className)
        {
            Try(className, () => it.Add(TemplateClasses.FindComponent(className.Value)));
        }
        foreach (var add in element.Elements("Add"))
        {
            Try(add, () => AddComponent(it, add));
        }

        Try(element, () => MakeWidget(it, element, widget));
        Try(element, () => Placement.Read(it.Transform, widget));
        Try(element, () => it.Active = widget.Take("active", it.Active));

        foreach (var child in element.Elements().Where(e => e.Name.LocalName != "Add"))
        {
            Try(child, () => ReadChild(it, widget.Holder ?? it, child));
        }
        foreach (var attribute in element.Attributes().Where(a => !widget.IsTaken(a.Name.LocalName)))
        {
            Try(attribute, () => SetAttribute(it, it.Components, attribute));
        }

        LinkUp(it, element);
        foreach (var finish in widget.Last)
        {
            Try(element, finish);
        }
    }

    /// <summary>
    /// SetAttribute gets a list with only the new component, so two components of one class can
    /// each have their own values. A child element is always a field: its name is checked at once,
    /// its value is read later. Without a class nothing else of the element is read.
    /// </summary>
    private void AddComponent(SceneObject it, XElement add)
    {
        var component = it.Add(TemplateClasses.FindComponent((string?)add.Attribute("class") ?? throw new FormatException("it needs a class.")));
        foreach (var attribute in add.Attributes().Where(a => a.Name.LocalName != "class"))
        {
            Try(attribute, () => SetAttribute(it, [component], attribute));
        }
        foreach (var value in add.Elements())
        {
            Try(value, () => SetElement(it, component, MemberOf(component.GetType(), value.Name.LocalName), value));
        }
    }

    /// <summary>
    /// A registered widget wins over a component class of the same name. A class without a widget
    /// is simply added to the object.
    /// </summary>
    private static void MakeWidget(SceneObject it, XElement element, WidgetElement widget)
    {
        string name = element.Name.LocalName;
        if (name is "Object" or "Use" or "Set")
        {
            EngineWidgets.Restyle(it, widget);
        }
        else if (Templates.Widgets.TryGetValue(name, out var make))
        {
            make(it, widget);
        }
        else if (TemplateClasses.Find(name) is { } type && typeof(Component).IsAssignableFrom(type))
        {
            it.Add(type);
        }
        else
        {
            throw new FormatException($"there is no such widget.{TemplateNames.Suggest(name, Templates.Widgets.Keys)}");
        }
    }

    /// <summary>An element is a widget, or the value of a field that is a list or a record.</summary>
    private void ReadChild(SceneObject it, SceneObject holder, XElement element)
    {
        string name = element.Name.LocalName;
        bool isWidget = name is "Object" or "Use" or "Set" || Templates.Widgets.ContainsKey(name);
        // FindMember ignores case and hyphens, so a member could swallow a widget's element
        // without the checks around it. An element "items" fills a member Items.
        if (!isWidget && FindMember(it.Components, name) is { Member: { } member, Of: { } component } && !IsWidgetFor(name, member))
        {
            SetElement(it, component, member, element);
        }
        else if (name == "Set")
        {
            // Set makes no object: it fills one that is already there below this one, such as a
            // part of a used template.
            Fill(Inner(it, (string?)element.Attribute("name") ?? ""), element);
        }
        else
        {
            var child = MakeChild(element);
            // The parent must be set before Fill, since LinkUp searches the objects above for a
            // linker.
            child.Transform.SetParent(holder.Transform, keepWorldPlace: false);
            if (name == "Use")
            {
                Face.Settle(child);
            }
            Fill(child, element);
        }
    }

    /// <summary>A field "rawImage" doesn't take the place of the widget RawImage.</summary>
    private static bool IsWidgetFor(string name, TemplateMember member) =>
        typeof(Destroyable).IsAssignableFrom(member.Type) && TemplateClasses.Find(name) is not null;

    /// <summary>An object of a used template, by its name or by the end of its path.</summary>
    private static SceneObject Inner(SceneObject it, string name)
    {
        // "Row/Icon" looks for Row below this object and then for Icon from there. Unlike Search,
        // it doesn't go on outwards.
        int slash = name.IndexOf('/');
        var found = slash < 0 ? it.FindBelow(name) : it.FindBelow(name[..slash])?.Find(name[(slash + 1)..]);
        return found ?? throw new FormatException($"\"{it.Name}\" has no object \"{name}\".{TemplateNames.Suggest(name, NamesBelow(it))}");
    }

    private static IEnumerable<string> NamesBelow(SceneObject it) => it.GetAllBelow<Transform>(inactive: true).Select(t => t.Owner.Name);

    private static SceneObject MakeChild(XElement element)
    {
        var child = SceneObject.Detached(element.Name.LocalName);
        if (element.Name.LocalName == "Use")
        {
            string path = (string?)element.Attribute("path") ?? "";
            // Load notes null for a path while reading it, so a template that uses itself ends
            // here instead of recursing. Filling a copy leaves the shared template as it was.
            child = Copier.Copy(Templates.Load(path) ?? throw new FormatException($"there is no template \"{path}\", or it is broken or uses itself."));
        }
        // Without a name attribute, a used template keeps its own name, and other objects are
        // called after their element.
        child.Name = (string?)element.Attribute("name") ?? child.Name;
        return child;
    }

    /// <summary>Enters the object in the linker above it, and in the field that asks for it.</summary>
    private void LinkUp(SceneObject it, XElement element)
    {
        var (slot, id) = (element.Attribute("slot"), (string?)element.Attribute("id"));
        if (slot is not null || id is not null)
        {
            var linker = it.Parent?.GetAbove<ComponentLinker>(inactive: true) ?? root.GetOrAdd<ComponentLinker>();
            // With an id alone, -1 stands for no slot.
            Try(element, () => linker.Set(slot is null ? -1 : (int)TemplateValues.Read(slot.Value, typeof(int))!, id, it));
        }
        if (element.Attribute("field") is { } field)
        {
            later.Add(() => Try(field, () => SetFieldAbove(it, field.Value)));
        }
    }

    private static void SetFieldAbove(SceneObject it, string field)
    {
        // A widget's own members are set by its attributes; a root is its own view.
        for (var at = it.Parent ?? it; at is not null; at = at.Parent)
        {
            // Members that text can fill are passed over, so a string field of the same name
            // doesn't end the search.
            if (FindMember(at.Components, field) is not { Member: { } member, Of: { } component } || TemplateValues.CanRead(member.Type))
            {
                continue;
            }
            // The nearest fitting member decides: if the object lacks the wanted type, that is a
            // mistake, and no object further out is tried.
            member.Set(component, As(it, member.Type) ?? throw new FormatException($"\"{it.Name}\" has no {member.Type.Name}, which {component.GetType().Name} wants."));
            return;
        }
        var fields = new List<string>();
        for (var at = it.Parent; at is not null; at = at.Parent)
        {
            fields.AddRange(at.Components.SelectMany(c => TemplateClasses.MembersOf(c.GetType())).Select(m => m.Name));
        }
        throw new FormatException($"no object around \"{it.Name}\" has such a field.{TemplateNames.Suggest(field, fields)}");
    }
}

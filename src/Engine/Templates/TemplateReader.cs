using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Core;

namespace Engine;

/// <summary>Makes the objects of one template. Mistakes are told with their line, and the rest goes on.</summary>
internal sealed class TemplateReader(string file)
{
    /// <summary>References and events can be found only when all objects are there.</summary>
    private readonly List<Action> later = [];
    private SceneObject root = null!;

    public SceneObject Read(XElement element, string name)
    {
        root = SceneObject.Detached(name);
        Fill(root, element, isRoot: true);
        // Records may hold references of their own, which are noted while this runs.
        for (int i = 0; i < later.Count; i++)
            later[i]();
        return root;
    }

    private void Try(XObject at, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Templates.Report(file, ((IXmlLineInfo)at).LineNumber, e.InnerException?.Message ?? e.Message);
        }
    }

    private SceneObject MakeChild(XElement element, SceneObject parent)
    {
        var child = SceneObject.Detached((string?)element.Attribute("name") ?? element.Name.LocalName);
        if (element.Name.LocalName == "Use")
        {
            string path = (string?)element.Attribute("path") ?? "";
            if (Templates.Load(path) is { } template)
            {
                child = Copier.Copy(template);
                child.Name = (string?)element.Attribute("name") ?? template.Name;
            }
            else
                Try(element, () => throw new FormatException($"There is no template \"{path}\"."));
        }
        child.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        Fill(child, element, isRoot: false);
        return child;
    }

    private void Fill(SceneObject it, XElement element, bool isRoot)
    {
        var widget = new WidgetElement(element);
        foreach (string handled in new[] { "name", "class", "path", "active", "slot", "id", "field" })
            widget.Take(handled);
        if ((string?)element.Attribute("class") is { } className)
            Try(element, () => it.Add(FindClass(className)));
        foreach (var add in element.Elements("Add"))
            Try(add, () => AddComponent(it, add));

        Try(element, () => MakeWidget(it, element, widget, isRoot));
        Try(element, () => Placement.Read(it.Transform, widget));
        if (widget.Take("active") == "false")
            it.Active = false;

        foreach (var child in element.Elements().Where(e => e.Name.LocalName != "Add"))
            Try(child, () => ReadChild(it, widget.Holder ?? it, child));
        foreach (var attribute in element.Attributes().Where(a => !widget.IsTaken(a.Name.LocalName)))
            Try(attribute, () => SetAttribute(it, it.Components, attribute.Name.LocalName, attribute.Value, attribute));

        LinkUp(it, element);
        foreach (var finish in widget.Last)
            Try(element, finish);
    }

    private static Type FindClass(string name)
    {
        var type = TemplateClasses.Find(name) ?? throw new FormatException($"There is no class \"{name}\", or more than one.");
        return typeof(Component).IsAssignableFrom(type) ? type : throw new FormatException($"\"{name}\" is no component.");
    }

    private void AddComponent(SceneObject it, XElement add)
    {
        var component = it.Add(FindClass((string?)add.Attribute("class") ?? throw new FormatException("Add needs a class.")));
        foreach (var attribute in add.Attributes().Where(a => a.Name.LocalName != "class"))
            Try(attribute, () => SetAttribute(it, [component], attribute.Name.LocalName, attribute.Value, attribute));
        foreach (var value in add.Elements())
            Try(value, () => SetElement(it, component, FindMember([component], value.Name.LocalName).Member!, value));
    }

    private static void MakeWidget(SceneObject it, XElement element, WidgetElement widget, bool isRoot)
    {
        string name = element.Name.LocalName;
        if (name is "Object" or "Use")
            return;
        if (Templates.Widgets.TryGetValue(name, out var make))
            make(it, widget);
        else if (TemplateClasses.Find(name) is { } type && typeof(Component).IsAssignableFrom(type))
            it.Add(type);
        else if (!isRoot)
            throw new FormatException($"There is no widget \"{name}\".{TemplateNames.Suggest(name, Templates.Widgets.Keys)}");
    }

    /// <summary>An element is a widget, or the value of a field that is a list or a record.</summary>
    private void ReadChild(SceneObject it, SceneObject holder, XElement element)
    {
        string name = element.Name.LocalName;
        bool isWidget = name is "Object" or "Use" || Templates.Widgets.ContainsKey(name);
        if (!isWidget && FindMember(it.Components, name) is { Member: { } member, Of: { } component })
            SetElement(it, component, member, element);
        else
            MakeChild(element, holder);
    }

    private static (TemplateMember? Member, Component? Of) FindMember(IEnumerable<Component> components, string name)
    {
        foreach (var component in components)
            foreach (var member in TemplateClasses.MembersOf(component.GetType()))
                if (TemplateNames.AreSame(member.Name, name))
                    return (member, component);
        return default;
    }

    private void SetAttribute(SceneObject it, IReadOnlyList<Component> components, string name, string text, XObject at)
    {
        if (name.StartsWith("on-", StringComparison.Ordinal))
            later.Add(() => Try(at, () => BindEvent(it, components, name[3..], text)));
        else if (Templates.Attributes.TryGetValue(name, out var apply))
            apply(it, text);
        else if (name == "enabled")
            components[0].IsEnabled = bool.Parse(text);
        else if (FindMember(components, name) is { Member: { } member, Of: { } component })
            SetText(it, component, member, text, at);
        else
            throw new FormatException($"\"{it.Name}\" has no \"{name}\".{TemplateNames.Suggest(name, components.SelectMany(c => TemplateClasses.MembersOf(c.GetType())).Select(m => m.Name))}");
    }

    private void SetText(SceneObject it, object on, TemplateMember member, string text, XObject at)
    {
        if (TemplateValues.CanRead(member.Type))
            member.Set(on, TemplateValues.Read(text, member.Type));
        else
            later.Add(() => Try(at, () => member.Set(on, FindReference(it, text, member.Type))));
    }

    private void SetElement(SceneObject it, object on, TemplateMember member, XElement element) =>
        later.Add(() => Try(element, () => member.Set(on, ReadValue(it, member.Type, element))));

    /// <summary>A list of items, or a record with fields of its own.</summary>
    private object? ReadValue(SceneObject it, Type type, XElement element)
    {
        if ((string?)element.Attribute("ref") is { } reference)
            return FindReference(it, reference, type);
        if (TemplateValues.ItemType(type) is { } item)
            return TemplateValues.MakeList(type, [.. element.Elements().Select(e => ReadValue(it, ItemClass(e, item), e))]);
        if (!element.HasElements && !element.HasAttributes)
            return TemplateValues.CanRead(type) ? TemplateValues.Read(element.Value, type) : FindReference(it, element.Value, type);
        var record = Copier.Make(type);
        if (!type.IsValueType)
            Copier.AddRecord(record);
        var members = TemplateClasses.MembersOf(type);
        foreach (var attribute in element.Attributes())
            Try(attribute, () => SetText(it, record, MemberOf(members, attribute.Name.LocalName, type), attribute.Value, attribute));
        foreach (var child in element.Elements())
        {
            Try(child, () =>
            {
                var member = MemberOf(members, child.Name.LocalName, type);
                member.Set(record, ReadValue(it, member.Type, child));
            });
        }
        return record;
    }

    private static TemplateMember MemberOf(TemplateMember[] members, string name, Type type) =>
        Array.Find(members, m => TemplateNames.AreSame(m.Name, name))
        ?? throw new FormatException($"{type.Name} has no \"{name}\".{TemplateNames.Suggest(name, members.Select(m => m.Name))}");

    private static Type ItemClass(XElement element, Type item) =>
        element.Name.LocalName == "i" ? item
            : TemplateClasses.Find(element.Name.LocalName) is { } type && item.IsAssignableFrom(type) ? type
            : throw new FormatException($"\"{element.Name}\" is no {item.Name}.");

    /// <summary>Looks for a name from an object outwards; the field's type picks the component.</summary>
    private static object FindReference(SceneObject from, string name, Type type)
    {
        if (TemplateValues.ItemType(type) is { } item)
            return TemplateValues.MakeList(type, [.. name.Split('|').Select(part => FindReference(from, part, item))]);
        var found = name == "." ? from : Search(from, name)
            ?? Templates.Load(name)
            ?? throw new FormatException($"There is no object \"{name}\" around \"{from.Name}\".");
        return As(found, type) ?? throw new FormatException($"\"{found.Name}\" has no {type.Name}.");
    }

    private static SceneObject? Search(SceneObject from, string name)
    {
        int slash = name.IndexOf('/');
        string first = slash < 0 ? name : name[..slash];
        for (var at = from; at is not null; at = at.Parent)
        {
            var start = at.Name == first ? at : at.FindBelow(first);
            if (start is not null)
                return slash < 0 ? start : start.Find(name[(slash + 1)..]);
        }
        return null;
    }

    private static object? As(SceneObject found, Type type) =>
        type == typeof(SceneObject) ? found : type == typeof(Transform) ? found.Transform : found.Get(type);

    private void BindEvent(SceneObject it, IReadOnlyList<Component> components, string name, string text)
    {
        int open = text.IndexOf('(');
        string methodName = open < 0 ? text : text[..open];
        string? argument = open < 0 ? null : text[(open + 1)..].TrimEnd(')');
        var source = components.FirstOrDefault(c => EventBinding.Listeners(c, name) is not null)
            ?? throw new FormatException($"\"{it.Name}\" has no event \"{name}\".");
        for (var at = it; at is not null; at = at.Parent)
        {
            foreach (var target in at.Components)
            {
                var method = Array.Find(target.GetType().GetMethods(), m => m.Name == methodName && m.GetParameters().Length <= 1);
                if (method is null)
                    continue;
                var binding = new EventBinding(source, name, target, method, argument);
                (it.Bindings ??= []).Add(binding);
                binding.Bind();
                return;
            }
        }
        throw new FormatException($"No object around \"{it.Name}\" has a public method \"{methodName}\".");
    }

    /// <summary>Enters the object in the linker above it, and in the field that asks for it.</summary>
    private void LinkUp(SceneObject it, XElement element)
    {
        var (slot, id) = ((string?)element.Attribute("slot"), (string?)element.Attribute("id"));
        if (slot is not null || id is not null)
        {
            var linker = it.Parent?.GetAbove<ComponentLinker>(inactive: true) ?? root.GetOrAdd<ComponentLinker>();
            Try(element, () => linker.Set(slot is null ? -1 : int.Parse(slot), id, it));
        }
        if ((string?)element.Attribute("field") is { } field)
            later.Add(() => Try(element, () => SetFieldAbove(it, field)));
    }

    private static void SetFieldAbove(SceneObject it, string field)
    {
        for (var at = it; at is not null; at = at.Parent)
        {
            // A widget's own members are set by its attributes.
            if (at == it && it.Parent is not null)
                continue;
            if (FindMember(at.Components, field) is not { Member: { } member, Of: { } component })
                continue;
            member.Set(component, As(it, member.Type) ?? throw new FormatException($"\"{it.Name}\" has no {member.Type.Name} for \"{field}\"."));
            return;
        }
        throw new FormatException($"No object around \"{it.Name}\" has a field \"{field}\".");
    }
}

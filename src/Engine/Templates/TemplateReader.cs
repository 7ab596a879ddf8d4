using System;
using System.Collections.Generic;
using System.Linq;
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
        Fill(root, element);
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
            string where = at is XAttribute attribute ? $"{attribute.Name}=\"{attribute.Value}\": " : $"<{((XElement)at).Name}>: ";
            Templates.Report(file, ((IXmlLineInfo)at).LineNumber, where + (e.InnerException ?? e).Message);
        }
    }

    private void Fill(SceneObject it, XElement element)
    {
        var widget = new WidgetElement(element);
        foreach (string handled in new[] { "name", "class", "path", "slot", "id", "field" })
            widget.Take(handled);
        if (element.Attribute("class") is { } className)
            Try(className, () => it.Add(TemplateClasses.FindComponent(className.Value)));
        foreach (var add in element.Elements("Add"))
            Try(add, () => AddComponent(it, add));

        Try(element, () => MakeWidget(it, element, widget));
        Try(element, () => Placement.Read(it.Transform, widget));
        Try(element, () => it.Active = widget.Take("active", it.Active));

        foreach (var child in element.Elements().Where(e => e.Name.LocalName != "Add"))
            Try(child, () => ReadChild(it, widget.Holder ?? it, child));
        foreach (var attribute in element.Attributes().Where(a => !widget.IsTaken(a.Name.LocalName)))
            Try(attribute, () => SetAttribute(it, it.Components, attribute));

        LinkUp(it, element);
        foreach (var finish in widget.Last)
            Try(element, finish);
    }

    private void AddComponent(SceneObject it, XElement add)
    {
        var component = it.Add(TemplateClasses.FindComponent((string?)add.Attribute("class") ?? throw new FormatException("it needs a class.")));
        foreach (var attribute in add.Attributes().Where(a => a.Name.LocalName != "class"))
            Try(attribute, () => SetAttribute(it, [component], attribute));
        foreach (var value in add.Elements())
            Try(value, () => SetElement(it, component, MemberOf(component.GetType(), value.Name.LocalName), value));
    }

    private static void MakeWidget(SceneObject it, XElement element, WidgetElement widget)
    {
        string name = element.Name.LocalName;
        if (name is "Object" or "Use" or "Set")
            return;
        if (Templates.Widgets.TryGetValue(name, out var make))
            make(it, widget);
        else if (TemplateClasses.Find(name) is { } type && typeof(Component).IsAssignableFrom(type))
            it.Add(type);
        else
            throw new FormatException($"there is no such widget.{TemplateNames.Suggest(name, Templates.Widgets.Keys)}");
    }

    /// <summary>An element is a widget, or the value of a field that is a list or a record.</summary>
    private void ReadChild(SceneObject it, SceneObject holder, XElement element)
    {
        string name = element.Name.LocalName;
        bool isWidget = name is "Object" or "Use" or "Set" || Templates.Widgets.ContainsKey(name);
        if (!isWidget && FindMember(it.Components, name) is { Member: { } member, Of: { } component } && !IsWidgetFor(name, member))
            SetElement(it, component, member, element);
        else if (name == "Set")
            Fill(Inner(it, (string?)element.Attribute("name") ?? ""), element);
        else
        {
            var child = MakeChild(element);
            child.Transform.SetParent(holder.Transform, keepWorldPlace: false);
            Fill(child, element);
        }
    }

    /// <summary>A field "rawImage" doesn't take the place of the widget RawImage.</summary>
    private static bool IsWidgetFor(string name, TemplateMember member) =>
        typeof(Destroyable).IsAssignableFrom(member.Type) && TemplateClasses.Find(name) is not null;

    /// <summary>An object of a used template, by its name or by the end of its path.</summary>
    private static SceneObject Inner(SceneObject it, string name)
    {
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
            child = Copier.Copy(Templates.Load(path) ?? throw new FormatException($"there is no template \"{path}\", or it is broken or uses itself."));
        }
        child.Name = (string?)element.Attribute("name") ?? child.Name;
        return child;
    }

    private static (TemplateMember? Member, Component? Of) FindMember(IEnumerable<Component> components, string name)
    {
        foreach (var component in components)
            foreach (var member in TemplateClasses.MembersOf(component.GetType()))
                if (TemplateNames.AreSame(member.Name, name))
                    return (member, component);
        return default;
    }

    private void SetAttribute(SceneObject it, IReadOnlyList<Component> components, XAttribute attribute)
    {
        var (name, text) = (attribute.Name.LocalName, attribute.Value);
        var (member, component) = FindMember(components, name);
        if (name.StartsWith("on-", StringComparison.Ordinal))
            later.Add(() => Try(attribute, () => BindEvent(it, components, name[3..], text)));
        else if (name == "enabled" && components.Count > 0)
            components[0].IsEnabled = (bool)TemplateValues.Read(text, typeof(bool))!;
        else if (member is not null && TemplateValues.CanRead(member.Type))
            member.Set(component!, TemplateValues.Read(text, member.Type));
        // What stands at an added component is meant for that one alone.
        else if (attribute.Parent!.Name.LocalName != "Add" && Templates.Attributes.TryGetValue(name, out var apply))
            apply(it, text);
        else if (member is not null)
            later.Add(() => Try(attribute, () => member.Set(component!, FindReference(it, text, member.Type))));
        else if (Array.Find(TemplateClasses.MembersOf(typeof(LayoutElement)), m => TemplateNames.AreSame(m.Name, name)) is { } size)
            size.Set(it.GetOrAdd<LayoutElement>(), TemplateValues.Read(text, size.Type));
        else
            throw new FormatException($"\"{it.Name}\" has no such field.{TemplateNames.Suggest(name, components.SelectMany(c => TemplateClasses.MembersOf(c.GetType())).Select(m => m.Name))}");
    }

    private void SetElement(SceneObject it, object on, TemplateMember member, XElement element) =>
        later.Add(() => Try(element, () => member.Set(on, ReadValue(it, member.Type, element))));

    /// <summary>A list of items, a record with fields of its own, or the one item that names the record's class.</summary>
    private object? ReadValue(SceneObject it, Type type, XElement element)
    {
        if ((string?)element.Attribute("ref") is { } reference)
            return FindReference(it, reference, type);
        if (TemplateValues.ItemType(type) is { } item)
            return TemplateValues.MakeList(type, [.. element.Elements().Select(e => ReadValue(it, ItemClass(e, item), e))]);
        if (type.IsAbstract && element.Elements().ToArray() is [var only])
            return ReadValue(it, ItemClass(only, type), only);
        if (!element.HasElements && !element.HasAttributes && element.Value.Length > 0)
            return ReadText(it, element.Value, type);
        object record = Copier.Make(type);
        if (!type.IsValueType)
            Copier.AddRecord(record);
        foreach (var attribute in element.Attributes())
            Try(attribute, () => SetRecord(it, record, attribute));
        foreach (var child in element.Elements())
        {
            Try(child, () =>
            {
                var member = MemberOf(type, child.Name.LocalName);
                member.Set(record, ReadValue(it, member.Type, child));
            });
        }
        return record;
    }

    private static void SetRecord(SceneObject it, object record, XAttribute attribute)
    {
        string name = attribute.Name.LocalName;
        if (EventBinding.Find(record, name) is not null)
            BindTo(it, record, name, attribute.Value);
        else if (MemberOf(record.GetType(), name) is var member)
            member.Set(record, ReadText(it, attribute.Value, member.Type));
    }

    private static object? ReadText(SceneObject it, string text, Type type) =>
        TemplateValues.CanRead(type) ? TemplateValues.Read(text, type) : FindReference(it, text, type);

    private static TemplateMember MemberOf(Type type, string name)
    {
        var members = TemplateClasses.MembersOf(type);
        return Array.Find(members, m => TemplateNames.AreSame(m.Name, name))
            ?? throw new FormatException($"{type.Name} has no field \"{name}\".{TemplateNames.Suggest(name, members.Select(m => m.Name))}");
    }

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
            ?? throw new FormatException($"there is no object \"{name}\" around \"{from.Name}\", and no template.{TemplateNames.Suggest(name, NamesBelow(Top(from)))}");
        return As(found, type) ?? throw new FormatException($"\"{found.Name}\" has no {type.Name}.");
    }

    private static SceneObject Top(SceneObject it) => it.Parent is { } parent ? Top(parent) : it;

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

    private static void BindEvent(SceneObject it, IReadOnlyList<Component> components, string name, string text)
    {
        var source = components.FirstOrDefault(c => EventBinding.Find(c, name) is not null)
            ?? throw new FormatException($"\"{it.Name}\" has no event \"{name}\".");
        BindTo(it, source, name, text);
    }

    /// <summary>Calls the nearest method outwards that can take what the event tells.</summary>
    private static void BindTo(SceneObject it, object source, string name, string text)
    {
        int open = text.IndexOf('(');
        string methodName = open < 0 ? text : text[..open];
        string? argument = open < 0 ? null : text[(open + 1)..].TrimEnd(')');
        var told = EventBinding.Find(source, name)!.ValueType;
        var methods = new List<string>();
        for (var at = it; at is not null; at = at.Parent)
        {
            foreach (var target in at.Components)
            {
                methods.AddRange(target.GetType().GetMethods().Where(m => m.ReturnType == typeof(void)).Select(m => m.Name));
                if (EventBinding.Choose(target.GetType(), methodName, told, argument) is not { } method)
                    continue;
                var binding = new EventBinding(source, name, target, method, argument);
                (it.Bindings ??= []).Add(binding);
                binding.Bind();
                return;
            }
        }
        throw new FormatException(methods.Contains(methodName)
            ? $"\"{methodName}\" can't take {(argument is null ? $"what the event tells ({told?.Name ?? "nothing"})" : $"\"{argument}\"")}."
            : $"no object around \"{it.Name}\" has a public method \"{methodName}\".{TemplateNames.Suggest(methodName, methods)}");
    }

    /// <summary>Enters the object in the linker above it, and in the field that asks for it.</summary>
    private void LinkUp(SceneObject it, XElement element)
    {
        var (slot, id) = (element.Attribute("slot"), (string?)element.Attribute("id"));
        if (slot is not null || id is not null)
        {
            var linker = it.Parent?.GetAbove<ComponentLinker>(inactive: true) ?? root.GetOrAdd<ComponentLinker>();
            Try(element, () => linker.Set(slot is null ? -1 : (int)TemplateValues.Read(slot.Value, typeof(int))!, id, it));
        }
        if (element.Attribute("field") is { } field)
            later.Add(() => Try(field, () => SetFieldAbove(it, field.Value)));
    }

    private static void SetFieldAbove(SceneObject it, string field)
    {
        // A widget's own members are set by its attributes; a root is its own view.
        for (var at = it.Parent ?? it; at is not null; at = at.Parent)
        {
            if (FindMember(at.Components, field) is not { Member: { } member, Of: { } component } || TemplateValues.CanRead(member.Type))
                continue;
            member.Set(component, As(it, member.Type) ?? throw new FormatException($"\"{it.Name}\" has no {member.Type.Name}, which {component.GetType().Name} wants."));
            return;
        }
        var fields = new List<string>();
        for (var at = it.Parent; at is not null; at = at.Parent)
            fields.AddRange(at.Components.SelectMany(c => TemplateClasses.MembersOf(c.GetType())).Select(m => m.Name));
        throw new FormatException($"no object around \"{it.Name}\" has such a field.{TemplateNames.Suggest(field, fields)}");
    }
}

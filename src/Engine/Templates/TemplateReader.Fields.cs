/*
 * Turns attributes and elements into values and sets them on components or records. SetAttribute
 * tries the possible meanings of a name in turn; SetElement leaves nested values to ReadValue,
 * which builds lists and records recursively. What may name another object or a method is put into
 * later and wrapped in Try, so it runs once the whole tree stands. References and event targets
 * are both sought from the object outwards through its parents, and the nearest match wins.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;

namespace Engine;

/// <summary>What attributes and elements set: values, records, references and events.</summary>
internal sealed partial class TemplateReader
{
    /// <summary>
    /// The first component with a fitting member wins, so the order of the components decides when
    /// two share a name. With no match both halves are null.
    /// </summary>
    private static (TemplateMember? Member, Component? Of) FindMember(IEnumerable<Component> components, string name)
    {
        foreach (var component in components)
        {
            foreach (var member in TemplateClasses.MembersOf(component.GetType()))
            {
                if (TemplateNames.AreSame(member.Name, name))
                {
                    return (member, component);
                }
            }
        }
        return default;
    }

    /// <summary>
    /// The order of the cases decides when a name has several meanings: an event, then "enabled",
    /// then a registered attribute, which hides a member of the same name, then a member, and last
    /// a member of LayoutElement, which is added to the object if missing. Plain values are set at
    /// once; references wait in later.
    /// </summary>
    private void SetAttribute(SceneObject it, IReadOnlyList<Component> components, XAttribute attribute)
    {
        var (name, text) = (attribute.Name.LocalName, attribute.Value);
        var (member, component) = FindMember(components, name);
        if (name.StartsWith("on-", StringComparison.Ordinal))
        {
            // "on-click" looks for the event "click". The method it calls may belong to an object
            // that hasn't been made yet.
            later.Add(() => Try(attribute, () => BindEvent(it, components, name[3..], text)));
        }
        else if (name == "enabled" && components.Count > 0)
        {
            components[0].IsEnabled = (bool)TemplateValues.Read(text, typeof(bool))!;
        }
        // What stands at an added component is meant for that one alone.
        else if (attribute.Parent!.Name.LocalName != "Add" && Templates.Attributes.TryGetValue(name, out var apply))
        {
            apply(it, text);
        }
        else if (member is not null && TemplateValues.CanRead(member.Type))
        {
            member.Set(component!, TemplateValues.Read(text, member.Type));
        }
        else if (member is not null)
        {
            later.Add(() => Try(attribute, () => member.Set(component!, FindReference(it, text, member.Type))));
        }
        else if (Array.Find(TemplateClasses.MembersOf(typeof(LayoutElement)), m => TemplateNames.AreSame(m.Name, name)) is { } size)
        {
            size.Set(it.GetOrAdd<LayoutElement>(), TemplateValues.Read(text, size.Type));
        }
        else
        {
            throw new FormatException($"\"{it.Name}\" has no such field.{TemplateNames.Suggest(name, components.SelectMany(c => TemplateClasses.MembersOf(c.GetType())).Select(m => m.Name))}");
        }
    }

    private void SetElement(SceneObject it, object on, TemplateMember member, XElement element) =>
        later.Add(() => Try(element, () => member.Set(on, ReadValue(it, member.Type, element))));

    /// <summary>A list of items, a record with fields of its own, or the one item that names the record's class.</summary>
    private object? ReadValue(SceneObject it, Type type, XElement element)
    {
        // A ref wins over all else in the element, children included.
        if ((string?)element.Attribute("ref") is { } reference)
        {
            return FindReference(it, reference, type);
        }
        if (TemplateValues.ItemType(type) is { } item)
        {
            return TemplateValues.MakeList(type, [.. element.Elements().Select(e => ReadValue(it, ItemClass(e, item), e))]);
        }
        // An abstract type can't be made, so its single child names the class, and that child
        // supplies the fields.
        if (type.IsAbstract && element.Elements().ToArray() is [var only])
        {
            return ReadValue(it, ItemClass(only, type), only);
        }
        // Bare text counts only without children and attributes. An empty element falls through
        // and gives a freshly made record.
        if (!element.HasElements && !element.HasAttributes && element.Value.Length > 0)
        {
            return ReadText(it, element.Value, type);
        }
        // A struct is boxed here, so the setters below all change this one box, which is then
        // returned filled.
        object record = Copier.Make(type);
        if (!type.IsValueType)
        {
            // Entered so that each copy of the template gets a record of its own; a struct is
            // copied by value anyway.
            Copier.AddRecord(record);
        }
        // Each field has its own Try: a mistake in one is reported at its line, and the others are
        // still set.
        foreach (var attribute in element.Attributes())
        {
            Try(attribute, () => SetRecord(it, record, attribute));
        }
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

    /// <summary>
    /// Events come first and are named without "on-" here. Names can be looked up at once, as
    /// ReadValue is reached only through later.
    /// </summary>
    private static void SetRecord(SceneObject it, object record, XAttribute attribute)
    {
        string name = attribute.Name.LocalName;
        if (EventBinding.Find(record, name) is not null)
        {
            BindTo(it, record, name, attribute.Value);
            return;
        }
        var member = MemberOf(record.GetType(), name);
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

    /// <summary>
    /// "i" stands for the declared item type itself. Any other element name must be a class that
    /// fits it, so a list of a base type can hold mixed classes.
    /// </summary>
    private static Type ItemClass(XElement element, Type item) =>
        element.Name.LocalName == "i" ? item
            : TemplateClasses.Find(element.Name.LocalName) is { } type && item.IsAssignableFrom(type) ? type
            : throw new FormatException($"\"{element.Name}\" is no {item.Name}.");

    /// <summary>Looks for a name from an object outwards; the field's type picks the component.</summary>
    private static object FindReference(SceneObject from, string name, Type type)
    {
        // "a|b" for a list looks up a and b one by one and builds the list from what they give.
        if (TemplateValues.ItemType(type) is { } item)
        {
            return TemplateValues.MakeList(type, [.. name.Split('|').Select(part => FindReference(from, part, item))]);
        }
        // "." means the object itself. Otherwise objects around it win over a template with that
        // path, and a template is handed out as loaded, not as a copy.
        var found = name == "." ? from : Search(from, name)
            ?? Templates.Load(name)
            ?? throw new FormatException($"there is no object \"{name}\" around \"{from.Name}\", and no template.{TemplateNames.Suggest(name, NamesBelow(Top(from)))}");
        return As(found, type) ?? throw new FormatException($"\"{found.Name}\" has no {type.Name}.");
    }

    private static SceneObject Top(SceneObject it) => it.Parent is { } parent ? Top(parent) : it;

    /// <summary>
    /// At each step outwards the object's own name is tried first, then what lies below it. With
    /// "Panel/Title", a Panel without a Title doesn't end the search: it goes on at the parent.
    /// Null means that nothing fits up to the top.
    /// </summary>
    private static SceneObject? Search(SceneObject from, string name)
    {
        int slash = name.IndexOf('/');
        string first = slash < 0 ? name : name[..slash];
        for (var at = from; at is not null; at = at.Parent)
        {
            var start = at.Name == first ? at : at.FindBelow(first);
            if ((slash < 0 ? start : start?.Find(name[(slash + 1)..])) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>
    /// Null when the object lacks the component; the callers turn that into a message.
    /// </summary>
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
        // "Open(3)" gives the method Open and the argument "3". "Open" gives a null argument, but
        // "Open()" an empty one.
        int open = text.IndexOf('(');
        string methodName = open < 0 ? text : text[..open];
        string? argument = open < 0 ? null : text[(open + 1)..].TrimEnd(')');
        // Callers have already found an event under this name, which the "!" relies on.
        var told = EventBinding.Find(source, name)!.ValueType;
        var methods = new List<string>();
        for (var at = it; at is not null; at = at.Parent)
        {
            foreach (var target in at.Components)
            {
                // Names are gathered on the way only for the message at the end; special names
                // such as property getters are left out.
                methods.AddRange(target.GetType().GetMethods().Where(m => !m.IsSpecialName).Select(m => m.Name));
                if (EventBinding.Choose(target.GetType(), methodName, told, argument) is not { } method)
                {
                    continue;
                }
                // The binding is kept on the object where the search began, even when the target
                // belongs to a parent. The first fit ends the search.
                var binding = new EventBinding(source, name, target, method, argument);
                (it.Bindings ??= []).Add(binding);
                binding.Bind();
                return;
            }
        }
        // A method that was met by name but refused by Choose gets another message than one that
        // was never met.
        throw new FormatException(methods.Contains(methodName)
            ? $"\"{methodName}\" can't take {(argument is null ? $"what the event tells ({told?.Name ?? "nothing"})" : $"\"{argument}\"")}."
            : $"no object around \"{it.Name}\" has a public method \"{methodName}\".{TemplateNames.Suggest(methodName, methods)}");
    }
}

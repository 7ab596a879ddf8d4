using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Keeps a public member out of templates and copies.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotInTemplateAttribute : Attribute;

/// <summary>Lets templates set a member that isn't public.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InTemplateAttribute : Attribute;

/// <summary>The classes that templates may name, and their members.</summary>
public static class TemplateClasses
{
    private static readonly Dictionary<string, Type?> Names = new(StringComparer.Ordinal);
    private static readonly Dictionary<Type, TemplateMember[]> Members = [];
    private static readonly List<Assembly> Assemblies = [typeof(TemplateClasses).Assembly];

    /// <summary>Makes the classes of a program's part known.</summary>
    public static void Add(Assembly assembly)
    {
        if (Assemblies.Contains(assembly))
        {
            return;
        }
        Assemblies.Add(assembly);
        Names.Clear();
    }

    /// <summary>A class by its full name, or by its short one where only one class has it.</summary>
    public static Type? Find(string name)
    {
        if (Names.Count == 0)
        {
            foreach (var type in Assemblies.SelectMany(a => a.GetTypes()).Where(t => !t.IsAbstract && !t.IsGenericTypeDefinition))
            {
                Names[type.FullName!.Replace('+', '.')] = type;
                if (!Names.TryAdd(type.Name, type) && Names[type.Name] != type)
                {
                    Names[type.Name] = null;
                }
            }
        }
        return Names.GetValueOrDefault(name);
    }

    internal static Type FindComponent(string name)
    {
        if (Find(name) is { } type)
        {
            return typeof(Component).IsAssignableFrom(type) ? type : throw new FormatException($"\"{name}\" is no component.");
        }
        if (Names.ContainsKey(name))
        {
            throw new FormatException($"There are several classes \"{name}\": {string.Join(", ", Names.Keys.Where(n => n.EndsWith("." + name, StringComparison.Ordinal)))}.");
        }
        throw new FormatException($"There is no class \"{name}\".{TemplateNames.Suggest(name, Names.Where(n => typeof(Component).IsAssignableFrom(n.Value)).Select(n => n.Key))}");
    }

    /// <summary>What a template can set on a class, and a copy takes over.</summary>
    internal static TemplateMember[] MembersOf(Type type)
    {
        if (Members.TryGetValue(type, out var members))
        {
            return members;
        }
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<TemplateMember>();
        // Base classes first, as their constructors do.
        var line = new Stack<Type>();
        for (var at = type; at is not null && at != typeof(Component) && at != typeof(object); at = at.BaseType)
        {
            line.Push(at);
        }
        foreach (var at in line)
        {
            foreach (var field in at.GetFields(own))
            {
                if (!field.IsInitOnly && !field.IsLiteral && IsMeant(field, field.IsPublic) && !IsRunTime(field.FieldType))
                {
                    found.Add(new(field.Name, field.FieldType, field));
                }
            }
            foreach (var property in at.GetProperties(own))
            {
                if (property.GetIndexParameters().Length == 0 && property.GetMethod is { IsPublic: true } && property.SetMethod is { IsPublic: true } set
                    && !set.ReturnParameter.GetRequiredCustomModifiers().Any() && IsMeant(property, true) && !IsRunTime(property.PropertyType)
                    && !found.Exists(m => m.Name == property.Name))
                {
                    found.Add(new(property.Name, property.PropertyType, property));
                }
            }
        }
        return Members[type] = [.. found];
    }

    private static bool IsMeant(MemberInfo member, bool isPublic) =>
        isPublic ? !member.IsDefined(typeof(NotInTemplateAttribute)) : member.IsDefined(typeof(InTemplateAttribute));

    /// <summary>Listeners, what runs at the moment, and what is looked up belong to running code.</summary>
    private static bool IsRunTime(Type type) =>
        typeof(Delegate).IsAssignableFrom(type) || EventBinding.IsListeners(type)
        || type == typeof(Routine) || typeof(Tween).IsAssignableFrom(type) || typeof(Task).IsAssignableFrom(type)
        || typeof(IEnumerable).IsAssignableFrom(type) && type != typeof(string) && TemplateValues.ItemType(type) is null && !typeof(Component).IsAssignableFrom(type);
}

internal sealed record TemplateMember(string Name, Type Type, MemberInfo Member)
{
    /// <summary>
    /// Whether the game's code stands behind it, which may need what only a running component has. The engine's own
    /// properties work at any time.
    /// </summary>
    public bool IsComputed { get; } = Member is PropertyInfo property && property.DeclaringType!.Assembly != typeof(Component).Assembly
        && property.DeclaringType.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is null;

    public object? Get(object of) => Member is FieldInfo field ? field.GetValue(of) : ((PropertyInfo)Member).GetValue(of);

    public void Set(object on, object? value)
    {
        if (Member is FieldInfo field)
        {
            field.SetValue(on, value);
        }
        else
        {
            ((PropertyInfo)Member).SetValue(on, value);
        }
    }
}

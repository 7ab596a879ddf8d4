using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;

namespace Engine;

/// <summary>A template's wish that an event calls a method of a component.</summary>
/// <param name="Source">The component, or the record of a component, that has the event.</param>
/// <param name="Argument">Fixed argument of the call; null passes the event's own.</param>
internal sealed record EventBinding(object Source, string Event, Component Target, MethodInfo Method, string? Argument)
{
    private static readonly Dictionary<(Type, string), MemberInfo?> Events = [];

    /// <summary>The listeners of an event, or null when there is no such event. "click" also finds "OnClick".</summary>
    public static IListeners? Find(object source, string name)
    {
        var key = (source.GetType(), name);
        if (!Events.TryGetValue(key, out var member))
        {
            const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
            Events[key] = member = source.GetType().GetMembers(any).FirstOrDefault(m => (TemplateNames.AreSame(m.Name, name) || TemplateNames.AreSame(m.Name, "on" + name)) && m switch
            {
                PropertyInfo property => property.GetMethod is { IsPublic: true } && IsListeners(property.PropertyType),
                FieldInfo field => (field.IsPublic || field.IsDefined(typeof(InTemplateAttribute))) && IsListeners(field.FieldType),
                _ => false,
            });
        }
        return member switch
        {
            PropertyInfo property => (IListeners?)property.GetValue(source),
            FieldInfo field => (IListeners?)field.GetValue(source) ?? Make(field, source),
            _ => null,
        };
    }

    private static IListeners Make(FieldInfo field, object source)
    {
        var made = (IListeners)Activator.CreateInstance(field.FieldType)!;
        field.SetValue(source, made);
        return made;
    }

    public static bool IsListeners(Type type) => typeof(IListeners).IsAssignableFrom(type);

    /// <summary>The public method that can take the fixed argument, or what the event tells; else one that needs nothing.</summary>
    public static MethodInfo? Choose(Type target, string name, Type? told, string? argument)
    {
        var methods = target.GetMethods().Where(m => m.Name == name && m.GetParameters().Skip(1).All(p => p.IsOptional)).ToList();
        if (argument is not null)
        {
            return methods.Find(m => m.GetParameters() is [var first, ..] && Reads(argument, first.ParameterType));
        }
        return methods.Find(m => m.GetParameters() is [var first, ..] && told is not null && first.ParameterType.IsAssignableFrom(told))
            ?? methods.Find(m => m.GetParameters().All(p => p.IsOptional));
    }

    private static bool Reads(string text, Type type)
    {
        try
        {
            return TemplateValues.CanRead(type) && TemplateValues.Read(text, type) is not null;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>Calls the method now, for an event that tells nothing.</summary>
    public void Run() => Call(FixedArguments());

    private object?[] FixedArguments()
    {
        object?[] arguments = [.. Method.GetParameters().Select(p => p.HasDefaultValue ? p.DefaultValue : null)];
        if (Argument is not null)
        {
            arguments[0] = TemplateValues.Read(Argument, Method.GetParameters()[0].ParameterType);
        }
        return arguments;
    }

    public void Bind()
    {
        var listeners = Find(Source, Event)!;
        var arguments = FixedArguments();
        bool passes = Argument is null && arguments.Length > 0 && listeners.ValueType is { } told && Method.GetParameters()[0].ParameterType.IsAssignableFrom(told);
        listeners.BindCall(value => Call(passes ? [value, .. arguments[1..]] : arguments));
    }

    private void Call(object?[] arguments)
    {
        if (!Target.IsMissing() && Method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, arguments, null) is Task task)
        {
            task.Watch($"{Target.GetType().Name}.{Method.Name}");
        }
    }
}

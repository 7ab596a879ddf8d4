using System;
using System.Globalization;
using System.Linq;
using System.Reflection;

namespace Engine;

/// <summary>A template's wish that an event of one component calls a method of another.</summary>
/// <param name="Argument">Fixed argument of the call; null passes the event's own.</param>
internal sealed record EventBinding(Component Source, string Event, Component Target, MethodInfo Method, string? Argument)
{
    /// <summary>The event's listeners, or null when the component has no such event.</summary>
    public static object? Listeners(Component source, string name)
    {
        var property = source.GetType().GetProperties().FirstOrDefault(p => IsListeners(p.PropertyType) && TemplateNames.AreSame(p.Name, name));
        if (property is not null)
            return property.GetValue(source);
        var field = source.GetType().GetFields().FirstOrDefault(f => IsListeners(f.FieldType) && TemplateNames.AreSame(f.Name, name));
        return field?.GetValue(source);
    }

    public static bool IsListeners(Type type) =>
        type == typeof(Listeners) || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Listeners<>);

    public void Bind()
    {
        var listeners = Listeners(Source, Event)!;
        var parameters = Method.GetParameters();
        object?[] fixedArgument = parameters.Length == 0 ? [] : Argument is null ? [null] : [ConvertArgument(Argument, parameters[0].ParameterType)];
        bool passes = parameters.Length == 1 && Argument is null;
        if (listeners is Listeners plain)
            plain.Bind(() => Method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, fixedArgument, null));
        else
            typeof(EventBinding).GetMethod(nameof(BindTyped), BindingFlags.NonPublic | BindingFlags.Instance)!
                .MakeGenericMethod(listeners.GetType().GenericTypeArguments[0]).Invoke(this, [listeners, fixedArgument, passes]);
    }

    private void BindTyped<T>(Listeners<T> listeners, object?[] fixedArgument, bool passes) =>
        listeners.Bind(value => Method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, passes ? [value] : fixedArgument, null));

    private static object ConvertArgument(string text, Type type) =>
        type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
}

internal static class TemplateNames
{
    /// <summary>"font-size", "fontSize" and "FontSize" are one name.</summary>
    public static bool AreSame(string a, string b) => string.Equals(Plain(a), Plain(b), StringComparison.OrdinalIgnoreCase);

    private static string Plain(string name) => name.Replace("-", "").TrimStart('_');

    /// <summary>The name that was most likely meant.</summary>
    public static string Suggest(string wrong, System.Collections.Generic.IEnumerable<string> names)
    {
        string? best = names.Distinct().OrderBy(n => Distance(wrong.ToLowerInvariant(), n.ToLowerInvariant())).FirstOrDefault();
        return best is not null && Distance(wrong.ToLowerInvariant(), best.ToLowerInvariant()) <= Math.Max(2, wrong.Length / 3) ? $" Did you mean \"{best}\"?" : "";
    }

    private static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
                (corner, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, corner + (a[i - 1] == b[j - 1] ? 0 : 1)));
        }
        return row[b.Length];
    }
}

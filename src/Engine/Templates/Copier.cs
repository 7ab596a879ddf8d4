using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using Core;

namespace Engine;

/// <summary>Copies a subtree as it is now. References into the subtree point into the copy.</summary>
internal sealed class Copier
{
    private static readonly Dictionary<Type, Action<object, object, Copier>> FieldCopiers = [];
    private static readonly Dictionary<Type, Func<object>> Makers = [];
    private static readonly ConditionalWeakTable<object, object> Records = [];

    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(SceneObject From, SceneObject To)> objects = [];

    /// <summary>Notes an object that a template made, such as an item of a list: each copy gets its own.</summary>
    public static void AddRecord(object record) => Records.AddOrUpdate(record, record);

    public static SceneObject Copy(SceneObject from)
    {
        var copier = new Copier();
        var to = copier.CopyTree(from);
        foreach (var (source, target) in copier.objects)
        {
            for (int i = 0; i < source.Components.Count; i++)
                copier.CopyFields(source.Components[i], target.Components[i]);
            copier.CopyBindings(source, target);
        }
        return to;
    }

    private SceneObject CopyTree(SceneObject from)
    {
        var to = SceneObject.Detached(from.Name, from.Active);
        to.Transform.CopyPlace(from.Transform);
        copies[from] = to;
        copies[from.Transform] = to.Transform;
        objects.Add((from, to));
        foreach (var component in from.Components)
        {
            var copy = (Component)Make(component.GetType());
            copies[component] = copy;
            to.AddCopy(copy, component.IsEnabled);
        }
        foreach (var child in from.Transform.Children)
            CopyTree(child.Owner).Transform.SetParent(to.Transform, keepWorldPlace: false);
        return to;
    }

    private void CopyBindings(SceneObject from, SceneObject to)
    {
        foreach (var binding in from.Bindings ?? [])
        {
            var copy = binding with { Source = (Component)Convert(binding.Source)!, Target = (Component)Convert(binding.Target)! };
            (to.Bindings ??= []).Add(copy);
            copy.Bind();
        }
    }

    private void CopyFields(object from, object to)
    {
        if (from is ComponentLinker linker)
        {
            for (int i = 0; i < linker.ComponentRefs.Count; i++)
                ((ComponentLinker)to).Set(i, linker.ComponentRefs[i].Id, (SceneObject?)Convert(linker.ComponentRefs[i].Object));
        }
        if (!FieldCopiers.TryGetValue(from.GetType(), out var copy))
            FieldCopiers[from.GetType()] = copy = Compile(from.GetType());
        copy(from, to, this);
    }

    /// <summary>What the copy holds in place of a value.</summary>
    public object? Convert(object? value)
    {
        if (value is null or string)
            return value;
        if (copies.TryGetValue(value, out var copy))
            return copy;
        if (value is IList list and not Array && value.GetType().IsGenericType)
        {
            var items = (IList)Make(value.GetType());
            foreach (var item in list)
                items.Add(Convert(item));
            return items;
        }
        if (value is Array array)
        {
            var items = (Array)array.Clone();
            if (!array.GetType().GetElementType()!.IsPrimitive)
                for (int i = 0; i < items.Length; i++)
                    items.SetValue(Convert(items.GetValue(i)), i);
            return items;
        }
        if (!Records.TryGetValue(value, out _))
            return value;
        copy = Make(value.GetType());
        copies[value] = copy;
        AddRecord(copy);
        CopyFields(value, copy);
        return copy;
    }

    public static object Make(Type type)
    {
        if (!Makers.TryGetValue(type, out var make))
        {
            var constructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])
                ?? throw new MissingMethodException($"{type} can't be made by a template: it has no constructor without arguments.");
            Makers[type] = make = Expression.Lambda<Func<object>>(Expression.New(constructor)).Compile();
        }
        return make();
    }

    /// <summary>One assignment for each member, so that lists of hundreds of cells are copied in no time.</summary>
    private static Action<object, object, Copier> Compile(Type type)
    {
        var (from, to, copier) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)), Expression.Parameter(typeof(Copier)));
        var steps = new List<Expression>();
        foreach (var member in TemplateClasses.MembersOf(type))
        {
            var source = Expression.MakeMemberAccess(Expression.Convert(from, member.Member.DeclaringType!), member.Member);
            var target = Expression.MakeMemberAccess(Expression.Convert(to, member.Member.DeclaringType!), member.Member);
            Expression value = member.Type.IsValueType || member.Type == typeof(string) ? source
                : Expression.Convert(Expression.Call(copier, nameof(Convert), null, source), member.Type);
            steps.Add(Expression.Assign(target, value));
        }
        return steps.Count == 0 ? static (_, _, _) => { } : Expression.Lambda<Action<object, object, Copier>>(Expression.Block(steps), from, to, copier).Compile();
    }
}

/*
 * Clones a SceneObject with its components, children and event bindings in two passes. CopyTree
 * first makes the objects and components and notes each pair in copies. Only then does Copy fill
 * the fields and bind the events, so a field may refer to anything in the subtree, whatever the
 * order. Convert decides for a value whether the copy shares it, gets its partner from copies or
 * gets a new one. Delegates compiled for each type are shared by all copiers, while copies and
 * objects belong to one run.
 */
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
    /// <summary>
    /// The keys are weak, so a record can still be collected although it is its own value here.
    /// Convert clones an object it finds here and shares one it doesn't.
    /// </summary>
    private static readonly ConditionalWeakTable<object, object> Records = [];

    /// <summary>
    /// Compares by reference, because two records that are equal by value must still get a copy
    /// each.
    /// </summary>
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
            // Pairs the components by index, which relies on CopyTree adding the copies in the
            // source's order.
            for (int i = 0; i < source.Components.Count; i++)
            {
                copier.CopyFields(source.Components[i], target.Components[i]);
            }
            // Has to follow the fields: a record enters copies only while fields are copied, and
            // CopyBindings drops a binding whose source isn't there.
            copier.CopyBindings(source, target);
        }
        return to;
    }

    private SceneObject CopyTree(SceneObject from)
    {
        var to = SceneObject.Detached(from.Name, from.Active);
        to.Transform.CopyPlace(from.Transform);
        // The object and its Transform are both noted, so a field that holds either one finds its
        // partner.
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
        {
            CopyTree(child.Owner).Transform.SetParent(to.Transform, keepWorldPlace: false);
        }
        return to;
    }

    private void CopyBindings(SceneObject from, SceneObject to)
    {
        foreach (var binding in from.Bindings ?? [])
        {
            // Code may have taken the source away since.
            if (!copies.TryGetValue(binding.Source, out var source))
            {
                continue;
            }
            // A target outside the subtree has no copy, so Convert returns it unchanged and the
            // copied event calls the same component as the original one.
            var copy = binding with { Source = source, Target = (Component)Convert(binding.Target)! };
            (to.Bindings ??= []).Add(copy);
            copy.Bind();
        }
    }

    private void CopyFields(object from, object to)
    {
        if (from is ComponentLinker linker)
        {
            for (int i = 0; i < linker.ComponentRefs.Count; i++)
            {
                ((ComponentLinker)to).Set(i, linker.ComponentRefs[i].Id, (SceneObject?)Convert(linker.ComponentRefs[i].Object));
            }
        }
        if (!FieldCopiers.TryGetValue(from.GetType(), out var copy))
        {
            FieldCopiers[from.GetType()] = copy = Compile(from.GetType());
        }
        copy(from, to, this);
    }

    /// <summary>What the copy holds in place of a value.</summary>
    public object? Convert(object? value)
    {
        if (value is null or string)
        {
            return value;
        }
        if (value is ValueType)
        {
            return HoldsReferences(value.GetType()) ? CopyStruct(value) : value;
        }
        // Stands before the array, list and record cases, so a record met twice gives the same
        // copy both times.
        if (copies.TryGetValue(value, out var copy))
        {
            return copy;
        }
        if (value is Array array)
        {
            return CopyArray(array);
        }
        // A list is rebuilt with Add, each item converted. Lists and arrays aren't noted in copies
        // themselves; only what they hold keeps its identity.
        if (value is IList list && TemplateValues.ItemType(value.GetType()) is not null)
        {
            var items = (IList)Make(value.GetType());
            foreach (var item in list)
            {
                items.Add(Convert(item));
            }
            return items;
        }
        // Anything left that isn't a known record is shared with the original, such as a component
        // outside the subtree.
        return Records.TryGetValue(value, out _) ? CopyRecord(value, Make(value.GetType())) : value;
    }

    /// <summary>A record that a component makes for itself stays its own: the copy's one gets the values.</summary>
    public object? ConvertOwn(object? value, object? own) =>
        value is null || own is null || value == own || own.GetType() != value.GetType() || copies.ContainsKey(value) ? Convert(value) : CopyRecord(value, own);

    /// <summary>
    /// The copy is either fresh from Make or, by way of ConvertOwn, the instance the target already
    /// holds, which is then filled in place.
    /// </summary>
    private object CopyRecord(object record, object copy)
    {
        // Noted before the fields are copied, so a record that leads back to itself finds its copy
        // instead of recursing without end.
        copies[record] = copy;
        // Makes the copy a record as well, so that copying the copy clones it again.
        AddRecord(copy);
        CopyFields(record, copy);
        return copy;
    }

    private object CopyStruct(object value)
    {
        // This gives a new box, so the sets below change the copy and not the struct that the
        // source holds.
        object copy = RuntimeHelpers.GetObjectValue(value);
        foreach (var member in TemplateClasses.MembersOf(value.GetType()))
        {
            member.Set(copy, Convert(member.Get(value)));
        }
        return copy;
    }

    private Array CopyArray(Array array)
    {
        // Clone takes the elements as they are. That is enough for a string[], but elements that
        // can lead to a copied object are converted one by one below.
        var items = (Array)array.Clone();
        if (!HoldsReferences(array.GetType().GetElementType()!))
        {
            return items;
        }
        for (int i = 0; i < items.Length; i++)
        {
            items.SetValue(Convert(items.GetValue(i)), i);
        }
        return items;
    }

    /// <summary>Whether a value of that type can lead to something that has a copy of its own.</summary>
    private static bool HoldsReferences(Type type) =>
        type != typeof(string) && !TemplateValues.IsValue(type)
        && (!type.IsValueType || Array.Exists(TemplateClasses.MembersOf(type), member => HoldsReferences(member.Type)));

    /// <summary>
    /// Runs the parameterless constructor, even a private one, through a delegate compiled on the
    /// type's first use. A struct may lack that constructor and then starts from its default value;
    /// a class without one throws.
    /// </summary>
    public static object Make(Type type)
    {
        if (!Makers.TryGetValue(type, out var make))
        {
            var constructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
            if (constructor is null && !type.IsValueType || type.IsAbstract)
            {
                throw new MissingMethodException($"{type.Name} can't be made by a template: it is abstract, or its constructor takes arguments.");
            }
            var made = constructor is null ? Expression.New(type) : Expression.New(constructor);
            Makers[type] = make = Expression.Lambda<Func<object>>(Expression.Convert(made, typeof(object))).Compile();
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
            // Handled by CopyComputed at run time, where a getter that throws costs this one
            // member and not the whole copy.
            if (member.IsComputed)
            {
                steps.Add(Expression.Call(copier, nameof(CopyComputed), null, Expression.Constant(member), from, to));
                continue;
            }
            var source = Expression.MakeMemberAccess(Expression.Convert(from, member.Member.DeclaringType!), member.Member);
            var target = Expression.MakeMemberAccess(Expression.Convert(to, member.Member.DeclaringType!), member.Member);
            // A type without references is assigned directly, with no boxing. A record type goes
            // to ConvertOwn together with the target's present value, and the rest is boxed for
            // Convert. Both return object, hence the cast back to the member's type.
            Expression value = !HoldsReferences(member.Type) ? source
                : Expression.Convert(IsRecord(member.Type)
                    ? Expression.Call(copier, nameof(ConvertOwn), null, source, target)
                    : Expression.Call(copier, nameof(Convert), null, Expression.Convert(source, typeof(object))), member.Type);
            steps.Add(Expression.Assign(target, value));
        }
        return steps.Count == 0 ? static (_, _, _) => { } : Expression.Lambda<Action<object, object, Copier>>(Expression.Block(steps), from, to, copier).Compile();
    }

    private void CopyComputed(TemplateMember member, object from, object to)
    {
        try
        {
            object? value = Convert(member.Get(from));
            // Leaves the setter alone when the copy already has an equal value, so its side
            // effects don't run for nothing.
            if (!Equals(value, member.Get(to)))
            {
                member.Set(to, value);
            }
        }
        catch (TargetInvocationException)
        {
            // It has no value as long as nothing runs.
        }
    }

    /// <summary>
    /// Goes by the member's declared type. Destroyable objects are left out because they are
    /// referred to rather than filled in place, and lists because Convert rebuilds them.
    /// </summary>
    private static bool IsRecord(Type type) =>
        type.IsClass && !typeof(Destroyable).IsAssignableFrom(type) && TemplateValues.ItemType(type) is null && TemplateClasses.MembersOf(type).Length > 0;
}

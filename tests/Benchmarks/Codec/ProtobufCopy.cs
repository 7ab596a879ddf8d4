/*
 * Fills a Protobuf message from a state object by reflection. Fill asks the message's descriptor
 * for its fields and fetches the property of the same name for each; Set unwraps options and tells
 * maps, lists and single values apart. Convert adapts each value and calls Fill again for nested
 * messages, so the recursion follows the shape of the message. Unions take the way through
 * FillOneof instead.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Plenk.State;

namespace Mobu.Benchmarks.Codec;

/// <summary>Copies a state into the Protobuf message of the same shape, field by field, by name.</summary>
internal static class ProtobufCopy
{
    public static void Fill(IMessage message, object node)
    {
        if (node is IEnumState union)
        {
            FillOneof(message, union);
        }
        else
        {
            foreach (var field in message.Descriptor.Fields.InDeclarationOrder())
            {
                Set(message, field, Property(node, field.Name));
            }
        }
    }

    /// <summary>The case stands for its only field, for true when it has none, else for a message of its fields.</summary>
    private static void FillOneof(IMessage message, IEnumState union)
    {
        // Tags count from 0 and field numbers from 1, so tag 2 is field 3.
        var field = message.Descriptor.FindFieldByNumber((int)union.Tag + 1);
        var fields = Fields(union.Variant!);
        if (fields.Count == 0)
        {
            field.Accessor.SetValue(message, true);
        }
        else
        {
            Set(message, field, fields.Count == 1 ? fields[0] : union.Variant);
        }
    }

    private static void Set(IMessage message, FieldDescriptor field, object? value)
    {
        // The type argument varies, so the type is recognised by its generic name. An empty option
        // leaves the field unset.
        if (value != null && value.GetType() is { IsGenericType: true } type && type.Name is "Option`1" or "Maybe`1")
        {
            if (!(bool)Property(value, "IsSome")!)
            {
                return;
            }
            value = Property(value, "ValueOrDefault");
        }
        if (value == null)
        {
            return;
        }
        if (field.IsMap)
        {
            // Maps and lists can't be assigned in Protobuf messages, so the collection that the
            // message already holds is filled.
            var map = (IDictionary)field.Accessor.GetValue(message);
            // A map entry is a message with the key as field 1 and the value as field 2. Only the
            // value is converted.
            var valueField = field.MessageType.FindFieldByNumber(2);
            foreach (object pair in (IEnumerable)value)
            {
                map.Add(Property(pair, "Key")!, Convert(valueField, Property(pair, "Value")!));
            }
        }
        else if (field.IsRepeated)
        {
            var list = (IList)field.Accessor.GetValue(message);
            foreach (object item in (IEnumerable)value)
            {
                list.Add(Convert(field, item));
            }
        }
        else
        {
            field.Accessor.SetValue(message, Convert(field, value));
        }
    }

    private static object Convert(FieldDescriptor field, object value)
    {
        switch (field.FieldType)
        {
            case FieldType.Enum:
                // Unlike in a oneof, the tag is taken as it is, without adding 1.
                return Enum.ToObject(field.EnumType.ClrType, ((IEnumState)value).Tag);
            case FieldType.UInt32:
                // The accessor needs an exact uint, and a boxed byte such as a player's Tier can't
                // be cast to one.
                return System.Convert.ToUInt32(value, CultureInfo.InvariantCulture);
            case FieldType.Message:
                var message = (IMessage)Activator.CreateInstance(field.MessageType.ClrType)!;
                Fill(message, value);
                return message;
            default:
                return value;
        }
    }

    /// <summary>
    /// Leaves out inherited properties, which would otherwise count as fields of the case.
    /// </summary>
    private static List<object?> Fields(object record) => [.. record.GetType().GetProperties()
        .Where(property => property.DeclaringType == record.GetType()).Select(property => property.GetValue(record))];

    /// <summary>
    /// Ignores underscores and case, so turn_number finds TurnNumber. A field without a property
    /// throws, which reveals shapes that have drifted apart.
    /// </summary>
    private static object? Property(object node, string name) =>
        (node.GetType().GetProperties().FirstOrDefault(p => p.Name.Equals(name.Replace("_", ""), StringComparison.OrdinalIgnoreCase))
            ?? throw new MissingMemberException(node.GetType().Name, name)).GetValue(node);
}

/*
 * Tells starters from creatures of the chain, whether the type arrives as an enum value, a number
 * or text. Typed values are compared directly; the overloads that take an object turn it into text
 * first.
 */
using System;
using System.Globalization;

namespace Mobu;

public enum MobuType
{
    /// <summary>One that every player gets.</summary>
    starter,

    /// <summary>One that lives on the chain.</summary>
    kavri,
}

public static class MobuTypeExt
{
    public static bool IsKavri(this MobuType type) => type == MobuType.kavri;

    public static bool IsStarter(this MobuType type) => type == MobuType.starter;
}

public static class MobuTypeUtils
{
    /// <summary>
    /// Matches the enum's number, and its name supplies the text through nameof.
    /// </summary>
    public const int starter = 0;
    public const int kavri = 1;

    public static bool IsStarter(MobuType type) => type == MobuType.starter;

    public static bool IsKavri(MobuType type) => type == MobuType.kavri;

    /// <summary>
    /// Accepts 0, "0", "starter" or the boxed enum value, which converts to its name. Case counts,
    /// and null matches neither type.
    /// </summary>
    public static bool IsStarter(object type) => Text(type) is "0" or nameof(starter);

    public static bool IsKavri(object type) => Text(type) is "1" or nameof(kavri);

    /// <summary>
    /// Whatever is not a starter comes out as "kavri", null and unknown text included.
    /// </summary>
    public static string GetString(object type) => IsStarter(type) ? nameof(starter) : nameof(kavri);

    private static string Text(object type) => Convert.ToString(type, CultureInfo.InvariantCulture);
}

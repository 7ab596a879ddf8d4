using System;
using Engine;

namespace Mobu;

internal static class LoginFields
{
    /// <summary>What the player types right away goes there.</summary>
    public static void SelectFirstEmpty(params InputField[] fields) =>
        Array.Find(fields, field => field.Owner.ActiveInHierarchy && field.Text.Length == 0)?.Select();
}

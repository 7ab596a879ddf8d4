using System;
using Engine;

namespace Mobu;

internal static class LoginFields
{
    /// <summary>What the player types right away goes there.</summary>
    /// <returns>Whether there is one.</returns>
    public static bool SelectFirstEmpty(params InputField[] fields)
    {
        var empty = Array.Find(fields, field => field.Owner.ActiveInHierarchy && field.Text.Length == 0);
        empty?.Select();
        return empty != null;
    }

    /// <summary>Enter leads on to the next field that is empty. Where none follows, it sends the form.</summary>
    public static void FollowEnter(Action send, params InputField[] fields)
    {
        for (var i = 0; i < fields.Length; i++)
        {
            var next = fields[(i + 1)..];
            fields[i].Submitted.Add(_ =>
            {
                if (!SelectFirstEmpty(next))
                {
                    send();
                }
            });
        }
    }
}

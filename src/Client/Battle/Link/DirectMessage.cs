using System;
using System.Text;
using Core;

namespace Mobu;

/// <summary>What one player tells the other during a battle. It travels as Base64 of its JSON.</summary>
public sealed class DirectMessage
{
    public const string ftSticker = "stk";
    public const string ftChat = "chat";

    /// <summary>Its kind.</summary>
    public string ft;

    /// <summary>The words, or the address of a sticker's picture.</summary>
    public string dt;

    /// <summary>Null for what isn't one.</summary>
    public static DirectMessage Read(string sent)
    {
        try
        {
            return Json.TryRead<DirectMessage>(Encoding.UTF8.GetString(Convert.FromBase64String(sent ?? "")));
        }
        catch (FormatException)
        {
            return null;
        }
    }

    public string Write() => Convert.ToBase64String(Encoding.UTF8.GetBytes(Json.Plain.Write(this)));
}

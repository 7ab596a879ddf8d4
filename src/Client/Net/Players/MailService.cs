/*
 * Merges mails from the configuration into the player's mail list and keeps their read flags in a
 * JSON file on this machine. InjectMails turns each valid configured mail into a UserMail whose
 * isRead comes from the flags, while SetReadInjectedMail sets a flag, saves it and updates the
 * list already loaded. Both reach the flags through GetInjectedMails, which reloads them when the
 * state path changes, so Save must come after it.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Letters that the configuration brings. The server doesn't know them, so this machine remembers which were read.</summary>
public static class MailService
{
    private const string FileName = "injected_mails.json";

    /// <summary>Of the player to whom the file belongs.</summary>
    private static (string Path, Dictionary<string, bool> Flags) known = ("", []);

    private static List<Env.InjectMail.MailData> Configured => HttpConstants.Current.injectMail?.mails ?? [];

    /// <returns>Whether one was added.</returns>
    public static bool InjectMails(UserMailsData userMails)
    {
        // Negative ids mark the injected mails in this list, so one whose id is configured no more
        // goes, and mails with other ids stay.
        userMails.RemoveAll(mail => mail.id < 0 && !Configured.Exists(configured => configured?.id == mail.id));
        var valid = Configured.FindAll(mail => mail?.isValid() == true);
        foreach (var mail in valid)
        {
            // Dropping the old copy first keeps one mail per id when this runs again, and the new
            // copy gets a fresh read flag and time left.
            userMails.RemoveAll(old => old.id == mail.id);
            userMails.AddRange([ToUserMail(mail)]);
        }
        return valid.Count > 0;
    }

    public static bool IsReadInjectedMail(long id) => GetInjectedMails().GetValueOrDefault(KeyOf(id));

    public static void SetReadInjectedMail(long mailID)
    {
        if (mailID > 0)
        {
            return;
        }
        GetInjectedMails()[KeyOf(mailID)] = true;
        Save();
        // The list changes and signals only when it holds the mail unread, so marking the same
        // mail twice raises no second event.
        if (GameServerAPI.UserMails?.Find(KeyOf(mailID)) is { isRead: false } mail)
        {
            mail.isRead = true;
            GameServerAPI.DispatchStateChanged(GameServerAPI.UserMails);
        }
    }

    private static UserMail ToUserMail(Env.InjectMail.MailData mail)
    {
        var end = DateTimeExtension.FromUnixTimeS(mail.expiresAt).ToLocalTime();
        return new()
        {
            id = mail.id,
            sender = mail.sender,
            title = mail.title,
            content = mail.content,
            isRead = IsReadInjectedMail(mail.id),
            isClaimed = true,
            expiresAt = mail.expiresAt,
            extraDatasLocal = new()
            {
                ["local_time"] = end.ToString("g", CultureInfo.CurrentCulture),
                ["span"] = ExtensionUtils.GetTimeLeft(mail.expiresAt - Time.UtcNow.ToUnixTimeS()),
            },
        };
    }

    /// <summary>Without the letters that are configured no more.</summary>
    private static Dictionary<string, bool> GetInjectedMails()
    {
        var path = GameServerAPI.GetStatePath(FileName);
        if (known.Path != path)
        {
            known = (path, Read(path));
        }
        // ToList ends the lazy query before the loop starts, so nothing is removed while Keys is
        // still being enumerated. The removal reaches the file with the next Save.
        foreach (var key in known.Flags.Keys.Except(Configured.Select(mail => KeyOf(mail.id))).ToList())
        {
            known.Flags.Remove(key);
        }
        return known.Flags;
    }

    private static Dictionary<string, bool> Read(string path)
    {
        // A missing file or a JSON null gives no flags, and so does an unreadable file, which the
        // next Save then replaces.
        try
        {
            return File.Exists(path) ? Json.Plain.Read<Dictionary<string, bool>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{FileName} can't be read and starts anew: {exception.Message}");
            return [];
        }
    }

    private static void Save()
    {
        try
        {
            if (known.Path.Length > 0)
            {
                AtomicFile.Write(known.Path, Json.Plain.Write(known.Flags));
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{FileName} can't be saved: {exception.Message}");
        }
    }

    /// <summary>
    /// The invariant culture keeps the keys in the file the same whatever the system's language, as
    /// some cultures write the minus sign differently.
    /// </summary>
    private static string KeyOf(long id) => id.ToString(CultureInfo.InvariantCulture);
}

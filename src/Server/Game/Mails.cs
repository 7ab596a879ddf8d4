/*
 * Keeps the player's mailbox: lists it, marks mails as read, deletes them and pays out their
 * rewards. Scheduled mails are put in by Deliver when the player opens the list, while Send adds
 * those tied to an event. Both end in Put, which records a key in ReceivedMails so that nothing is
 * delivered twice.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

internal static class Mails
{
    private sealed record Choice(List<long>? Ids, bool IsRead);

    public static void Map(Routes game)
    {
        game.Get("/users/me/mails", call =>
        {
            Era.Reward(call);
            Deliver(call);
            return call.Page(call.Me.Mails);
        });
        game.Put("/users/me/mails", call =>
        {
            var choice = call.Body<Choice>();
            var mails = Chosen(call, choice);
            mails.ForEach(mail => mail.IsRead = choice.IsRead);
            // A reply that holds mails announces them as new.
            return null;
        });
        game.Delete("/users/me/mails", call =>
        {
            call.Me.Mails.RemoveAll(Chosen(call, call.Body<Choice>()).Contains);
            return null;
        });
        game.Patch("/users/me/mails/rewards", call =>
        {
            // Mails already claimed are dropped without complaint; the request fails only if none
            // remain.
            var mails = Chosen(call, call.Body<Choice>()).Where(mail => !mail.IsClaimed).ToList();
            if (mails.Count == 0)
            {
                throw ApiError.NothingToClaim;
            }
            foreach (var mail in mails)
            {
                mail.IsClaimed = mail.IsRead = true;
                call.Items.Add(mail.Reward.Items);
                foreach (var (pack, quantity) in mail.Reward.PackItems)
                {
                    call.Items.Give(pack, quantity);
                }
            }
            return new { userItems = call.Items.Totals };
        });
    }

    private static List<Mail> Chosen(Call call, Choice choice)
    {
        var mails = call.Me.Mails.Where(mail => mail.ExpiresAt > call.Seconds && choice.Ids?.Contains(mail.ID) == true).ToList();
        // One unknown or expired ID refuses the whole request. Repeated IDs count once, and a
        // missing list fails as well, since a count never equals null.
        return mails.Count == choice.Ids?.Distinct().Count() ? mails : throw ApiError.Missing("mail");
    }

    /// <summary>Puts the mails into the box that are due, and takes out those whose time is over.</summary>
    private static void Deliver(Call call)
    {
        foreach (var row in call.Content.Mails.Where(row => row.Day > 0 && row.Day <= call.Day))
        {
            // A mail for day 3 falls due two whole days after the account was made.
            long firstDay = call.Me.CreatedAt + (long)TimeSpan.FromDays(row.Day - 1).TotalSeconds;
            // The period in the key lets a recurring mail come again in the next period.
            string key = row.Every == Period.Once ? row.Key : $"{row.Key} {Periods.Name(row.Every.Start(call.Now))}";
            // The lifetime runs from the due time, not from the moment of delivery.
            Put(call, row, key, Math.Max(row.Every.Start(call.Now).ToUnixTimeSeconds(), firstDay));
        }
        // Runs last, so a mail that was due too long ago goes in and straight out again, while its
        // key stays.
        call.Me.Mails.RemoveAll(mail => mail.ExpiresAt <= call.Seconds);
    }

    /// <summary>Sends a mail that waits for something that happens. Each comes once.</summary>
    /// <param name="occasion">For a mail that comes on several ones.</param>
    public static void Send(Call call, string key, string? occasion = null, List<MailPack>? packs = null, List<Item>? items = null) =>
        call.Content.Mails.Where(row => row.Key == key).ToList().ForEach(row => Put(call, row, occasion ?? key, call.Seconds, packs, items));

    private static void Put(Call call, MailRow row, string key, long due, List<MailPack>? packs = null, List<Item>? items = null)
    {
        // The key outlives the mail, so one that was deleted or has expired doesn't come back.
        if (!call.Me.ReceivedMails.Add(key))
        {
            return;
        }
        call.Me.Mails.Insert(0, new()
        {
            ID = call.World.NextNumber(),
            Sender = row.Sender,
            Title = row.Title,
            Content = row.Content,
            ExpiresAt = due + (long)TimeSpan.FromDays(row.Days).TotalSeconds,
            Reward = new() { Items = items ?? row.Items, PackItems = packs ?? row.Packs },
        });
    }
}

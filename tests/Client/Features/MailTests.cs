/*
 * Follows letters through the mailbox against a real server: reading, claiming one, claiming all,
 * and letters put in through the client's configuration. Letter builds such a configured letter,
 * and OpenBox brings up the popup once the client is logged in and loaded. The tests click in the
 * views, run frames until the mail or the bag has changed, and then compare with GameServerAPI.
 * Fetching the mails again shows which state outlasts a reload.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class MailTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void A_letter_is_read_once_it_is_open_and_gives_its_gifts_once()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var now = Time.UtcNow.ToUnixTimeS();
        // Set before the box is opened, so the configured letter is among the rows. It began nine
        // seconds ago and has ninety left.
        HttpConstants.Current.injectMail.mails = [Letter(now - 9, now + 90)];
        var box = OpenBox(client);
        var rows = box.mailContent.GetAllBelow<MailView>();
        Assert.Equal(GameServerAPI.UserMails.count, rows.Count);
        var gold = GameServerAPI.UserItems.GetQuantity("gold");

        // Keeps the mail itself and not its row, as its flags are watched through all the steps
        // below.
        var letter = rows.First(row => row.mail.reward.items.Exists(item => item.itemID == "gold")).mail;
        rows.First(row => row.mail == letter).ClickOpen();
        // Opening alone has to mark the letter as read; nothing has been claimed yet.
        Frames.RunUntil(client.Host, () => letter.isRead);
        Assert.True(box.mailDetail.buttonClaim.Owner.Active);
        box.mailDetail.ClickClaim();
        Frames.RunUntil(client.Host, () => letter.isClaimed);
        Assert.False(box.mailDetail.buttonClaim.Owner.Active);
        Assert.Equal(gold + letter.reward.items.Find(item => item.itemID == "gold")!.quantity, GameServerAPI.UserItems.GetQuantity("gold"));

        box.ClickClaimAll();
        Frames.RunUntil(client.Host, () => GameServerAPI.UserMails.Items.All(mail => !mail.claimable));
        // Asks for the list anew, so the flags checked next are those that survive a fetch and not
        // only what the clicks left behind.
        client.Do(FluxActions.GetMails(0, 100));
        Assert.All(GameServerAPI.UserMails.Items, mail => Assert.True(mail is { isRead: true, isClaimed: true }));
    }

    [Fact]
    public void Gifts_that_came_without_an_answer_are_offered_no_more()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var box = OpenBox(client);
        // The server still hands out the gifts, but the client gets no answer to its claim. It has
        // to find out in another way that they have come.
        house.Server.Troubles.LoseAnswers("/mails/rewards");
        try
        {
            box.mailContent.GetAllBelow<MailView>().First(row => row.mail.reward.items.Exists(item => item.itemID == "gold")).ClickOpen();
            box.mailDetail.ClickClaim();
            // Nothing else can be had while the bag is still asked for.
            Frames.RunUntil(client.Host, () => !box.mailDetail.buttonClaim.Owner.Active && BelongingsKeeper.instance.Allows(Belongings.Items));

            // Counted only after the first claim has settled, so a rise can come from claiming all
            // the rest.
            var shards = GameServerAPI.UserItems.GetQuantity("moonshard");
            box.ClickClaimAll();
            Frames.RunUntil(client.Host, () => !box.buttonClaimAll.Interactable && GameServerAPI.UserItems.GetQuantity("moonshard") > shards);
        }
        finally
        {
            // The server is shared with the other tests, whose claims need their answers.
            house.Server.Troubles.Clear();
        }
    }

    [Fact]
    public void Letters_of_the_configuration_come_in_their_time_and_stay_read()
    {
        using var client = new RunningClient(house.Server).LogIn();
        var now = Time.UtcNow.ToUnixTimeS();
        // Only the first letter may show. The second starts in 50 seconds, the third ends at now
        // and so is already over, and the fourth has an empty title. The different end times also
        // keep their ids apart.
        HttpConstants.Current.injectMail.mails = [Letter(now - 9, now + 90), Letter(now + 50, now + 91), Letter(now - 9, now), Letter(now - 9, now + 92, title: "")];
        // Configured letters have negative ids, made from their end: one that expires at now + 90
        // gets -(now + 90).
        long[] Injected() => [.. GameServerAPI.UserMails.Items.Where(mail => mail.id < 0).Select(mail => mail.id)];
        client.Do(FluxActions.GetMails(0, 100));
        Assert.Equal([-(now + 90)], Injected());

        client.Do(FluxActions.ReadMails(Injected()));
        client.Do(FluxActions.GetMails(0, 100));
        // Find takes the id as text. The invariant form keeps the minus sign the same under every
        // culture.
        Assert.True(GameServerAPI.UserMails.Find(FormattableString.Invariant($"{-(now + 90)}")).isRead);
        // With the configuration empty, the next fetch has to drop the letter, although it has
        // been read and its time is not over.
        HttpConstants.Current.injectMail.mails = [];
        client.Do(FluxActions.GetMails(0, 100));
        Assert.Empty(Injected());
    }

    /// <summary>
    /// Both times are Unix seconds, and the end also decides the id.
    /// </summary>
    private static Env.InjectMail.MailData Letter(long start, long end, string title = "Hello") =>
        new() { startAt = start, expiresAt = end, sender = "Wick", title = title, content = "Until {{span}}" };

    /// <summary>
    /// AssetDB has to be set before the view opens. The cast fails if another kind of popup lies on
    /// top once the client has settled.
    /// </summary>
    private static MailBoxView OpenBox(RunningClient client)
    {
        Locator<AssetDB>.Set(new());
        UIManager.Open(UINames.Home.MailBox);
        client.Settle();
        return (MailBoxView)UIManager.GetTopView(LayerType.Popup);
    }
}

/*
 * Shows the mail list or one opened mail, and keeps both in step with GameServerAPI.UserMails.
 * OnBeforeShow fetches the mails and Setup sorts and draws them. Reading and claiming send a
 * request, after which Change edits the local mails and announces the new state. The listener from
 * Created answers such announcements with another Setup while the view is open. A routine started
 * in OnShown removes expired mails and moves the time labels once a second.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player's letters, and the one that is open.</summary>
public class MailBoxView : BaseUIView
{
    private const int PageSize = 100;

    public MailView mailDetail;
    public Button buttonClaimAll;
    public MailView template;
    public SceneObject mailContent;
    public Label mailCountTxt;
    public SceneObject contentNoMail;

    private readonly List<MailView> listView = [];

    /// <summary>
    /// While UserMails is null, a read gives a new empty object, so Items can be used without a
    /// null check.
    /// </summary>
    private static UserMailsData Mails => GameServerAPI.UserMails ?? new();

    public void CloseMailDetail()
    {
        mailDetail.SafeActive(false);
        mailContent.SafeActive(true);
    }

    public async void ClickClaimAll()
    {
        var claimed = Mails.Items.Where(mail => mail.claimable).ToList();
        var done = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.ClaimMails(claimed.Select(mail => mail.id))));
        if (done.IsSucceed)
        {
            GameServerAPI.Dispatch(FluxActions.ReadMails(Mails.Items.Where(mail => !mail.isRead).Select(mail => mail.id)));
            Change(Mails.Items, mail => mail.isRead = mail.isClaimed = true);
        }
    }

    protected override void Created()
    {
        template.SafeActive(false);
        mailDetail.OnClaim.Add(OnClaim);
        GameServerAPI.On<UserMailsData>(this, (_, now) =>
        {
            if (now != null && IsOpen)
            {
                Setup();
            }
        });
    }

    protected override async void OnBeforeShow(object initData)
    {
        CloseMailDetail();
        await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.GetMails(0, PageSize)));
        // The view may have been destroyed while the mails were loading.
        if (!this.IsMissing())
        {
            Setup();
        }
    }

    protected override void OnShown() => Run(CheckExpiredMail());

    /// <summary>
    /// The edit comes before the announcement, so listeners see the finished change, and a whole
    /// batch of mails causes one announcement instead of one for each.
    /// </summary>
    private static void Change(IEnumerable<UserMail> mails, System.Action<UserMail> change)
    {
        foreach (var mail in mails)
        {
            change(mail);
        }
        GameServerAPI.DispatchStateChanged(Mails);
    }

    private void Setup()
    {
        // False sorts before true, so unread mails lead, then claimable ones, then those that
        // expire sooner, then the higher id. An unread mail that expires tomorrow therefore stands
        // above a read one that expires today.
        var mails = Mails.Items
            .OrderBy(mail => mail.isRead)
            .ThenByDescending(mail => mail.claimable)
            .ThenBy(mail => mail.expiresAt)
            .ThenByDescending(mail => mail.id)
            .ToList();
        buttonClaimAll.SafeActive(mails.Count > 0 && HttpConstants.Current.common.enableMailClaimAll);
        buttonClaimAll.SafeInteractable(mails.Exists(mail => mail.claimable));
        contentNoMail.SafeActive(mails.Count == 0);
        mailCountTxt.SafeText(mails.Count);
        Utils.ShowCachedViews(template, mails, listView, (row, mail) =>
        {
            // Rows are reused between calls, so the old listener has to go first; otherwise one
            // click would open the mail several times.
            row.OnOpen.RemoveAll();
            row.OnOpen.Add(OnOpen);
            row.Setup(mail);
        });
        RefreshDetailView();
    }

    private void RefreshDetailView()
    {
        // Until a mail has been opened the detail view has none, so this check also guards the
        // read of mail.Id below.
        if (!mailDetail.Owner.Active)
        {
            return;
        }
        // Looked up again by id, because a reload may have brought new objects. A mail that has
        // left the box closes its detail and brings the list back.
        if (Mails.Find(mailDetail.mail.Id) is { } mail)
        {
            mailDetail.Setup(mail);
        }
        else
        {
            CloseMailDetail();
        }
    }

    private async void OnOpen(MailView row)
    {
        // Held in a local, since a Setup during the wait below may give this row another mail.
        var mail = row.mail;
        mailContent.SafeActive(false);
        mailDetail.SafeActive(true);
        mailDetail.Setup(mail);
        // The same detail view serves all mails, and the previous one may have been left scrolled
        // down.
        mailDetail.tmpContent.GetAbove<ScrollRect>().ToStart();
        if (!mail.isRead)
        {
            await GameServerAPI.DispatchAsync(FluxActions.ReadMails([mail.id]));
            Change([mail], read => read.isRead = true);
        }
    }

    private static void OnClaim(MailView view)
    {
        var mail = view.mail;
        // The callback uses the mail held here, not the view's, which may show another one by the
        // time the answer comes.
        AwaitedRequest.Send(FluxActions.ClaimMails([mail.id]), () => Change([mail], claimed => claimed.isClaimed = true));
    }

    /// <summary>Letters leave the box when their time is over.</summary>
    private IEnumerator CheckExpiredMail()
    {
        while (true)
        {
            var now = Time.UtcNow.ToUnixTimeS();
            // Checked first so that the list is not redrawn every second, but just when something
            // has expired. A mail whose expiresAt equals now already counts as expired.
            if (Mails.Items.Any(mail => mail.expiresAt <= now))
            {
                Mails.RemoveAll(mail => mail.expiresAt <= now);
                GameServerAPI.DispatchStateChanged(Mails);
            }
            // The detail view is appended because it is not in listView. It and unused rows may
            // have no mail yet, which ShowTimeLeft could not handle.
            foreach (var view in listView.Where(view => view.Owner.Active).Append(mailDetail).Where(view => view.mail != null))
            {
                view.ShowTimeLeft();
            }
            yield return new WaitSeconds(1);
        }
    }
}

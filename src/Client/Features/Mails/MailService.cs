namespace Mobu;

/// <summary>Mails that the client puts into the box itself. There are none yet.</summary>
public static partial class MailService
{
    /// <returns>Whether one was added.</returns>
    public static bool InjectMails(UserMailsData userMails) => false;

    public static void SetReadInjectedMail(long mailID)
    {
    }
}

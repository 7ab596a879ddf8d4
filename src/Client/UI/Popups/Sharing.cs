using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

public static partial class Utils
{
    public static void CopyToClipboard(string content) => Clipboard.Text = content ?? "";

    /// <summary>Copies what is shared and says so. The type and the chooser are for systems with a share sheet.</summary>
    public static void Share(string body, string filePath = null, string url = null, string subject = "", string mimeType = "text/plain", bool chooser = true, string completeMessage = "Copied to Clipboard")
    {
        CopyToClipboard(string.Join('\n', new[] { subject, body, url, filePath }.Where(line => !string.IsNullOrEmpty(line))));
        UIManager.ShowMessagePopup(I2L.success, completeMessage);
    }
}

/*
 * Carries the address that ShortcutView emits just before Main.GotoPath opens it.
 */
namespace Mobu;

public class OpenUrlSignal
{
    public string url;
}

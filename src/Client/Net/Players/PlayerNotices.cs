namespace Mobu;

/// <summary>Short notices about what just happened. Nobody shows them yet.</summary>
internal static class PlayerNotices
{
    public static void Tell(string text)
    {
    }
}

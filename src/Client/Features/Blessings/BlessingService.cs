namespace Mobu;

/// <summary>Gifts of the season. Their dialog is still to come.</summary>
public static class BlessingService
{
    public static bool shouldShowButton => false;
}

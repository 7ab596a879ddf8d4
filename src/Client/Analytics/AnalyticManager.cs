namespace Analytic;

/// <summary>Collects what players do. Its service is switched off here, so nothing is gathered.</summary>
public static class AnalyticManager
{
    public static void StartSession()
    {
    }
}

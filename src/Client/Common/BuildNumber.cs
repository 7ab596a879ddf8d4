/// <summary>Grows with every release. The services can ask for a newer one.</summary>
public static class BuildNumber
{
    public const int build = 1474;
}

namespace Mobu;

/// <summary>Lets developers into a game that is under maintenance.</summary>
public static partial class MaintainCheater
{
    public static bool passed;
}

using Engine;

namespace Mobu;

/// <summary>For a routine that must not go on.</summary>
public sealed class Enternity : IWait
{
    public bool KeepWaiting => true;
}

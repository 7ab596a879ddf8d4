namespace Mobu;

/// <summary>How a request proves who sends it.</summary>
public enum Auth
{
    none,
    token,
    signature,
    signatureHmac,
}

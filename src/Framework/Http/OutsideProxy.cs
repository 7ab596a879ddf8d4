using System;
using System.Net;

namespace Mobu;

/// <summary>The proxy that the player's system names, but not for addresses of this machine: a proxy would look for them on its own.</summary>
public sealed class OutsideProxy(IWebProxy system) : IWebProxy
{
    public ICredentials? Credentials
    {
        get => system.Credentials;
        set => system.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : system.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
}

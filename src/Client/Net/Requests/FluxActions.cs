using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Mobu;

/// <summary>What all creators share, and the actions of the store itself.</summary>
public static partial class FluxActions
{
    private static string Account => HttpConstants.Current.accountApi2;

    private static string Game => HttpConstants.Current.tovrenApi;

    /// <summary>Sends nothing and changes nothing.</summary>
    public static FluxAction Nothing() => new((int)Type.Nothing);

    /// <summary>Writes a state to its file.</summary>
    public static FluxAction PersistData(string stateName) => new((int)Type.PersistData) { ["stateName"] = stateName };

    /// <summary>Deletes the file of a state.</summary>
    public static FluxAction RemoveData(string stateName) => new((int)Type.RemoveData) { ["stateName"] = stateName };

    /// <summary>Brings back a state from the text of its file.</summary>
    public static FluxAction RestoreData(string stateName, string text) => new((int)Type.RestoreData) { [stateName] = text };

    /// <summary>A list for an address that has a parameter already: the name stands before each value.</summary>
    public static string EncodeUrlArray<T>(string name, IEnumerable<T> collection) =>
        string.Concat(collection.Where(value => value != null).Select(value => $"&{name}={Escape(value)}"));

    /// <summary>A request with the access token of the login.</summary>
    private static FluxAction Request(Type type, HttpMethod method, string url, object data = null) =>
        new((int)type) { method = method, url = url, data = data, auth = AuthData.Token("") };

    private static FluxAction OpenRequest(Type type, HttpMethod method, string url, object data = null) =>
        new((int)type) { method = method, url = url, data = data };

    private static FluxAction SignedRequest(Type type, HttpMethod method, string url) =>
        new((int)type)
        {
            method = method,
            url = url,
            auth = AuthData.SignatureHmac(HttpConstants.Current.hmacAccessKey, HttpConstants.Current.hmacNotSoSecretKey, GameServerAPI.LoginState.accessToken),
        };

    /// <summary>Nothing that a player or a server wrote can change an address.</summary>
    private static string Escape(object text) => Uri.EscapeDataString(Convert.ToString(text, CultureInfo.InvariantCulture) ?? "");
}

using System.Collections.Generic;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>How a request proves who sends it.</summary>
public sealed class AuthData
{
    public Auth auth;
    public string accessKey;
    public string secretKey;
    public string token;

    public static AuthData None() => new();

    public static AuthData Token(string token) => new() { auth = Auth.token, token = token };

    public static AuthData Signature(string accessKey, string secretKey) =>
        new() { auth = Auth.signature, accessKey = accessKey, secretKey = secretKey };

    public static AuthData SignatureHmac(string accessKey, string secretKey, string token) =>
        new() { auth = Auth.signatureHmac, accessKey = accessKey, secretKey = secretKey, token = token };
}

/// <summary>One call of a service, or one step of the store itself. Its own entries are hints for middlewares and reducers and are never sent.</summary>
public class FluxAction : Dictionary<string, object>
{
    public int actionType;
    public string url;
    public ErrorMessage error;
    public AuthData auth = AuthData.None();
    public HttpMethod method;
    public int timeout = 20;
    public object data;
    public object requestData;
    public FluxAction next;
    public string response;
    public bool showRewards = true;
    public Belongings tells;
    public Belongings changes;
    public Dictionary<string, string> extraHeaders;

    public FluxAction(int type) => actionType = type;

    public FluxAction(int type, Dictionary<string, object> payload)
        : this(type)
    {
        foreach (var entry in payload)
        {
            Add(entry.Key, entry.Value);
        }
    }

    public FluxActions.Type Type => (FluxActions.Type)actionType;

    public bool IsSucceed => error == null;

    public int GetActionType() => actionType;

    /// <summary>The reply as a record, or null when there is none.</summary>
    public T Reply<T>(JsonSerializer rules)
        where T : class => string.IsNullOrEmpty(response) ? null : rules.Read<T>(response);

    /// <summary>The answer holds these as they are on the server.</summary>
    public FluxAction Tells(Belongings belongings)
    {
        tells = belongings;
        return this;
    }

    /// <summary>Afterwards these are perhaps no longer as the player sees them.</summary>
    public FluxAction Changes(Belongings belongings)
    {
        changes = belongings;
        return this;
    }

    public FluxAction Next(FluxAction action)
    {
        next = action;
        return this;
    }
}

using System;
using System.Collections.Generic;
using Core;

namespace Mobu;

/// <summary>How a request proves who sends it. It travels among the request's extras.</summary>
public enum APIAuthenType
{
    None,
    BearerToken,
    Signature,
    HMAC,
}

/// <summary>A middleware that has its say only before a request is made.</summary>
public abstract class APIPreBuildMiddleware : IAPIMiddleware
{
    public abstract void OnRequestPreBuild(APIRequest request);

    public void OnRequestPreSend(APIRequest request)
    {
    }

    public void OnRequestPostSend(APIRequest request)
    {
    }

    public void OnRequestCompleted(APIRequest request)
    {
    }
}

/// <summary>What all requests have in common.</summary>
public sealed class APIGlobalSettingsMiddleware : APIPreBuildMiddleware
{
    private readonly Dictionary<string, string> _headers = [];

    /// <summary>Seconds, for requests without a limit of their own.</summary>
    public int Timeout { get; set; } = 20;

    public void SetHeader(string key, string value) => _headers[key] = value;

    public override void OnRequestPreBuild(APIRequest request)
    {
        foreach (var (name, value) in _headers)
        {
            request.SetHeader(name, value);
        }
        if (request.Timeout == 0)
        {
            request.SetTimeout(Timeout);
        }
    }
}

/// <summary>Gives the access token to the requests that ask for it.</summary>
public sealed class APIAuthMiddleware : APIPreBuildMiddleware
{
    internal const string ExtraKey = "APIAuthenType";

    public Func<string> funcAccessToken;

    public override void OnRequestPreBuild(APIRequest request)
    {
        if (request.TryGetExtra(ExtraKey, out APIAuthenType type) && type == APIAuthenType.BearerToken)
        {
            request.SetHeader("Authorization", "Bearer " + funcAccessToken());
        }
    }
}

public static class AuthMiddleWareExt
{
    public static APIRequest AuthBearer(this APIRequest request) => request.SetExtra(APIAuthMiddleware.ExtraKey, APIAuthenType.BearerToken);
}

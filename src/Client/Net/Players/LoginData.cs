using System;
using System.Buffers.Text;
using System.Collections.Generic;
using System.Text;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>What an access token says about its owner.</summary>
public class TokenPayload
{
    public string id;
    public List<string> roles = [];
    public List<string> scp = [];
    public bool act;

    /// <summary>The player's wallet.</summary>
    public string kavriAddress = "";

    /// <summary>Unix seconds of its end and its beginning.</summary>
    public long exp;
    public long iat;
    public string iss;
    public string sub;

    public bool isGuest => roles.Contains("guest");

    public bool isScholar => roles.Contains("scholar");
}

/// <summary>Who is logged in, and with which tokens.</summary>
public partial class LoginData : ResponseData
{
    public string accessToken;
    public DateTime accessTokenExpiresAt;
    public int accessTokenExpiresIn;
    public string refreshToken;
    public string userID;

    private (string token, TokenPayload content) _payload;

    public TokenPayload payload
    {
        get
        {
            if (_payload.content == null || _payload.token != accessToken)
            {
                _payload = (accessToken, GetPayload(accessToken));
            }
            return _payload.content;
        }
    }

    private static int BeforeRefresh => HttpConstants.Current.refreshToken.beforeRefresh;

    /// <summary>A token that can't be read says nothing.</summary>
    public static TokenPayload GetPayload(string token)
    {
        if (token?.Split('.') is not [_, var claims, ..])
        {
            return new();
        }
        try
        {
            return Json.Shared.Read<TokenPayload>(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(claims))) ?? new();
        }
        catch (Exception exception) when (exception is FormatException or JsonException)
        {
            return new();
        }
    }

    public bool needRefreshToken() => (accessTokenExpiresAt - Time.UtcNow).TotalSeconds <= BeforeRefresh;

    /// <summary>It lasts long enough to begin something; longer without a refresh token.</summary>
    public bool isTokenValid() => payload.exp - Time.UtcNow.ToUnixTimeS() > BeforeRefresh * (string.IsNullOrEmpty(refreshToken) ? 10 : 2);
}

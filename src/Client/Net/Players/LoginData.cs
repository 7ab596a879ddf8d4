using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>What an access token says about its owner.</summary>
public class TokenPayload
{
    public string id;
    public List<string> roles = [];
    public string kavriAddress;
    public long exp;

    public bool isGuest => roles.Contains("guest");
}

/// <summary>Who is logged in, and with which tokens.</summary>
public partial class LoginData : ResponseData
{
    public string accessToken;
    public DateTime accessTokenExpiresAt;
    public long accessTokenExpiresIn;
    public string refreshToken;
    public string userID;

    public TokenPayload payload => throw new NotImplementedException();
}

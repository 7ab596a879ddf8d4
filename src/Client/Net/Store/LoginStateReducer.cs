/*
 * Works out the login state that follows an action. Next returns a new LoginData for the actions
 * that bring one and null for the others, and Reduce turns that null into the state as it was.
 */
using System;
using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu;

/// <summary>The login comes from the account service, from tokens of another program, or from its file.</summary>
public sealed class LoginStateReducer() : BaseReducer(StateName, () => new LoginData())
{
    public static readonly string StateName = NameOf("login");

    public override ResponseData Reduce(ResponseData state, FluxAction action) => Next(action) ?? state;

    private LoginData Next(FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.RegisterByEmail:
            case FluxActions.Type.LoginByEmail:
            case FluxActions.Type.LoginAnonymous:
            case FluxActions.Type.LoginBySocial:
            case FluxActions.Type.AnonymousLinkEmail:
            case FluxActions.Type.LinkSocial:
            case FluxActions.Type.RefreshToken:
            case FluxActions.Type.Verify2FA:
                return action.Reply<LoginData>(Json.Shared);
            case FluxActions.Type.OverrideTokens:
                // Without an access token the action changes nothing; a missing refresh token is
                // accepted and stays null.
                return action.TryGetValue("accessToken", out var token) ? FromTokens($"{token}", action.GetValueOrDefault("refreshToken") as string) : null;
            case FluxActions.Type.RestoreData:
                return Restored<LoginData>(action);
            default:
                return null;
        }
    }

    private static LoginData FromTokens(string accessToken, string refreshToken)
    {
        // Only the tokens are handed over, so the user's id and the end of the login are read from
        // the access token's payload.
        var payload = LoginData.GetPayload(accessToken);
        var end = DateTimeExtension.FromUnixTimeS(payload.exp);
        // The seconds left are negative for a token that is over: one that ended a minute ago
        // gives -60. They are clamped first because casting a double beyond the range of int has
        // no defined result.
        return new()
        {
            accessToken = accessToken,
            refreshToken = refreshToken,
            userID = payload.id,
            accessTokenExpiresAt = end,
            accessTokenExpiresIn = (int)Math.Clamp((end - Time.UtcNow).TotalSeconds, int.MinValue, int.MaxValue),
        };
    }
}

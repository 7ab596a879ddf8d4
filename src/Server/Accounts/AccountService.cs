/*
 * Turns e-mail credentials, mailed codes and guest devices into login sessions. An account holds
 * the address, the password hash and whether it is verified; its PlayerID points to the player,
 * who is created at the first login or is a guest that gets linked. The path runs from Register
 * through Verify to LogIn, and on to VerifySecondFactor where a second code is asked for. Login
 * and linking need ComparePassword to fill call.PasswordHash before their handlers call Check.
 * Accounts are keyed by the trimmed, lower-case address, so Read and Find must normalise alike.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Mail;

namespace Mobu.Server;

/// <summary>Registration and login with an e-mail address.</summary>
internal sealed class AccountService(MailedCodes codes, Captcha captcha)
{
    /// <summary>
    /// Keyed by the token that LogIn hands out as mfaToken. An entry stays through wrong codes and
    /// goes once the right one has come.
    /// </summary>
    private readonly Dictionary<string, Account> halfway = [];

    private sealed record Credentials(string? Email, string? Password);
    private sealed record Answer(string? Email, string? Otp);
    private sealed record SecondFactor(string? PassCode);
    private sealed record Renewal(string? RefreshToken);
    private sealed record Link(string? Name, string? Email, string? Password, string? Service);

    public void Map(Routes account)
    {
        // Read throws on a malformed address or an empty password before a hash is made. Register
        // stores the hash that is left here.
        account.Open.Post("/public/auth/register", Register, call => call.PasswordHash = PasswordHash.Make(Read(call.Body<Credentials>()).Password));
        account.Open.Post("/public/auth/verify-otp", Verify);
        account.Open.Post("/public/auth/resend-verify-register-email", Resend);
        account.Open.Post("/public/auth/login", LogIn, ComparePassword);
        account.Open.Post("/public/users/me/settings/2fa/verify", VerifySecondFactor);
        account.Open.Post("/public/auth/token/refresh", Refresh);
        account.Post("/private/auth/logout", call =>
        {
            call.Server.Sessions.End(call.Session!);
            // BeginGuest finds guests by their device, so clearing it keeps a later guest login
            // there from bringing this player back.
            call.Me.Device = null;
            return null;
        });
        // The name falls back from the player's own to the one given at registration, then to a
        // made-up one, which is only returned here and not stored.
        account.Get("/private/profiles/me", call => new
        {
            userID = call.Me.ID,
            name = call.Me.Name ?? call.World.Accounts.Values.FirstOrDefault(own => own.PlayerID == call.Me.ID)?.Name ?? Newcomer.MakeUpName(),
        });
    }

    public void MapGame(Routes game)
    {
        game.Open.Post("/rpc/users/create-guest", BeginGuest);
        game.Post("/users/me/link-with", LinkGuest, ComparePassword);
    }

    /// <summary>A guest has no password. Whose login got lost on his device, without a logout, is let in again there.</summary>
    private object BeginGuest(Call call)
    {
        captcha.Spend(call);
        string? device = DeviceOf(call);
        // Without the null test, a request with no device header would match a guest whose Device
        // is null, such as one who has logged out.
        var guest = device == null ? null : call.World.Players.Values.FirstOrDefault(player => player.IsGuest && player.Device == device);
        if (guest == null)
        {
            guest = Newcomer.Welcome(call, "guest");
            guest.Device = device;
        }
        return call.Server.Sessions.Begin(guest, call.Now);
    }

    /// <summary>A device gets another name when its preferences are lost. The guest who still has his login there is known by the new one from then on.</summary>
    private static object Refresh(Call call)
    {
        var login = call.Server.Sessions.Refresh(call.Body<Renewal>().RefreshToken ?? "", call.Now);
        if (call.World.Players[login.UserID] is { IsGuest: true } guest)
        {
            guest.Device = DeviceOf(call) ?? guest.Device;
        }
        return login;
    }

    /// <summary>
    /// A missing or empty header gives null. Players carry the hash of the header, never its text,
    /// so comparisons need the hash on both sides.
    /// </summary>
    private static string? DeviceOf(Call call) => call.Header("x-device") is { Length: > 0 } id ? Sessions.Hash(id) : null;

    private object? Register(Call call)
    {
        captcha.Spend(call);
        string email = Read(call.Body<Credentials>()).Email;
        if (call.World.Accounts.TryGetValue(email, out var known) && known.IsVerified)
        {
            // Whose name was refused has logged in already, and tries again with another one.
            throw call.World.Players.GetValueOrDefault(known.PlayerID ?? "")?.Name == null
                ? new ApiError(400011, "ERR_EMAIL_IS_ALREADY_VERIFIED", "This address is verified already.")
                : new ApiError(409002, "ERR_EMAIL_REGISTERED", "There is an account with this address already.");
        }
        string? name = Profiles.FitName(Uri.UnescapeDataString(call.Header("x-name") ?? ""));
        // An account that isn't verified yet is replaced here: registering again takes the new
        // password and name, and the new code displaces the one still waiting.
        call.World.Accounts[email] = new() { Email = email, Password = call.PasswordHash!, Name = name };
        SendCode(email, call);
        return null;
    }

    private object? Verify(Call call)
    {
        var answer = call.Body<Answer>();
        var account = Find(call, answer.Email);
        // Who answers twice, because the first reply got lost, has no other code.
        if (!account.IsVerified)
        {
            codes.Check(account.Email, answer.Otp, call.Now);
            account.IsVerified = true;
        }
        return null;
    }

    private object? Resend(Call call)
    {
        var account = Find(call, call.Body<Answer>().Email);
        if (account.IsVerified)
        {
            throw new ApiError(400011, "ERR_EMAIL_IS_ALREADY_VERIFIED", "This address is verified already.");
        }
        SendCode(account.Email, call);
        return null;
    }

    private object LogIn(Call call)
    {
        captcha.Spend(call);
        var account = Check(call);
        if (SpecialAccountRow.Of(account, call.Content)?.SecondFactor != true)
        {
            return Begin(account, call);
        }

        // The second code waits under this token instead of the address, so it can't displace a
        // verification code. The client gets the token inside the error and returns it as the
        // bearer token.
        string token = Sessions.Secret();
        halfway[token] = account;
        codes.Send(token, account.Email, "Your login code", call.Now);
        throw new ApiError(400025, "ERR_REQUIRE_2FA", "This account asks for a second code.", new { mfaToken = token });
    }

    private object VerifySecondFactor(Call call)
    {
        if (!halfway.TryGetValue(call.BearerToken, out var account))
        {
            throw ApiError.BadToken;
        }
        // The check comes before the removal: a wrong code throws and leaves the entry, so the
        // same token may try again. After five wrong answers the code is void, and only a new
        // login brings another.
        codes.Check(call.BearerToken, call.Body<SecondFactor>().PassCode, call.Now);
        halfway.Remove(call.BearerToken);
        return Begin(account, call);
    }

    /// <summary>Gives the address to the guest who plays now, with all that the guest has.</summary>
    private object LinkGuest(Call call)
    {
        var link = call.Body<Link>();
        var account = Check(call);
        if (link.Service != "email")
        {
            throw ApiError.Invalid("Only an e-mail address can be linked.");
        }
        if (account.PlayerID == call.Me.ID)
        {
            // He hasn't heard that it worked.
            return call.Server.Sessions.Begin(call.Me, call.Now);
        }
        // The caller must still be a guest and the account must have no player yet, since the
        // assignment below would otherwise cut the account off from the player it had.
        if (!call.Me.IsGuest || account.PlayerID != null)
        {
            throw new ApiError(409002, "ERR_EMAIL_REGISTERED", "There is an account with this address already.");
        }
        // This runs before the first change, so an exception from the name check leaves account
        // and player as they were.
        string? name = call.Me.Name == null && !string.IsNullOrWhiteSpace(link.Name) ? Profiles.CheckName(link.Name) : null;
        account.PlayerID = call.Me.ID;
        call.Me.Roles.Remove("guest");
        Mails.Send(call, "account_kept");
        // The name that a guest begins with says that he is one, as "Guest Gofijajo".
        if (call.Me.TimesOfNameChanged == 0)
        {
            // "Guest Gofijajo" becomes "Gofijajo". A name without a space stays whole, and a
            // missing one stays null for the next step to fill.
            call.Me.Name = call.Me.Name?.Split(' ')[^1];
        }
        call.Me.Name ??= name;
        return call.Server.Sessions.Begin(call.Me, call.Now);
    }

    private static void ComparePassword(Call call)
    {
        var (email, password) = Read(call.Body<Credentials>());
        string? kept;
        // Only the lookup holds the lock; the password is compared after its release.
        lock (call.World)
        {
            kept = call.World.Accounts.GetValueOrDefault(email)?.Password;
        }
        // The stored hash itself marks a password that fits. Check compares it with the account
        // again, so a password replaced in between is refused.
        call.PasswordHash = kept != null && PasswordHash.Fits(password, kept) ? kept : null;
    }

    /// <returns>The account whose address and password the request holds.</returns>
    private static Account Check(Call call)
    {
        string email = Read(call.Body<Credentials>()).Email;
        // An unknown address and a wrong password get the same answer. That an address isn't
        // verified is told only after the password has fitted.
        if (!call.World.Accounts.TryGetValue(email, out var account) || account.Password != call.PasswordHash)
        {
            throw new ApiError(400010, "ERR_WRONG_EMAIL_OR_PASSWORD", "The e-mail address or the password is wrong.");
        }
        if (!account.IsVerified)
        {
            throw new ApiError(400014, "ERR_EMAIL_IS_NOT_VERIFIED", "Please verify this address first.");
        }
        return account;
    }

    private static Login Begin(Account account, Call call)
    {
        // This also catches a PlayerID whose player no longer exists. Shape is applied to new
        // players only, so later logins leave them as they are.
        if (account.PlayerID == null || !call.World.Players.TryGetValue(account.PlayerID, out var player))
        {
            player = Newcomer.Welcome(call);
            account.PlayerID = player.ID;
            SpecialAccountRow.Of(account, call.Content)?.Shape(player, call);
        }
        return call.Server.Sessions.Begin(player, call.Now);
    }

    private void SendCode(string email, Call call) => codes.Send(email, email, "Verify your address", call.Now);

    private static Account Find(Call call, string? email) =>
        call.World.Accounts.GetValueOrDefault((email ?? "").Trim().ToLowerInvariant()) ?? throw ApiError.Missing("account");

    private static (string Email, string Password) Read(Credentials given)
    {
        string email = (given.Email ?? "").Trim().ToLowerInvariant();
        if (!MailAddress.TryCreate(email, out _) || string.IsNullOrEmpty(given.Password))
        {
            throw ApiError.Unfit("ERR_EMAIL_OR_PASSWORD_MISSING", "The e-mail address or the password is missing.");
        }
        return (email, given.Password);
    }
}

/*
 * Tests the accounts of the server over HTTP: registering, logging in, guests, linking, tokens and
 * the picture puzzle. A Visitor plays the client: Do is for calls that should succeed, Refused
 * returns the error text, empty if there was none, and Keep takes over a login for later calls.
 * One ServerHouse serves the whole class, so the tests use different addresses and set the clock
 * and the troubles back when they are done.
 */
using System;
using System.Globalization;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Threading.Tasks;
using Xunit;

namespace Mobu.Tests;

public sealed class AccountTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private const string account = "/account/v2", game = "/game/v2";

    /// <summary>
    /// Leaves the address verified but the visitor without a login, so callers that need one log in
    /// and Keep the answer. The code is read right after registering, because the next mail brings
    /// another.
    /// </summary>
    private async Task<Visitor> Registered(string email, string password = "aa")
    {
        var visitor = new Visitor(house.Server);
        await visitor.Do($"POST {account}/public/auth/register", new { email, password });
        await visitor.Do($"POST {account}/public/auth/verify-otp", new { email, otp = house.MailedCode() });
        return visitor;
    }

    /// <summary>
    /// The address is registered with blanks and capitals and verified in its plain form, so both
    /// must lead to one account. Registering again is refused with one error once the address is
    /// verified and with another once a profile exists.
    /// </summary>
    [Fact]
    public async Task An_address_registers_with_a_code_and_logs_in()
    {
        var visitor = new Visitor(house.Server);
        var login = new { email = " Ann@Example.com ", password = "aa" };
        await visitor.Do($"POST {account}/public/auth/register", login);
        Assert.Equal("ERR_EMAIL_IS_NOT_VERIFIED", await visitor.Refused($"POST {account}/public/auth/login", login));
        Assert.Equal("ERR_CODE_WRONG", await visitor.Refused($"POST {account}/public/auth/verify-otp", new { email = "ann@example.com", otp = "x" }));
        string first = house.MailedCode();
        await visitor.Do($"POST {account}/public/auth/resend-verify-register-email", new { email = "ann@example.com" });
        await visitor.Do($"POST {account}/public/auth/verify-otp", new { email = "ann@example.com", otp = house.MailedCode() });
        Assert.NotEqual(first, house.MailedCode());
        Assert.Equal("ERR_EMAIL_IS_ALREADY_VERIFIED", await visitor.Refused($"POST {account}/public/auth/register", login));

        visitor.Keep(await visitor.Do($"POST {account}/public/auth/login", login));
        // Logging in makes no profile: asking for it gives 404 until the POST creates one.
        Assert.Equal(404, (int)(await visitor.Ask($"GET {game}/users/me/profiles?withRanking=true")).Reply["_error"]!);
        Assert.Equal("Ann", (string?)(await visitor.Do($"POST {game}/users/me/profiles?withRanking=true", new { name = "Ann" }))["name"]);
        Assert.Equal("ERR_EMAIL_REGISTERED", await visitor.Refused($"POST {account}/public/auth/register", login));
    }

    /// <summary>
    /// An address beginning with 2fa+ gets an error with an mfaToken instead of a login. The game
    /// refuses this token; it serves to send the mailed code, which brings the full login.
    /// </summary>
    [Fact]
    public async Task Some_addresses_ask_for_a_second_factor()
    {
        var visitor = await Registered("2fa+bo@example.com");
        var (_, reply) = await visitor.Ask($"POST {account}/public/auth/login", new { email = "2fa+bo@example.com", password = "aa" });
        Assert.Equal(400025, (int)reply["_error"]!);
        visitor.Token = (string)reply["_errorDetails"]!["mfaToken"]!;
        Assert.Equal("ERR_INVALID_BEARER_TOKEN", await visitor.Refused($"GET {game}/users/me/teams"));
        Assert.Equal("ERR_CODE_WRONG", await visitor.Refused($"POST {account}/public/users/me/settings/2fa/verify", new { passCode = "000" }));
        visitor.Keep(await visitor.Do($"POST {account}/public/users/me/settings/2fa/verify", new { passCode = house.MailedCode() }));
        await visitor.Do($"GET {game}/users/me/teams");
    }

    /// <summary>
    /// The beginning of the address decides: scholar+ brings a marked profile and exactly one
    /// borrowed kavri, delegated to him, and banned+ a ban that ends in the future. The banned
    /// player can still read his profile.
    /// </summary>
    [Fact]
    public async Task Some_addresses_make_special_players()
    {
        var scholar = await Registered("scholar+di@example.com");
        scholar.Keep(await scholar.Do($"POST {account}/public/auth/login", new { email = "scholar+di@example.com", password = "aa" }));
        Assert.True((bool)(await scholar.Do($"POST {game}/users/me/profiles?withRanking=true", new { name = "Di" }))["isScholar"]!);
        var borrowed = (await scholar.Do($"GET {game}/users/me/fighters?mobuType=kavri"))["_items"]!.Single();
        Assert.Equal(scholar.ID, (string?)borrowed["ownership"]!["delegateeID"]);

        var banned = await Registered("banned+ed@example.com");
        banned.Keep(await banned.Do($"POST {account}/public/auth/login", new { email = "banned+ed@example.com", password = "aa" }));
        var profile = await banned.Do($"POST {game}/users/me/profiles?withRanking=true", new { name = "Ed" });
        Assert.True((long)profile["banUntil"]! > DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        Assert.Equal(profile, await banned.Do($"GET {game}/users/me/profiles?withRanking=true"));
    }

    /// <summary>
    /// Linking puts an address on the guest's account and keeps his ID, so a later login by that
    /// address reaches the same player. Repeating the same link succeeds, while a second address is
    /// refused.
    /// </summary>
    [Fact]
    public async Task A_guest_takes_everything_into_the_linked_account()
    {
        var guest = await Visitor.Guest(house.Server, "Cleo");
        string id = guest.ID;
        await Registered("cleo@example.com");
        await Registered("other@example.com");
        object own = new { name = "Cleo", email = "cleo@example.com", password = "aa", service = "email" };
        guest.Keep(await guest.Do($"POST {game}/users/me/link-with", own));
        // Whose answer was lost tries again.
        guest.Keep(await guest.Do($"POST {game}/users/me/link-with", own));
        Assert.Equal(id, guest.ID);
        Assert.Equal("ERR_EMAIL_REGISTERED", await guest.Refused($"POST {game}/users/me/link-with", new { name = "Cleo", email = "other@example.com", password = "aa", service = "email" }));

        var nameless = new Visitor(house.Server);
        nameless.Keep(await nameless.Do($"POST {game}/rpc/users/create-guest"));
        // The refused name of 49 letters must leave the address free, since the next call links
        // the same one.
        object With(string name) => new { name, email = "other@example.com", password = "aa", service = "email" };
        Assert.Equal("ERR_NAME_LENGTH", await nameless.Refused($"POST {game}/users/me/link-with", With(new('a', 49))));
        await nameless.Do($"POST {game}/users/me/link-with", With("Bea"));

        var second = new Visitor(house.Server);
        second.Keep(await second.Do($"POST {account}/public/auth/login", new { email = "cleo@example.com", password = "aa" }));
        Assert.Equal(id, second.ID);
    }

    /// <summary>
    /// A device leads back to the guest who began or renewed his login on it. Renewing under a new
    /// device name ties that name to him too, and after a logout the device gives a new guest.
    /// </summary>
    [Fact]
    public async Task A_guest_who_lost_his_login_is_let_in_again_on_his_device_until_he_logs_out()
    {
        async Task<Visitor> Play(string device)
        {
            var visitor = new Visitor(house.Server) { Device = device };
            visitor.Keep(await visitor.Do($"POST {game}/rpc/users/create-guest"));
            return visitor;
        }
        var guest = await Play("my laptop");
        Assert.NotEqual(guest.ID, (await Play("another")).ID);
        guest.Device = "my laptop after its preferences were lost";
        await guest.Renew();
        Assert.Equal(guest.ID, (await Play(guest.Device)).ID);
        guest.Device = "my laptop";
        await guest.Renew();
        var again = await Play("my laptop");
        Assert.Equal(guest.ID, again.ID);
        await again.Do($"POST {account}/private/auth/logout");
        Assert.NotEqual(guest.ID, (await Play("my laptop")).ID);
    }

    /// <summary>
    /// Linking cuts the word Guest off the name. An address that registered without a name gets one
    /// made up, a single word with a capital.
    /// </summary>
    [Fact]
    public async Task A_named_account_is_not_called_a_guest()
    {
        var guest = await Visitor.Guest(house.Server, "Guest Gofijajo");
        await Registered("fay@example.com");
        guest.Keep(await guest.Do($"POST {game}/users/me/link-with", new { name = "Guest Gofijajo", email = "fay@example.com", password = "aa", service = "email" }));
        Assert.Equal("Gofijajo", (string?)(await guest.Do($"GET {game}/users/me/profiles?withRanking=true"))["name"]);

        var nameless = await Registered("gus@example.com");
        nameless.Keep(await nameless.Do($"POST {account}/public/auth/login", new { email = "gus@example.com", password = "aa" }));
        Assert.Matches("^[A-Z][a-z]+$", (string?)(await nameless.Do($"GET {account}/private/profiles/me"))["name"]);
    }

    [Fact]
    public async Task Tokens_end_by_refresh_time_and_logout()
    {
        var guest = await Visitor.Guest(house.Server);
        string teams = $"GET {game}/users/me/teams";
        // The refresh token is copied now, since Keep may put another login in its place. It works
        // after the access tokens are forgotten, has expired by 100 days and is invalid after the
        // logout.
        var renewal = new { refreshToken = (string?)guest.Login["refreshToken"] };
        var end = DateTimeOffset.Parse((string)guest.Login["accessTokenExpiresAt"]!, CultureInfo.InvariantCulture);
        Assert.InRange(end - house.Clock.GetUtcNow(), TimeSpan.FromMinutes(59), TimeSpan.FromMinutes(61));

        house.Server.ForgetAccessTokens();
        Assert.Equal("ERR_INVALID_BEARER_TOKEN", await guest.Refused(teams));
        guest.Keep(await guest.Do($"POST {account}/public/auth/token/refresh", renewal));
        await guest.Do(teams);

        // The access token lasts an hour, so two are enough to end it. The clock goes back to zero
        // before the logout, so that the token is in its time again, and for the other tests in
        // this house.
        house.Clock.Ahead = TimeSpan.FromHours(2);
        Assert.Equal("ERR_INVALID_BEARER_TOKEN", await guest.Refused(teams));
        house.Clock.Ahead = TimeSpan.FromDays(100);
        Assert.Equal("ERR_REFRESH_TOKEN_EXPIRED", await guest.Refused($"POST {account}/public/auth/token/refresh", renewal));
        house.Clock.Ahead = TimeSpan.Zero;

        await guest.Do($"POST {account}/private/auth/logout");
        Assert.Equal("ERR_INVALID_BEARER_TOKEN", await guest.Refused(teams));
        Assert.Equal("ERR_REFRESH_TOKEN_INVALID", await guest.Refused($"POST {account}/public/auth/token/refresh", renewal));
    }

    [Fact]
    public async Task The_picture_puzzle_guards_the_login_when_it_is_asked_for()
    {
        // While this is on, a guest is made only with the token of a solved puzzle. An answer 30
        // degrees off is refused, the right one is taken, and the last try shows that a token
        // counts once.
        house.Server.Troubles.AskForCaptcha = true;
        var visitor = new Visitor(house.Server);
        string appKey = "8e41c6a2-5d7b-4093-a1f8-62bc90d3e7a4";
        Assert.Equal("ERR_CAPTCHA_INVALID", await visitor.Refused($"POST {game}/rpc/users/create-guest"));

        async Task<string> Enter(int wrongBy)
        {
            var puzzle = await visitor.Do("POST /gateway/captcha-srv/check", new { app_key = appKey, context = "login" });
            int result = AngleOf(Convert.FromBase64String((string)puzzle["image"]!)) + wrongBy;
            visitor.Captcha = (string?)(await visitor.Do("POST /gateway/captcha-srv/submit", new { app_key = appKey, id = (string?)puzzle["id"], result }))["token"];
            return await visitor.Refused($"POST {game}/rpc/users/create-guest");
        }
        Assert.Equal("ERR_CAPTCHA_INVALID", await Enter(wrongBy: 30));
        Assert.Equal("", await Enter(wrongBy: 0));
        Assert.Equal("ERR_CAPTCHA_INVALID", await visitor.Refused($"POST {game}/rpc/users/create-guest"));
        house.Server.Troubles.Clear();
    }

    /// <summary>Finds by how much the picture must be turned, counter-clockwise, to have its sun at the upper left.</summary>
    private static int AngleOf(byte[] png)
    {
        // The PNG signature has 8 bytes, the IHDR chunk 25, and length and type of the IDAT chunk
        // 8, so the compressed data begins at byte 41. This needs one IDAT chunk that follows IHDR
        // directly.
        const int size = 240, header = 8 + 25 + 8;
        using var zlib = new ZLibStream(new MemoryStream(png, header, png.Length - header), CompressionMode.Decompress);
        // Each row has one filter byte and 240 pixels of four bytes, 961 in all. The bytes are
        // read as pixels unchanged, which holds for rows of filter type 0.
        byte[] rows = new byte[size * (1 + size * 4)];
        zlib.ReadExactly(rows);
        // Single throws unless exactly one of the twelve angles fits.
        return Enumerable.Range(0, 12).Select(step => step * 30).Single(angle =>
        {
            // Turns the upright sun's place (-0.5, 0.55) clockwise by the angle tried, with y
            // upwards and the picture reaching from -1 to 1. For 30 degrees that is about (-0.16,
            // 0.73), so column 101 and row 32.
            var (sin, cos) = Math.SinCos(angle * Math.PI / 180);
            double x = -0.5 * cos + 0.55 * sin, y = 0.5 * sin + 0.55 * cos;
            // Row times 961, plus one for the filter byte, plus four for each column: row 32 and
            // column 101 give byte 31157.
            int at = (int)((1 - y) / 2 * size) * (1 + size * 4) + 1 + (int)((x + 1) / 2 * size) * 4;
            return rows[at] == 0xff && rows[at + 1] == 0xd2;
        });
    }

    [Fact]
    public async Task Nothing_secret_is_kept_readable()
    {
        var guest = await Visitor.Guest(house.Server);
        await Registered("eve@example.com", "a-rather-secret-digest");
        // The restart comes before the reading, so that the file holds what was just registered.
        await house.Restart();
        string world = File.ReadAllText(house.WorldFile);
        Assert.DoesNotContain("a-rather-secret-digest", world);
        Assert.DoesNotContain((string)guest.Login["refreshToken"]!, world);
        string mail = Directory.GetFiles(Path.Combine(Path.GetDirectoryName(house.WorldFile)!, "outbox")).First();
        // Unix file modes are not supported on Windows, so the system is asked first; elsewhere
        // neither the group nor others may read the files.
        Assert.DoesNotContain(new[] { house.WorldFile, mail }, file =>
            !OperatingSystem.IsWindows() && (File.GetUnixFileMode(file) & (UnixFileMode.GroupRead | UnixFileMode.OtherRead)) != 0);
    }
}

/*
 * Hands out turned pictures and trades right answers for tokens that Spend uses up. The check
 * route keeps the angle under a new id, the submit route compares the answer with it, and a
 * handler such as a login calls Spend first. Puzzles and tokens live in memory only.
 */
using System;
using System.Collections.Generic;
using System.Security.Cryptography;

namespace Mobu.Server;

/// <summary>The puzzle before a login: a picture that the player turns upright. A right answer gives a token for one request.</summary>
internal sealed class Captcha(ServerSettings settings, Troubles troubles)
{
    private const int step = 30;

    private readonly Dictionary<string, int> puzzles = [];
    private readonly HashSet<string> tokens = [];

    private sealed record Question(string? App_key, string? Context);
    private sealed record Answer(string? App_key, string? ID, int Result);

    public void Map(Routes gateway)
    {
        gateway.Open.Post("/captcha-srv/check", call =>
        {
            CheckKey(call.Body<Question>().App_key);
            string id = Guid.NewGuid().ToString();
            // Gives 30, 60 and so on up to 330. Zero is left out, as that picture would be upright
            // already.
            puzzles[id] = RandomNumberGenerator.GetInt32(1, 360 / step) * step;
            return new { id, image = Convert.ToBase64String(CaptchaPicture.Draw(puzzles[id])) };
        });
        gateway.Open.Post("/captcha-srv/submit", call =>
        {
            var answer = call.Body<Answer>();
            CheckKey(answer.App_key);
            string token = Sessions.Secret();
            // Remove comes before the comparison, so each puzzle allows one answer, right or
            // wrong. For an angle of 90, results from 76 to 104 pass.
            if (answer.ID != null && puzzles.Remove(answer.ID, out int angle) && Math.Abs(answer.Result - angle) < step / 2)
            {
                tokens.Add(token);
            }
            // A wrong answer shows only when its token is used.
            return new { token };
        });
    }

    public void Spend(Call call)
    {
        // The token is removed as it is tested, so it can't serve twice. While no captcha is asked
        // for, it isn't touched.
        if (troubles.AskForCaptcha && !tokens.Remove(call.Header("x-captcha")))
        {
            throw new ApiError(400015, "ERR_CAPTCHA_INVALID", "The picture was not upright. Please try again.");
        }
    }

    private void CheckKey(string? key)
    {
        if (key == null || !settings.CaptchaKeys.Contains(key))
        {
            throw ApiError.Invalid("Unknown app_key");
        }
    }
}

using System;
using System.Collections.Generic;
using System.Globalization;
using System.Security.Cryptography;

namespace Mobu.Server;

/// <summary>One-time codes of six digits that wait for their answer. After some wrong answers a code is void.</summary>
internal sealed class MailedCodes(Outbox outbox)
{
    private const int tries = 5;
    private static readonly TimeSpan life = TimeSpan.FromMinutes(10);

    private readonly Dictionary<string, (string Code, DateTimeOffset Until, int Tries)> waiting = [];

    /// <param name="key">What the answer will name: the address, or the token that stands for it.</param>
    public void Send(string key, string address, string subject, DateTimeOffset now)
    {
        string code = RandomNumberGenerator.GetInt32(1_000_000).ToString("000000", CultureInfo.InvariantCulture);
        waiting[key] = (code, now + life, tries);
        outbox.Send(address, subject, $"Your code is {code}. It is good for {life.TotalMinutes} minutes.");
    }

    public void Check(string key, string? answer, DateTimeOffset now)
    {
        if (!waiting.TryGetValue(key, out var sent) || sent.Until <= now || sent.Tries == 0)
        {
            throw new ApiError(400013, "ERR_CODE_EXPIRED", "This code has expired. Please ask for a new one.");
        }
        if (answer?.Trim() != sent.Code)
        {
            waiting[key] = sent with { Tries = sent.Tries - 1 };
            throw new ApiError(400012, "ERR_CODE_WRONG", "This code is wrong.");
        }
        waiting.Remove(key);
    }
}

/*
 * Checks the text helpers: password messages, ages in words, small conversions, query formatting
 * and digests. Tests that need translated texts install a Speech holding just their keys, so an
 * expected message shows which keys were looked up and in what order.
 */
using System.Text;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class TextTests
{
    /// <summary>
    /// Seven characters are too few and eight suffice. A blank does not count as a special
    /// character but "~" does, and small letters alone fail the letter rule.
    /// </summary>
    [Theory]
    [InlineData("", "length number letter special")]
    [InlineData("Abcde1!", "length")]
    [InlineData("Abcdefg1", "special")]
    [InlineData("Abcdefg1 ", "special")]
    [InlineData("abcdefg1!", "letter")]
    [InlineData("Abcdefg1~", "")]
    public void A_new_password_is_told_all_its_faults(string password, string faults)
    {
        const string Prefix = "notice_reject_password";
        using var speech = new Speech(
            (Prefix, "heading"), ("notice_reject_invalid_email", "address"), (Prefix + "_length", "length"), (Prefix + "_number", "number"),
            (Prefix + "_letter", "letter"), (Prefix + "_special_character", "special"));
        var isValid = Utils.Validate_EmailAndPassword("a@b.c", password, out var isValidEmail, out var isValidPassword, out var message);
        Assert.Equal((faults == "", true, faults == ""), (isValid, isValidEmail, isValidPassword));
        // The heading comes first and the faults follow on lines of their own, in a fixed order.
        Assert.Equal(faults == "" ? "" : "heading " + faults, message.Replace('\n', ' '));
        // "a b" is no address, so the login check fails whatever the password is, and the address
        // message leads.
        Assert.False(Utils.Validate_EmailAndPassword_ForLogin("a b", password, out _, out _, out message));
        Assert.StartsWith("address", message);
    }

    /// <summary>
    /// Units are cut, not rounded: 172799 seconds are one short of two days and still read as one
    /// day. Negative ages read as one second.
    /// </summary>
    [Theory]
    [InlineData(172800, "2 days")]
    [InlineData(172799, "day")]
    [InlineData(7200, "2 hours")]
    [InlineData(7199, "hour")]
    [InlineData(119, "minute")]
    [InlineData(59, "59 seconds")]
    [InlineData(-5, "second")]
    public void Ages_are_told_in_words(long seconds, string expected)
    {
        using var speech = new Speech(
            ("number_days_ago", "{number} days"), ("one_day_ago", "day"), ("number_hours_ago", "{number} hours"), ("one_hour_ago", "hour"),
            ("one_minute_ago", "minute"), ("number_seconds_ago", "{number} seconds"), ("one_second_ago", "second"));
        Assert.Equal(expected, ExtensionUtils.GetLocalizedTimeAgo(seconds));
    }

    [Fact]
    public void Small_changes_of_texts()
    {
        // Only the first dot counts as the decimal point, so "1.2.3" becomes 1.23; text that is no
        // number gives the fallback.
        Assert.Equal((1.23f, 2f, 7f), ("1.2.3".VersionToFloat(), " 2 ".VersionToFloat(), "abc".VersionToFloat(7)));
        Assert.Equal(("Abc", "aBC", null), ("abc".Capitalize(), "ABC".CamelCase(), "".Capitalize()));
        // The limit applies to the kept text, and the dots come on top: limit 9 gives 12
        // characters.
        Assert.Equal(("123456789...", "1234567890"), ("1234567890".TrimIfLongerThanMaxLength(9), "1234567890".TrimIfLongerThanMaxLength(10)));
        Assert.Equal("Grüße", "Grüße".ToBase64().FromBase64());
        // The unfinished "<size=3" has no closing bracket and is left alone.
        Assert.Equal("ab <size=3", "<b>a</b><b>b</b> <size=3".RemoveRichTextTag("b", isStart: true).RemoveRichTextDynamicTag("size"));
        Assert.Equal("a <i>b</i>", "<color=#fff>a</color> <i>b</i>".RemoveRichTextDynamicTag("color"));
        // Unlike FormatNumber, this grouping handles negative numbers. Roman numerals end before
        // 11, which gives an empty text.
        Assert.Equal(("-1.234.567", "III", "", "Big Bad Wolf"), ((-1234567L).ToSeprateNumber("."), 3.ToRoman(), 11.ToRoman(), "big BAD wolf".ToTitleCase()));
        Assert.Equal((true, false), ("kavri_12_a-b".IsBlockchainMobuId(), "kavri_12".IsMobuId()));
        // The name is random, so only its shape is checked: four pairs of a non-vowel and a vowel.
        Assert.Matches("^([^aeiou][aeiou]){4}$", NameGenerator.Get());
        Assert.Equal((new Color(1, 0, 0), Color.Clear, Color.Clear), ("#F00".HexToColor(), "nonsense".HexToColor(), Utils.ColorFromHex(null)));
    }

    [Fact]
    public void A_value_in_a_query_stays_a_value()
    {
        // The quote inside the value is escaped, and the "{1}" it contains is not taken for a
        // placeholder. Braces of the query itself and "{7}", which has no argument, stay as they
        // are.
        Assert.Equal("""{ user(id: "a\"b{1}", n: 5) { id } {7} }""", """{ user(id: "{0}", n: {1}) { id } {7} }""".FormatGraphQL("a\"b{1}", 5));
        Assert.Equal("{ ids 1 2 }", "{ ids {0} {1} }".FormatV2([1, 2]));
    }

    [Fact]
    public void Digests()
    {
        // The salt is appended to the text, so this is the well-known SHA-256 digest of "abc".
        Assert.Equal("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad", "a".sha256WithSalt("bc"));
        // An empty salt yields null, not a digest without salt.
        Assert.Null("a".sha256WithSalt(""));
        Assert.True(Encoding.ASCII.GetBytes("abc").CheckMD5("900150983CD24FB0D6963F7D28E17F72"));
    }
}

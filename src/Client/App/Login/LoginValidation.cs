/*
 * Checks addresses and passwords on the player's side and gathers a message for each broken rule.
 * The single checks hand pairs of message and outcome to Check, which adds the messages of the
 * broken ones. The combined checks share Validate and differ in the password rules and the heading
 * that they pass to it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Mail;

namespace Mobu;

/// <summary>What the log-in and sign-up screens refuse before they ask the service.</summary>
public static partial class Utils
{
    /// <summary>
    /// Both bounds are allowed: 8 and 64 letters pass, 7 and 65 do not.
    /// </summary>
    private const int ShortestPassword = 8;
    private const int LongestPassword = 64;

    private static string InvalidEmail => I2L.notice_reject_invalid_email;

    private static string WrongLength => I2L.notice_reject_password_length;

    /// <summary>Adds a message to the list for each fault; true when the list is empty then.</summary>
    public static bool Validate_Email(string email, List<string> errorMessages) =>
        Check(errorMessages, (InvalidEmail, !string.IsNullOrWhiteSpace(email) && MailAddress.TryCreate(email, out _)));

    /// <summary>
    /// Only a blank password is refused here, though with the message about length. The stricter
    /// rules of Validate_Password do not hold up a login.
    /// </summary>
    public static bool Validate_Password_ForLogin(string password, List<string> errorMessages) =>
        Check(errorMessages, (WrongLength, !string.IsNullOrWhiteSpace(password)));

    public static bool Validate_Password(string password, List<string> errorMessages)
    {
        // Any would throw on null. As an empty text, it simply breaks all four rules.
        password ??= "";
        // Every rule is tested, so all faults show at once: "abcdefgh" is long enough but brings
        // the messages for number, letter and special character. A space does not count as
        // special.
        return Check(
            errorMessages,
            (WrongLength, !string.IsNullOrWhiteSpace(password) && password.Length is >= ShortestPassword and <= LongestPassword),
            (I2L.notice_reject_password_number, password.Any(char.IsDigit)),
            (I2L.notice_reject_password_letter, password.Any(char.IsAsciiLetterLower) && password.Any(char.IsAsciiLetterUpper)),
            (I2L.notice_reject_password_special_character, password.Any(letter => char.IsAscii(letter) && (char.IsPunctuation(letter) || char.IsSymbol(letter)))));
    }

    public static bool Validate_EmailAndPassword_ForLogin(string email, string password, out bool isValidEmail, out bool isValidPassword, out string errorMessage) =>
        Validate(email, password, Validate_Password_ForLogin, [], out isValidEmail, out isValidPassword, out errorMessage);

    public static bool Validate_EmailAndPassword(string email, string password, out bool isValidEmail, out bool isValidPassword, out string errorMessage) =>
        Validate(email, password, Validate_Password, [I2L.notice_reject_password], out isValidEmail, out isValidPassword, out errorMessage);

    private static bool Validate(string email, string password, Func<string, List<string>, bool> checkPassword, string[] heading, out bool isValidEmail, out bool isValidPassword, out string errorMessage)
    {
        // Two lists, because Check judges by the whole list: in a shared one, a bad address would
        // make a good password count as invalid too.
        List<string> emailFaults = [], passwordFaults = [];
        isValidEmail = Validate_Email(email, emailFaults);
        isValidPassword = checkPassword(password, passwordFaults);
        var isValid = isValidEmail && isValidPassword;
        errorMessage = isValid ? "" : string.Join('\n', [.. heading, .. emailFaults, .. passwordFaults]);
        return isValid;
    }

    private static bool Check(List<string> errorMessages, params (string Message, bool IsKept)[] rules)
    {
        errorMessages.AddRange(rules.Where(rule => !rule.IsKept).Select(rule => rule.Message));
        return errorMessages.Count == 0;
    }
}

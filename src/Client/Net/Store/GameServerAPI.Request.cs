/*
 * Turns url, method, body and credentials into a web request, runs it as a routine on the
 * singleton instance and gives the caller either an error or the reply's text. Request owns the
 * course of one call: CreateRequest builds it, SendWebRequest waits for it and has the body
 * checked by ReplyEnvelope, and OnResponse decides whether that was the end. A refusal that
 * matches the refresh settings leads to one repeat, after TokenRefresher or another caller has
 * brought a new token.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;
using Core;

namespace Mobu;

/// <summary>Sends a request, and once more with a new access token when the old one was refused.</summary>
public sealed partial class GameServerAPI
{
    private const int DefaultTimeout = 20;
    private const int FirstError = 400;

    /// <summary>Calls back exactly once: with an error, or with the text of the reply.</summary>
    public static void Request(string url, HttpMethod method, object data, AuthData auth, Action<ErrorMessage, string> callback, int timeout = DefaultTimeout, Dictionary<string, string> extraHeaders = null)
    {
        // These two outlive a single send: isResent limits the repeats to one, and sentToken holds
        // the login's token at the time of the latest send.
        var isResent = false;
        string sentToken = null;
        Send();

        void Send()
        {
            sentToken = LoginState?.accessToken;
            WebRequest request;
            try
            {
                // Built anew for the repeat too, so a signed request gets a fresh date and
                // signature.
                request = CreateRequest(url, method, data, auth, timeout, extraHeaders, isResent);
            }
            catch (Exception exception)
            {
                Logger.Exception(exception);
                // Nothing was sent, so this error goes straight to the caller and can't start a
                // token refresh.
                callback(ErrorMessage.ClientErrorMessage(ClientErrorCode.RequestFailed, exception.Message), null);
                return;
            }
            instance.Run(SendWebRequest(request, OnResponse));
        }

        void OnResponse(ErrorMessage error, string text)
        {
            // A server that refuses the new token as well would otherwise be asked for ever.
            if (isResent || !IsTokenRefused(error, auth))
            {
                callback(error, text);
                return;
            }
            // Somebody who was refused just before may have got a new token already.
            if (LoginState?.accessToken is { Length: > 0 } token && token != sentToken)
            {
                // Sent with token A, refused, and the login holds B by now: the repeat goes out at
                // once, without another refresh.
                Resend(true);
            }
            else
            {
                TokenRefresher.RefreshToken(Resend);
            }

            void Resend(bool isRefreshed)
            {
                if (isRefreshed)
                {
                    isResent = true;
                    Send();
                }
                else
                {
                    // After a failed refresh the caller hears the first refusal, not the error of
                    // the refresh.
                    callback(error, text);
                }
            }
        }
    }

    public static void GetAPI(string url, AuthData auth, Action<ErrorMessage, string> callback, int timeout = DefaultTimeout) =>
        Request(url, HttpMethod.Get, null, auth, callback, timeout);

    public static void PostAPI(string url, object data, AuthData auth, Action<ErrorMessage, string> callback, int timeout = DefaultTimeout) =>
        Request(url, HttpMethod.Post, data, auth, callback, timeout);

    public static void FetchAction(FluxAction action, Action<ErrorMessage, string> callback) =>
        Request(action.url, action.method, action.data, action.auth, callback, action.timeout, action.extraHeaders);

    public static IEnumerator SendWebRequest(WebRequest request, Action<ErrorMessage, string> onComplete)
    {
        // The request is disposed when this block ends, so its code, url and error have to be read
        // inside it.
        using (request)
        {
            yield return request.Send();
            // A body of just "null" counts as empty, which TryRead accepts as a reply without an
            // envelope.
            var text = request.text.AsSpan().Trim() is "" or "null" ? "" : request.text;
            var isJson = ReplyEnvelope.TryRead(text, out var envelope);
            var error = isJson ? ErrorOf(request, envelope) : ErrorMessage.ServerErrorMessage(request.responseCode, "Invalid JSON format");
            CallQueue.Guard(() => onComplete(error, error == null ? text : null));
            // Goes by the status alone: a 200 whose envelope holds an error message reaches the
            // callback as an error, but raises no signal.
            if (isJson && request.responseCode >= FirstError)
            {
                SignalHub.Emit(new RequestErrorSignal { requestUrl = request.url, errorCode = request.responseCode, errorMessage = request.error });
            }
        }
    }

    private static ErrorMessage ErrorOf(WebRequest request, ReplyEnvelope envelope)
    {
        // The envelope's message goes before that of the transport. Below 400 only a message makes
        // an error: status 200 with error 5 and an empty message still counts as success, while
        // status 500 is an error even without any message.
        var message = envelope?.errorMessage ?? request.error;
        return request.responseCode < FirstError && string.IsNullOrEmpty(message)
            ? null
            : ErrorMessage.ServerErrorMessage(envelope?.error ?? request.responseCode, message, envelope?.errorStatus ?? "", envelope?.errorDetail ?? (object)"");
    }

    private static bool IsTokenRefused(ErrorMessage error, AuthData auth)
    {
        // The kind of credentials must be listed, and then one match of code, status or message is
        // enough. A request without credentials never leads to a refresh.
        var config = HttpConstants.Current.refreshToken;
        return error != null
            && auth != null
            && config.auths.Contains(auth.auth)
            && (config.errorCodes.Exists(code => code == error.errorCode)
                || config.errorStatuses.Contains(error.errorStatus)
                || config.errorMessages.Contains(error.errorMessage));
    }

    private static WebRequest CreateRequest(string url, HttpMethod method, object data, AuthData auth, int timeout, Dictionary<string, string> extraHeaders, bool withNewToken)
    {
        var request = new WebRequest(url, method.ToString().ToUpperInvariant()) { timeout = timeout };
        request.SetRequestHeader("Content-Type", "application/json");
        request.SetRequestHeader("x-tovrens-version", GlobalFlags.BuildVersion);
        foreach (var (name, value) in extraHeaders ?? [])
        {
            request.SetRequestHeader(name, value);
        }
        if (data != null)
        {
            request.uploadData = Encoding.UTF8.GetBytes(Json.Shared.Write(data));
        }
        // Without credentials, or with a kind not named here, no authorization header is added.
        switch (auth?.auth)
        {
            case Auth.token:
                AddAccessToken(request, auth.token);
                break;
            case Auth.signature:
                AddSignature(request, auth.accessKey, auth.secretKey);
                break;
            case Auth.signatureHmac:
                // On the repeat auth.token may still be the refused one, so the token is taken
                // from the login.
                AddSignatureHmac(request, auth.accessKey, auth.secretKey, withNewToken ? LoginState.accessToken : auth.token);
                break;
        }
        return request;
    }
}

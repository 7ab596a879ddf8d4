/*
 * Turns endpoint functions into HTTP endpoints with JSON replies. Get, Post and the others
 * register a path below the prefix, and a request then runs through Answer: read the body, build a
 * Call, prepare, lock the world, admit the caller, run the endpoint, write the reply. Endpoints
 * thus run one at a time and may change the world, but a slow one holds up the rest. They report
 * errors by throwing, and Answer turns these into status and body.
 */
using System;
using System.IO;
using System.Text;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;

namespace Mobu.Server;

internal enum Access
{
    Open,
    Bearer,
    /// <summary>A token, and the request signed with the client's key.</summary>
    Signed,
}

/// <summary>Adds endpoints below one service's address. An endpoint returns its reply; none stands for "done".</summary>
internal sealed class Routes(IEndpointRouteBuilder builder, ServerContext server, string prefix, Access access = Access.Bearer)
{
    public Routes Open => new(builder, server, prefix, Access.Open);
    public Routes Signed => new(builder, server, prefix, Access.Signed);

    public void Get(string path, Func<Call, object?> answer) => Add(HttpMethods.Get, path, answer);

    /// <param name="prepare">What takes long and needs no lock: the world is locked only afterwards.</param>
    public void Post(string path, Func<Call, object?> answer, Action<Call>? prepare = null) => Add(HttpMethods.Post, path, answer, prepare);

    public void Put(string path, Func<Call, object?> answer) => Add(HttpMethods.Put, path, answer);
    public void Patch(string path, Func<Call, object?> answer) => Add(HttpMethods.Patch, path, answer);
    public void Delete(string path, Func<Call, object?> answer) => Add(HttpMethods.Delete, path, answer);

    /// <summary>Answers what no other endpoint does.</summary>
    public void Fallback(Func<Call, object?> answer) => builder.MapFallback(http => Answer(http, answer));

    private void Add(string method, string path, Func<Call, object?> answer, Action<Call>? prepare = null) =>
        builder.MapMethods(prefix + path, [method], http => Answer(http, answer, prepare));

    private async Task Answer(HttpContext http, Func<Call, object?> answer, Action<Call>? prepare = null)
    {
        using var reader = new StreamReader(http.Request.Body, Encoding.UTF8);
        // Read before the lock, since C# allows no await inside one.
        string body = await reader.ReadToEndAsync(http.RequestAborted);

        string reply;
        try
        {
            var call = new Call(server, http, body);
            prepare?.Invoke(call);
            lock (server.World)
            {
                call.Admit(access);
                // Written while the lock is held: a lazy sequence, as Whole may contain, reads the
                // world only when it is serialised. A null answer becomes {}.
                reply = Json.Write(answer(call) ?? new object());
                // Skipped for GET, so a change made there would not ask for a save by itself. An
                // endpoint that throws doesn't get here either.
                if (!HttpMethods.IsGet(http.Request.Method))
                {
                    server.Store.SaveSoon();
                }
            }
        }
        catch (Exception exception)
        {
            // Overflow counts as a bad body, as a number too big for its type can raise it. What
            // isn't listed becomes a 500 without details; those go to the log.
            var error = exception switch
            {
                ApiError refusal => refusal,
                JsonException or OverflowException => ApiError.Invalid("The request's body can't be read."),
                _ => new ApiError(500, "ERR_INTERNAL", "Something went wrong on the server."),
            };
            if (error.HttpStatus == StatusCodes.Status500InternalServerError)
            {
                server.Log.LogError(exception, "{Method} {Path} failed", http.Request.Method, http.Request.Path);
            }
            http.Response.StatusCode = error.HttpStatus;
            reply = Json.Write(error.Body);
        }
        http.Response.ContentType = "application/json; charset=utf-8";
        await http.Response.WriteAsync(reply, http.RequestAborted);
    }
}

/*
 * Names the HTTP verbs; CreateRequest sends them in upper case, Get as "GET".
 */
namespace Mobu;

public enum HttpMethod
{
    Get,
    Post,
    Put,
    Patch,
    Delete,
}

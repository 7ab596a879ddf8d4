/*
 * Builds the requests of one HTTP service and lets the added middlewares act on them. The verb
 * methods go through Create, which joins the address, calls the overridable CreateRawRequest and
 * then sets the method. The four callbacks read the middleware list when they fire, so a
 * middleware added after a request was made still takes part in its later moments.
 */
using System.Collections.Generic;
using System.Linq;

namespace Core;

/// <summary>Has its say at four moments of every request of a service.</summary>
public interface IAPIMiddleware
{
    void OnRequestPreBuild(APIRequest request);

    void OnRequestPreSend(APIRequest request);

    void OnRequestPostSend(APIRequest request);

    void OnRequestCompleted(APIRequest request);
}

/// <summary>Makes the requests of one HTTP service.</summary>
public class APIService(string domain)
{
    private readonly string _domain = domain.Trim('/');
    private readonly List<IAPIMiddleware> _middlewares = [];

    /// <summary>They have their say in this order.</summary>
    public void AddMiddleware(IAPIMiddleware middleWare) => _middlewares.Add(middleWare);

    /// <summary>
    /// Compares the exact type: a middleware derived from T is not found. The first added wins, and
    /// null means there is none.
    /// </summary>
    public T? GetMiddleWare<T>()
        where T : class, IAPIMiddleware => _middlewares.FirstOrDefault(middleware => middleware.GetType() == typeof(T)) as T;

    public APIRequest Get(string tag, string relativePath) => Create(tag, relativePath, RequestMethod.Get);

    public APIRequest Post(string tag, string relativePath) => Create(tag, relativePath, RequestMethod.Post);

    public APIRequest Put(string tag, string relativePath) => Create(tag, relativePath, RequestMethod.Put);

    public APIRequest Head(string tag, string relativePath) => Create(tag, relativePath, RequestMethod.Head);

    public APIRequest Patch(string tag, string relativePath) => Create(tag, relativePath, RequestMethod.Patch);

    /// <summary>
    /// Takes the url as it is, without the domain. An override changes the requests of the verb
    /// methods too.
    /// </summary>
    public virtual APIRequest CreateRawRequest(string tag, string url) => new(url)
    {
        Tag = tag,
        OnPreBuild = request => _middlewares.ForEach(middleware => middleware.OnRequestPreBuild(request)),
        onPreSend = request => _middlewares.ForEach(middleware => middleware.OnRequestPreSend(request)),
        onPostSend = request => _middlewares.ForEach(middleware => middleware.OnRequestPostSend(request)),
        onCompleted = request => _middlewares.ForEach(middleware => middleware.OnRequestCompleted(request)),
    };

    /// <summary>
    /// Trims slashes at both ends, so "api/" and "/v1/user/" give "api/v1/user", with no slash at
    /// the end.
    /// </summary>
    private APIRequest Create(string tag, string relativePath, RequestMethod method) =>
        CreateRawRequest(tag, $"{_domain}/{relativePath.Trim('/')}").SetMethod(method);
}

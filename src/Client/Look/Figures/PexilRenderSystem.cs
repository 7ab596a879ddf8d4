using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>Draws one kind of figure into a slot.</summary>
public interface IPexilRenderHandler
{
    bool CanHandle(PexilRenderer renderer);

    Task Prepare(PexilRenderer renderer);

    void Render(PexilRenderer renderer);

    void Cleanup(PexilRenderer renderer);
}

/// <summary>Knows who can draw which kind of figure. Several may draw into one slot.</summary>
public class PexilRenderSystem
{
    private readonly List<IPexilRenderHandler> _handlers = [];

    public void AddHandler(IPexilRenderHandler handler) => _handlers.Add(handler);

    public T GetHandler<T>()
        where T : class, IPexilRenderHandler => _handlers.Find(handler => handler.GetType() == typeof(T)) as T;

    /// <returns>False when nobody can draw what the slot should show.</returns>
    public async Task<bool> Prepare(PexilRenderer renderer)
    {
        var tasks = _handlers.Where(handler => handler.CanHandle(renderer)).Select(handler => handler.Prepare(renderer)).ToList();
        await Task.WhenAll(tasks);
        return tasks.Count > 0;
    }

    public void Render(PexilRenderer renderer)
    {
        foreach (var handler in _handlers.Where(handler => handler.CanHandle(renderer)).ToList())
        {
            handler.Render(renderer);
        }
    }

    public void Cleanup(PexilRenderer renderer) => _handlers.ForEach(handler => handler.Cleanup(renderer));
}

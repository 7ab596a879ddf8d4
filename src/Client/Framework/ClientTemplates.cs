using Core;
using Engine;

namespace Mobu;

/// <summary>What the client's templates may use beyond the engine's own widgets.</summary>
public static class ClientTemplates
{
    /// <summary>Before the first template is read.</summary>
    public static void Register()
    {
        TemplateClasses.Add(typeof(ClientTemplates).Assembly);
        ListWidget.Register();
        Templates.RegisterAttribute("term", (it, key) => it.Add<GPH_Localized>().SetKey(key));
    }
}

using System;
using System.IO;
using Core;
using Engine;
using Mobu.Look;

namespace Mobu;

/// <summary>What the game adds to the engine and the framework: widgets for templates, and the classes that content can name.</summary>
public static class ClientTemplates
{
    /// <summary>The pictures that come with the game but are no files, such as those of the cards.</summary>
    private static readonly Lazy<AssetDB> _assets = new(() =>
    {
        var assets = new AssetDB();
        assets.Add(ContentAssets.MakeMap(), remote: false);
        return assets;
    });

    /// <summary>Elements over which the pointer is a hand.</summary>
    private static readonly string[] _pressed = ["Button", "Switch", "Tick", "Choice", "Tab", "Chip", "Dropdown"];

    /// <summary>Before the first template is read.</summary>
    public static void Register()
    {
        TemplateClasses.Add(typeof(Job).Assembly);
        TemplateClasses.Add(typeof(ClientTemplates).Assembly);
        JsonTypeBinder.Allow(typeof(IAppCondition));
        ServiceListeners.Listen();
        L10NSystem.Changing = static language =>
        {
            DecimalSeparator.OnBeforeLanguageChanged(language);
            ShownNumbers.WriteAgain();
        };
        TemplateValues.Register(address => StoredFigures.Load(address) ?? throw new FormatException($"There is no figure \"{address}\"."));
        ListWidget.Register();
        TemplateValues.Register(FindSprite);
        TemplateValues.Register(static path => Content.ReadBytes(path + ".csv") is { } sheet ? new TextAsset(Path.GetFileName(path), sheet) : throw new FormatException($"There is no sheet \"{path}\"."));
        foreach (var element in _pressed)
        {
            Templates.Extend(element, static (it, _) => it.GetOrAdd<CursorSource>());
        }
        Templates.RegisterAttribute("term", (it, key) => it.Add<GPH_Localized>().SetKey(key));
    }

    private static Sprite FindSprite(string address) =>
        Pictures.Find(address)
        ?? (_assets.Value.IsLoaded(address) ? _assets.Value.Get<Sprite>(address) : null)
        ?? throw new FormatException($"there is no picture \"{address}\".");
}

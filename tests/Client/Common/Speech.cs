/*
 * Swaps the game's text system for one that holds only the given texts. The constructor installs
 * it in the static locator and Dispose restores the previous one, so instances must be disposed in
 * reverse order.
 */
using System;
using System.Linq;
using Core;

namespace Mobu.Tests.Common;

/// <summary>The only texts that the game knows while it is in use.</summary>
public sealed class Speech : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this still sees the old system.
    /// </summary>
    private readonly L10NSystem before = Locator<L10NSystem>.Instance;

    public Speech(params (string Key, string Text)[] texts)
    {
        var system = new L10NSystem();
        system.Init(new()
        {
            keys = texts.Select(text => text.Key).ToList(),
            languageInfos = [new() { code = LanguageCode.en, texts = texts.Select(text => text.Text).ToList() }],
        });
        Locator<L10NSystem>.Set(system);
    }

    public void Dispose() => Locator<L10NSystem>.Set(before);
}

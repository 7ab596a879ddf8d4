/*
 * Finds the keyword, ignoring case, in texts a subclass supplies, with rich text markup removed
 * first.
 */
using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>By what the player reads about it, in English or in his own language.</summary>
public abstract class KeywordRule<T> : DataFilterRule<T>
    where T : class, IIdentifiable
{
    public string keyword;

    /// <summary>
    /// Filled on the first check of an Id and reused for later keywords, so TextsOf runs once per
    /// Id in the life of the rule.
    /// </summary>
    private readonly Dictionary<string, string[]> _texts = [];

    public override int Priority => 10;

    public override bool IsMatch(T item)
    {
        if (string.IsNullOrEmpty(keyword))
        {
            return true;
        }
        if (!_texts.TryGetValue(item.Id, out var texts))
        {
            _texts[item.Id] = texts = Array.ConvertAll(TextsOf(item), StringExtension.WithoutRichText);
        }
        // Null texts count as no match.
        return Array.Exists(texts, text => text?.Contains(keyword, StringComparison.OrdinalIgnoreCase) == true);
    }

    protected abstract string[] TextsOf(T item);
}

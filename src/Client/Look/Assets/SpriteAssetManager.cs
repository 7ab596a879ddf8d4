/*
 * Loads the picture that holds the icons and the JSON list of their places, and builds from both a
 * sheet that callers get through a callback. GetAsync answers from _caches, joins the callers
 * waiting in _listeners, or starts the load and answers them all at its end. Build leaves the
 * glyphs to SpriteAssetBuilder, then adjusts them by the metrics that MetricOf finds in the
 * settings. The key names only the cache entry: the assets loaded are the same for each.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Makes the sheet of the icons that texts show between their letters, once for each key.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public sealed class SpriteAssetManager : VessaSingleton<SpriteAssetManager>
{
    private readonly Dictionary<string, SpriteSheet> _caches = [];
    /// <summary>
    /// A key stands here only while its load runs, with the callbacks to answer at the end.
    /// </summary>
    private readonly Dictionary<string, List<Action<SpriteSheet>>> _listeners = [];

    /// <summary>An icon of the picture, counted from its lower left corner.</summary>
    private sealed class PackedSprite
    {
        public int x;
        public int y;
        public int width;
        public int height;
        public string name;
    }

    private sealed class PackedSprites
    {
        public List<PackedSprite> assets = [];
    }

    /// <summary>The callback gets null when the icons can't be loaded; the next call tries again.</summary>
    public async void GetAsync(string key, Action<SpriteSheet> callback)
    {
        if (_caches.TryGetValue(key, out var sheet))
        {
            callback?.Invoke(sheet);
            return;
        }
        if (_listeners.TryGetValue(key, out var waiting))
        {
            waiting.Add(callback);
            return;
        }
        _listeners[key] = waiting = [callback];
        try
        {
            var text = await MasterAssetDB.AssetDB.GetAsync<TextAsset>("gph-sprite-asset/json");
            var texture = await MasterAssetDB.AssetDB.GetAsync<Texture>("gph-sprite-asset/texture");
            if (text != null && texture != null)
            {
                _caches[key] = sheet = Build(texture, Json.Shared.Read<PackedSprites>(text.text).assets);
            }
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, "The icons of texts");
        }
        // Must come before the callbacks: after a failure, when sheet is still null, a listener
        // may ask again. With the entry still there it would join the very list being walked, and
        // the loop would throw.
        _listeners.Remove(key);
        foreach (var listener in waiting)
        {
            CallQueue.Guard(() => listener?.Invoke(sheet));
        }
    }

    protected override void InitManager()
    {
        base.InitManager();
        Owner.Name += "_" + Scenes.Current.Name;
    }

    private static SpriteSheet Build(Texture texture, List<PackedSprite> sprites)
    {
        var sheet = SpriteAssetBuilder.CreateSpriteAsset(
            texture,
            sprites.Select(sprite => new Sprite(texture, new(sprite.x, sprite.y, sprite.width, sprite.height), Vector2.Zero, name: sprite.name)).ToList());
        foreach (var character in sheet.Characters)
        {
            if (MetricOf(character.Name) is { } metric)
            {
                character.Glyph.Scale = metric.scale;
                // Added, not set: with the zero pivot from above, BearingY is already the icon's
                // height. A height of 32 and a metric of -6 give 26.
                character.Glyph.BearingY += metric.bearingY;
            }
        }
        return sheet;
    }

    /// <summary>"icon#arrow" is the arrow of the group "icon".</summary>
    private static Env.GPHSpriteAsset.Metric MetricOf(string name)
    {
        var settings = HttpConstants.Current.gphSpriteAsset;
        // Falls back from the icon's metric to its group's and then to the general one. A name
        // without "#" or of an unknown group takes the general one at once.
        return name.Split('#') is [var groupName, var id, ..] && settings.groups.GetValueOrDefault(groupName) is { } group
            ? group.metrics.GetValueOrDefault(id) ?? group.defaultMetric ?? settings.defaultMetric
            : settings.defaultMetric;
    }
}

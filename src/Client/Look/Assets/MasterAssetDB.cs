using System;
using System.IO;
using System.Threading.Tasks;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The asset database for addresses as game data and servers write them.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public class MasterAssetDB : VessaSingleton<MasterAssetDB>
{
    private static readonly (string Old, string New)[] _renamedFolders =
    [
        ("common_banner/", "banner/"),
        ("card-base/", "card/"),
        ("guide/team/", "guide/"),
        ("thumbnail/", "guide/"),
        ("story1/", "tutorial/"),
    ];

    public static AssetDB AssetDB => Locators.AssetDB;

    /// <summary>Without the ending, and with the folders of today.</summary>
    public static string FormatAddress(string address)
    {
        if (string.IsNullOrEmpty(address))
        {
            return null;
        }
        var ending = Path.GetExtension(address);
        if (ending.Length > 0)
        {
            address = address.Replace(ending, "");
        }
        foreach (var (old, now) in _renamedFolders)
        {
            address = address.Replace(old, now);
        }
        return address;
    }

    public static T Get<T>(string address)
        where T : class => AssetDB.Get<T>(FormatAddress(address));

    public static Sprite GetSprite(string address) => Get<Sprite>(address);

    /// <summary>The callback gets the address as it was given, and the asset or null; for a picture that is missing, an emblem.</summary>
    public static async void LoadAsync<T>(string address, Action<string, T> callback, string cacheKey = null)
        where T : class
    {
        T asset = null;
        if (string.IsNullOrEmpty(address))
        {
            EngineLog.Warning("[AssetDB] address is empty");
        }
        else
        {
            asset = await AssetDB.GetAsync<T>(FormatAddress(address)) ?? (typeof(T) == typeof(Sprite) ? Emblems.For(address) as T : null);
        }
        try
        {
            callback?.Invoke(address, asset);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"Who asked for \"{address}\"");
        }
    }

    public static void LoadSpriteAsync(string address, Action<string, Sprite> callback, string cacheKey = null) => LoadAsync(address, callback, cacheKey);
}

public static class AssetDBExtensions
{
    /// <summary>Loads a sprite into an image, if the image still wants this one by then.</summary>
    public static async Task<Sprite> SafeSpriteAsync(this Image image, string address)
    {
        var isAwaited = LateArrivals.Await(image);
        var sprite = await MasterAssetDB.AssetDB.GetAsync<Sprite>(MasterAssetDB.FormatAddress(address)) ?? Emblems.For(address);
        if (isAwaited())
        {
            image.SafeSprite(sprite);
        }
        return sprite;
    }
}

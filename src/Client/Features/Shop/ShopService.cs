using System;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The shops and what they offer. Their screens are still to come, so start-up need not wait for them.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public class ShopService : VessaSingleton<ShopService>
{
    public ShopsData shopsData { get; } = new();

    public void Load(Action<bool> callback) => callback?.Invoke(true);
}

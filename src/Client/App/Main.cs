using System;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The program itself: its scenes, its paths and its end.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public partial class Main : VessaSingleton<Main>
{
    /// <summary>Once set, nobody needs to clean up after himself.</summary>
    public static bool quitting;

    public static bool IsInHome => Scenes.Current.Name == SceneNames.Home && !quitting;

    public static void Quit() => throw new NotImplementedException();

    /// <summary>Opens a feature, or tells how to unlock it.</summary>
    public static void GoToFeature(string featureId) => throw new NotImplementedException();

    public static bool IsInCardBattle => Scenes.Current.Name == SceneNames.CardBattle && !quitting;
}

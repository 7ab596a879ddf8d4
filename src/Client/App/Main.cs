using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Mobu.Toast.Core;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The program itself: its scenes, its paths and its end.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public partial class Main : VessaSingleton<Main>
{
    private const string HomeScene = SceneNames.Home;
    private const string BattleScene = SceneNames.CardBattle;

    /// <summary>Once set, nobody needs to clean up after himself.</summary>
    public static bool quitting;

    /// <summary>Addresses with which the program was called, until home looks at them.</summary>
    public static readonly Queue<string> deepLinks = [];

    private static bool isInHome;
    private static bool isInCardBattle;

    public static bool IsInHome => isInHome && !quitting;

    public static bool IsInCardBattle => isInCardBattle && !quitting;

    /// <summary>For the host, as soon as the first scene stands.</summary>
    public static void RunOnStart() => TouchInstance();

    /// <summary>The flags tell of the scene from now on, before it stands.</summary>
    public static void CheckScene(string sceneName)
    {
        isInHome = sceneName == HomeScene;
        isInCardBattle = sceneName.Contains(BattleScene, StringComparison.Ordinal);
    }

    public static void LoadScene(string sceneName, Action onComplete = null)
    {
        if (Scenes.Current.Name == sceneName)
        {
            Log.Error("already at scene: " + sceneName);
            onComplete?.Invoke();
            return;
        }
        CheckScene(sceneName);
        instance.Run(LoadAsyncScene(sceneName, onComplete, null));
    }

    /// <summary>The scene waits at 90 % until the caller lets it come.</summary>
    public static SceneLoad PreloadScene(string sceneName)
    {
        CheckScene(sceneName);
        ToastManager.Unlock();
        return Scenes.Load(sceneName, allowActivation: false);
    }

    public static IEnumerator LoadAsyncScene(string sceneName, Action onComplete, Action<float> onUpdate)
    {
        ToastManager.Unlock();
        var load = Scenes.Load(sceneName);
        while (!load.IsDone)
        {
            onUpdate?.Invoke(load.Progress);
            yield return null;
        }
        onComplete?.Invoke();
    }

    public static void Quit()
    {
        quitting = true;
        Host.Quit();
    }

    public void Instance_LinkActivated(string url)
    {
        Log.Info("[DeepLink] " + url);
        deepLinks.Enqueue(url);
    }

    protected override void Created()
    {
        base.Created();
        CheckScene(Scenes.Current.Name);
    }

    protected override void Start()
    {
        InitLocalNotification();
        if (Array.Find(Platform.Arguments, argument => argument.Contains("://", StringComparison.Ordinal) && argument != Utils.GetArg("server")) is { } url)
        {
            Instance_LinkActivated(url);
        }
    }

    /// <summary>Also when the player closes the window.</summary>
    protected override void Quitting() => quitting = true;
}

using System;
using MobuCore.Singleton;

namespace Mobu.Toast.Core;

/// <summary>What a toast shows and for how long.</summary>
public abstract class BaseToast
{
    public float duration;
}

/// <summary>Shows toasts one after the other.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public partial class ToastManager : VessaSingleton<ToastManager>
{
    public static void Queue(BaseToast toast) => throw new NotImplementedException();

    /// <summary>Lets queued toasts show again.</summary>
    public static void Unlock() => throw new NotImplementedException();
}

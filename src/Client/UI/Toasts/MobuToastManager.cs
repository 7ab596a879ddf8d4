using System.Collections.Generic;
using Engine;
using Mobu.Toast.Core;

namespace Mobu.Toast.Tovren;

/// <summary>The game's toasts, by the templates of its scene object.</summary>
public class MobuToastManager : ToastManager
{
    public List<SceneObject> toastViews = [];

    protected override List<SceneObject> ToastViews => toastViews;
}

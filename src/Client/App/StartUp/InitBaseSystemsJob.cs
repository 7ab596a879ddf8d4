using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>Makes the store and reads back who was logged in; once in a run also the objects that outlive every scene.</summary>
public class InitBaseSystemsJob : Job
{
    private static bool isInitialized;

    public List<SceneObject> vormSystems = [];
    public List<SceneObject> standaloneVormSystems = [];

    protected override void Execute()
    {
        GameServerAPI.TouchInstance();
        GameServerAPI.instance.RestoreBeforeLoginStates();
        if (isInitialized)
        {
            return;
        }
        isInitialized = true;
        ResolutionManager.instance.UpdateAppResolution();
        foreach (var template in new[] { vormSystems, standaloneVormSystems }.SelectMany(list => list))
        {
            if (template == null)
            {
                Log.Error("A template of the base systems is missing");
                continue;
            }
            template.Copy().KeepAcrossScenes();
        }
    }
}

/*
 * Turns the script text of a step into calls on components by reflection. RunScripts finds the
 * targets of each script below _currentRoot, RunScript splits the text into name and parameter and
 * waits out a delay, and Call invokes the method only where it carries ForTutorialsAttribute,
 * which keeps downloaded text to marked methods.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Tutorial;

/// <summary>A method that the steps of tutorials may call. Steps are downloaded, so they reach no other.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ForTutorialsAttribute : Attribute;

/// <summary>What steps call on the screen.</summary>
public partial class TutorialView
{
    /// <param name="script">"name(parameter)"</param>
    public static void RunScript(SceneObject target, string script, float delay)
    {
        var open = script?.IndexOf('(') ?? -1;
        if (open < 0)
        {
            return;
        }
        var name = script[..open].Trim();
        // The parameter ends at the first closing bracket: "Say(a(b))" passes "a(b", and without
        // one the rest of the text is passed.
        var parameter = script[(open + 1)..].Split(')')[0];
        if (delay > 0)
        {
            Runner.RunAfterSeconds(delay, () => Call(target, name, parameter));
        }
        else
        {
            Call(target, name, parameter);
        }
    }

    private void RunScripts(List<Script> scripts)
    {
        foreach (var script in scripts)
        {
            foreach (var target in FindChildAtPath(_currentRoot, true, script.target))
            {
                RunScript(target, script.function, script.delay);
            }
        }
    }

    /// <summary>An active target answers itself, a sleeping one with all below it.</summary>
    private static void Call(SceneObject target, string name, string parameter)
    {
        // The target may have been destroyed during the delay.
        if (target.IsMissing())
        {
            return;
        }
        foreach (var component in target.ActiveInHierarchy ? [.. target.Components] : target.GetAllBelow<Component>(inactive: true))
        {
            // GetMethods lists public methods only, so a marked private one isn't found.
            var method = component.GetType().GetMethods().FirstOrDefault(method => method.Name == name && method.IsDefined(typeof(ForTutorialsAttribute), true));
            if (method == null)
            {
                continue;
            }
            try
            {
                // The parameter goes in as text, so a method that takes a number throws here; the
                // catch logs it and the remaining components still get their call.
                method.Invoke(component, method.GetParameters().Length == 0 ? null : [parameter]);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception.InnerException ?? exception, $"{name} of {component.GetType().Name}");
            }
        }
    }
}

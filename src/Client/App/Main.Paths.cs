/*
 * Follows routes written as text, in two notations. GotoPath opens a web address or shows views at
 * once, with their arguments as a list. GoToFeature looks up the path of a feature and, if the
 * player owns it, runs the path as a coroutine through GoToFeaturePath. There each step shows a
 * view or a panel or presses a button, with a frame between steps so that the next one can find
 * what the last one opened.
 */
using System;
using System.Collections;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Ways through the game that content and configuration write as texts.</summary>
public partial class Main
{
    private const int ButtonAttempts = 3;

    /// <summary>A web address, or views with their arguments: "Name(a, b); Other()".</summary>
    public static void GotoPath(string path)
    {
        if (path.StartsWith("http", StringComparison.Ordinal))
        {
            Platform.OpenAddress(path);
            return;
        }
        foreach (var command in path.Split(';').Select(piece => piece.Trim()))
        {
            var open = command.IndexOf('(');
            // A piece without a bracket ends the run, but the views before it have already been
            // shown. The empty piece after a closing ";" counts as such a piece.
            if (open < 0)
            {
                Log.Error($"Invalid view command \"{command}\" in path: {path}");
                return;
            }
            // "Name(a, , b)" gives "Name" with the list "a", "b": empty arguments drop out and
            // later ones move up. "Other()" gives an empty list, not null.
            var arguments = command[open..].Trim('(', ')').Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            UIManager.Show(command[..open].Trim(), initData: arguments.ToList(), faderAlpha: .5f);
        }
    }

    /// <summary>Opens a feature, or tells how to unlock it.</summary>
    public static void GoToFeature(string featureId)
    {
        if (!HttpConstants.Current.featurePaths.TryGetValue(featureId, out var path))
        {
            Log.Error("Could not find feature path for feature id " + featureId);
        }
        else if (Locators.DataSystem.Get<FeatureInfos>().Get(featureId) is not { } feature)
        {
            Log.Error("Could not find feature with id " + featureId);
        }
        else if (GameServerAPI.UserItems.Find(featureId) != null)
        {
            GoToFeaturePath(path);
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.notice, feature.unlockGuide2L);
        }
    }

    public static void GoToFeaturePath(string featurePath) => Runner.StartCoroutine(GotoFeaturePath(featurePath));

    /// <summary>Steps such as "Panel:Home/MyTeam:12;Button:ButtonPlay", one a frame.</summary>
    public static IEnumerator GotoFeaturePath(string featurePath)
    {
        foreach (var step in featurePath.Split(';'))
        {
            // At most three parts, so the argument may hold colons itself: "View:Name:a:b" gives
            // "View", "Name" and "a:b".
            var parts = step.Split(':', 3);
            if (parts.Length < 2)
            {
                // Skips a piece without a colon, such as the empty one after a closing ";", and
                // uses no frame for it.
                continue;
            }
            Log.Info("Go to path: " + step);
            var (name, argument) = (parts[1], parts.Length > 2 && !string.IsNullOrWhiteSpace(parts[2]) ? parts[2] : null);
            switch (parts[0])
            {
                case "View":
                    UIManager.Show(name, initData: argument);
                    break;
                case "Panel":
                    UIManager.ShowPanel(name, argument);
                    break;
                case "Button":
                    yield return Press(name);
                    break;
            }
            yield return null;
        }
    }

    private static IEnumerator Press(string name)
    {
        // The button may belong to a view that is still opening, so it is looked for in up to
        // three frames. After that the path goes on without the press.
        for (var attempt = 0; attempt < ButtonAttempts; attempt++)
        {
            if (Scenes.FindObject(name)?.Get<Button>() is { } button)
            {
                button.Click.Invoke();
                yield break;
            }
            Log.Info($"Trigger button: isnull: True - path: {name}");
            yield return null;
        }
    }
}

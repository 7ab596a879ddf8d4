using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;

namespace Mobu.Tutorial;

/// <summary>
/// Finds objects of a screen by the paths that settings and tutorials write: names parted by "/", each with "%" for any beginning or
/// end and "#n" for one of several; "/" in front starts at the scene, "!" finds one active object anywhere, and "regex-" finds what a
/// pattern finds among the paths below the root.
/// </summary>
public partial class TutorialView : Component
{
    private const string RegexMark = "regex-";

    /// <param name="root">None stands for the scene.</param>
    public static List<SceneObject> FindChildAtPath(SceneObject root, bool includeUnactive, string path)
    {
        if (string.IsNullOrEmpty(path))
        {
            return root == null ? [] : [root];
        }
        if (path.StartsWith(RegexMark, StringComparison.Ordinal))
        {
            return FindTransformsWithRegex(root, path[RegexMark.Length..]);
        }
        if (path[0] == '!')
        {
            return Scenes.FindObject(path[1..]) is { } found ? [found] : [];
        }
        return path[0] == '/' ? FindTransformsWithPath(null, includeUnactive, path[1..].Split('/')) : FindTransformsWithPath(root, includeUnactive, path.Split('/'));
    }

    private static List<SceneObject> FindTransformsWithPath(SceneObject root, bool includeUnactive, ReadOnlySpan<string> segments)
    {
        var (name, index) = segments[0].Split('#') is [var rule, var number, ..]
            ? (rule, int.TryParse(number, NumberStyles.Integer, CultureInfo.InvariantCulture, out var place) ? place : 0)
            : (segments[0], -1);
        var candidates = root == null ? Scenes.AllRoots() : root.Transform.Children.Select(child => child.Owner).Where(child => includeUnactive || child.Active);
        var matches = candidates.Where(candidate => IsNamed(candidate.Name, name)).ToList();
        if (index >= 0)
        {
            matches = matches.Skip(index).Take(1).ToList();
        }
        if (segments.Length == 1)
        {
            return matches;
        }
        var found = new List<SceneObject>();
        foreach (var match in matches)
        {
            found.AddRange(FindTransformsWithPath(match, includeUnactive, segments[1..]));
        }
        return found;
    }

    private static bool IsNamed(string name, string rule)
    {
        var text = rule.Trim('%');
        return (rule.StartsWith('%'), rule.EndsWith('%')) switch
        {
            (true, true) => name.Contains(text, StringComparison.Ordinal),
            (true, false) => name.EndsWith(text, StringComparison.Ordinal),
            (false, true) => name.StartsWith(text, StringComparison.Ordinal),
            _ => name == rule,
        };
    }

    private static List<SceneObject> FindTransformsWithRegex(SceneObject root, string pattern)
    {
        var paths = new List<string>();
        foreach (var top in root == null ? Scenes.AllRoots() : [root])
        {
            AppendPathsFromRoot(top, "", paths);
        }
        try
        {
            // The pattern comes from a server, so a costly one must not stop the game.
            var regex = new Regex(pattern, RegexOptions.None, TimeSpan.FromMilliseconds(100));
            return paths.SelectMany(path => regex.Matches(path)).Select(match => match.Value).Distinct().Select(Scenes.FindObject).Where(found => found != null).ToList();
        }
        catch (Exception exception) when (exception is ArgumentException or RegexMatchTimeoutException)
        {
            Log.Warning("UI", $"\"{pattern}\" finds nothing: {exception.Message}");
            return [];
        }
    }

    /// <summary>Only objects without children are listed.</summary>
    private static void AppendPathsFromRoot(SceneObject root, string currentPath, List<string> paths)
    {
        var path = currentPath.Length == 0 ? root.Name : $"{currentPath}/{root.Name}";
        if (root.Transform.Children.Count == 0)
        {
            paths.Add(path);
        }
        foreach (var child in root.Transform.Children)
        {
            AppendPathsFromRoot(child.Owner, path, paths);
        }
    }
}

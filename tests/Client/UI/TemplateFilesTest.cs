/*
 * Checks the game's content files as a whole, without playing. One test loads the XML templates of
 * four folders, collects what Templates.Mistake reports and then reads the widget properties of
 * each component through WrongSlots. The other searches JSON and CSV texts and the current HTTP
 * constants for routes and looks for a prefab file behind each. Mistakes are gathered first and
 * asserted together at the end, so one run names them all.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.UI;

public sealed partial class TemplateFilesTest
{
    /// <summary>Nothing in a template may be wrong: no class, field, method, style, picture or slot.</summary>
    [Fact]
    public void Every_template_of_the_game_opens_without_a_mistake()
    {
        using var host = new Host();
        var mistakes = new List<string>();
        Templates.Forget();
        // The event is static and outlives the test, so the handler is taken off in the finally
        // block. Two delegates made from mistakes.Add of the same list are equal, which is why the
        // removal finds this one.
        Templates.Mistake += mistakes.Add;
        try
        {
            // ToList makes the loading happen here, once for each path. Left lazy, the query would
            // load the templates again each time it is walked through.
            var templates = new[] { "prefabs", "resources", "scenes", "assets" }.SelectMany(Content.List)
                .Where(path => path.EndsWith(".xml", StringComparison.OrdinalIgnoreCase))
                .Select(path => (path, Templates.Load(Path.ChangeExtension(path, null)))).ToList();
            Assert.NotEmpty(templates);
            foreach (var (path, template) in templates.Where(t => t.Item2 is not null))
            {
                // Inactive objects are searched too, since panels that start switched off can have
                // wrong slots as well.
                mistakes.AddRange(template!.GetAllBelow<Component>(inactive: true).SelectMany(WrongSlots).Select(wrong => $"{path}: {wrong}"));
            }
        }
        finally
        {
            Templates.Mistake -= mistakes.Add;
        }
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    /// <summary>The settings, the server's content and the tables name views as texts.</summary>
    [Fact]
    public void Every_route_leads_to_a_view()
    {
        var texts = Content.List("server").Concat(Content.List("tables")).Where(path => Path.GetExtension(path) is ".json" or ".csv").Select(Content.ReadText);
        var views = texts.Append(Json.Plain.Write(HttpConstants.Current)).SelectMany(text => View().Matches(text!)).Select(match => match.Groups[1].Value).ToHashSet();
        // One route known to exist guards against an empty search, with which the next check would
        // pass without having looked at anything.
        Assert.Contains("ShopView", views);
        Assert.DoesNotContain(views, view => !Content.Exists($"prefabs/{view}.xml"));
    }

    /// <summary>
    /// The name after the colon is the first group and may hold slashes: "View:ShopView" gives
    /// ShopView, which is looked up as prefabs/ShopView.xml.
    /// </summary>
    [GeneratedRegex(@"\b(?:View|Panel):([\w/]+)")]
    private static partial Regex View();

    /// <summary>Views read their widgets through properties, which fail when another kind of widget lies in the slot.</summary>
    private static IEnumerable<string> WrongSlots(Component view)
    {
        // Takes properties declared outside the engine's assembly, whose type is a Destroyable and
        // which need no index, as these can be read without arguments.
        var widgets = view.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(p => p.DeclaringType!.Assembly != typeof(Component).Assembly && typeof(Destroyable).IsAssignableFrom(p.PropertyType) && p.GetIndexParameters().Length == 0);
        foreach (var widget in widgets)
        {
            // The text is kept until after the try block, because C# allows no yield return inside
            // a try that has a catch. Reflection wraps what a getter throws, so the real reason is
            // in InnerException.
            string? wrong = null;
            try
            {
                widget.GetValue(view);
            }
            catch (TargetInvocationException e) when (e.InnerException is InvalidCastException or ArgumentOutOfRangeException)
            {
                wrong = $"{view.GetType().Name}.{widget.Name}: {e.InnerException.Message}";
            }
            catch (TargetInvocationException)
            {
                // It needs a running view.
            }
            if (wrong is not null)
            {
                yield return wrong;
            }
        }
    }
}

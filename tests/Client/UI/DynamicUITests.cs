/*
 * Checks the path language that finds objects in a screen, and the configured changes that
 * DynamicUI makes to a screen. Both tests build small trees of named objects with Tree. The second
 * also sets the static HttpConstants.Current and clears it once the delayed changes have run.
 */
using System.Linq;
using Engine;
using Mobu.Tutorial;
using Xunit;

namespace Mobu.Tests.UI;

public sealed class DynamicUITests
{
    private static SceneObject Tree(SceneObject? parent, string name, params string[] children)
    {
        var root = new SceneObject(name, parent);
        foreach (var child in children)
        {
            // A leading minus makes the child inactive and is not part of its name.
            new SceneObject(child.TrimStart('-'), root).Active = child[0] != '-';
        }
        return root;
    }

    /// <summary>
    /// The number after # counts from 0; a negative one takes all matches, and one that can't be
    /// read counts as 0. A percent sign stands for any text, and ! accepts only active objects. A
    /// regex also finds deeper objects, and a broken one finds nothing.
    /// </summary>
    [Theory]
    [InlineData("", "Root")]
    [InlineData("A", "A1 A2")]
    [InlineData("A#1", "A2")]
    [InlineData("A#9", "")]
    [InlineData("A#x", "A1")]
    [InlineData("B", "B")]
    [InlineData("%Btn/Icon", "Icon")]
    [InlineData("Close%", "CloseBtn")]
    [InlineData("%seB%", "CloseBtn")]
    [InlineData("/Root/A#-1", "A1 A2")]
    [InlineData("!CloseBtn/Icon", "Icon")]
    [InlineData("!B", "")]
    [InlineData("regex-Ic.n", "Icon")]
    [InlineData("regex-(", "")]
    public void Paths_find_objects(string path, string expected)
    {
        using var host = new Host();
        var root = Tree(null, "Root", "A", "-B", "A");
        Tree(root, "CloseBtn", "Icon");
        // Both twins are named A, so their order tells them apart as A1 and A2.
        var twins = root.Transform.Children.Select(child => child.Owner).Where(child => child.Name == "A").ToList();
        var found = TutorialView.FindChildAtPath(root, true, path).Select(one => twins.Contains(one) ? $"A{twins.IndexOf(one) + 1}" : one.Name);
        Assert.Equal(expected, string.Join(' ', found));
    }

    [Fact]
    public void The_configuration_changes_a_screen()
    {
        using var host = new Host();
        HttpConstants.Current = HttpConstants.CloneBuiltin();
        // B is both enabled and deleted, and deletion wins. DataStore must not be added, though
        // OpacityGroup is.
        HttpConstants.Current.dynamicUi.views.Add(new()
        {
            root = "Crafting",
            delayFrames = 2,
            enables = ["B"],
            disables = ["A"],
            deletes = ["Old", "B"],
            addComponents = { ["A"] = "OpacityGroup", ["C"] = "DataStore" },
            disableComponents = { ["C"] = "Image" },
        });
        var view = Tree(null, "Crafting(Clone)", "A", "-B", "C", "Old");
        var (a, c) = (view.Find("A"), view.Find("C"));
        c!.Add<Image>();
        DynamicUI.Process(view);
        host.Step();
        // One frame is less than the delay of two, so nothing has changed yet.
        Assert.True(a!.Active);
        host.Step();
        host.Step();
        HttpConstants.Current = null;
        Assert.Equal("A C", string.Join(' ', view.Transform.Children.Select(child => child.Owner.Name)));
        Assert.Equal((false, true, null, false), (a.Active, a.Get<OpacityGroup>() != null, c.Get<DataStore>(), c.Get<Image>()!.IsEnabled));
    }
}

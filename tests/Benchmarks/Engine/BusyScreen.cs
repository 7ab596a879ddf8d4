/*
 * Fills the screen with a fixed crowd of objects as a load to measure. Build lays a background and
 * a panel with a grid, AddCell fills each of the 30 cells, and Put creates and places nearly every
 * object. If alive is set, Bob and Counter change icons and texts at each update; otherwise
 * nothing here moves. Objects walks the finished tree, so Build has to run first.
 */
using System;
using System.Numerics;
using Engine;

namespace Mobu.Benchmarks.Screens;

/// <summary>A thousand objects with 150 texts, as a full collection has them: some move, some count.</summary>
internal static class BusyScreen
{
    private const int Cells = 30, TextsInCell = 5, PillsInCell = 9;

    public static int Objects => Count(Scenes.FindObject("Busy")!);

    public static void Build(bool alive)
    {
        var canvas = new SceneObject("Busy").Add<Canvas>().Owner;
        Put<Image>(canvas, 0, 0, 1280, 720).Color = Color.Parse("#4A3580");
        var panel = Put<Face>(canvas, 20, 20, 1240, 680);
        panel.Style = Theme.Current.Face("panel");
        // The grid places the cells, which is why AddCell puts them all at 0, 0. Six columns take
        // 1214 of 1240 and five rows 650 of 680.
        var grid = panel.Add<GridLayout>();
        (grid.CellSize, grid.Spacing) = (new(194, 122), new(10, 10));
        for (int i = 0; i < Cells; i++)
        {
            AddCell(panel.Owner, i, alive);
        }
    }

    private static void AddCell(SceneObject parent, int number, bool alive)
    {
        // A cell comes to 32 objects with its groups, so 30 cells, panel, background and canvas
        // make 963, besides any that components add themselves.
        var cell = Put<Face>(parent, 0, 0, 194, 122);
        cell.Style = Theme.Current.Face("cell");
        var icon = Put<Icon>(cell.Owner, 10, 10, 40, 40);
        (icon.Name, icon.Ground) = (number % 2 == 0 ? "gem" : "chest", Ground.Cream);
        var texts = new SceneObject("Texts", cell.Owner);
        Fill(texts);
        texts.Add<OpacityGroup>().Alpha = .95f;
        for (int i = 0; i < TextsInCell; i++)
        {
            var label = Put<Label>(texts, 60, 8 + i * 16, 126, 16);
            (label.Text, label.FontSize, label.Color) = ($"Ember lantern {number * TextsInCell + i:N0}", 13, cell.Ink);
            // Only the first text in every sixth cell counts, which makes five changing texts
            // among 150.
            if (alive && i == 0 && number % 6 == 0)
            {
                label.Add<Counter>();
            }
        }
        var pills = new SceneObject("Pills", cell.Owner);
        Fill(pills);
        // The ninth pill starts at 168 and ends at 186, still within the cell's 194.
        for (int i = 0; i < PillsInCell; i++)
        {
            var pill = Put<Face>(pills, 8 + i * 20, 94, 18, 18);
            pill.Style = Theme.Current.Face("tick-on");
            Put<Icon>(pill.Owner, 2, 2, 14, 14).Name = "star";
        }
        if (alive)
        {
            icon.Add<Bob>();
        }
        var own = new SceneObject("Fill", cell.Owner);
        for (int i = 0; i < 4; i++)
        {
            Put<HitArea>(own, 0, 0, 194, 122);
        }
    }

    /// <summary>
    /// Anchors and pivot all lie in the upper left corner, and y is negated, so callers measure
    /// rightwards and downwards from there.
    /// </summary>
    private static T Put<T>(SceneObject parent, float x, float y, float width, float height) where T : Component, new()
    {
        var place = new SceneObject(typeof(T).Name, parent).Transform;
        place.SetAnchors(Vector2.UnitY, Vector2.UnitY);
        place.Pivot = Vector2.UnitY;
        place.SizeDelta = new(width, height);
        place.AnchoredPosition = new(x, -y);
        return place.Owner.Add<T>();
    }

    private static void Fill(SceneObject it) => it.Transform.FillParent();

    /// <summary>
    /// Counts the object itself too, so one without children gives 1.
    /// </summary>
    private static int Count(SceneObject at)
    {
        int count = 1;
        foreach (var child in at.Transform.Children)
        {
            count += Count(child.Owner);
        }
        return count;
    }

    private sealed class Bob : Component
    {
        /// <summary>
        /// The height swings between .98 and 1.02. It depends on the shared time alone, so all
        /// icons move in step.
        /// </summary>
        protected override void Update() => Transform.LocalScale = new(1, 1 + .02f * MathF.Sin((float)Time.Now * 3), 1);
    }

    private sealed class Counter : Component
    {
        private int shown;

        /// <summary>
        /// Sets a different text at each update, so the label can't keep showing the last one.
        /// </summary>
        protected override void Update() => Get<Label>()!.Text = $"Ember lantern {++shown:N0}";
    }
}

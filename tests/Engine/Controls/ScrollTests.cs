/*
 * Checks where a scrolled list stands and how it moves by itself, by wheel and by hand. The list
 * from Playground has a view 200 high with 800 more of its content hidden; position 1 is the top
 * and 0 the lower end. LowerEnd measures the content's place from its transform, apart from the
 * position that the list reports, and the view's own lower end is at -100. Speed acts when the
 * host steps, sixty steps to the second.
 */
using System;
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class ScrollTests
{
    [Fact]
    public void PositionsAreExact()
    {
        using var host = new Host();
        var scroll = new Playground(host).AddList();
        host.Step();
        foreach (float position in new[] { 1f, .5f, 0f, 1 / 3f })
        {
            scroll.VerticalPosition = position;
            Assert.Equal(position, scroll.VerticalPosition, 5);
            // Lower left of the content = lower left of the view - position x what is hidden.
            Assert.Equal(-100 - position * 800, LowerEnd(scroll), 2);
        }
        // An end that is all but reached counts as reached.
        scroll.VerticalPosition = .000005f;
        Assert.Equal(0, scroll.VerticalPosition);
    }

    [Theory]
    [InlineData(ScrollMovement.Elastic)]
    [InlineData(ScrollMovement.Clamped)]
    public void FlungBeyondItsEndItComesBackAndTellsTheEnd(ScrollMovement movement)
    {
        using var host = new Host();
        var scroll = new Playground(host).AddList();
        scroll.Movement = movement;
        // Starts away from 0, so a told.Y of 0 proves that the end was told.
        var told = Vector2.One;
        scroll.Changed.Add(position => told = position);
        scroll.VerticalPosition = .1f;
        scroll.Velocity = new(0, 3000);
        float furthest = 0;
        for (int i = 0; i < 60; i++)
        {
            host.Step();
            // How far the content's lower end has risen above the view's. From .1 there are 80
            // pixels to go at about 50 a frame, so the end is soon passed; elastic content swings
            // more than 10 beyond it, clamped content doesn't.
            furthest = MathF.Max(furthest, LowerEnd(scroll) + 100);
        }
        Assert.Equal((0f, Vector2.Zero, 0f), (scroll.VerticalPosition, scroll.Velocity, told.Y));
        Assert.Equal(movement == ScrollMovement.Elastic, furthest > 10);
    }

    [Fact]
    public void InertiaLosesThePartOfItsSpeedThatItShould()
    {
        using var host = new Host();
        var scroll = new Playground(host).AddList();
        scroll.Content!.SetHeight(100_000);
        scroll.VerticalPosition = .5f;
        scroll.Velocity = new(0, 1000);
        for (int i = 0; i < 60; i++)
        {
            host.Step();
        }
        // One second leaves 13.5 % of the speed, about .967 of it from frame to frame. The list
        // runs less than 1000 of its nearly 100,000 pixels, so no end gets in the way.
        Assert.Equal(135, scroll.Velocity.Y, .5);
    }

    [Fact]
    public void WheelAndHandStopEachOther()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var scroll = stage.AddList();
        host.Step();
        stage.MoveTo(50, 150);
        stage.Wheel(-1);
        Assert.Equal(1 - 60 / 800f, scroll.VerticalPosition, 4);

        stage.Down(50, 150);
        for (float y = 150; y > 60; y -= 15)
        {
            stage.MoveTo(50, y);
        }
        stage.Up();
        Assert.True(scroll.Velocity.Y > 300);
        stage.Wheel(-1);
        Assert.Equal(Vector2.Zero, scroll.Velocity);
        scroll.Velocity = new(0, 500);
        stage.Down(50, 150);
        Assert.Equal(Vector2.Zero, scroll.Velocity);
    }

    [Theory]
    [InlineData(200, true)]
    [InlineData(400, false)]
    public void OverARowThatIsAllInSightTheWheelTurnsTheListAroundIt(float width, bool turnsList)
    {
        using var host = new Host();
        var stage = new Playground(host);
        var list = stage.AddList();
        var row = stage.AddList();
        row.Transform.SetParent(list.Content, keepWorldPlace: true);
        (row.Horizontal, row.Vertical) = (true, false);
        // 200 fits into the row, so the wheel has nothing to turn there and goes on to the list;
        // at 400 a part is hidden and the row takes it.
        row.Content!.SetWidth(width);
        host.Step();
        stage.MoveTo(50, 150);
        stage.Wheel(-1);
        Assert.Equal((turnsList, !turnsList), (list.VerticalPosition < 1, row.HorizontalPosition > 0));
    }

    [Theory]
    [InlineData(0, 100, 1f)]
    [InlineData(0, 100, .5f)]
    [InlineData(700, 150, 1f)]
    public void ContentThatFitsRestsAtItsPivot(float drag, float height, float pivot)
    {
        using var host = new Host();
        var stage = new Playground(host);
        var scroll = stage.AddList();
        scroll.Movement = ScrollMovement.Clamped;
        scroll.Content!.Pivot = new(0, pivot);
        scroll.Content.SetHeight(height);
        host.Step();
        stage.Down(50, 10);
        stage.MoveTo(50, 10 + drag);
        scroll.VerticalPosition = 0;
        // The free space is shared out by the pivot: content 100 high ends at 0 for pivot 1,
        // touching the top of the view, and at -50 for .5, in the middle. Neither drag nor
        // position moves it.
        Assert.Equal(-100 + (200 - height) * pivot, LowerEnd(scroll), 2);
        Assert.Contains(scroll.VerticalPosition, new[] { 0f, 1f });
    }

    [Fact]
    public void WhatIsAddedWhileItSleepsIsInSightWhenItWakes()
    {
        using var host = new Host();
        var scroll = new Playground(host).AddList();
        host.Step();
        scroll.Owner.Active = false;
        scroll.VerticalPosition = 0;
        // Sizes come late, as those of a layout.
        scroll.Content!.Pivot = new(0, 1);
        // Grows downwards from its upper pivot after the position was set, so the 0 has to be
        // applied on waking to the new height.
        scroll.Content.SetHeight(2000);
        scroll.Owner.Active = true;
        host.Step();
        Assert.Equal(-100, LowerEnd(scroll), 2);
        // Once awake the player moves it.
        scroll.Velocity = new(0, -3000);
        host.Step();
        Assert.NotEqual(-100, LowerEnd(scroll), 2);
    }

    private static float LowerEnd(ScrollRect scroll) => scroll.Content!.LocalPosition.Y + scroll.Content.Rect.YMin;
}

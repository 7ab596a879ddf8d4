/*
 * Notes the hooks that the engine calls on a component in one static list, which Take joins and
 * empties, so a test calls Take at its start to drop what earlier tests left.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu.Tests;

/// <summary>Writes down which hooks were called, as "name.hook".</summary>
public class Recorder : Component
{
    public static readonly List<string> Calls = [];

    public Action? OnCreated;

    protected override void Created()
    {
        // Noted first, so whatever OnCreated sets off comes later in the list.
        Note("created");
        OnCreated?.Invoke();
    }

    protected override void Enabled() => Note("enabled");
    protected override void Start() => Note("start");
    protected override void FixedUpdate() => Note("fixed");
    protected override void Update() => Note("update");
    protected override void LateUpdate() => Note("late");
    protected override void Disabled() => Note("disabled");
    protected override void Destroyed() => Note("destroyed");

    private void Note(string hook) => Calls.Add($"{Owner.Name}.{hook}");

    /// <summary>What was called since the last question.</summary>
    public static string Take()
    {
        string calls = string.Join(" ", Calls);
        Calls.Clear();
        return calls;
    }
}

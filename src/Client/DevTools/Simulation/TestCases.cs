using System;
using System.Collections.Generic;
using System.IO;
using Core;
using Engine;

namespace Mobu.Simulation;

/// <summary>A card under test, and how its battles went: 1 for each run in which all of it could be shown, else 0.</summary>
public sealed class TestCase
{
    public string abilityId;
    public PartType partType;
    public List<int> results = [];
}

/// <summary>The file of test cases.</summary>
public static class TestCases
{
    public static string FilePath => Path.Combine(Platform.DataFolder, "test_cases.json");

    public static List<TestCase> Load() => File.Exists(FilePath) ? Json.Plain.Read<List<TestCase>>(File.ReadAllText(FilePath)) ?? [] : [];

    public static void Save(List<TestCase> cases) => AtomicFile.Write(FilePath, Json.Plain.Write(cases));

    public static void Change(Action<List<TestCase>> change)
    {
        var cases = Load();
        change(cases);
        Save(cases);
    }
}

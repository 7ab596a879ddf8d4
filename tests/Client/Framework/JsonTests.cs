/*
 * Feeds literal JSON to the two forms Json.Shared and Json.Plain and to the loose getters on
 * JObject, and compares the results with C# values. Sample holds one field for each kind of
 * treatment, and its starting values are part of the expectations, because an overlay must leave
 * whatever it doesn't name. The getter tests pass an unlikely fallback such as -1, so a failed
 * read can be told from a real value. The binder test stands apart and checks which type names are
 * refused.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Core;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Framework;

public class JsonTests
{
    public enum Mood { Calm, Angry }

    public class Inner
    {
        public int a = 1;
        public int b = 2;
    }

    public class Sample
    {
        public string text = "kept";
        public Inner inner = new();
        public int[] array = [1, 2];
        public List<int> list = [1];
        /// <summary>
        /// Without Replace a filled list is appended to: list goes from [1] to [1, 9], while this
        /// one becomes [9].
        /// </summary>
        [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
        public List<int> replaced = [1];
        /// <summary>
        /// The overlay names only x, so y shows whether the other entries survive.
        /// </summary>
        public Dictionary<string, Inner> map = new() { ["x"] = new() { a = 5 }, ["y"] = new() { a = 6 } };
        public Mood mood;
        /// <summary>
        /// These two names differ only in case. An exact match has to win, or both values would
        /// land in one field.
        /// </summary>
        public string currentTeam = "";
        public string CurrentTeam = "";
        /// <summary>
        /// The key HIDDEN has to reach this private field in spite of its case; the property Hidden
        /// only reads it back.
        /// </summary>
        [JsonProperty(nameof(hidden))]
        private int hidden = 0;
        public int Hidden => hidden;
        /// <summary>
        /// Throws when read, so a fill that evaluates computed properties fails the test.
        /// </summary>
        public int Computed => throw new InvalidOperationException("A computed property is no data");
    }

    [Fact]
    public void An_overlay_changes_only_what_it_names()
    {
        var sample = new Sample();
        // The null for text is skipped, b inside inner keeps its 2, and the key unknown is
        // ignored. The date-like string must arrive exactly as written, not parsed and formatted
        // again.
        Json.Shared.Fill(
            """
            { "text": null, "inner": { "a": 7 }, "array": [9], "list": [9], "replaced": [9], "map": { "x": { "b": 8 } },
              "mood": "Angry", "currentTeam": "2020-01-02T03:04:05Z", "CurrentTeam": "B", "HIDDEN": 4, "unknown": {} }
            """, sample);
        Assert.Equal(("kept", 7, 2), (sample.text, sample.inner.a, sample.inner.b));
        Assert.Equal([9], sample.array);
        Assert.Equal([1, 9], sample.list);
        Assert.Equal([9], sample.replaced);
        // A named map entry is built anew, not merged: x started with a = 5, but its a is back at
        // the initial 1 beside the new b = 8.
        Assert.Equal((1, 8, 6), (sample.map["x"].a, sample.map["x"].b, sample.map["y"].a));
        Assert.Equal((Mood.Angry, "2020-01-02T03:04:05Z", "B", 4), (sample.mood, sample.currentTeam, sample.CurrentTeam, sample.Hidden));
    }

    [Fact]
    public void The_two_forms_differ_in_nulls_and_enums_and_read_each_other()
    {
        var value = new { mood = Mood.Angry, nothing = (string?)null };
        // Shared drops nulls and writes enum names; Plain keeps nulls and writes enum numbers.
        // Either one reads both spellings of an enum.
        Assert.Equal("""{"mood":"Angry"}""", Json.Shared.Write(value));
        Assert.Equal("""{"mood":1,"nothing":null}""", Json.Plain.Write(value));
        Assert.Equal(Mood.Angry, Json.Plain.Read<Sample>("""{"mood":"Angry"}""").mood);
        Assert.Equal(Mood.Angry, Json.Shared.Read<Sample>("""{"mood":1}""").mood);
        // Plain lets a null overwrite a string, but a null for an int or an enum leaves the
        // starting value, so inner.a stays 1.
        var empty = Json.Plain.Read<Sample>("""{"text":null,"mood":null,"inner":{"a":null}}""");
        Assert.Equal((null, Mood.Calm, 1), (empty.text, empty.mood, empty.inner.a));
    }

    /// <summary>
    /// The last case hides the refused class inside a generic list, so checking only the outer type
    /// name would not be enough.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo")]
    [InlineData("Core.DataSystem")]
    [InlineData("System.Collections.Generic.List`1[[System.IO.FileInfo]]")]
    public void A_type_name_in_a_text_picks_no_foreign_class(string name) =>
        Assert.Throws<JsonSerializationException>(() => JsonTypeBinder.Instance.BindToType("System.Private.CoreLib", name));

    /// <summary>
    /// A number at the end of a text counts when it stands apart, as in "x 12", but trailing
    /// letters spoil it. 99999999999 is beyond the int range and gives the fallback instead of a
    /// wrapped value.
    /// </summary>
    [Theory]
    [InlineData("12", 12)]
    [InlineData("\"12\"", 12)]
    [InlineData("\"x 12\"", 12)]
    [InlineData("\"x12y\"", -1)]
    [InlineData("\"-\"", -1)]
    [InlineData("99999999999", -1)]
    [InlineData("null", -1)]
    [InlineData("{}", -1)]
    public void A_whole_number_is_read_from_anything(string value, int expected) =>
        Assert.Equal(expected, JObject.Parse($$"""{"k":{{value}}}""").SafeGetInt("k", -1));

    [Fact]
    public void Other_loose_values()
    {
        var node = JObject.Parse("""{"f":"abc1.5","g":"1.5kg","h":".5","yes":"TRUE","one":1,"odd":"maybe","long":5000000000}""");
        Assert.Equal((1.5f, -1f, .5f, -1f), (node.SafeGetFloat("f"), node.SafeGetFloat("g", -1), node.SafeGetFloat("h"), node.SafeGetFloat("none", -1)));
        Assert.Equal((true, true, true), (node.SafeGetBool("yes"), node.SafeGetBool("one"), node.SafeGetBool("odd", true)));
        Assert.Equal(5000000000, node.SafeGetLong("long"));
        // A lone opening brace is no object, so looking at the first character alone would not
        // pass.
        Assert.Equal((true, false, false), (JsonHelper.IsJArrayString("[1]"), JsonHelper.IsJArrayString("{}"), JsonHelper.IsJObjectString("{")));
    }

    [Fact]
    public void Colours_vectors_and_days()
    {
        // Half of 255 is 127.5, which rounds up to 128, hex 80; the alpha left out of the
        // constructor is written as FF.
        Assert.Equal("\"#FF8000FF\"", Json.Plain.Write(new Color(1, .5f, 0)));
        Assert.Equal(new Color(0, 1, 0), Json.Shared.Read<Color>("\"lime\""));
        Assert.Equal(Color.Clear, Json.Shared.Read<Color>("\"#nothing\""));
        Assert.Equal("""{"x":1.0,"y":2.0}""", Json.Plain.Write(new Vector2(1, 2)));
        Assert.Equal(new Rect(0, 0, 3, 0), Json.Plain.Read<Rect>("""{"width":3}"""));
        // The loose getter takes hex digits without a leading #, and a text it can't read gives
        // the fallback.
        Assert.Equal(new Color(1, 128 / 255f, 0), JObject.Parse("""{"c":"FF8000"}""").SafeGetColor("c"));
        Assert.Equal(Color.White, JObject.Parse("""{"c":"orange"}""").SafeGetColor("c", Color.White));
    }
}

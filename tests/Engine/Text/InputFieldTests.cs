/*
 * Checks a text input field from the outside: the tests script keys, typed text or mouse clicks
 * and compare the field's text, caret or events. NewField returns a field that is already selected
 * and ready for typing, while tests that click build theirs on a Playground, where places are
 * known. Press turns a line of words into input events and runs one frame for each word.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class InputFieldTests
{
    /// <summary>What is pressed and typed, one after the other; "|" in the result is the caret.</summary>
    [Theory]
    [InlineData("a é ế 日 👩‍👩‍👧", "aéế日👩‍👩‍👧|")]
    [InlineData("e\u0302\u0301 日 👩‍👩‍👧 Backspace Backspace", "ế|")]
    [InlineData("👍🏽 👍🏽 Left Left Delete", "|👍🏽")]
    [InlineData("one,_two Left ^Left x", "one, x|two")]
    [InlineData("one,_two +^Left x", "one, x|")]
    [InlineData("one,_two +Home Left x", "x|one, two")]
    [InlineData("one,_two ^A Delete ^Z", "one, two|")]
    [InlineData("a b ^Z c", "c|")]
    [InlineData("copied ^A ^C Right ^V", "copiedcopied|")]
    [InlineData("a b ^Z ^Y", "ab|")]
    [InlineData("12345678901234", "1234567890|")]
    [InlineData("123456789 👍🏽", "123456789|")]
    public void WritesAndMovesByWholeCharacters(string keys, string result)
    {
        using var host = new Host();
        var field = NewField(host);
        // 0 sets no limit, as the 12 letters of "copiedcopied" show. The hand takes four UTF-16
        // units, so after nine digits it no longer fits into 10 and is left out whole.
        field.CharacterLimit = keys[0] == '1' ? 10 : 0;
        Press(host, keys);
        // Caret is an index into the string, so it counts UTF-16 units and not visible characters.
        Assert.Equal(result, field.Text.Insert(field.Caret, "|"));
    }

    [Fact]
    public void FollowsTheMouseAndTheTabKey()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var first = Playground.Put(stage.Canvas, "first", 0, 0, 300, 40).Add<InputField>();
        var second = Playground.Put(stage.Canvas, "second", 0, 50, 300, 40).Add<InputField>();
        first.Text = "two words";
        host.Step();

        stage.Click(280, 20);
        Press(host, "!");
        Assert.Equal("two words!", first.Text);
        // Lets a second pass, so that the next click isn't taken together with the last one. The
        // two quick clicks that follow select the word "two", which is then cut and pasted into
        // the other field.
        host.Step(1);
        stage.Click(20, 20);
        stage.Click(20, 20);
        Press(host, "^X Tab ^V");
        Assert.Equal((" words!", "two"), (first.Text, second.Text));
        host.Step(1);
        stage.Down(16, 20);
        stage.MoveTo(280, 20);
        stage.Up();
        Press(host, "x");
        stage.Click(600, 600);
        Press(host, "y");
        Assert.Equal(("x", false), (first.Text, first.IsEditing));
    }

    [Fact]
    public void ShowsTheWholeTextOnceThereIsRoomForIt()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var field = Playground.Put(stage.Canvas, "field", 0, 0, 100, 40).Add<InputField>();
        field.Text = "wider than it was";
        field.Select();
        host.Step();
        // The narrow field can't show the whole text. Once it is wider, the start must be back at
        // the left, or the click at 16 would land at a later letter.
        field.Transform.SetWidth(300);
        host.Step();
        stage.Click(16, 20);
        Press(host, "x");
        Assert.Equal("xwider than it was", field.Text);
    }

    [Theory]
    [InlineData(InputKind.Text, "71", "751")]
    [InlineData(InputKind.Digits, "7", "57")]
    public void ReplacesANumberThatIsClicked(InputKind kind, string first, string then)
    {
        using var host = new Host();
        var stage = new Playground(host);
        var field = Playground.Put(stage.Canvas, "field", 0, 0, 100, 40).Add<InputField>();
        (field.Kind, field.Text) = (kind, "1");
        // In a Digits field the click that starts editing lets the next key replace the number, so
        // 1 becomes 7. In a Text field it puts the caret before the 1, which gives 71.
        stage.Click(15, 20);
        Press(host, "7");
        Assert.Equal(first, field.Text);
        host.Step(1);
        // The field is being edited by now, so the click only sets the caret: 7|1 becomes 751, and
        // |7 becomes 57.
        stage.Click(kind == InputKind.Text ? 24 : 15, 20);
        Press(host, "5");
        Assert.Equal(then, field.Text);
    }

    [Fact]
    public void MovesBetweenLines()
    {
        using var host = new Host();
        var field = NewField(host);
        field.HasLines = true;
        field.Text = "first\n\nthird";
        // From the end of "third" the caret goes up over the empty line, writes x at the end of
        // "first", then y on the empty line.
        Press(host, "^End Up Up End x Down y");
        Assert.Equal("firstx\ny\nthird", field.Text);
    }

    [Fact]
    public void TellsWhatHappens()
    {
        using var host = new Host();
        var field = NewField(host);
        var heard = new List<string>();
        field.Changed.Add(text =>
        {
            heard.Add("changed " + text);
            if (text.Length > 2)
            {
                // Raises no further Changed event, so 99 is heard only when editing ends.
                field.SetQuietly("99");
            }
        });
        field.EditEnded.Add(text => heard.Add("ended " + text));
        field.Submitted.Add(text => heard.Add("submitted " + text));
        field.Kind = InputKind.Digits;

        // x is no digit and tells nothing, 23 arrives as one change, and 4 comes after Return has
        // ended the editing.
        Press(host, "1 x 23 Return 4");
        Assert.Equal(["changed 1", "changed 123", "ended 99", "submitted 99"], heard);
    }

    [Fact]
    public void TakesKeysOnceItsViewHasComeIn()
    {
        using var host = new Host();
        var field = NewField(host);
        var view = field.Owner.Parent!.Add<OpacityGroup>();
        view.Interactable = false;
        host.Step();
        // Lost, since the group takes no input now; b arrives later without another Select.
        Press(host, "a");
        view.Interactable = true;
        host.Step();
        Press(host, "b");
        Assert.Equal("b", field.Text);
    }

    [Fact]
    public void HidesPasswordsAndShowsWhatIsComposed()
    {
        using var host = new Host();
        var field = NewField(host);
        field.Text = "日👍🏽";
        field.Caret = 1;
        Input.Script(new TextComposed("に"));
        host.Step();
        // What is being composed shows in the label at the caret but isn't part of Text until it
        // is typed.
        Assert.Equal(("日👍🏽", "日に👍🏽"), (field.Text, field.Label!.ShownText));
        Assert.NotNull(Input.TextArea);

        Input.Script(new TextTyped("二"));
        host.Step();
        field.Kind = InputKind.Password;
        // One dot for each visible character: the hand gets one in spite of its four units.
        Assert.Equal(("日二👍🏽", "•••"), (field.Text, field.Label.ShownText));
    }

    private static InputField NewField(Host host)
    {
        var field = new SceneObject("Field", new SceneObject("Canvas").Add<Canvas>().Owner).Add<InputField>();
        field.Transform.SizeDelta = new(300, 100);
        host.Step();
        field.Select();
        host.Step();
        return field;
    }

    /// <summary>Names of keys, "^" with Control and "+" with Shift; all else is typed, "_" as a blank.</summary>
    private static void Press(Host host, string keys)
    {
        foreach (string word in keys.Split(' '))
        {
            string name = word.TrimStart('^', '+');
            Key[] held = [.. word[..^name.Length].Select(c => c == '^' ? Key.LeftControl : Key.LeftShift)];
            // TryParse also accepts plain numbers, so words that begin with a digit are ruled out.
            // A single letter is a key only with a modifier: ^X presses X, while x is typed.
            bool isKey = Enum.TryParse(name, out Key key) && !char.IsDigit(name[0]) && (name.Length > 1 || held.Length > 0);
            foreach (var modifier in held)
            {
                Input.Script(new KeyDown(modifier));
            }
            Input.Script(isKey ? new KeyDown(key) : new TextTyped(word.Replace('_', ' ')));
            // All within one frame, as when it took long.
            foreach (var released in held.Append(key))
            {
                Input.Script(new KeyUp(released));
            }
            host.Step();
        }
    }
}

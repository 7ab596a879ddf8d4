/*
 * Builds the rows of a console page out of hidden templates. The public methods go through the
 * private Add, which copies a template beside itself, shows and titles the copy and records it.
 * Methods for controls return them, so that a page can read their values later, for example when a
 * button is pressed. LogConsole calls Clear before a page is built.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>What a page of the console is made of. Each kind of row is a template that stands hidden among them.</summary>
public class ConsoleRows : Component
{
    public SceneObject textRow;
    public SceneObject buttonRow;
    public SceneObject buttonsRow;
    public SceneObject sliderRow;
    public SceneObject choiceRow;
    public SceneObject switchRow;
    public SceneObject fieldRow;
    public SceneObject categoryRow;

    /// <summary>
    /// Holds the copies and not the templates, so Clear leaves the templates for the next page.
    /// </summary>
    private readonly List<SceneObject> rows = [];

    public void Clear()
    {
        rows.ForEach(row => row.Destroy());
        rows.Clear();
    }

    public void AddText(string text) => Add(textRow, text);

    public void AddButton(string title, Action press) => Add(buttonRow, title).Get<Button>().Click.Add(press);

    /// <summary>Many small buttons, side by side.</summary>
    public void AddButtons(IEnumerable<string> titles, Action<string> press)
    {
        var all = Add(buttonsRow);
        // The button inside the fresh copy of the row, not the one in the template, serves as the
        // pattern for the others.
        var pattern = all.GetBelow<Button>(inactive: true).Owner;
        foreach (var title in titles)
        {
            Name(pattern.Copy(all), title).Get<Button>().Click.Add(() => press(title));
        }
        // Hidden after the copying, or it would stand among the others as a button without an
        // action.
        pattern.Active = false;
    }

    /// <summary>Of whole numbers.</summary>
    public Slider AddSlider(string title, int value, int min, int max)
    {
        var row = Add(sliderRow, title);
        var (slider, number) = (row.GetBelow<Slider>(), row.Find("Value").Get<Label>());
        (slider.Min, slider.Max, slider.WholeNumbers) = (min, max, true);
        slider.Changed.Add(now => number.SafeText((int)now));
        // Comes after the range and the listener, so that this change already writes the starting
        // number into the label.
        slider.Value = value;
        return slider;
    }

    /// <summary>
    /// The value and the argument of changed are positions in options, counted from 0, not the
    /// texts themselves.
    /// </summary>
    public Dropdown AddChoice(string title, IEnumerable<string> options, int value, Action<int> changed = null)
    {
        var choice = Add(choiceRow, title).GetBelow<Dropdown>();
        choice.Options = [.. options.Select(option => new DropdownOption { Text = option })];
        // Set quietly and before the listener is added, so that showing the present choice doesn't
        // count as making one.
        choice.SetQuietly(value);
        if (changed != null)
        {
            choice.Changed.Add(changed);
        }
        return choice;
    }

    public Toggle AddSwitch(string title, bool isOn, Action<bool> changed = null)
    {
        var toggle = Add(switchRow, title).GetBelow<Toggle>();
        // As with a choice, the starting state must not reach the listener, which may save
        // settings.
        toggle.SetQuietly(isOn);
        if (changed != null)
        {
            toggle.Changed.Add(changed);
        }
        return toggle;
    }

    public InputField AddField(string title, string text)
    {
        var field = Add(fieldRow, title).GetBelow<InputField>();
        field.Text = text;
        return field;
    }

    /// <summary>A text that folds away below its title.</summary>
    public void AddCategory(string title, Color color, string text)
    {
        var heading = Add(categoryRow, title);
        heading.Find("Title").Get<Label>().Color = color;
        var body = Add(textRow, text);
        // The body is a row of its own right below the heading. It starts unfolded, and each click
        // turns it over.
        heading.Get<Button>().Click.Add(() => body.Active = !body.Active);
    }

    /// <summary>
    /// The copy goes under the template's parent, so rows appear in the order of the calls.
    /// </summary>
    private SceneObject Add(SceneObject template, string title = "")
    {
        var row = Name(template.Copy(template.Parent), title);
        rows.Add(row);
        return row;
    }

    private static SceneObject Name(SceneObject row, string title)
    {
        // A copy of a hidden template is hidden too. It is switched on before the label is sought,
        // because GetBelow isn't told here to include inactive ones.
        row.Active = true;
        (row.Get<Label>() ?? row.GetBelow<Label>()).SafeText(title);
        return row;
    }
}

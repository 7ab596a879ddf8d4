using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Sandbox;

/// <summary>A form that is made of what it asks for.</summary>
public class MultipleFieldDialog : ToolWindow
{
    public Label title;
    public InputField template;
    public Label submitText;

    private readonly List<InputField> fields = [];
    private ViewData viewData;

    public sealed class ViewData
    {
        public string title;

        /// <summary>What the button says.</summary>
        public string submit = "Send";

        /// <summary>By the row's name. The data of a selection makes a selection, all else a text.</summary>
        public OrderedDictionary<string, object> values = [];

        /// <summary>Gets a text or a list of texts for each row.</summary>
        public Action<Dictionary<string, object>> onSubmit;
    }

    /// <summary>A list of texts for a selection, else a text.</summary>
    public static object GetValueOfCell(InputField row) => row.selection.Owner.ActiveInHierarchy ? row.selection.values : row.input.Text;

    public void OnSubmit()
    {
        var rows = fields.Where(row => row.Owner.ActiveInHierarchy).ToList();
        rows.ForEach(row => MarkWrong(row, false));
        try
        {
            viewData?.onSubmit?.Invoke(rows.ToDictionary(row => row.label.Text, GetValueOfCell));
        }
        catch (UnreadableRowException wrong)
        {
            MarkWrong(rows.Find(row => row.label.Text == wrong.Row), true);
            return;
        }
        Hide();
    }

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        viewData = initData as ViewData;
    }

    protected override void OnShown()
    {
        title.SafeText(viewData?.title);
        submitText.SafeText(viewData?.submit);
        Utils.ShowCachedViews(template, viewData?.values.ToList(), fields, Fill);
    }

    private static void MarkWrong(InputField row, bool isWrong)
    {
        MarkWrong((Component)row.input, isWrong);
        MarkWrong((Component)row.selection, isWrong);
    }

    private static void Fill(InputField row, KeyValuePair<string, object> entry)
    {
        row.Owner.Name = entry.Key;
        row.label.SafeText(entry.Key);
        var choice = entry.Value as MassSelectionDialog.ViewData;
        row.selection.SafeActive(choice != null);
        row.input.SafeActive(choice == null);
        MarkWrong(row, false);
        if (choice == null)
        {
            row.input.SafeText(entry.Value);
            return;
        }
        (row.selection.multiple, row.selection.options, row.selection.values) = (choice.multiple, choice.options, choice.selectedOptions);
        row.selection.title = entry.Key;
        row.selection.onValuesChange.RemoveAll();
        row.selection.onSingleValueChange.RemoveAll();
    }
}

/// <summary>What stands in a row of a form is of no use.</summary>
public sealed class UnreadableRowException(string row) : FormatException($"\"{row}\" can't be read.")
{
    public string Row => row;
}

/// <summary>Reads what was written into a form.</summary>
public static class FormRows
{
    /// <exception cref="UnreadableRowException">It isn't one, or below 0.</exception>
    public static int Number(this Dictionary<string, object> rows, string row) =>
        ToolWindow.TryRead((string)rows[row], out var number) && number >= 0 ? number : throw new UnreadableRowException(row);

    /// <exception cref="UnreadableRowException">Nothing is chosen.</exception>
    public static string Choice(this Dictionary<string, object> rows, string row) => rows.Choices(row).FirstOrDefault() ?? throw new UnreadableRowException(row);

    public static List<string> Choices(this Dictionary<string, object> rows, string row) => (List<string>)rows[row];
}

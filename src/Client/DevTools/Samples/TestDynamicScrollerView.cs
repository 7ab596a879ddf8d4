/*
 * Feeds a scroller with a fixed number of equally high or wide cells and jumps to the one whose
 * number is typed. Start makes this component the scroller's delegate and only then reloads,
 * because the delegate is what answers for the count, size, viewport and cells. A cell is taken
 * from the scroller by its template and gets its text anew for the index it is to show.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using QV.DynamicScroller;

/// <summary>A list of a thousand cells, to try scrolling and jumping.</summary>
public class TestDynamicScrollerView : Component, IDynamicScrollerDelegate
{
    private const int Cells = 1000;
    private const float CellSize = 100;
    private const string FrameRate = "60";

    public Label txtFPS;
    public DynamicScroller Scroller;
    public TestCellView cellTemplate;
    public InputField ifJumpIndex;

    public int GetCellCount(DynamicScroller scroller) => Cells;

    public float GetCellSize(DynamicScroller scroller, int dataIndex) => CellSize;

    public ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex)
    {
        var cell = scroller.GetCellView<TestCellView>(cellTemplate, dataIndex);
        cell.txtName.Text = "Cell" + dataIndex.ToString(CultureInfo.InvariantCulture);
        return cell;
    }

    public void UpdateScroller(DynamicScroller scroller) { }

    public Vector2 GetViewportSize(DynamicScroller scroller) => scroller.Transform.Size;

    /// <summary>Brings the cell whose number was typed to the middle.</summary>
    public void OnJump()
    {
        // NumberStyles.None takes digits alone, so "12" jumps to 12, while an empty text, "-1" or
        // " 5" does nothing.
        if (int.TryParse(ifJumpIndex.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var index))
        {
            Scroller.JumpToDataIndex(index, .5f, null, .5f);
        }
    }

    protected override void Start()
    {
        cellTemplate.Owner.Active = false;
        Scroller.Delegate = this;
        Scroller.ReloadData();
    }

    protected override void Update() => txtFPS.SafeText(FrameRate);
}

public class TestCellView : ScrollerCellView
{
    public Label txtName;
}

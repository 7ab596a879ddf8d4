/*
 * Colours one or two background images from hex strings. The object given at opening arrives in
 * OnBeforeShow, which passes it to SetData if it has the view's own data type. SetData is public,
 * so the colours can also be changed without opening the view again.
 */
using Engine;
using UIManagement;

namespace Mobu;

public class DecoredPopupBGData
{
    public string hexColor;
}

/// <summary>A coloured ground behind a view.</summary>
public class DecoredPopupBGView : BaseUIView
{
    public Image background;

    public void SetData(DecoredPopupBGData data) => background.SafeColor(data.hexColor.HexToColor());

    protected override void OnBeforeShow(object initData)
    {
        // Null or another type fails this test, and the image then keeps the colour it had.
        if (initData is DecoredPopupBGData data)
        {
            SetData(data);
        }
    }
}

public class DecoredPopupBGCoupleData
{
    public string firstHexColor;
    public string secondHexColor;
}

/// <summary>The same in two colours.</summary>
public class DecoredPopupBGCoupleView : BaseUIView
{
    public Image firstImg;
    public Image secondImg;

    public void SetData(DecoredPopupBGCoupleData data)
    {
        firstImg.SafeColor(data.firstHexColor.HexToColor());
        secondImg.SafeColor(data.secondHexColor.HexToColor());
    }

    protected override void OnBeforeShow(object initData)
    {
        if (initData is DecoredPopupBGCoupleData data)
        {
            SetData(data);
        }
    }
}

/*
 * Holds three popups about riddles, each opened by its static ShowPopup: an introduction, a help
 * view and a list of messages. The introduction's info button opens the help, and its toggle is
 * kept in UserFeatureMarkerData, where Riddler looks before it shows the introduction again.
 */
using System.Collections.Generic;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Tells the player once that there are riddles.</summary>
public class RiddleIntro : BaseUIView
{
    public Button infoButton;
    public Button continueButton;
    public Toggle dontShow;

    public static void ShowPopup() => UIManager.Open(UINames.Battle.RiddleIntro);

    protected override void Created()
    {
        base.Created();
        infoButton.SetClickListener(RiddleInfo.ShowPopup);
        continueButton.SetClickListener(Hide);
    }

    protected override void OnBeforeHide()
    {
        // The toggle is read as the view hides, so it counts whether or not the continue button
        // was the way out.
        var markers = Locators.DataSystem.Get<UserFeatureMarkerData>();
        markers.skipRiddleIntro = dontShow.IsOn;
        markers.MarkDirty();
    }
}

/// <summary>How riddles are solved.</summary>
public class RiddleInfo : BaseUIView
{
    public static void ShowPopup() => UIManager.Open(UINames.Battle.RiddleInfo);
}

/// <summary>A list of messages.</summary>
public class InGameRiddlerInfo : BaseUIView
{
    /// <summary>
    /// Holds only the copies made for the current messages, so emptying it doesn't destroy the
    /// template.
    /// </summary>
    private readonly List<SceneObject> _items = [];
    private ComponentLinker _linker;

    /// <summary>
    /// The linker's entries are found by place: the template of an entry must be at 0 and the
    /// parent of the copies at 1.
    /// </summary>
    private SceneObject Item => _linker.UnsafeGet<SceneObject>(0);

    private SceneObject Content => _linker.UnsafeGet<SceneObject>(1);

    public static void ShowPopup(List<string> messages) => UIManager.Open(UINames.Battle.InGameRiddlerInfo, messages);

    protected override void Created()
    {
        base.Created();
        _linker = Get<ComponentLinker>();
        // The template stays hidden, which is why each copy has to be turned on in OnBeforeShow.
        Item.Active = false;
    }

    protected override void OnBeforeShow(object initData)
    {
        _items.ForEach(item => item.Destroy());
        _items.Clear();
        foreach (var message in initData as List<string> ?? [])
        {
            var item = Item.Copy(Content);
            item.Active = true;
            item.GetBelow<Label>().Text = message;
            _items.Add(item);
        }
        Layout.Update();
    }
}

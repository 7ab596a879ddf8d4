/*
 * Keeps a row of tabs copied from a template, with at most one open as long as their ids differ,
 * and a timer that a tab may carry. A press goes from the button through the tab's OnSelected to
 * the manager, which updates all tabs and then raises TabChanged; SelectTab does the same from
 * code. Which tab is open is stored nowhere but in the buttons: the open one can't be pressed.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Mobu;

namespace MissionUI.Common;

/// <summary>A row of tabs, one of which is open.</summary>
public class MissionTabManager : Component
{
    public MissionTab prefabTab;
    public Transform parentContent;

    private readonly List<MissionTab> tabs = [];

    /// <summary>Told the id of the tab that the player opens.</summary>
    public Action<string> TabChanged { get; set; }

    public IReadOnlyList<MissionTab> Tabs => tabs;

    /// <summary>
    /// Null while no tab is open, as after ClearTabs; ActiveTabIndex is then -1.
    /// </summary>
    public MissionTab ActiveTab => tabs.Find(tab => tab.IsSelected);

    public int ActiveTabIndex => tabs.FindIndex(tab => tab.IsSelected);

    public MissionTab GetTab(string id) => tabs.Find(tab => tab.Id == id);

    public void ClearTabs()
    {
        tabs.ForEach(tab => tab.Owner.Destroy());
        tabs.Clear();
    }

    public MissionTab CreateTab(string id)
    {
        var tab = prefabTab.Owner.Copy(parentContent.Owner).Get<MissionTab>();
        tab.Owner.Active = true;
        // Has to come before the listener is added, since it removes all listeners.
        tab.ResetState();
        tab.Id = id;
        tab.OnSelected.Add(OnTabChanged);
        tabs.Add(tab);
        return tab;
    }

    /// <summary>The nearest tab, for an index that has none.</summary>
    public void SelectTab(int index, bool fireEvent)
    {
        // Without tabs the upper bound below would be -1, and Clamp would throw.
        if (tabs.Count == 0)
        {
            return;
        }
        // With three tabs, -1 opens the first and 7 the last.
        var id = tabs[Math.Clamp(index, 0, tabs.Count - 1)].Id;
        // Comes before the event, so that a listener reading ActiveTab finds the new tab.
        UpdateTabSelectingState(id);
        if (fireEvent)
        {
            TabChanged?.Invoke(id);
        }
    }

    /// <summary>
    /// An id that no tab has leaves all of them closed.
    /// </summary>
    public void UpdateTabSelectingState(string selectingId) => tabs.ForEach(tab => tab.SetSelected(tab.Id == selectingId));

    protected override void Created() => prefabTab.Owner.Active = false;

    private void OnTabChanged(string id)
    {
        UpdateTabSelectingState(id);
        TabChanged?.Invoke(id);
    }
}

/// <summary>The open tab is the one that can't be pressed.</summary>
public class MissionTab : Component
{
    public Button button;
    public Label textName;
    public SceneObject imageBadge;
    public MissionTabTimer timer;

    [NotInTemplate] public string Id { get; set; }

    public bool IsSelected => !button.Interactable;

    /// <summary>Told the tab's id.</summary>
    public Listeners<string> OnSelected { get; } = new();

    public void SetName(string name) => textName.SafeText(name);

    public void SetSelected(bool selected) => button.Interactable = !selected;

    public void ShowBadge(bool show) => imageBadge.SafeActive(show);

    public void ResetState()
    {
        OnSelected.RemoveAll();
        ShowBadge(false);
        // A tab may have no timer.
        timer.OrNull()?.Stop();
    }

    /// <summary>
    /// The id is read at the press, so it may be set after this listener is added.
    /// </summary>
    protected override void Created() => button.AddClickListener(() => OnSelected.Invoke(Id));
}

/// <summary>The time that a tab has left, or a word in its place.</summary>
public class MissionTabTimer : Component
{
    public Face imageBG;
    public Image imageIcon;
    public Label textTime;

    private Routine countdown;

    public void ShowCountdown(Sprite icon, string prefixTime, long toUnixSeconds, Color colorBG)
    {
        // Ends an earlier countdown, which would otherwise go on writing to the same label. It
        // also hides the timer, so showing it has to come later.
        Stop();
        imageIcon.SafeActive(icon != null);
        imageIcon.SafeSprite(icon);
        imageBG.SafeColor(colorBG);
        this.SafeActive(true);
        // The time left is worked out once, and Count then takes off one for each wait. The
        // routine is started on the shared runner, not on this component, which is why Destroyed
        // stops it.
        countdown = Core.Runner.StartCoroutine(Count(prefixTime, toUnixSeconds - Time.UtcNow.ToUnixTimeS()));
    }

    public void ShowText(string text, Color bgColor)
    {
        Stop();
        imageIcon.SafeActive(false);
        imageBG.SafeColor(bgColor);
        textTime.SafeText(text);
        this.SafeActive(true);
    }

    public void Stop()
    {
        countdown?.Stop();
        this.SafeActive(false);
    }

    protected override void Destroyed() => countdown?.Stop();

    private IEnumerator Count(string prefix, long secondsLeft)
    {
        // Three seconds show 3, 2, 1 and 0, and then the timer hides. A time already past hides it
        // at once.
        for (; secondsLeft >= 0; secondsLeft--)
        {
            textTime.SafeText(prefix + ExtensionUtils.GetTimeLeft(secondsLeft));
            yield return new WaitSeconds(1);
        }
        this.SafeActive(false);
    }
}

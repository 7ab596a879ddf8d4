using System.Collections.Generic;

namespace Engine;

/// <summary>On or off.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool isOn;
    private ToggleGroup? group;

    /// <summary>Its object is there only while the toggle is on.</summary>
    public Graphic? Mark { get; set; }

    /// <summary>What its face wears while it is on and while it is off, when both are set.</summary>
    public FaceStyle? OnStyle { get; set; }
    public FaceStyle? OffStyle { get; set; }

    public Listeners<bool> Changed { get; } = new();

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Members.Remove(this);
            group = value;
            if (value is not null && IsRunning)
                value.Members.Add(this);
        }
    }

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tell: true);
    }

    public void SetQuietly(bool value) => Set(value, tell: false);

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == MouseButton.Left && IsInteractable)
            IsOn = !IsOn;
    }

    protected virtual void Set(bool value, bool tell)
    {
        if (isOn == value || !value && group is { AllowNone: false } && IsRunning && !group.HasOther(this))
            return;
        // The old one goes off, and says so, before the new one goes on.
        if (value)
            group.OrNull()?.SwitchOthersOff(this, tell);
        isOn = value;
        ShowMark();
        if (tell)
            Changed.Invoke(value);
    }

    internal void SwitchOff(bool tell)
    {
        isOn = false;
        ShowMark();
        if (tell)
            Changed.Invoke(false);
    }

    protected override void Enabled()
    {
        base.Enabled();
        if (group is not null && !group.Members.Contains(this))
            group.Members.Add(this);
        ShowMark();
    }

    protected override void Disabled()
    {
        base.Disabled();
        group?.Members.Remove(this);
    }

    protected virtual void ShowMark()
    {
        if (Mark.OrNull() is { } mark)
            mark.Owner.Active = isOn;
        if (TargetGraphic is Face face && (isOn ? OnStyle : OffStyle) is { } style)
            face.Style = style;
    }
}

/// <summary>Of its toggles one is on at a time.</summary>
public class ToggleGroup : Component
{
    internal List<Toggle> Members { get; } = [];

    /// <summary>A click on the one that is on switches it off.</summary>
    public bool AllowNone { get; set; }

    public IReadOnlyList<Toggle> Toggles => Members;

    public Toggle? Active => Members.Find(static t => t.IsOn);

    internal bool HasOther(Toggle than) => Members.Exists(t => t != than && t.IsOn);

    internal void SwitchOthersOff(Toggle but, bool tell)
    {
        foreach (var other in Members.ToArray())
            if (other != but && other.IsOn)
                other.SwitchOff(tell);
    }
}

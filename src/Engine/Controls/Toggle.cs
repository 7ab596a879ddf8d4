using System.Collections.Generic;

namespace Engine;

/// <summary>On or off.</summary>
public class Toggle : Selectable, IPointerClick
{
    private static long choices;

    private bool isOn;
    private long chosen;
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
            if (IsRunning)
            {
                JoinGroup();
            }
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
        {
            IsOn = !IsOn;
        }
    }

    protected virtual void Set(bool value, bool tell)
    {
        if (isOn == value || !value && group is { AllowNone: false } && IsRunning && !group.HasOther(this))
        {
            return;
        }
        isOn = value;
        ShowMark();
        if (value)
        {
            chosen = ++choices;
            // The old one says that it is off before the new one says that it is on.
            group.OrNull()?.SwitchOthersOff(this, tell);
        }
        if (tell && isOn == value)
        {
            Changed.Invoke(value);
        }
    }

    /// <summary>Toggles may have been set while they were switched off; then the latest choice holds.</summary>
    private void JoinGroup()
    {
        if (group.IsMissing() || group.Members.Contains(this))
        {
            return;
        }
        var other = group.Active;
        group.Members.Add(this);
        if (isOn && other is not null)
        {
            group.SwitchOthersOff(other.chosen > chosen ? other : this, tell: true);
        }
    }

    internal void SwitchOff(bool tell)
    {
        isOn = false;
        ShowMark();
        if (tell)
        {
            Changed.Invoke(false);
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        JoinGroup();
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
        {
            mark.Owner.Active = isOn;
        }
        if (TargetGraphic is Face face && (isOn ? OnStyle : OffStyle) is { } style)
        {
            face.Style = style;
        }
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
        {
            if (other != but && other.IsOn)
            {
                other.SwitchOff(tell);
            }
        }
    }
}

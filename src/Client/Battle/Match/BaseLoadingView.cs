using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Two teams on their way to a battle.</summary>
public class BaseLoadingView : BaseUIView
{
    /// <summary>Parts of the whole way in a second.</summary>
    private const float Speed = .4f;

    /// <summary>A little further than told, so that the end is surely reached.</summary>
    private const float Beyond = .005f;

    public Button buttonCancel;
    [NotInTemplate] public float targetProcess;
    [NotInTemplate] public float currentProcess;
    [NotInTemplate] public ViewData viewData;

    public class ViewData
    {
        public TeamData leftTeam;
        public TeamData rightTeam;
        public Action onCancel;

        /// <summary>There is no opponent yet.</summary>
        public bool isSearching;
    }

    public override Opening Opening => Opening.Screen;

    public virtual void SetLeftTeam(TeamData teamData)
    {
    }

    public virtual void SetRightTeam(TeamData teamData)
    {
    }

    public virtual void SetCancelable(bool cancelable) => buttonCancel.SafeInteractable(cancelable);

    /// <summary>Whether the battle may take its place, so many seconds after the opponents are known.</summary>
    public virtual bool CanLeave(double seconds) => true;

    public virtual void Cancel() => viewData?.onCancel?.Invoke();

    public virtual BaseLoadingView SetTargetProcess(float process)
    {
        targetProcess = process;
        return this;
    }

    public virtual BaseLoadingView SetProcess(float process)
    {
        currentProcess = process;
        return this;
    }

    protected override void Update()
    {
        var end = targetProcess + Beyond;
        if (currentProcess != targetProcess && currentProcess != end)
        {
            var step = Speed * Time.Delta;
            SetProcess(Math.Clamp(end, currentProcess - step, currentProcess + step));
        }
    }
}

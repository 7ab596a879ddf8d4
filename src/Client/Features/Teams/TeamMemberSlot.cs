using System;
using System.Numerics;
using Engine;
using Mobu.Notice;

namespace Mobu;

/// <summary>A place on the meadow where a member stands or could stand.</summary>
public class TeamMemberSlot : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private const float TimeToHold = 1, PointedSpeed = 3, TurnSpeed = 60, Bob = 8, BobSpeed = 3;

    public PexilRenderer figure;
    public MetamorphPetalView morphPetal;
    public NoticeBubble_Delegation notice;
    public TooltipMobuView tooltip;

    /// <summary>Shown while this place is picked.</summary>
    public SceneObject highlighter;

    /// <summary>The picked creature can change places with the one here.</summary>
    public SceneObject swapHolder;
    public Transform swapImage;

    /// <summary>The picked creature can go here.</summary>
    public Transform pointerHolder;

    /// <summary>Another creature can join the team here.</summary>
    public SceneObject room;

    private bool holdDown;
    private float holdTime, delta, speed = 1;
    private Vector2 pointerStart;

    public Action<TeamMemberSlot> OnClickSlot { get; set; }

    public Action<TeamMemberSlot> OnHoldSlot { get; set; }

    [NotInTemplate] public TeamMemberData data { get; private set; }

    public void SetInfo(TeamMemberData member)
    {
        data = member;
        figure.SafeActive(member.IsValid);
        tooltip.MobuId = member.IsValid ? member.PackedId : "";
        notice.MobuPackedId = tooltip.MobuId;
        morphPetal.SafeActive(false);
        if (member.IsValid)
        {
            figure.RenderAsync(member);
            morphPetal.SetupIfWarning(member, true);
        }
    }

    public void SetHighlight(bool on) => highlighter.SafeActive(on);

    public void SetAsTarget(bool isTarget)
    {
        swapHolder.SafeActive(isTarget && data.IsValid);
        pointerHolder.SafeActive(isTarget && !data.IsValid);
    }

    /// <summary>A double click picks a creature or moves it, and doesn't let it go or pick it again.</summary>
    public void Clicked()
    {
        if (!Pointer.IsDoubleClick)
        {
            OnClickSlot?.Invoke(this);
        }
    }

    public void OnPointerDown(PointerEvent pointer) => (holdDown, holdTime) = (true, 0);

    public void OnPointerUp(PointerEvent pointer) => (holdDown, holdTime) = (false, 0);

    public void OnPointerEnter(PointerEvent pointer) => speed = PointedSpeed;

    /// <summary>Who drags a creature away holds it no longer.</summary>
    public void OnPointerExit(PointerEvent pointer) => (holdDown, speed) = (false, 1);

    protected override void Created() => pointerStart = pointerHolder.AnchoredPosition;

    protected override void Disabled() => (holdDown, speed) = (false, 1);

    protected override void Update()
    {
        if (holdDown && (holdTime += Time.Delta) >= TimeToHold)
        {
            holdDown = false;
            OnHoldSlot?.Invoke(this);
        }
        delta += speed * Time.Delta;
        swapImage.LocalEuler += new Vector3(0, 0, TurnSpeed * speed * Time.Delta);
        pointerHolder.AnchoredPosition = pointerStart + new Vector2(0, Bob * MathF.Sin(BobSpeed * delta));
    }
}

/*
 * Keeps the icons over a fighter in step with its lists of statuses and intents. Both rows work
 * alike: each listed entry gets an icon, new or used before, that comes in through Arrive, and
 * active icons that are no longer listed go out through Leave. Icons that go are made inactive and
 * found again by status id or intent name. Statuses named in Forms also switch an effect of the
 * fighter on and off.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Vfx;
using Tovren.State;

namespace Mobu;

// The rows of statuses and intents. Their icons are kept and used again.
public partial class FighterHpBar
{
    private const float LeaveTime = .5f;
    private const float LeaveScale = 4;
    private const float AboveHead = 12;

    private const string Aimed = "Aimed";
    private const float StatusSpacing = 8;

    /// <summary>Statuses that change the fighter's own look for as long as they last.</summary>
    private static readonly Dictionary<string, string> Forms = new() { ["Rage"] = "rage", ["Fury"] = "fury_form", ["Stealth"] = "stealth" };

    public Transform statusHolder;
    public StatusView prefabStatus;
    public SceneObject intentRoot;
    public Transform intentHolder;
    public Image prefabIntent;

    private readonly List<StatusView> statusViews = [];
    private readonly List<Image> intentViews = [];

    /// <summary>
    /// Null if the bar hangs under no fighter or that fighter has no effect, so callers use it with
    /// a null check.
    /// </summary>
    private FighterEffect fighterEffect => GetAbove<FighterFigure>(inactive: true)?.fighterEffect.OrNull();

    public static bool IsForm(string status) => Forms.ContainsKey(status);

    /// <param name="head">How high the fighter reaches.</param>
    public void PutIntents(float head) => intentRoot.Transform.AnchoredPosition = new(0, head + AboveHead);

    /// <summary>Hides all icons at once.</summary>
    public void Reset()
    {
        // Size and opacity stay as they are; Arrive sets both when an icon is needed again.
        foreach (var icon in statusViews.Select(view => view.Transform).Concat(intentViews.Select(view => view.Transform)))
        {
            Tweens.Kill(icon);
            icon.Owner.Active = false;
        }
    }

    private void ShowStatuses(List<StatusState> statuses)
    {
        if (prefabStatus.IsMissing())
        {
            return;
        }
        prefabStatus.Owner.Active = false;
        // What is about to happen to the fighter matters most.
        var shown = statuses.Where(status => status.ShouldShowStacks || status.ShouldShowTurns).OrderByDescending(status => status.Info.statusCode == Aimed).ToList();
        shown.ForEach(ShowStatus);
        CloseUp(shown.Count);
        foreach (var view in statusViews.Where(view => view.Owner.Active && !shown.Exists(status => status.Info.Id == view.id)))
        {
            Leave(view.Transform);
            if (Forms.TryGetValue(view.type, out var form))
            {
                fighterEffect?.HideBuff(form);
            }
        }
    }

    /// <summary>Many icons overlap rather than reach to the next fighter.</summary>
    private void CloseUp(int count)
    {
        // With a width of 200 and icons of 48, five icons lack 40, which gives a spacing of -10,
        // so they overlap. Three would leave 28 between them, but the spacing stops at 8. The
        // inner Max avoids dividing by zero for a single icon.
        var room = statusHolder.Size.X - count * prefabStatus.Transform.Size.X;
        statusHolder.Owner.Get<RowLayout>().Spacing = Math.Min(StatusSpacing, room / Math.Max(count - 1, 1));
    }

    private void ShowStatus(StatusState status)
    {
        var view = statusViews.Find(view => view.id == status.Info.Id);
        // Has to be worked out before Arrive and Setup, which overwrite what is compared here. A
        // missing or hidden icon counts as news, as does a change in stacks, turns or the active
        // flag; a plain refresh doesn't.
        var isNews = view is not { Owner.Active: true } || (view.stack, view.turn) != StatusView.CountsOf(status) || view.active != status.IsActive;
        if (view == null)
        {
            view = prefabStatus.Owner.Copy(statusHolder.Owner).Get<StatusView>();
            statusViews.Add(view);
        }
        // Moving each one to the front turns the order round: Aimed, A, B end up as B, A, Aimed,
        // so the status sorted first stands last among those shown.
        view.Transform.MoveFirst();
        Arrive(view.Transform);
        view.Setup(status);
        view.SetTooltipVisible(true);
        if (isNews)
        {
            view.Emphasize();
            // Runs on news only, so refreshing an unchanged status doesn't start the effect again.
            if (Forms.TryGetValue(view.type, out var form))
            {
                fighterEffect?.PlayBuff(form);
            }
        }
    }

    private void ShowIntents(List<string> intents)
    {
        if (prefabIntent.IsMissing())
        {
            return;
        }
        prefabIntent.Owner.Active = false;
        intentRoot.SafeActive(intents.Count > 0);
        intents.ForEach(ShowIntent);
        foreach (var view in intentViews.Where(view => view.Owner.Active && !intents.Contains(view.Owner.Name)))
        {
            Leave(view.Transform);
        }
    }

    private void ShowIntent(string intent)
    {
        // An intent that is unknown or has no image gets no icon.
        if (string.IsNullOrEmpty(Locators.DataSystem.Get<IntentInfos>().Get(intent)?.image))
        {
            return;
        }
        var view = intentViews.Find(view => view.Owner.Name == intent);
        if (view == null)
        {
            view = prefabIntent.Owner.Copy(intentHolder.Owner).Get<Image>();
            // The name is the key by which ShowIntent and ShowIntents find this icon later. Sprite
            // and tooltip are set only here, since an icon stays with its intent.
            view.Owner.Name = intent;
            intentViews.Add(view);
            var icon = view.Owner.Find("Icon").Get<Image>();
            icon.AwaitSprite($"intent/{intent}.png", sprite => icon.SafeSprite(sprite));
            var tooltip = view.Owner.GetOrAdd<TooltipSource>();
            (tooltip.type, tooltip.staticText) = (TooltipType.Intent, intent);
        }
        else if (!view.Owner.Active)
        {
            // An icon that was hidden joins the end of the row, while those still active keep
            // their places.
            view.Transform.MoveLast();
        }
        Arrive(view.Transform);
    }

    private static void Arrive(Transform icon)
    {
        var group = icon.Owner.Get<OpacityGroup>();
        Tweens.Kill(icon);
        // The fade started by Leave belongs to the group, not to the icon. If it went on, it would
        // end by hiding an icon that has just come back.
        Tweens.Kill(group);
        group.Alpha = 1;
        icon.LocalScale = System.Numerics.Vector3.One;
        icon.Owner.Active = true;
    }

    /// <summary>Swells, and dissolves before it hides anything.</summary>
    private static void Leave(Transform icon)
    {
        Tweens.Kill(icon);
        icon.TweenScale(LeaveScale, LeaveTime);
        // It goes with its colour, since a status that shows its effect a last time stops the swelling.
        icon.Owner.Get<OpacityGroup>().TweenAlpha(0, LeaveTime).OnComplete(() => icon.Owner.Active = false);
    }
}

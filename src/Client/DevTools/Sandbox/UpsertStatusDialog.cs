/*
 * Composes a new status or changes an existing one, and sends the result. OnBeforeShow stores the
 * view data, on which OnShown relies when it fills the rows from the status or with defaults.
 * Until the submit, the controls alone hold what was entered; SubmitOne reads them back, marks
 * what is wrong and sends only if everything is in order. Whether status is null decides which
 * rows are visible, what they start with and whether a next one can be made.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tovren.State;

namespace Mobu.Sandbox;

/// <summary>Gives a fighter a new status, or changes one that is there.</summary>
public class UpsertStatusDialog : ToolWindow
{
    private const string UsualTime = "4";

    public Label title;
    public MassSelection statusCode;
    public MassSelection statusType;
    public MassSelection belongsTo;
    public MassSelection affectedPlayerIndice;
    public MassSelection affectedFighterIndice;
    public Dropdown countdownType;
    public Engine.InputField countdownValue;
    public Dropdown durationType;
    public Engine.InputField durationValue;
    public Engine.InputField stack;
    public Engine.InputField maxStack;

    private ViewData viewData;

    public sealed class ViewData
    {
        /// <summary>Who gets a new status.</summary>
        public int? fighterIndex;

        /// <summary>None for a new one.</summary>
        public StatusState status;
        public Action onSubmitOne;
        public Action onHidden;
    }

    /// <summary>
    /// Null when a new status is to be made and also when there is no view data, so both cases are
    /// treated alike.
    /// </summary>
    private StatusState status => viewData?.status;

    public void OnSubmitAndClose()
    {
        if (SubmitOne())
        {
            Hide();
        }
    }

    public void OnSubmitAndCreateNext()
    {
        // The battle hasn't changed it yet: an old status would be written over what was just sent.
        if (SubmitOne() && status == null)
        {
            // Runs the two steps of showing in their usual order, which puts the defaults back for
            // the next status. The window isn't hidden in between, so onHidden doesn't come until
            // it really closes.
            OnBeforeShow(viewData);
            OnShown();
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        viewData = initData as ViewData;
    }

    protected override void OnShown()
    {
        var isNew = status == null;
        title.SafeText(isNew ? "Add a status" : status.Info.statusCode);
        // Code and type of an existing status can't be changed, so their rows are hidden. They are
        // filled all the same, because SubmitOne reads them from there.
        RowOf(statusCode).Active = RowOf(statusType).Active = isNew;
        var codes = Locators.DataSystem.Get<StatusInfos>().Select(row => row.id).ToList();
        (statusCode.options, statusCode.singleValue) = (codes, isNew ? codes.FirstOrDefault() : status.Info.CodeString);
        ShowType();
        (affectedPlayerIndice.options, affectedPlayerIndice.values) =
            (SandboxDefine.players, isNew ? [] : [.. status.AffectedPlayerIndices.Select(SandboxUtils.PlayerIndexToString)]);
        affectedFighterIndice.options = SandboxUtils.FighterIndices();
        // An existing status brings its own fighters. A new one starts with the fighter of the
        // view data, or with none if that isn't given.
        affectedFighterIndice.values = !isNew ? [.. status.AffectedFighterIndices.Select(index => SandboxUtils.Text((int)index))]
            : viewData?.fighterIndex is { } fighter ? [SandboxUtils.Text(fighter)] : [];
        // A countdown may be "none", while that kind is taken out of the list for the duration
        // below.
        ShowTime(countdownType, countdownValue, DurationDefine.types, status?.Countdown.ValueOrDefault);
        ShowTime(durationType, durationValue, [.. DurationDefine.types.Where(type => type != DurationDefine.none)], status?.Duration);
        // The window is used again, so marks from an earlier attempt have to go.
        foreach (var field in new Component[] { belongsTo, countdownValue, durationValue, stack, maxStack })
        {
            MarkWrong(field, false);
        }
        stack.SetQuietly(isNew ? "1" : SandboxUtils.Text((int)status.Stacks));
        maxStack.SetQuietly(isNew ? "100" : SandboxUtils.Text((int)status.MaxStacks));
    }

    protected override void OnHided()
    {
        base.OnHided();
        viewData?.onHidden?.Invoke();
    }

    private static SceneObject RowOf(MassSelection field) => field.Owner.Parent;

    private void ShowType()
    {
        var now = status?.Info.StatusTypeString;
        // An existing secret can only stay one, and another existing status can't become one. Only
        // for a new status, where now is null, are all types offered.
        statusType.options = now == StatusDefine.Secret ? [StatusDefine.Secret] : [.. StatusDefine.types.Where(type => now == null || type != StatusDefine.Secret)];
        statusType.singleValue = now ?? StatusDefine.Buff;
        // This runs at each filling, so without the removal the listeners would pile up.
        statusType.onSingleValueChange.RemoveAll();
        statusType.onSingleValueChange.Add(type => RowOf(belongsTo).Active = status == null && type == StatusDefine.Secret);
        // Set here as well, because assigning singleValue doesn't call the listener. For an
        // existing secret the row stays hidden, but the owner filled in below is still needed:
        // SubmitOne sends the secret under that player.
        RowOf(belongsTo).Active = status == null && statusType.singleValue == StatusDefine.Secret;
        // A secret stays with the player who knows it.
        (belongsTo.options, belongsTo.values) = (SandboxDefine.players,
            [.. Scenes.Find<BattleController>().battleState.PlayerSecrets.Where(secret => secret.Statuses.Contains(status)).Select(secret => SandboxUtils.PlayerIndexToString((uint)secret.playerState.PlayerIndex))]);
    }

    /// <param name="time">None for what isn't there yet.</param>
    private static void ShowTime(Dropdown kind, Engine.InputField value, List<string> kinds, Tovren.State.Duration time)
    {
        // The options must be there before the index is set, since ShowValue looks up the text of
        // the chosen one.
        kind.Options = [.. kinds.Select(text => new DropdownOption { Text = text })];
        kind.Changed.RemoveAll();
        kind.Changed.Add(_ => ShowValue());
        // The case of the letters is ignored when the kind is looked up. Without a time, the first
        // kind is taken.
        kind.SetQuietly(time == null ? 0 : kinds.FindIndex(text => text.Equals(time.CaseName, StringComparison.OrdinalIgnoreCase)));
        value.SetQuietly(time == null ? UsualTime : SandboxUtils.Text(time.Value));
        ShowValue();

        // Only turns and uses carry a number, so for other kinds the field is hidden, and
        // TryReadTime doesn't read it.
        void ShowValue() => value.Owner.Active = TextOf(kind) is DurationDefine.turns or DurationDefine.uses;
    }

    private static string TextOf(Dropdown kind) => kind.Options[kind.Value].Text;

    /// <returns>Whether everything could be read.</returns>
    private bool SubmitOne()
    {
        // The checks stop at the first that fails, so with a wrong countdown and a wrong stack
        // only the countdown is marked, and the stack follows at the next attempt.
        if (!TryReadTime(countdownType, countdownValue, out var countdown) || !TryReadTime(durationType, durationValue, out var duration)
            || !TryReadCount(stack, out var stacks) || !TryReadCount(maxStack, out var most) || !IsOwned())
        {
            return false;
        }
        var edit = new Status
        {
            status_id = status?.Info.Id,
            info = new() { status_code = statusCode.singleValue, status_type = statusType.singleValue },
            affected_player_indices = NullIfEmpty(affectedPlayerIndice.values.ConvertAll(SandboxUtils.PlayerIndexToInt)),
            affected_fighter_indices = NullIfEmpty(affectedFighterIndice.values.ConvertAll(index => int.Parse(index, System.Globalization.CultureInfo.InvariantCulture))),
            countdown = countdown,
            duration = duration,
            stacks = (uint)stacks,
            max_stacks = (uint)most,
        };
        // A secret is sent within the secrets of its owner, whom IsOwned has made sure of for a
        // new one. Other statuses go into the common list.
        SandboxRequests.Send(edit.info.status_type == StatusDefine.Secret
            ? new() { player_secrets = [new() { player_index = SandboxUtils.PlayerIndexToInt(belongsTo.singleValue), statuses = [edit] }] }
            : new() { statuses = [edit] });
        viewData?.onSubmitOne?.Invoke();
        return true;
    }

    /// <param name="time">None where nothing is counted down.</param>
    private static bool TryReadTime(Dropdown kind, Engine.InputField value, out Duration time)
    {
        var type = TextOf(kind);
        time = type == DurationDefine.none ? null : new() { type = type };
        if (type is not (DurationDefine.turns or DurationDefine.uses))
        {
            return true;
        }
        // Just one of the two numbers is set: turns with "4" gives turns 4 and uses null. After a
        // failed reading time is filled, too, so the caller must go by the returned value.
        var isRead = TryReadCount(value, out var count);
        (time.turns, time.uses) = type == DurationDefine.turns ? ((int?)count, (int?)null) : (null, count);
        return isRead;
    }

    private static bool TryReadCount(Engine.InputField field, out int count)
    {
        // "-1" can be read but is refused, which allows the later casts to uint. "0" passes.
        var isRead = TryRead(field.Text, out count) && count >= 0;
        MarkWrong(field, !isRead);
        return isRead;
    }

    /// <summary>A secret needs somebody who knows it.</summary>
    private bool IsOwned()
    {
        // The row is active only for a new secret. In other cases the owner isn't asked for, and a
        // mark left on the field is cleared.
        var isOwned = !RowOf(belongsTo).Active || belongsTo.singleValue != null;
        MarkWrong(belongsTo, !isOwned);
        return isOwned;
    }

    private static List<int> NullIfEmpty(List<int> list) => list.Count == 0 ? null : list;
}

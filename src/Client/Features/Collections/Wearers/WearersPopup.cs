/*
 * Finds the creatures that wear a given rune or charm and lists them, each row with a button. A
 * subclass calls ShowWearersOf, which filters the server's creature configs, turns the matches
 * into Wearer records and passes them to Show. A click on a row hands its wearer to OnChosen,
 * where the subclass decides what happens. Rows find their wearer by index in _wearers, so that
 * list and the scroll view have to change together.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The creatures that wear a rune or charm, each with a button that takes it off.</summary>
public abstract class WearersPopup : BaseUIView
{
    private const string CellType = "cell";

    /// <summary>
    /// Widgets are reached by position: 0 closes and 1 is the list. Each cell has a linker of its
    /// own, with avatar, name and button at 0, 1 and 2.
    /// </summary>
    public ComponentLinker widgets;

    private readonly List<Wearer> _wearers = [];

    protected IReadOnlyList<Wearer> Wearers => _wearers;

    private ScrollView List => widgets.UnsafeGet<ScrollView>(1);

    protected override void Created()
    {
        widgets.UnsafeGet<Button>(0).AddClickListener(HideAndDestroy);
        List.FuncItemType = _ => CellType;
        // The index is read at the click, so the button acts on the wearer that the row shows
        // then.
        List.ActionItemCreate = cell => cell.Get<ComponentLinker>().UnsafeGet<Button>(2).AddClickListener(() => OnChosen(_wearers[cell.Index]));
        List.ActionItemDisplay = cell =>
        {
            var (linker, wearer) = (cell.Get<ComponentLinker>(), _wearers[cell.Index]);
            linker.UnsafeGet<MobuAvatarView>(0).Setup(wearer.Mobu);
            linker.UnsafeGet<Label>(1).SafeText(wearer.Name);
        };
    }

    protected static void TellFailure() => UIManager.ShowMessagePopup(I2L.error, I2L.SafeGet("something_wrong"));

    protected abstract void OnChosen(Wearer wearer);

    /// <summary>In the order of what the creatures wear.</summary>
    protected void ShowWearersOf(RuneInfo rune) => Show(Wearing(config => config.runes.Contains(rune.itemId)).Select(creature => new Wearer(creature.Mobu, null)));

    /// <summary>A line for each card that it hangs on.</summary>
    protected void ShowWearersOf(CharmInfo charm) => Show(Wearing(config => config.HasCharm(charm.itemId))
        .SelectMany(creature => Enum.GetValues<PartType>()
            .Where(part => creature.Config.charmPoints.GetValueOrDefault(part)?.charm == charm.itemId)
            .Select(part => new Wearer(creature.Mobu, part)))
        .OrderBy(wearer => wearer.Mobu.name, StringComparer.CurrentCulture));

    protected void Remove(List<Wearer> wearers)
    {
        // Wearer is a record, so it is matched by creature and part: a charm taken off one part
        // leaves the creature's other rows in place.
        _wearers.RemoveAll(wearers.Contains);
        if (_wearers.Count == 0)
        {
            HideAndDestroy();
        }
        else
        {
            List.Show(_wearers, null);
        }
    }

    /// <summary>
    /// Configs whose creature can't be found are dropped, so no row gets a null creature.
    /// </summary>
    private static IEnumerable<(MobuData Mobu, MobuConfig Config)> Wearing(Func<MobuConfig, bool> isWearing) => GameServerAPI.MobuConfigs.Items
        .Where(isWearing)
        .Select(config => (Mobu: GameServerAPI.MobusData.Find(config.Id), config))
        .Where(creature => creature.Mobu != null);

    private void Show(IEnumerable<Wearer> wearers)
    {
        // The query runs only in AddRange; it reads the server data and not this list, so clearing
        // first loses nothing.
        _wearers.Clear();
        _wearers.AddRange(wearers);
        List.Show(_wearers, null);
    }

    /// <param name="Part">Null for what the whole creature wears.</param>
    protected sealed record Wearer(MobuData Mobu, PartType? Part)
    {
        public string Name => Part is { } part ? $"{Mobu.Name()} ({part.LName()})" : Mobu.Name();
    }
}

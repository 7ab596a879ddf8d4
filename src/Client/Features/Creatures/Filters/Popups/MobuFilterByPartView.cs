/*
 * Shows the chosen cards in a row of six slots and lets the player add or remove them. The rule's
 * cardInfos is the one record of the choice, and the slots are redrawn from it. Add opens the part
 * filter and appends the card that comes back; Remove takes one out by its position. Both run the
 * filter through Change and then call UpdateView.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Cards that a creature may have: first those that are chosen, then a place for the next one.</summary>
public class MobuFilterByPartView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByCards>(filter)
{
    private const int kTotalPart = 6;

    private readonly List<PartSlot> _slots = [];

    public override void Init()
    {
        var template = linker.UnsafeGet<SceneObject>(1);
        for (var i = 0; i < kTotalPart; i++)
        {
            // The index is copied because the handlers share the loop variable; without the copy
            // each button would ask to remove slot 6.
            var (slot, index) = (new PartSlot(template.Copy(linker.UnsafeGet<SceneObject>(0)).Get<ComponentLinker>()), i);
            slot.ButtonAdd.AddClickListener(Add);
            slot.ButtonRemove.AddClickListener(() => Remove(index));
            _slots.Add(slot);
        }
        template.Active = false;
    }

    public override void UpdateView()
    {
        var cards = Rule.cardInfos;
        for (var i = 0; i < _slots.Count; i++)
        {
            // With 2 cards, slots 0 and 1 show them, slot 2 offers to add and 3 to 5 are empty.
            // With 6 cards no slot offers to add.
            _slots[i].Show(cards.ElementAtOrDefault(i), isNext: i == cards.Count);
        }
    }

    public override bool IsDirty() => Rule.cardInfos.Count > 0;

    private void Add() => UIManager.Open(UINames.Home.PartFilter, new PartFilterView.ViewData
    {
        onSelected = card =>
        {
            Change(rule => rule.cardInfos.Add(card));
            UpdateView();
        },
    });

    private void Remove(int index)
    {
        Change(rule => rule.cardInfos.RemoveAt(index));
        // Later cards have moved up by one, so all slots are drawn again.
        UpdateView();
    }

    private sealed class PartSlot(ComponentLinker linker)
    {
        public Button ButtonAdd { get; } = linker.UnsafeGet<Button>(0);

        public Button ButtonRemove { get; } = linker.UnsafeGet<Button>(1);

        /// <summary>
        /// One of the three objects is on: the card, the empty place or the place for the next.
        /// That holds as long as isNext comes without a card.
        /// </summary>
        public void Show(CardInfo card, bool isNext)
        {
            linker.UnsafeGet<SceneObject>(4).SafeActive(card != null);
            linker.UnsafeGet<SceneObject>(5).SafeActive(card == null && !isNext);
            linker.UnsafeGet<SceneObject>(6).SafeActive(isNext);
            if (card != null)
            {
                linker.UnsafeGet<CardView>(2).SetCardInfo(card, null);
                linker.UnsafeGet<Image>(3).SafeSprite(card.partType.GetGoldenSprite());
            }
        }
    }
}

/*
 * Adds the selecting, sorting and moving of cards to the pile popup for sandbox battles.
 * SetUpSandbox runs on each opening, shows the buttons that apply and drops the old selection.
 * Clicks then change selectedCards, and ShowSelection marks the cards to match. Submitting sends a
 * new draw order and moving sends the cards' new pile, both through SandboxRequests.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Sandbox;
using Tovren.State;
using UIManagement;

namespace Mobu;

// In a sandbox battle a developer arranges the own cards here.
public partial class InGamePlayerCardsPopup
{
    private const string Sorting = "sort-cards";
    private const float SortingTime = 1;

    public SceneObject submitSandbox;
    public SceneObject clearSandbox;
    public SceneObject moveSandbox;
    public Dropdown dropdownPileType;

    /// <summary>
    /// The order of picking matters: it gives the number shown on each card and the draw order that
    /// is sent.
    /// </summary>
    private readonly List<CommonCard> selectedCards = [];

    private bool clickable => viewData?.isYour == true && SandboxDefine.isOn();

    /// <summary>
    /// Since clickable is tested first, viewData can't be null when its pileType is read.
    /// </summary>
    private bool sortable => clickable && viewData.pileType == PileType.Draw;

    private BattleState battleState => viewData.battleState;

    public void OnClickCard(CommonCard card)
    {
        // Remove returns false for a card that wasn't selected, so one call both tests and
        // deselects. A card that is picked again goes to the end.
        if (!selectedCards.Remove(card))
        {
            selectedCards.Add(card);
        }
        ShowSelection();
    }

    public void OnClearSandbox()
    {
        selectedCards.Clear();
        ShowSelection();
    }

    /// <summary>The selected cards go on top, in the order in which they were picked.</summary>
    public void OnSubmitSandbox()
    {
        if (selectedCards.Count == 0)
        {
            return;
        }
        // Distinct keeps the first occurrence, so the picked cards lead and the rest follow in
        // their shown order. With A, B, C shown and C, then A picked, the order sent is C, A, B.
        SandboxRequests.Send(new() { draw_orders = [.. selectedCards.Concat(cards.Shown).Distinct().Select(IdOf)] });
        UIManager.ShowLoading(Sorting, SortingTime, _ =>
        {
            // The popup may have been closed during the wait. If not, the same viewData is shown
            // anew, which reads the pile again and clears the selection.
            if (IsOpen)
            {
                OnBeforeShow(viewData);
            }
        });
    }

    public void OnMoveSandbox()
    {
        if (selectedCards.Count == 0)
        {
            return;
        }
        // The option's text must be the name of a PileType in its exact case, as Enum.Parse throws
        // on an unknown name.
        var target = Enum.Parse<PileType>(dropdownPileType.Options[dropdownPileType.Value].Text);
        // Each entry stands at the place of its player_index, so a card's PlayerIndex finds its
        // owner's entry.
        var secrets = new List<PlayerSecret> { new() { player_index = 0 }, new() { player_index = 1 } };
        foreach (var card in selectedCards.Select(card => battleState.GetCard(IdOf(card))))
        {
            // For a target that isn't handled ListOf logs an error and returns null, and the card
            // is left out.
            ListOf(secrets[(int)card.PlayerIndex], target, card)?.Add(card.Info.Id);
        }
        SandboxRequests.Send(new() { player_secrets = secrets });
        Hide();
    }

    /// <summary>
    /// The unique id of a card is its numeric id as text; anything else makes Parse throw.
    /// </summary>
    private static uint IdOf(CommonCard card) => uint.Parse(card.uniqueId, System.Globalization.CultureInfo.InvariantCulture);

    private static List<uint> ListOf(PlayerSecret secret, PileType target, CardState card)
    {
        // A list is made only when its first card comes, so piles that get no card stay null in
        // the request.
        switch (target)
        {
            case PileType.Draw:
                return secret.draw_pile ??= [];
            case PileType.Discard:
                return secret.discard_pile ??= [];
            case PileType.Banish:
                return secret.banish_pile ??= [];
            case PileType.Removal:
                return secret.removal_pile ??= [];
            // A card without a fighter goes to the player's own hand; the next case puts the
            // others in the hand of their fighter.
            case PileType.Hand when card.FighterIndex.IsNone:
                return secret.cards_in_hand ??= [];
            case PileType.Hand:
                secret.fighter_secrets ??= [];
                // One entry per fighter: the first card makes it, and later cards of the same
                // fighter are added to it.
                var hand = secret.fighter_secrets.Find(hand => hand.fighter_index == card.FighterIndex.ValueOrDefault);
                if (hand == null)
                {
                    secret.fighter_secrets.Add(hand = new() { fighter_index = card.FighterIndex.ValueOrDefault, cards_in_hand = [] });
                }
                return hand.cards_in_hand;
            default:
                Log.Error($"No {target} pile found");
                return null;
        }
    }

    private void SetUpSandbox()
    {
        submitSandbox.SafeActive(sortable);
        clearSandbox.SafeActive(clickable);
        moveSandbox.SafeActive(clickable);
        selectedCards.Clear();
    }

    private void ShowSelection()
    {
        foreach (var card in cards.Shown)
        {
            var place = selectedCards.IndexOf(card);
            card.SetSelected(place >= 0);
            // Numbers start at 1 and close up: when the first of three picks is dropped, the
            // second becomes 1. Null is passed for a card that isn't picked.
            card.SetIndexNumber(place < 0 ? null : $"{place + 1}");
        }
    }
}

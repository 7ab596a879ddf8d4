/*
 * Sends the requests to grow a part or awaken the body, and shows and claims the milestone rewards
 * that follow. Only starters do this here; for the others a click opens a web page. A successful
 * reply goes through ShowMilestones to ShowResult, which opens the result screen, refreshes the
 * used items and then claims. A null reply goes to RenewMilestones, which asks for the current
 * state. Requests keep the _data they were asked with, so that late milestone answers can be
 * matched to the creature on screen.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Home.HomePvE;
using UIManagement;

namespace Mobu.Evolution;

/// <summary>Growing, and the rewards on the way. Creatures of the chain grow on the web.</summary>
public partial class MobuEvolution
{
    public Milestone _milestone;
    public SceneObject _progressionContent;

    private static string BoxId => HttpConstants.Current.common.evolveMaterialConvertBoxId;

    public void OnClick_Evolve()
    {
        if (selectedCard == null || selectedCard.IsUpgraded)
        {
            return;
        }
        if (!_data.isStarter)
        {
            OpenPage(HttpConstants.Current.mxp.urlEvolveMobu);
            return;
        }
        // Relies on the cards standing in the same order as the creature's parts.
        var part = mobuData.parts[cards.IndexOf(selectedCard)];
        // Taken before the request, because the result screen shows the gains and costs of this
        // step, while both are worked out anew from the part's stage afterwards.
        var (stats, materials) = (changedStats, MaterialsOf(part));
        // When boxes can cover what is missing, the popup takes this click and nothing is upgraded
        // yet. Otherwise the request goes out.
        if (HttpConstants.Current.common.enableEvolutionMaterialConversion && OffersConversion(materials))
        {
            return;
        }
        var asked = _data;
        UpgradeMobuService.UpgradePartMobu((int)mobuData.id, part.type, reply =>
        {
            if (reply == null)
            {
                RenewMilestones(asked, ClaimMilestones);
            }
            else if (!this.IsMissing())
            {
                // Comes before ShowResult, whose later claim reads the milestoneData stored here.
                ShowMilestones(reply);
                // Looks the part up again by type, so that the card fits the stage the creature
                // has when the reply arrives.
                var grown = mobuData.parts.Find(now => now.type == part.type);
                ShowResult(MobuEvolutionResult.Type.Upgrade, stats, materials, CardInfoDictionary.Find(grown.abilityId, grown.stage));
            }
        });
    }

    public void OnClick_Promote()
    {
        if (!IsBodyReady)
        {
            return;
        }
        if (!_data.isStarter)
        {
            OpenPage(HttpConstants.Current.mxp.urlAscendMobu);
            return;
        }
        var (stats, materials) = (changedStats, AwakenMaterials);
        // Without the means to awaken, the click ends here, whether or not the popup could be
        // offered.
        if (!UpgradeMobuService.CanAwakenMobu(mobuData))
        {
            OffersConversion(materials);
            return;
        }
        var asked = _data;
        UpgradeMobuService.AwakenPartMobu((int)mobuData.id, reply =>
        {
            if (reply == null)
            {
                RenewMilestones(asked, ClaimMilestones);
            }
            else if (!this.IsMissing())
            {
                ShowMilestones(reply);
                // No single part has grown, so there is no card to show.
                ShowResult(MobuEvolutionResult.Type.Awaken, stats, materials, null);
            }
        });
    }

    /// <summary>
    /// The invariant culture keeps the id in plain digits whatever the player's language.
    /// </summary>
    private void OpenPage(string address) => Platform.OpenAddress(address.Replace("{id}", mobuData.id.ToString(CultureInfo.InvariantCulture)));

    private static bool OffersConversion(List<UserItem> materials)
    {
        var offers = HasEnoughBoxes(materials, out var missing);
        if (offers)
        {
            UIManager.Open(UINames.Dialog.MaterialConversionPopup, new MaterialConversionPopup.ViewData { boxId = BoxId, toItems = missing });
        }
        return offers;
    }

    /// <summary>Boxes can give what is missing, when the player has enough of them.</summary>
    private static bool HasEnoughBoxes(List<UserItem> materials, out List<ItemQuantity> missing)
    {
        // Needed minus owned, keeping only what is short: needing 5 and holding 3 leaves 2, while
        // needing 4 and holding 6 drops out.
        missing = materials.Select(item => new ItemQuantity { itemId = item.itemID, quantity = item.quantity - GameServerAPI.UserItems.GetQuantity(item.itemID) })
            .Where(item => item.quantity > 0).ToList();
        // False when nothing is missing. Otherwise the box must list each missing item, and one
        // box is counted for each missing unit: 2 of one item and 3 of another take 5 boxes.
        return missing.Count > 0
            && Locators.DataSystem.Get<ItemPackInfos>().Get(Locators.DataSystem.Get<ItemInfos>().Get(BoxId)?.packId) is { } box
            && missing.TrueForAll(item => box.entries.Exists(entry => entry.itemId == item.itemId))
            && GameServerAPI.UserItems.GetQuantity(BoxId) >= missing.Sum(item => item.quantity);
    }

    /// <summary>Rewards that came with it wait until the player has seen how the creature has grown.</summary>
    private void ShowResult(MobuEvolutionResult.Type type, List<(StatType, int, int)> stats, List<UserItem> used, CardInfo card)
    {
        // Shared by the job and the screen's callback: the job is queued before the screen opens
        // and ends once the callback sets this.
        var isSeen = false;
        HomeJobSystem.AddJob(WaitUntilSeen(), HomeJobPriority.System);
        UIManager.Open(UINames.Home.MobuEvolutionResult,
            new MobuEvolutionResult.ViewData { type = type, mobuData = mobuData, mobuConfig = mobuConfig, cardInfo = card, stats = stats }, _ => isSeen = true);
        // Asks again for the amounts of the used items, so that the refreshed view has them.
        // Refreshing and claiming follow whatever the answer says.
        GameServerAPI.Dispatch(FluxActions.GetUserItems(used.Select(item => item.itemID)), _ =>
        {
            if (!this.IsMissing())
            {
                RefreshView();
                ClaimMilestones();
            }
        });

        IEnumerator WaitUntilSeen()
        {
            yield return new WaitUntil(() => isSeen);
        }
    }

    private void FetchMilestones()
    {
        _progressionContent.SafeActive(_data.isStarter);
        if (_data.isStarter)
        {
            // Empties the bar while the answer is on its way.
            _milestone.Reset(BodyStage);
            var asked = _data;
            UpgradeMobuService.GetMilestoneMobu((int)mobuData.id, milestones =>
            {
                if (IsAbout(asked))
                {
                    ShowMilestones(milestones);
                    ClaimMilestones();
                }
            });
        }
    }

    /// <summary>
    /// The last state shown, which ClaimMilestones goes by; null until a first answer has come.
    /// </summary>
    private MilestoneStarterMobu milestoneData;

    private void ShowMilestones(MilestoneStarterMobu milestones)
    {
        milestoneData = milestones;
        // Covers stage 0 up to the present one, so stage 2 gives 0, 1 and 2. The bar needs the
        // earlier ones to find its start.
        var rewards = Enumerable.Range(0, BodyStage + 1).SelectMany(RewardsOf).ToList();
        var hasRewards = rewards.Exists(reward => reward.bodyStage == BodyStage);
        // Earlier rewards alone don't show the bar; the present stage must have one of its own.
        _progressionContent.SafeActive(hasRewards);
        if (hasRewards)
        {
            _milestone.SetData(BodyStage, milestones.point, rewards);
        }

        // A stage without a list counts as empty. A reward is claimed when the reply has a claimed
        // milestone with the same points.
        IEnumerable<Milestone.Data> RewardsOf(int stage) => (UpgradeMobuService.GetListMilestoneRewardByMobuId((int)mobuData.id, stage) ?? []).Select(reward => new Milestone.Data
        {
            star = reward.Item1,
            rewards = reward.Item2,
            bodyStage = stage,
            claimed = milestones.milestones.Exists(milestone => milestone.point == reward.Item1 && milestone.isClaimed),
        });
    }

    private void ClaimMilestones()
    {
        // Comparing with false also leaves out the null before any answer.
        if (milestoneData?.IsAllClaimedItem() == false)
        {
            var asked = _data;
            UpgradeMobuService.ClaimMilestoneStarterMobu((int)mobuData.id, milestones =>
            {
                if (milestones == null)
                {
                    // Passes no follow-up, so that a failing claim doesn't set off another one.
                    RenewMilestones(asked);
                }
                else if (IsAbout(asked))
                {
                    ShowMilestones(milestones);
                }
            });
        }
    }

    /// <summary>After a failure, which the player has been told. Perhaps only the answer was lost.</summary>
    private void RenewMilestones(ViewData asked, Action then = null)
    {
        if (IsAbout(asked))
        {
            GameServerAPI.Dispatch(FluxActions.GetMilestoneMobu((int)mobuData.id), reply =>
            {
                // Checked again, as the creature may have changed during this second request. On
                // failure the view stays as it is and the follow-up is dropped.
                if (IsAbout(asked) && reply.IsSucceed && Json.TryRead<MilestoneStarterMobu>(reply.response) is { } milestones)
                {
                    ShowMilestones(milestones);
                    then?.Invoke();
                }
            });
        }
    }

    /// <summary>The player may look at another creature by the time of an answer.</summary>
    private bool IsAbout(ViewData asked) => !this.IsMissing() && asked == _data;
}

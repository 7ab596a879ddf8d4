/*
 * Checks two services for creatures: growing a starter's part on a real server, and the tooltip
 * for a loan. Growth is tried first without the materials, where the callback gets null, and then
 * with them, where the part's stage goes up by one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class CreatureServiceTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void A_starter_grows_when_its_materials_are_there()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var mobu = GameServerAPI.MobusData.Items.First(mobu => mobu.IsStarter());
        var (part, told) = (mobu.parts[0], new List<MilestoneStarterMobu>());
        var materials = UpgradeMobuService.GetMaterialRequired(part.@class, part.stage, UpgradeMobuAction.UpgradePart);
        var missing = materials.Where(item => !GameServerAPI.UserItems.HasItem(item.itemID)).Select(item => item.itemID).ToList();
        // The refusal can be tested only if something is missing; another test on the same server
        // may change that.
        if (missing.Count > 0)
        {
            UpgradeMobuService.UpgradePartMobu((int)mobu.id, part.type, told.Add);
            Frames.RunUntil(client.Host, () => told.Count == 1);
            Assert.Null(told[0]);
            Assert.IsAssignableFrom<SystemMessagePopup>(UIManager.GetTopView(LayerType.Sytem));
        }
        // One quantity goes for the whole list, so the largest need is taken: for needs of 3 and
        // 10, each item is granted 10 times.
        client.Do(FluxActions.UnlockListItemsForTest(materials.ConvertAll(item => item.itemID), materials.Max(item => item.quantity)));
        client.Wait(FluxActions.GetAllUserItems());
        Assert.True(UpgradeMobuService.CanUpgradePartMobu(mobu));
        UpgradeMobuService.UpgradePartMobu((int)mobu.id, part.type, told.Add);
        // The list may already hold the null of the refusal, so the wait is for a last entry that
        // isn't null.
        Frames.RunUntil(client.Host, () => told.Count > 0 && told[^1] != null);
        Assert.Equal(part.stage + 1, GameServerAPI.MobusData.Find(mobu.Id)!.parts.Single(now => now.type == part.type).stage);
    }

    [Theory]
    [InlineData(5 * 60, "tooltip_delegating_to_user", "abc***xyz <color=#DE7904>5 h</color>")]
    [InlineData(48 * 60, "tooltip_delegated_by_user", "abc***xyz 2 d")]
    public void A_lent_creature_tells_who_has_it_and_for_how_long(int minutes, string term, string text)
    {
        using var client = new RunningClient(house.Server).LogIn();
        using var speech = new Speech((term, "{user} {time}"));
        var isLender = term.Contains("delegating", StringComparison.Ordinal);
        // The extra second keeps the loan from dropping below the full 5 hours or 2 days while the
        // test runs, which would give a smaller number.
        var ownership = new Ownership { delegationExpireAt = Time.UtcNow.AddMinutes(minutes).ToUnixTimeS() + 1 };
        (ownership.delegatorID, ownership.delegateeID) = isLender ? ("me", "abc-0-xyz") : ("abc-0-xyz", "me");
        Assert.Equal(text, DelegationUtils.GetDelegationTooltip(new MobuData { userID = "me", ownership = ownership }));
    }
}

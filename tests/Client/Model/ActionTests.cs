/*
 * Checks the tree of battle actions: how an action lists its children, how parent links lead back
 * to the source, and how messages number and time their actions. An Action is a union that wraps
 * one case; walking and parent lookups pass through the wrapper to the case inside. Some trees are
 * read from bytes and others built by hand, and the parent links under test are set by hand.
 */
using System;
using System.Linq;
using Engine;
using Plenk.Codec;
using Plenk.Collections;
using Tovren.State;
using Xunit;
using Action = Tovren.State.Action;

namespace Mobu.Tests.Model;

public class ActionTests
{
    private static ByteReader Bytes(string hex) => new(Convert.FromHexString(hex.Replace(" ", "")));

    private static Action Holding(uint tag, IAction action) => new() { Variant = action, Tag = tag };

    /// <summary>
    /// Gives the type names of the walked nodes in order, the starting action included, so one
    /// string checks both content and order.
    /// </summary>
    private static string Names(IAction action) => string.Join(' ', action.GetChildrenActions().Select(node => node.GetType().Name));

    [Fact]
    public void AnAttackIsWalkedDownToItsDamage()
    {
        // A fighter hits another one with card 57.
        var attack = Action.Deserialize(Bytes("0D 00 02 0A 01 39 22 10 0F 00 04 1A 0B 0A 1A 06 05 01 18 04 68 1E 28 04"));
        Assert.Equal("Attack SingleAttack Hit Damage", Names(attack));
        // The union hands out the very list of its case and not a copy.
        Assert.Same(attack.GetChildrenActions(), attack.AttackVariant.GetChildrenActions());

        var single = attack.AttackVariant.Attacks.Single();
        var damage = single.Hits.Single().Damage.Single();
        Assert.Equal((4u, 30u), (damage.DamageVariant.TargetFighterIndex, damage.DamageVariant.OutputDamage));
        // Damage without a parent has no source to find, which is told as -1 and an empty card.
        Assert.Equal((-1, ""), damage.GetSourceFighterIndexs());

        // A cast that no fighter makes lies between; the attack is still the source.
        var cast = new Action.SkillCast { parent = attack.VariantAction };
        single.parent = cast;
        damage.parent = single;
        var node = damage.VariantAction;
        // The climb passes the hit's attack and the cast, which name no fighter, and ends at the
        // outer attack with fighter 2 and card 57.
        Assert.Equal((2, "57"), node.GetSourceFighterIndexs());
        Assert.Equal((3, false, true), (node.AncientCount, damage.isRoot, attack.isRoot));
        Assert.Same(attack.VariantAction, node.GetRootParent());
        // The nearest match wins, whatever the order of the types asked for. The node itself does
        // not count as its own parent.
        Assert.Equal(typeof(Action.SkillCast), node.FirstParentOfTypes([typeof(Action.Attack), typeof(Action.SkillCast)]));
        Assert.True(node.HasParentsOfType<Action.Attack>() && !node.HasParentsOfType<Action.Damage>());
    }

    [Fact]
    public void ListsAreWalkedInPlayingOrder()
    {
        Vector<Action> Only(uint tag, IAction action) => [Holding(tag, action)];
        // Apply is set first on purpose: the walk must go before, apply, after, and not follow the
        // initializer.
        var rage = new Action.ApplyRage
        {
            Apply = Only(Action.RawTag, new Action.Raw()),
            BeforeApplyRage = Only(Action.EndTurnTag, new Action.EndTurn()),
            AfterApplyRage = Only(Action.ScryTag, new Action.Scry()),
        };
        Assert.Equal("ApplyRage EndTurn Raw Scry", Names(rage));
        var power = new Action.PowerCast { PowerCasts = [new SinglePowerCast { PowerCast = Only(Action.ApplyRageTag, rage) }] };
        Assert.Equal("PowerCast SinglePowerCast ApplyRage EndTurn Raw Scry", Names(power));
    }

    [Fact]
    public void LinksLeadFromCaseToCase()
    {
        var parent = Holding(Action.CardPlayTag, new Action.CardPlay());
        var child = new Action { parent = parent };
        Assert.Same(parent.VariantAction, child.RawVariant.parent);
        Assert.Equal((0u, "Raw"), (Action.Deserialize(Bytes("0A 01 02")).Tag, child.CaseName));
    }

    [Fact]
    public void AMessageStampsItsActions()
    {
        var message = new ActionMessage { Index = 3, Actions = [new Action(), new Action()] };
        // The index is the message's index times 1000 plus the place in the list: 3 * 1000 + 1 =
        // 3001. GetActions does the stamping, so it comes before the checks below.
        Assert.Equal([3000, 3001], message.GetActions().Select(action => action.ActionIndex));
        Assert.Equal((3u, message), (message.Actions[1].MessageIndex, message.Actions[1].ActionMessage));
        // The stamp of the union is its own.
        Assert.Equal(0, ((IAction)message.Actions[1]).ActionIndex);
    }

    [Theory]
    [InlineData(10, 20)]
    [InlineData(40, -10)]
    [InlineData(-5, 30)]
    public void TheTurnsClockRunsFromTheServersTime(int age, int left)
    {
        // With 30 seconds given, a message 10 seconds old leaves 20 and one 40 seconds old leaves
        // -10, not cut off at zero. A stamp 5 seconds ahead of the clock still leaves 30, not 35.
        var now = DateTimeOffset.FromUnixTimeSeconds(1_700_000_000);
        Time.Provider = new SteppedClock(now);
        try
        {
            var message = new ActionMessage { Timestamp = now.ToUnixTimeSeconds() - age, TimeToTurnEnd = 30 };
            Assert.Equal(left, message.GetTimeToTurnEnd());
        }
        finally
        {
            Time.Provider = TimeProvider.System;
        }
    }

    [Fact]
    public void ADescribedActionReadsItsLists()
    {
        // A tag of -1 means no such list. Children come in the order of the numbered lists, not of
        // the bytes: field 4 arrives last but is actions1, so Raw precedes EndTurn. Field 1 is not
        // described and is passed over.
        var info = new DynamicActionInfo { actions1Tag = 4, actions2Tag = -1, actions3Tag = 2, actions4Tag = -1, actions5Tag = -1, wireTypes = { [4] = WireType.Sized } };
        var action = Action.DynamicAction.Deserialize(info, Bytes("12 02 01 1F 08 05 22 02 01 00"));
        Assert.Equal("DynamicAction Raw EndTurn", Names(action));
    }
}

/*
 * Plays a chosen effect on two starter creatures, outside of a battle. Start builds the figures
 * and fills the two lists. OnEffect and OnCard describe the choice and pass an action to Play,
 * which keeps it and runs it through PlayAgain, so a first showing and a repeat take the same
 * path. A status effect is laid on the target at once, while a card runs the routine Attack.
 */
using System.Collections;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Vfx;

/// <summary>Shows designers what the effects of statuses and of cards look like on two creatures.</summary>
public class EffectPreview : Component
{
    private const string Group = "battle-vfx";

    public FighterFigure attacker;
    public FighterFigure target;
    public StringListView effects;
    public StringListView cards;
    public BuffInfoView effectInfo;
    public AbilityInfoView cardInfo;
    public Color plain;

    private Action again;
    /// <summary>
    /// The last status effect played. Choosing a card doesn't clear it, so PlayAgain takes the aura
    /// away before the card as well.
    /// </summary>
    private string shown;

    public static void Open()
    {
        UIManager.HideAllButSystem(isDestroy: true);
        Main.PreloadScene(SceneNames.EffectPreview).AllowActivation = true;
    }

    public void GoHome() => LoadingController.BackToHome();

    public void PlayAgain()
    {
        // An aura has no end, and would lie over all that follows.
        target.fighterEffect.HideBuff(shown);
        again?.Invoke();
    }

    public void OnEffect(string id)
    {
        effectInfo.Setup(new() { id = id, name = string.Join(", ", BattleVfxController.StatusesOf(id)), type = "Effect on a fighter" });
        // The id is stored inside the action, after PlayAgain has hidden the former effect. Stored
        // earlier, it would make PlayAgain hide the new id and leave the old aura in place.
        Play(() => target.fighterEffect.PlayBuff(shown = id));
    }

    public void OnCard(string ability)
    {
        // First throws if no card has the ability, which is why Start lists only abilities that a
        // card has. Of several cards with the same ability the first is shown.
        var card = Locators.DataSystem.Get<CardInfos>().First(known => known.abilityId == ability);
        cardInfo.Setup(card);
        Play(() =>
        {
            // Ends an attack still under way, so that two routines don't move the same attacker.
            StopRoutines();
            Run(Attack(card));
        });
    }

    protected override void Start()
    {
        var bodies = Locators.DataSystem.Get<StarterMobuInfos>();
        Build(attacker, bodies.First(), looksRight: true);
        Build(target, bodies.Last(), looksRight: false);
        var skills = Locators.DataSystem.Get<SkillVfxInfos>();
        // The id is the address without the group and the one character after it: 10 + 1 = 11
        // characters are cut. Effects that belong to a skill are left out, as the list of cards
        // shows them.
        effects.Setup([.. Locators.AssetDB.GetAddresses(Group).Select(address => address[(Group.Length + 1)..])
            .Where(id => !skills.Any(skill => skill.vfx == id)).Order().Select(id => (id, plain))]);
        // Foes of the adventure strike without cards.
        var known = Locators.DataSystem.Get<CardInfos>().Select(card => card.abilityId).ToHashSet();
        cards.Setup([.. skills.Select(skill => skill.abilityId).Where(known.Contains).Distinct().Select(id => (id, plain))]);
    }

    private static void Build(FighterFigure figure, StarterMobuInfo body, bool looksRight)
    {
        figure.hpBar.SafeActive(false);
        figure.Transform.LocalScale = new(looksRight ? -1 : 1, 1, 1);
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(figure.figure.pexil, BaseMobuData.ToPackedId(MobuType.starter, body.mobuId, "effects"), body.genes, null, (_, _) => figure.figure.Initialize());
    }

    private void Play(Action effect)
    {
        again = effect;
        PlayAgain();
    }

    private IEnumerator Attack(CardInfo card)
    {
        var (mover, skill) = (attacker.Get<FighterMover>(), SkillVfxManager.GetSkill(card, card.partClass));
        var isMelee = card.attackType == AttackType.Melee;
        if (isMelee)
        {
            var isThere = false;
            // The mover stops short of the target: with its default distance of 1.9, an attacker
            // coming from the left to a target at x = 5 halts at 3.1.
            mover.MoveForward(target.Transform, () => isThere = true);
            yield return new WaitUntil(() => isThere);
        }
        var play = attacker.fighterEffect.PlaySkill([target.fighterEffect], skill.vfx, skill.animation, 1, card.partClass);
        yield return new WaitUntil(() => play.IsOver);
        if (isMelee)
        {
            // Leads to where the attacker stood before its very first move, so an attack broken
            // off halfway doesn't shift its place.
            mover.MoveBackward();
        }
    }
}

/*
 * Shows one fighter in a popup: its figure, name, class and level, hit points, statuses, special
 * and cards. Opening it with a FighterState stores that fighter and the scene's BattleController,
 * then draws the lasting part through ShowFigure and ShowWho and the changing part through Fill.
 * While the view is open, battle messages about the same fighter id run Fill again. The turn clock
 * goes its own way: Update works it out from the controller.
 */
using System.Linq;
using Engine;
using Home.HomePvE;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>A fighter from near: what acts on it, what it wears, and its cards. It follows the battle while it is open.</summary>
public partial class InGameFighterInfoView : BaseUIView
{
    private const float CreatureSize = 3;
    private const float SummonSize = 3.8f;

    public Image ground;
    public DynamicMobuFigure dynamicMobuFigure;
    public Label fighterId;
    public MorphClassView classView;
    public Label fighterName;
    public Label level;
    public FighterHpBar hpBar;
    public SceneObject timer;
    public Label timerText;
    public Label actingTitle;
    public RuneView runeView;
    public Sprite noRuneTexture;
    public SceneObject passivePanel;
    public Image passiveIcon;
    public Label passiveDescription;
    public SceneObject summonPanel;
    public Label summonDescription;

    [NotInTemplate] public FighterState fighter { get; private set; }
    private BattleController controller;

    public override Opening Opening => new(LayerType.Popup, Shade: .8f, TapCloses: true);

    /// <summary>As the players call it.</summary>
    public static string GetFighterName(FighterState fighter)
    {
        var info = fighter.Info;
        // A chimera whose translated name is missing or empty isn't settled here and goes on to
        // the checks below.
        if (info.IsChimera() && I2L.SafeGet("Chimera/chimera.name." + info.Id) is { Length: > 0 } chimera)
        {
            return chimera;
        }
        if (!info.IsMobu())
        {
            return info.Name;
        }
        var (type, id, _) = info.Id.UnpackId();
        // A kavri that isn't found in the server's data is called by its number, such as "Mobu
        // #123". Any other type is sought among the starters and falls back on the name in its
        // info.
        return type == MobuType.kavri
            ? GameServerAPI.MobusData?.FindKavriById(id)?.Name() ?? $"Mobu #{id}"
            : Locators.DataSystem.Get<StarterMobuInfos>().Get((int)id)?.name ?? info.Name;
    }

    protected override void Created()
    {
        base.Created();
        Listen<SetMobuHPParam>(told => told.fighterId);
        Listen<SetCharacterShieldParam>(told => told.fighterId);
        Listen<SetAllBuffsParam>(told => told.fighterId);
    }

    protected override void OnBeforeShow(object initData)
    {
        // Other data leaves the fields as they were, so after a first opening of that kind fighter
        // is still null. Listen tests for that.
        if (initData is not FighterState shown)
        {
            return;
        }
        (fighter, controller) = (shown, Scenes.Find<BattleController>());
        hpBar.SetInfo(null, (int)fighter.Hp, (int)fighter.MaxHp);
        ShowFigure();
        ShowWho();
        Fill();
    }

    /// <summary>An adventure's turn has no end, and who has just come back doesn't know it yet.</summary>
    protected override void Update()
    {
        // The time is cut to whole seconds: 12.9 reads 12, and below one second the clock is
        // hidden. The pattern also fails while controller is null, and it keeps an infinite time
        // away from the cast to int.
        var left = controller is { HasClock: true, battleState.turnRemainTime: < float.PositiveInfinity and var time } ? (int)time : 0;
        timer.SafeActive(left > 0);
        timerText.SafeText($"{left}");
    }

    /// <summary>
    /// The getter picks the fighter id out of a message, so one handler serves all three message
    /// types. A message can come while the view is closed or before it has a fighter, hence the two
    /// tests before the ids are compared.
    /// </summary>
    private void Listen<T>(System.Func<T, string> about) => BattleEvents.On<T>(this, told =>
    {
        if (IsOpen && fighter != null && about(told) == fighter.FighterId)
        {
            Fill();
        }
    });

    /// <summary>What may change while one looks.</summary>
    private void Fill()
    {
        // Needs fighter to be set. The values are read from the fighter and not from the message
        // that led here, so one refill covers whatever has changed.
        hpBar.UpdateHP((int)fighter.Hp, (int)fighter.MaxHp);
        hpBar.UpdateShield((int)fighter.ShieldPublic);
        FillStatuses();
        FillSpecials();
        FillCards();
    }

    private void ShowWho()
    {
        // One class serves for both the badge and the background, so that the two agree.
        var (info, shownClass) = (fighter.Info, fighter.Info.GetMorphedOrNormalClass());
        fighterId.SafeText(info.IsMobu() ? $"Mobu #{info.Id.UnpackId().id}" : "");
        fighterName.SafeText(GetFighterName(fighter));
        actingTitle.SafeText(I2L.SafeGet("what_acts_on").Replace("{name}", GetFighterName(fighter)));
        // Chimeras have neither a class nor a level.
        classView.SafeActive(!info.IsChimera());
        level.SafeActive(!info.IsChimera());
        // A level below 1 is shown as 1.
        level.SafeText(I2L.level_param.Replace("{x}", $"{System.Math.Max((int)info.Level, 1)}"));
        classView.SetClass(shownClass).HideAllFrames().ShowFrameMorph(info.IsClassMorphed());
        // The sprite is set in a callback once it is there. Its name is put in lower case, so a
        // class printed as Fire asks for "battle/sky-fire".
        ground.AwaitSprite($"battle/sky-{shownClass}".ToLowerInvariant(), sprite => ground.SafeSprite(sprite));
    }

    private void ShowFigure()
    {
        var (info, id) = (fighter.Info, fighter.FighterId);
        if (info.IsMobu())
        {
            dynamicMobuFigure.RenderMobu(id, MobuMixer.Vessa.Helper.GeneStore.ParseGene(info.MorphedOrTovrenGene), null, null, -CreatureSize, info.IsMorphed());
        }
        else if (info.IsChimera())
        {
            // The scale counts only if it is above 0; a missing row or a scale of 0 gives 1. A
            // scale of 1.5 makes the size passed on -3 * 1.5 = -4.5.
            var size = Locators.DataSystem.Get<ChimeraInfos>().Get(Chimera2dPexilFetcher.GetChimeraId(id))?.scale is > 0 and var scale ? scale : 1;
            dynamicMobuFigure.RenderChimera(id, null, -CreatureSize * size);
        }
        else
        {
            dynamicMobuFigure.RenderSummon(id, info.FighterCode, null, -SummonSize);
        }
    }

    /// <summary>One strip has room for one of them: the rune, a chimera's passive, or what a summon does.</summary>
    private void FillSpecials()
    {
        var info = fighter.Info;
        var chimera = info.IsChimera() ? Locators.DataSystem.Get<ChimeraInfos>().Get(info.Id) : null;
        // The icon decides whether there is a passive: a chimera whose row has no icon name counts
        // as having none, even if it has a description.
        var hasPassive = !string.IsNullOrEmpty(chimera?.passiveIcon);
        passivePanel.SafeActive(hasPassive);
        if (hasPassive)
        {
            passiveIcon.SafeSprite(MasterAssetDB.GetSprite(chimera.passiveIcon));
            // The description is passed both as the key of the translation and as the fallback
            // text.
            passiveDescription.SafeText(I2L.SafeGet(chimera.passiveDesc, chimera.passiveDesc));
        }
        summonPanel.SafeActive(fighter.IsSummon());
        summonDescription.SafeText(fighter.IsSummon() ? DescribeSummon(info) : "");
        // Each rune is paired with its row, so that one without a row can be logged here and
        // passed over below.
        var runes = info.Runes.Select(rune => (rune, row: Locators.DataSystem.Get<RuneInfos>().Get(rune.ItemId))).ToList();
        foreach (var (rune, _) in runes.Where(worn => worn.row == null))
        {
            Log.Error("Not found rune with code: " + rune.runeCode);
        }
        // Of several known runes the last one is shown. With none, LastOrDefault gives an empty
        // tuple whose row is null, and worn becomes null.
        var worn = runes.LastOrDefault(worn => worn.row != null).row?.Item();
        // The rune gives way to a passive and to a summon's text. Otherwise a fighter that is no
        // chimera keeps the strip even without a rune, to say so, while a chimera shows it only
        // with a known rune.
        runeView.SafeActive(!hasPassive && !fighter.IsSummon() && (worn != null || !info.IsChimera()));
        runeView.SetupRuneView(worn, null);
        // Must follow SetupRuneView, so that the picture and the text for "no rune" have the last
        // word.
        if (worn == null)
        {
            runeView.rawImage.SafeSprite(noRuneTexture);
            runeView.tmpName.SafeText(I2L.mobu_no_rune);
        }
        runeView.tmpDescription.SafeActive(worn != null);
        runeView.tmpDescription.SafeText(worn?.LDesc() ?? "");
    }

    private static string DescribeSummon(FighterInfo summon)
    {
        var rows = Locators.DataSystem.GetTooltipInfos();
        // The name is tried first, then the code turned into words: "stone_wall" is sought as
        // "Stone Wall". Without a row the text is empty, and each " | " in a description becomes a
        // line break.
        var row = rows.Get(summon.Name) ?? rows.Get(summon.FighterCode.Replace('_', ' ').ToTitleCase());
        return row?.LDesc()?.Replace(" | ", "\n") ?? "";
    }
}

using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Mobu.Vfx;
using Tovren.State;

namespace Mobu;

// The figures of the fighters and the places where they stand.
public partial class BattleViews
{
    private const string FighterPrefab = "Prefabs/Battle/Fighter";
    private const string Smoke = "Scenode/Particle/SmokeSummon";

    private static readonly Vector3 AboveFeet = new(0, .5f, 0);

    private readonly List<FighterFigure> sortedFighterViews = [];

    /// <summary>Over when the new fighter stands on the field.</summary>
    public async Task Summon(uint fighter)
    {
        battleState.ApplyDataToFighters();
        if (await CreateFighterView(battleState.Fighters[(int)fighter]) is { } figure)
        {
            figure.fighterEffect.OrNull()?.PlayBuff("summon_on_cast");
        }
    }

    /// <summary>Null for one who has fallen, or belongs to another wave.</summary>
    public Task<FighterFigure> CreateFighterView(FighterState fighter) =>
        fighter.IsAlive && (fighter.ChimeraInfo.IsNone || fighter.ChimeraInfo.ValueOrDefault.Wave == battleState.ChimeraWaveNumber)
            ? BuildFighter(fighter)
            : Task.FromResult<FighterFigure>(null);

    /// <summary>The fighter takes another place; who stands there takes its old one.</summary>
    public void SwapFighter(int fighter, int from, int to)
    {
        var team = (int)battleState.Fighters[fighter].PlayerIndex;
        var own = FigureOf((uint)fighter);
        var other = fighterViews.Find(figure => !figure.IsMissing() && figure != own && figure.IsAlive() && figure.slot == PlaceOf(team, to));
        Place(other, team, from);
        Place(own, team, to);
    }

    /// <summary>Another one may have taken its place meanwhile. Who lay there already when the player came has no figure yet.</summary>
    public void Revive(FighterState fighter)
    {
        if (GetFighterView(fighter.FighterId) is { } figure)
        {
            figure.slot = PlaceOf((int)fighter.PlayerIndex, fighter.Position);
            figure.Revive();
        }
        else
        {
            Summon((uint)fighter.FighterIndex).Watch();
        }
    }

    /// <summary>-1 for a place of another side.</summary>
    public int PositionOf(SpawnPoint point) =>
        battleSpawnPoints.GetIndexOfPoint(point) is var (team, position) && team == controller.mainViewTeam ? position : -1;

    /// <summary>While a card asks for a place, these can be picked.</summary>
    public void ShowPlaces(int team, List<int> positions)
    {
        battleSpawnPoints.SetTeamVisible(team, false);
        positions.ForEach(position => battleSpawnPoints.FindSpawnPoint(team, position).SetVisible(true));
    }

    public SpawnPoint GetSpawnPoint(int fighter, int position) => battleSpawnPoints.FindSpawnPoint((int)battleState.Fighters[fighter].PlayerIndex, position);

    /// <summary>Shows an effect where a fighter of that team stands, or could stand.</summary>
    public void PlayAtPlace(int fighter, int position, string effect) => BuffEffect.PlayBuff(GetSpawnPoint(fighter, position).Owner, effect);

    /// <summary>Shows a particle effect on a fighter that has a figure.</summary>
    public void PlayOnFighter(FighterState fighter, string particle)
    {
        if (GetFighterView(fighter.FighterId) is { } figure)
        {
            BattleParticleSystem.Spawn(particle, figure.Transform.Position + AboveFeet);
        }
    }

    /// <summary>Who was changed before the battle shows it now.</summary>
    public void ShowMorphEffect()
    {
        foreach (var fighter in battleState.Fighters.Where(fighter => fighter.IsAlive && fighter.Info.IsMorphed()))
        {
            if (GetFighterView(fighter.FighterId) is not { } figure)
            {
                continue;
            }
            if (controller.rules.IsHaunted)
            {
                figure.StartHauntedMorph(fighter);
            }
            else
            {
                figure.StartMorphing(fighter);
            }
        }
    }

    /// <summary>The fighter has left the battle for good.</summary>
    public void Remove(FighterState fighter) => GetFighterView(fighter.FighterId)?.Owner.Destroy();

    /// <summary>Who isn't there in time comes late.</summary>
    public async Task WaitFor(List<Task<FighterFigure>> building)
    {
        await controller.clock.Until(() => building.TrueForAll(task => task.IsCompleted), LongestLook, "the fighters");
        foreach (var failed in building.Where(task => task.IsFaulted))
        {
            EngineLog.Exception(failed.Exception!.GetBaseException(), "A fighter can't be built");
        }
    }

    private async Task BuildFighters()
    {
        var building = battleState.Fighters.Select(CreateFighterView).ToList();
        await WaitFor(building);
        foreach (var figure in building.Where(task => task.IsCompletedSuccessfully && task.Result != null).Select(task => task.Result))
        {
            BattleParticleSystem.Spawn(Smoke, figure.Transform.Position + AboveFeet);
        }
    }

    private async Task<FighterFigure> BuildFighter(FighterState fighter)
    {
        var template = Templates.Load(FighterPrefab);
        var team = (int)fighter.PlayerIndex;
        var place = PlaceOf(team, fighter.Position);
        var built = template.Copy(place.Owner.Parent);
        built.Name = "Fighter " + fighter.FighterId;
        var figure = built.Get<FighterFigure>();
        built.Transform.Position = place.Position;
        // Figures look to the left; the viewed side looks to the right.
        built.Transform.LocalScale = built.Transform.LocalScale with { X = Math.Abs(built.Transform.LocalScale.X) * (team == controller.mainViewTeam ? -1 : 1) };
        // Who falls there just now does so to the end.
        foreach (var before in fighterViews.Where(other => !other.IsMissing() && other.slot == place && other.IsAlive()))
        {
            before.Owner.Active = false;
        }
        fighterViews.Add(figure);
        await Render(figure, fighter);
        figure.ConstructFighter(place, new FerrikFighterInfo(fighter));
        return figure;
    }

    private static async Task Render(FighterFigure figure, FighterState fighter)
    {
        var (graphic, info) = (figure.figure.pexil, fighter.Info);
        var done = new TaskCompletionSource();
        if (info.IsMobu())
        {
            var (type, id, _) = info.Id.UnpackId();
            var worn = HttpConstants.Current.accessory.showAtBattleGround ? Locators.DataSystem.Get<UserMobuAccessoryData>().Get(id, type)?.Meta : null;
            Locators.Mobu2dPexilGenerator.RenderMobuAsync(graphic, fighter.FighterId, info.Genes, worn, (_, _) => done.TrySetResult());
        }
        else if (info.IsChimera())
        {
            Chimera2dPexilFetcher.RenderAsync(graphic, fighter.FighterId, (_, _) => done.TrySetResult());
        }
        else
        {
            Summoner2dFetcher.RenderAsync(graphic, info.FighterCode, (_, _) => done.TrySetResult());
        }
        await done.Task;
        if (info.IsChimera())
        {
            FitChimera(figure, Locators.DataSystem.Get<ChimeraInfos>().Get(Chimera2dPexilFetcher.GetChimeraId(fighter.FighterId)));
        }
    }

    /// <summary>Chimeras come in all sizes, and some want their bar elsewhere.</summary>
    private static void FitChimera(FighterFigure figure, ChimeraInfo row)
    {
        if (row?.scale > 0)
        {
            figure.figure.pexil.Transform.LocalScale *= row.scale;
        }
        if (row?.hpBarOffset?.Split(':') is [var bone, var offset] && offset.Split(',') is [var x, var y, ..]
            && figure.GetBelow<SafeBoneFollowerGraphic>(inactive: true) is { } follower)
        {
            follower.SetBoneOffset(bone.Trim(), Number(x), Number(y));
        }
    }

    private static int Number(string text) => int.TryParse(text.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private Transform PlaceOf(int team, int position) => battleSpawnPoints.FindSpawnPoint(team, position).Transform;

    private void Place(FighterFigure figure, int team, int position)
    {
        if (figure.IsMissing())
        {
            return;
        }
        figure.slot = PlaceOf(team, position);
        figure.MoveBackToSlot();
    }
}

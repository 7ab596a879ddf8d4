/*
 * Takes creatures from gene text through the mixer to skeletons, slots and pixels on a 640 by 640
 * host. The constructor starts the mixer, fills the static locators and makes the canvas under
 * which most objects hang. Tests then ask for a figure, step the host, mostly through Run, and
 * only afterwards read bones, attachments or a snapshot, because loading and motion go on between
 * steps. Locators and MixerCache are shared static state, so a test that needs other handlers or
 * builders sets them before its first request.
 */
#nullable disable
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Brelvane.MobuMixer;
using Brelvane.MobuMixer.Vessa;
using Core;
using Core.Asset;
using Engine;
using Engine.Figures;
using Mobu.Look;
using MobuMixerHelper;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests.Look;

/// <summary>Creatures on a canvas, from the packed data to the picture.</summary>
public sealed class FigureTests : IDisposable
{
    private const string Fox = "kavri_12_me";

    private readonly Host host = new(640, 640);
    private readonly SceneObject canvas;

    /// <summary>
    /// xUnit makes a new instance for each test, so each starts with its own data system and asset
    /// database. The host comes from a field initializer and therefore exists before this body runs
    /// and the canvas is made.
    /// </summary>
    public FigureTests()
    {
        PackedCreatures.StartMixer();
        Core.Runner.InitRunner();
        Locator<DataSystem>.Set(new DataSystem());
        Locator<AssetDB>.Set(new AssetDB());
        Locators.AssetDB.Add(ContentAssets.MakeMap(), remote: false);
        canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
    }

    public void Dispose() => host.Dispose();

    /// <summary>A stored figure that takes its time.</summary>
    private sealed class LateFigure : IAssetReference
    {
        /// <summary>
        /// Loading stays pending until a test sets the result, so the test alone decides when the
        /// figure arrives, or that it never does.
        /// </summary>
        public readonly TaskCompletionSource<object> Arrival = new();

        public object Asset => null;

        public Task<object> LoadAsync(Type type) => Arrival.Task;

        public Task DownloadAsync() => Task.CompletedTask;

        public void Release()
        {
        }
    }

    /// <summary>
    /// Gives all parts but the horn the beast's value 10, as in "beast-tail-10", whatever the
    /// class. Creatures made here thus differ in their body and, if asked for, in their horn.
    /// </summary>
    private static string GenesOf(CharacterClass @class, string horn = "beast-horn-02") => GeneText.Encode(new()
    {
        @class = @class,
        parts = GeneText.PartOrder.ToDictionary(type => type, type => GeneText.PartOfId(type == MobuPartType.horn ? horn : $"beast-{type}-10")),
    });

    /// <summary>
    /// Counts time in frames of a sixtieth and not by the clock: Run(.5) makes about 30 steps,
    /// however long they take.
    /// </summary>
    private void Run(double seconds)
    {
        for (double time = 0; time < seconds; time += 1 / 60.0)
        {
            host.Step();
        }
    }

    /// <summary>Also when the figure looks the other way, by itself or through its object.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(false, -1)]
    [InlineData(true, -1)]
    public void What_is_worn_turns_with_its_bone(bool flipX, float side)
    {
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        (graphic.InitialFlipX, graphic.Transform.LocalScale) = (flipX, new(side, 1, 1));
        graphic.Show(Mixer.Builder.BuildPexilFromGene("7", GenesOf(CharacterClass.beast), null, 1), "activity/victory-pose-back-flip");
        graphic.Wear(new() { ["neck"] = "neck1" }, 100);
        Run(.5);
        var worn = graphic.GetBelow<AccessoryGraphicController>().GetBelow<SkeletonGraphic>();
        var bone = graphic.Skeleton.FindBone("@body-neck").World;
        // Both axes are compared because a mirrored accessory can still agree with its bone on one
        // of them. A dot product above .98 allows about 11 degrees between the two directions.
        foreach (var axis in new[] { Vector2.UnitX, Vector2.UnitY })
        {
            var expected = Way(graphic, Vector2.Transform(Vector2.Zero, bone), Vector2.Transform(axis, bone));
            var found = Way(worn, Vector2.Zero, axis);
            Assert.True(Vector3.Dot(expected, found) > .98f, $"{axis}: {expected}, {found}");
        }

        // Subtracting two transformed points removes the position and normalizing removes the
        // length, so only turning and mirroring are left to compare.
        static Vector3 Way(Component of, Vector2 from, Vector2 to) =>
            Vector3.Normalize(of.Transform.PointToWorld(new Vector3(to, 0)) - of.Transform.PointToWorld(new Vector3(from, 0)));
    }

    /// <summary>
    /// Takes the corner pixel for the background and counts what differs from it, so nothing may be
    /// drawn in that corner. It also steps the host once, which moves the animation on by a frame.
    /// </summary>
    private int VisiblePixels()
    {
        host.Step();
        using var picture = SKBitmap.FromImage(host.Snapshot());
        var ground = picture.GetPixel(0, 0);
        return picture.Pixels.Count(pixel => pixel != ground);
    }

    [Theory]
    [InlineData(CharacterClass.beast, true)]
    [InlineData(CharacterClass.reptile, false)]
    public void A_snout_with_nostrils_gets_no_second_nose(CharacterClass @class, bool hasNose)
    {
        var figure = new Skeleton(Mixer.Builder.BuildPexilFromGene("1", GenesOf(@class), null, 1).skeletonDataAsset.Data);
        // The slot must exist for both classes; only its attachment may be missing.
        Assert.Equal(hasNose, figure.FindSlot("mouth-nose").Attachment != null);
    }

    [Fact]
    public void A_portrait_shows_its_sky_at_once_and_its_face_soon()
    {
        var portrait = AddPortrait(canvas);
        portrait.Show(Fox, GeneText.Parse(GenesOf(CharacterClass.beast)), MobuClass.Beast);
        host.Step();
        var sky = Middle(host);
        // One step is enough for the ground colour of the class, here DC4343 for a beast. It is
        // read before the face covers the middle, and AwaitFace then waits for that same pixel to
        // change.
        Assert.Equal((0xDC, 0x43, 0x43), (sky.Red, sky.Green, sky.Blue));
        AwaitFace(host, sky);

        // Showing null must clear both face and sky, which leaves the middle black.
        portrait.Show(null);
        host.Step();
        Assert.Equal(SKColors.Black, Middle(host));
    }

    [Fact]
    public void A_changed_creature_looks_the_same_on_its_portrait_as_beside_it()
    {
        var portrait = AddPortrait(canvas);
        portrait.Show(new MobuData { mobuType = MobuType.kavri, id = 7, genes = GenesOf(CharacterClass.beast), genesMetamorph = GenesOf(CharacterClass.mech) });
        // The beast genes must win over the mech ones in genesMetamorph. The subject is known
        // right after Show, without a step.
        Assert.Equal(GeneText.Parse(GenesOf(CharacterClass.beast)), portrait.Subject.Genes);
    }

    [Fact]
    public void Portraits_that_a_closed_host_left_undone_hold_up_no_others()
    {
        string[] undone = ["1", "2", "3"];
        // Group name and entry id make up the address, so these can be asked for as "late/1" to
        // "late/3". Their loading never ends.
        Locators.AssetDB.Add(new() { OnDemandGroups = [new("late", [.. undone.Select(id => new AssetRefInfo(id, new LateFigure()))])] }, remote: false);
        using (var closed = new Host(640, 640))
        {
            var list = new SceneObject("Canvas").Add<Canvas>().Owner;
            Array.ForEach(undone, id => AddPortrait(list).ShowFigure($"late/{id}", MobuClass.Beast));
            // Gives the three portraits a frame in this host before the block disposes it with
            // their loads still pending.
            closed.Step();
        }
        using var next = new Host(640, 640);
        AddPortrait(new SceneObject("Canvas").Add<Canvas>().Owner).ShowFigure("summoner/mushroom", MobuClass.Beast);
        next.Step();
        // If the pending loads of the closed host still kept others waiting, this face would never
        // come and the wait would run out.
        AwaitFace(next, Middle(next));
    }

    /// <summary>
    /// Left at its default place and 200 units wide and high, the portrait covers the pixel that
    /// Middle reads.
    /// </summary>
    private static CreaturePortrait AddPortrait(SceneObject parent)
    {
        var portrait = new SceneObject("Portrait", parent).Add<CreaturePortrait>();
        portrait.Transform.SizeDelta = new(200, 200);
        return portrait;
    }

    /// <summary>
    /// Loading needs real time and not just frames, hence the sleep between steps. After 500 tries,
    /// at least five seconds, it gives up and the last assert fails.
    /// </summary>
    private static void AwaitFace(Host host, SKColor sky)
    {
        for (var tries = 0; Middle(host) == sky && tries < 500; tries++)
        {
            System.Threading.Thread.Sleep(10);
            host.Step();
        }
        Assert.NotEqual(sky, Middle(host));
    }

    /// <summary>
    /// Reads a point ten pixels above the centre of a 640 by 640 host; a host of another size would
    /// need another point.
    /// </summary>
    private static SKColor Middle(Host host)
    {
        using var picture = SKBitmap.FromImage(host.Snapshot());
        return picture.GetPixel(320, 310);
    }

    [Fact]
    public void ACreatureIsSeenMovesAndWearsItsPalette()
    {
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        graphic.Transform.LocalPosition = new(0, -300, 0);
        var result = Mixer.Builder.BuildPexilFromGene("7", GenesOf(CharacterClass.beast), null, 1);
        graphic.Show(result);

        Assert.Null(result.error);
        // The number is padded on the left to four characters, so 7 gets three spaces.
        Assert.Equal("   7", result.adultCombo["body-id"]);
        // Of 409,600 pixels this is roughly 12 to 61 percent, which rules out both an empty canvas
        // and one that is covered all over.
        Assert.InRange(VisiblePixels(), 50_000, 250_000);
        float before = graphic.Skeleton.FindBone("head").WorldY;
        Run(1.2);
        // Show was given no motion, so the creature must move by itself: after 1.2 seconds the
        // head has to be more than half a unit from its earlier height.
        Assert.NotEqual(before, graphic.Skeleton.FindBone("head").WorldY, 0.5f);
        using var picture = SKBitmap.FromImage(host.Snapshot());
        Assert.Contains(SKColor.Parse("#FFB545"), picture.Pixels);
    }

    [Fact]
    public void AMysticCreatureWearsItsNumberReadableFromBothSides()
    {
        var look = GeneText.Decode(GenesOf(CharacterClass.dawn));
        // Skin 1 on a single part is enough for a mystic body, the kind that carries its number.
        look.parts[MobuPartType.tail].skin = 1;
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        graphic.Show(Mixer.Builder.BuildPexilFromGene("123456", look, null, 1));
        host.Step();
        // Slot f holds the leading digit, 1 of 123456. Seen from the other side the slots run the
        // opposite way, so after the flip the 1 must be in slot a, with the picture made for
        // mirroring.
        Assert.Equal("body-id-01-dawn", graphic.Skeleton.FindSlot("body-id-f").Attachment.Name);
        // The scale changes after Show, so the next step has to notice it and exchange the digits
        // without a new build.
        graphic.Transform.LocalScale = new(-1, 1, 1);
        host.Step();
        Assert.Equal("body-id-01-dawn-flipx", graphic.Skeleton.FindSlot("body-id-a").Attachment.Name);
    }

    [Fact]
    public void MysticTwinsWearNumbersOfTheirOwn()
    {
        Locator<PexilRenderSystem>.Set(new());
        Locator<PexilRenderSystem>.Instance.AddHandler(new KavriMobuRenderHandler());
        var look = GeneText.Decode(GenesOf(CharacterClass.dawn));
        look.parts[MobuPartType.tail].skin = 1;
        var slot = Templates.Create("prefabs/FigureSlot", canvas).Get<PexilRenderer>();
        // Both twins have the same genes, so a figure remembered by genes alone would show the
        // first number twice. The leading digit is id / 100000: 123456 gives "body-id-01-dawn" and
        // 654321 gives "body-id-06-dawn".
        Assert.All(new[] { 123456, 654321 }, id =>
        {
            slot.RenderAsync(new MobuData { id = id, mobuType = MobuType.kavri, genes = GeneText.Encode(look) });
            Run(0.1);
            Assert.Equal($"body-id-0{id / 100_000}-dawn", slot.Pexil.Skeleton.FindSlot("body-id-f").Attachment.Name);
        });
    }

    /// <summary>While a motion asks for a look that the drawing lacks, nothing would be there.</summary>
    [Fact]
    public void FoesHaveAllLooksOfTheirEyesAndMouths() =>
        Assert.All(Directory.GetFiles(PackedCreatures.Content("art", "chimera"), "*.svg"), file =>
        {
            // Splits the groups of a drawing into those shown at rest, under false, and the hidden
            // other looks, under true.
            var looks = new PaperDrawing(file).Groups.ToLookup(group => group.IsHidden, group => group.Bone);
            string[] all = ["eyes-closed", "eyes-happy", "eyes-hurt", "mouth-wide"];
            // A look is needed only if the drawing shows the bone before the dash: visible eyes
            // without a mouth call for exactly the three eye looks. Extra or doubled hidden groups
            // fail as well. The hidden names are sorted, so the list above must stay in ordinal
            // order.
            Assert.Equal(all.Where(look => looks[false].Contains(look.Split('-')[0])), looks[true].Order(StringComparer.Ordinal));
        });

    [Theory]
    [InlineData("2")]
    [InlineData("5")]
    public void ASkinWithoutABodyLeavesTheCreatureItsOwn(string skin)
    {
        // These skins exist for the creature but bring no body, so the body must fall back to that
        // of the class instead of failing the build.
        var result = Mixer.Builder.BuildPexilFromGene("7", GenesOf(CharacterClass.bug), new() { ["body.skin"] = skin }, 1);
        Assert.Equal("body-bug", result.adultCombo["body"]);
        Assert.NotNull(result.skeletonDataAsset);
    }

    [Fact]
    public void TracksOfPartsPlayOnlyWhileItIdles()
    {
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        graphic.Show(Mixer.Builder.BuildPexilFromGene("7", GenesOf(CharacterClass.bird), null, 1));
        // Track 0 carries the main motion, so the track of a part is its enum value plus one.
        int tail = (int)BoneComboType.tail + 1;
        host.Step();
        Assert.Equal("action/mix/normal-tail-animation", graphic.AnimationState.GetCurrent(tail).Animation.Name);

        graphic.AnimationState.SetAnimation(0, "attack/melee/tail-smash", false);
        Run(0.2);
        // The question mark accepts a track that has no entry at all as well as one whose entry
        // has no animation.
        Assert.Null(graphic.AnimationState.GetCurrent(tail)?.Animation);

        // Going back to idle on track 0 must bring the tail's own motion back within one step.
        graphic.Loop(0, FigureDressing.Idle);
        host.Step();
        Assert.Equal("action/mix/normal-tail-animation", graphic.AnimationState.GetCurrent(tail).Animation.Name);
    }

    /// <summary>
    /// Capitals don't matter, "neck" lacks its number, and "hat1" shows that a number alone is not
    /// enough. The last name begins like a valid one, so the whole name must be checked and not
    /// only its start.
    /// </summary>
    [Theory]
    [InlineData("cheek1", true)]
    [InlineData("GROUND1", true)]
    [InlineData("neck", false)]
    [InlineData("hat1", false)]
    [InlineData("neck1/../../secret", false)]
    public void AccessoriesComeFromTheirFolderOnly(string name, bool worn)
    {
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        graphic.Show(Mixer.Builder.BuildPexilFromGene("7", GenesOf(CharacterClass.mech), null, 1));
        // The key is "any" on purpose: the accessory is found by the value.
        graphic.Wear(new() { ["any"] = name }, 100);
        Assert.Equal(worn, graphic.GetBelow<AccessoryGraphicController>().GetBelow<SkeletonGraphic>() != null);
    }

    [Fact]
    public void WhoeverAsksForAFigureGetsAnAnswer()
    {
        var generator = new Mobu2dPexilGenerator();
        var genes = GeneText.Parse(GenesOf(CharacterClass.dusk));
        var answers = new List<Mobu2dBuilderResult>();
        // Answers are read right after asking, without a step, so the generator must call back
        // before RequestMobu returns.
        void Ask(BigInteger of, Dictionary<string, string> meta = null) => generator.RequestMobu(Fox, of, meta, (_, result) => answers.Add(result), isMorphed: false);

        // The first two requests differ only in the order of their entries and must share one
        // result; the third has no entries and must get another.
        Ask(genes, new() { ["b"] = "2", ["a"] = "1" });
        Ask(genes, new() { ["a"] = "1", ["b"] = "2" });
        Ask(genes);
        Assert.Same(answers[0], answers[1]);
        Assert.NotSame(answers[0], answers[2]);

        // A table that names a sample nobody has.
        var part = PackedCreatures.Genes.FindPart("beast", "horn", 4);
        // Changes the gene tables that other tests share, so the name has to be put back below.
        part.skins[0] = "gone";
        MixerCache.mobu2dBuilderV3 = new(MixerCache.mobuMixerMaterials with { Genes = PackedCreatures.Genes });
        // Repeats the same impossible request, since the later ones must be answered with null
        // too, just like the first. With the three above that makes 10 answers.
        for (int i = 0; i < 7; i++)
        {
            Ask(GeneText.Parse(GenesOf(CharacterClass.dusk, "beast-horn-04")));
        }
        // Comes before the asserts, so that a failed one doesn't leave the shared table changed.
        part.skins[0] = "beast-horn-04";
        Assert.Equal(10, answers.Count);
        Assert.All(answers.Skip(3), Assert.Null);
    }

    /// <summary>Thorns may fell an attacker before the foe whom it strikes.</summary>
    [Fact]
    public void Who_falls_lies_there_and_goes_home_once_he_stands_again()
    {
        var fighter = Templates.Create("Prefabs/Battle/Fighter", canvas).Get<FighterFigure>();
        fighter.figure.pexil.Show(Mixer.Builder.BuildPexilFromGene("7", GenesOf(CharacterClass.beast), null, 1));
        fighter.ConstructFighter(canvas.Transform, new FerrikFighterInfo(new() { IsAlive = true, Info = new() { FighterCode = "Mobu", Id = "starter_1_a" } }));
        fighter.ShowAura("morph_aura_loop");
        // Puts the fighter away from its slot, so that there is a way back which its fall can
        // interrupt.
        fighter.Transform.Position += new Vector3(5, 0, 0);
        fighter.MoveBackToSlot();
        Run(.2);
        Assert.True(HasAura());
        var fallen = fighter.Transform.Position;
        fighter.EnterDead();
        // Asking a fallen fighter to go back must have no effect: after half a second it still
        // lies exactly where it was when it fell, and its aura is off.
        fighter.MoveBackToSlot();
        Run(.5);
        Assert.Equal((fallen, true, false), (fighter.Transform.Position, fighter.IsOut, HasAura()));
        fighter.Revive();
        Run(1);
        // The aura was not asked for again, so Revive itself has to bring it back.
        Assert.Equal((false, true), (fighter.IsOut, HasAura()));

        // Comparing with true counts a missing effect object and an inactive one alike as no aura.
        bool HasAura() => fighter.fighterEffect.Owner.Find("morph_aura_loop")?.Active == true;
    }

    [Fact]
    public void ASlotShowsTheLastCreatureInItsSizeAndItsAura()
    {
        var system = new PexilRenderSystem();
        system.AddHandler(new KavriMobuRenderHandler());
        system.AddHandler(new StarterMobuRenderHandler());
        system.AddHandler(new MorphVfxRenderHandler());
        Locator<PexilRenderSystem>.Set(system);
        var drawer = Templates.Create("assets/morph-vfx/morph_drawer_rt").Add<MorphAuraDrawerRT>();
        drawer.Setup();
        Locator<MorphAuraDrawerRT>.Set(drawer);
        var slot = Templates.Create("prefabs/FigureSlot", canvas).Get<PexilRenderer>();
        slot.Transform.SetSize(new(385, 300));
        // Set before anything is shown, so the aura that is made later must take on the grey as
        // well, which is checked below.
        slot.Add<UIGrayScale>().SetGrayscaleForce(true);
        // All of them have the id 5, so that only the genes can tell one from the next.
        static MobuData Creature(CharacterClass @class) => new() { id = 5, mobuType = MobuType.kavri, genes = GenesOf(@class) };

        var changed = Creature(CharacterClass.bug);
        changed.genesMetamorph = GenesOf(CharacterClass.dawn);
        slot.RenderAsync(Creature(CharacterClass.plant));
        // Follows the first request without a step between, so the plant is still under way and
        // must not appear over this creature.
        slot.RenderAsync(changed);
        Assert.True(slot.TfLoading.Owner.Active);
        Run(0.5);

        Assert.False(slot.TfLoading.Owner.Active);
        // The changed creature keeps the body of its own genes, bug; the dawn genes in
        // genesMetamorph only add the aura.
        Assert.Contains("body-bug", slot.Pexil.SkeletonDataAsset.Name);
        Assert.Equal(0.5f, slot.TfRoot.LocalScale.X);
        var aura = slot.GetExtra<MorphAuraPresenter>("morph_presenter").ImgAura;
        Assert.True(aura.Owner.Active);
        Assert.Equal(Effects.Grayscale, aura.Material?.Effect);
        Assert.InRange(VisiblePixels(), 17_000, 60_000);

        slot.RenderAsync(Creature(CharacterClass.plant));
        Run(0.1);
        Assert.Contains("body-plant", slot.Pexil.SkeletonDataAsset.Name);
        // A creature without a change must also switch off the aura that the last one left in the
        // drawer.
        Assert.False(drawer.TfMorphAura.Owner.Active);

        // One that can't be built must not look like the one before.
        var horn = Mixer.Builder.mobuMixerMaterials.Genes.FindPart("beast", "horn", 4);
        (var known, horn.skins[0]) = (horn.skins[0], "gone");
        slot.RenderAsync(new MobuData { id = 5, mobuType = MobuType.kavri, genes = GenesOf(CharacterClass.bug, "beast-horn-04") });
        Run(0.1);
        // Put back only after Run, so that the name is still missing while the request is worked
        // on, and before the assert, so that a failure leaves the shared tables whole.
        horn.skins[0] = known;
        Assert.Null(slot.Pexil.SkeletonDataAsset);
    }

    [Fact]
    public void AfterTheStartFiguresOfAllKindsAppear()
    {
        (MixerCache.mobu2dBuilderV3, MixerCache.mobuMixerMaterials) = (null, null);
        // The builder and its materials were emptied above, so the figures below depend on what
        // these two start jobs set up.
        new InitMixerJob().Start();
        new InitPexilRenderSystem().Start();
        Run(0.1);
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        Locators.DataSystem.Get<StarterMobusStageInfos>().Add(new() { mobuId = 2, bodyStage = 0, asset = "starter/late" });
        var late = new LateFigure();
        // The group "starter" and the id "late" form the address in the row added above, which the
        // request for starter 2 leads to.
        Locators.AssetDB.Add(new() { OnDemandGroups = [new("starter", [new("late", late)])] }, remote: false);
        var answers = new List<string>();
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(graphic, "starter_2_me", BigInteger.Zero, onComplete: (id, _) => answers.Add(id));
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(graphic, Fox, GenesOf(CharacterClass.bird), onComplete: (id, _) => answers.Add(id));
        // The starter arrives only after the bird was asked for on the same graphic. Both callers
        // get their answer, the older one last, but the graphic must keep the bird.
        late.Arrival.SetResult(StoredFigures.Load("starter/2_1"));
        Run(0.1);
        // By then nobody wants to see the starter.
        Assert.Equal([Fox, "starter_2_me"], answers);
        Assert.Contains("body-bird", graphic.SkeletonDataAsset.Name);

        var slot = Templates.Create("prefabs/FigureSlot", canvas).Get<PexilRenderer>();
        slot.RenderAsync(new ChimeraInfo { asset = "summoner/mushroom" });
        Run(0.1);
        Assert.Equal("summoner/mushroom", slot.Pexil.SkeletonDataAsset.Name);
        // A foe of whom the game has no drawing must not look like the one before.
        slot.RenderAsync(new ChimeraInfo { asset = "chimera/newcomer" });
        Run(0.1);
        Assert.Null(slot.Pexil.SkeletonDataAsset);
        Assert.NotNull(Locator<PexilRenderSystem>.Instance.GetHandler<MorphVfxRenderHandler>());
        slot.Owner.DestroyNow();
    }

    [Fact]
    public void StartersAndSummonedFightersStandWhereTheTablesSay()
    {
        var addresses = new[] { "StarterMobusStageInfos", "SummonerInfos" }.SelectMany(table =>
        {
            // The first row holds the headings. The column is looked up by name, so the tables may
            // be rearranged.
            var rows = CSVSerializer.ParseCSV(Content.ReadBytes($"tables/{table}.csv"));
            return rows.Skip(1).Select(row => row[Array.IndexOf(rows[0], "asset")]);
        }).ToList();
        // Assert.All passes on an empty list, so this makes sure that the tables were really read.
        Assert.True(addresses.Count > 40);
        Assert.All(addresses, address => Assert.NotEmpty(StoredFigures.Load(address).Animations));

        Locators.DataSystem.Get<StarterMobusStageInfos>().Add(new() { mobuId = 2, bodyStage = 3, asset = "starter/2_3" });
        Locators.DataSystem.Get<SummonerInfos>().Add(new() { tag = "Mushroom", asset = "summoner/mushroom" });
        var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
        var answers = new List<string>();
        // Genes carry the stage of the body: stage 3 of starter 2 selects the row with
        // "starter/2_3".
        var starter = GeneText.Parse(GeneText.Encode(new(), bodyStage: 3));
        // The callback reads the graphic, so the figure must be in place before the caller is
        // told.
        new Mobu2dPexilGenerator().RenderMobuAsync(graphic, "starter_2_me", starter, onComplete: (_, _) => answers.Add(graphic.SkeletonDataAsset.Name));
        Run(0.1);
        Summoner2dFetcher.RenderAsync(graphic, "Mushroom", (_, _) => answers.Add(graphic.SkeletonDataAsset.Name));
        Run(0.1);
        // A tag without a row gives the callback null and hides the object, so that the mushroom
        // doesn't stay in view.
        Summoner2dFetcher.RenderAsync(graphic, "Nobody", (_, asset) => answers.Add(asset?.ToString() ?? "hidden"));
        Run(0.1);
        Assert.Equal(["starter/2_3", "summoner/mushroom", "hidden"], answers);
        Assert.False(graphic.Owner.Active);
    }
}

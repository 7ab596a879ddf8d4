/*
 * Checks that XML templates become trees of scene objects whose components are filled and linked
 * to each other. Templates.Read builds a tree from text, Copy makes another one from it, and
 * host.Step lets layout and colours settle before they are checked. ProbeView and the small types
 * after it offer values, references, lists, nested objects and event methods for the XML to fill.
 * TestContent points the static Content.Root at a folder of its own where a test needs templates
 * or scenes from files.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests;

/// <summary>
/// The XML names this class and fills its members by name. Heard collects what the event methods
/// are told, so a test can see which instance was called.
/// </summary>
public sealed class ProbeView : Component
{
    public Label? title;
    public RawImage? rawImage;
    public Toggle? lamp;
    public int number;
    public List<Star> stars = [];
    public Transform[] places = [];
    public List<Entry> entries = [];
    /// <summary>
    /// Has a value without any XML; a copy must take over its contents but not the instance.
    /// </summary>
    public Star ownStar = new();
    public Shape? shape;
    /// <summary>
    /// Stays empty in a copy, even when the object copied from has entries.
    /// </summary>
    public Dictionary<string, int> lookup = [];
    public readonly List<string> Heard = [];

    private int level;
    public int Level { get => level; set => level = value; }
    public bool IsLit { get => lamp!.IsOn; set => lamp!.IsOn = value; }

    public void OnPress() => Heard.Add("press");
    public void OnTab(string name) => Heard.Add(name);
    /// <summary>
    /// Serves the Switch, whose event tells a bool. The overload after it takes the text of
    /// OnSwitched(lit), with times left at 1, and so notes "lit1".
    /// </summary>
    public void OnSwitched(bool on) => Heard.Add(on.ToString());
    public void OnSwitched(string text, int times = 1) => Heard.Add(text + times);
}

public class Star
{
    public float size = 1;
    public Button? button;
    public Listeners lit = new();
}

/// <summary>
/// Chosen by the name of its element in a list of Star, where an element called i gives a plain
/// Star.
/// </summary>
public sealed class BigStar : Star
{
    public string name = "";
}

public struct Entry
{
    public string id;
    public Label view;
}

/// <summary>
/// Can't be created itself, so the XML has to name a class derived from it, as it does with Round.
/// </summary>
public abstract class Shape;

public sealed class Round : Shape
{
    public float radius;
}

public sealed class TemplateTests
{
    /// <summary>
    /// Paths join names with "/", and "|" separates the items of a list, so places gets two
    /// transforms. A bare name also finds a deeper object, as button="B" does. The field attribute
    /// puts a component into that member of ProbeView, while id and slot make it known to the
    /// ComponentLinker.
    /// </summary>
    private const string View = """
        <Object class="ProbeView" number="7" level="3" places="Title|Buttons/B" fill="parent">
          <Text name="Title" field="title" text="Hello" slot="1" id="title" at="top-right" x="24" y="10" w="200" h="34"/>
          <RawImage field="rawImage"/>
          <Object name="Buttons">
            <Button name="A" slot="0" text="Press" on-click="OnPress"/>
            <Button name="B" on-click="OnTab(cards)"/>
            <Switch name="S" on-changed="OnSwitched"/>
          </Object>
          <stars><i size="2" button="B"/><BigStar name="sun" lit="OnSwitched(lit)"/></stars>
          <entries><i id="one" view="Title"/></entries>
          <shape><Round radius="3"/></shape>
        </Object>
        """;

    /// <summary>
    /// Registers this assembly, so that XML can name ProbeView. xUnit creates the class anew for
    /// each test, so this runs before each one.
    /// </summary>
    public TemplateTests() => TemplateClasses.Add(typeof(ProbeView).Assembly);

    [Fact]
    public void CopiesPointIntoThemselvesAndKeepPresentValues()
    {
        using var host = new Host();
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        var template = Templates.Read(View, "Probe");
        var first = template.Copy(canvas);
        var view = first.Get<ProbeView>()!;
        // The first copy is changed before it is copied again, so the second must show the present
        // values and not those of the XML.
        view.title!.Text = "Changed";
        view.stars[0].size = 5;
        view.ownStar.size = 9;
        view.lookup["running"] = 1;
        // Captures view, so it would tell the wrong instance if it went along into the copy;
        // view.Heard must still be empty at the end.
        first.Find("Buttons/A")!.Get<Button>()!.Click.Add(() => view.Heard.Add("code"));
        first.Find("Buttons/B")!.Active = false;
        host.Step();
        var second = first.Copy(canvas);
        host.Step();

        var copy = second.Get<ProbeView>()!;
        Assert.Equal("Probe(Clone)(Clone)", second.Name);
        Assert.Equal((7, 3, "Changed", 5f), (copy.number, copy.Level, copy.title!.Text, copy.stars[0].size));
        Assert.Same(second.Find("Title")!.Get<Label>(), copy.title);
        Assert.Same(second.Find("Buttons/B")!.Get<Button>(), copy.stars[0].button);
        Assert.Equal("sun", ((BigStar)copy.stars[1]).name);
        Assert.Same(second.Find("Buttons/B")!.Transform, copy.places[1]);
        Assert.Equal(("one", copy.title), (copy.entries[0].id, copy.entries[0].view));
        Assert.Same(second.GetBelow<RawImage>(), copy.rawImage);
        Assert.Equal((9, 3), (copy.ownStar.size, ((Round)copy.shape!).radius));
        Assert.NotSame(view.ownStar, copy.ownStar);
        Assert.Empty(copy.lookup);
        Assert.False(second.Find("Buttons/B")!.Active);
        Assert.Equal("Hello", template.Get<ProbeView>()!.title!.Text);

        // Title has the id "title" and button A has slot 0. UnsafeGet looks a component up by its
        // slot and throws if it is of another type.
        var linker = second.Get<ComponentLinker>()!;
        Assert.Same(copy.title, linker.Get<Label>("title"));
        Assert.Equal("A", linker.UnsafeGet<Button>(0)!.Owner.Name);
        Assert.Throws<InvalidCastException>(() => linker.UnsafeGet<Slider>(0));

        linker.UnsafeGet<Button>(0)!.Click.Invoke();
        second.Find("Buttons/B")!.Get<Button>()!.Click.Invoke();
        second.Find("Buttons/S")!.Get<Toggle>()!.Changed.Invoke(true);
        copy.stars[1].lit.Invoke();
        Assert.Equal(["press", "cards", "True", "lit1"], copy.Heard);
        Assert.Empty(view.Heard);
        // The lower left corner lies 24 + 200 from the right and 10 + 34 from the top, at (1056,
        // 676). World places count from the middle of the canvas, hence the added (640, 360).
        Assert.Equal(new Vector2(1280 - 24 - 200, 720 - 10 - 34), copy.title.Transform.PointToWorld(copy.title.Transform.Rect.Min) + new Vector2(640, 360));
    }

    /// <summary>Another content folder for as long as a test runs.</summary>
    private sealed class TestContent : IDisposable
    {
        /// <summary>
        /// Read before the constructor's body changes Content.Root, so that Dispose can put it
        /// back.
        /// </summary>
        private readonly string before = Content.Root;
        private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("mobu-templates");

        public TestContent(string path, string xml)
        {
            string file = Path.Combine(folder.FullName, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, xml);
            Content.Root = folder.FullName;
            Templates.Forget();
        }

        public void Dispose()
        {
            Content.Root = before;
            Templates.Forget();
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void UsedTemplatesAreChangedWhereTheyAreUsed()
    {
        // The file is Cells/Cell, while the uses say cells/cell: the lookup ignores case, and the
        // second object is still called Cell.
        using var content = new TestContent("prefabs/Cells/Cell.xml", """
            <Object w="100" h="50"><Object name="Top"><Text name="Title" text="Plain"/><HitArea name="Hits"/></Object></Object>
            """);
        var list = Templates.Read("""
            <Object>
              <Use path="cells/cell" name="First" w="80" min-width="60"><Set name="Title" text="Own" font-size="20"/><Set name="Top/Hits" active="false"/></Use>
              <Use path="cells/cell"/>
            </Object>
            """);
        Assert.Null(Templates.Load("Cells/Other"));
        var (first, second) = (list.Find("First")!, list.Transform.Children[1].Owner);
        // Title is found by its bare name although it lies in Top, while Top/Hits is a path.
        Assert.Equal(("Own", 20, false), (first.GetBelow<Label>(true)!.Text, first.GetBelow<Label>(true)!.FontSize, first.Find("Top/Hits")!.Active));
        Assert.Equal((new Vector2(80, 50), 60), (first.Transform.Size, first.Get<LayoutElement>()!.MinWidth));
        Assert.Equal(("Cell", "Plain", new Vector2(100, 50)), (second.Name, second.GetBelow<Label>(true)!.Text, second.Transform.Size));
    }

    [Fact]
    public void ASceneArrivesAsAWhole()
    {
        using var host = new Host();
        using var content = new TestContent("scenes/Home.xml", """
            <Object>
              <Object name="Main" class="ProbeView" lamp="Lamp"/>
              <Switch name="Lamp" is-on="true"/>
              <Object name="Spare" active="false"/>
            </Object>
            """);
        Scenes.Load("home");
        host.Step();
        host.Step();
        // The outer Object doesn't become a root itself; its children do, Spare among them
        // although it is inactive.
        Assert.Equal(["Main", "Lamp", "Spare"], Scenes.Current.Roots.Select(root => root.Name));
        // lamp names an object that comes later in the file, under another root, so it can be
        // linked only once that one exists.
        Assert.Same(Scenes.FindObject("/Lamp")!.Get<Toggle>(), Scenes.Find<ProbeView>()!.lamp);
        Assert.Null(Scenes.FindObject("/Spare"));
    }

    [Fact]
    public void RowsFitWhatLiesInThem()
    {
        using var host = new Host();
        var row = Templates.Read("""
            <Row spacing="10" padding="5"><Icon w="30" h="20"/><Text text="Some words"/><Row w="50" h="40"/></Row>
            """).Copy(new SceneObject("Canvas").Add<Canvas>().Owner);
        host.Step();
        var (icon, text, inner) = (row.Find("Icon")!.Transform, row.Find("Text")!.Transform, row.Find("Row")!.Transform);
        Assert.Equal((new Vector2(30, 20), new Vector2(50, 40)), (icon.Size, inner.Size));
        Assert.True(text.Size.X > 50);
        // Across: padding 5, icon 30, gap 10, the text, gap 10, inner row 50, padding 5. Upwards
        // the tallest item counts: 5 + 40 + 5 = 50.
        Assert.Equal(new Vector2(5 + 30 + 10 + text.Size.X + 10 + 50 + 5, 5 + 40 + 5), row.Transform.Size);

        // What code changes holds.
        inner.SetSize(new(80, 60));
        host.Step();
        Assert.Equal((80, 70), (inner.Size.X, row.Transform.Size.Y));
    }

    [Fact]
    public void TextsWearTheInkOfThePaperThatIsBelowThemNow()
    {
        using var host = new Host();
        var tabs = Templates.Read("""
            <Tabs><Tab name="A" text="One" is-on="true"><Text name="Hint" style="second"/></Tab><Tab name="B" text="Two"/></Tabs>
            """).Copy(new SceneObject("Canvas").Add<Canvas>().Owner);
        host.Step();
        Assert.Equal(("ink ink", "soft-ink"), (Inks("A/Text", "A/Text"), Inks("A/Hint")));
        tabs.Find("B")!.Get<Toggle>()!.IsOn = true;
        host.Step();
        Assert.Equal(("lilac ink", "lilac"), (Inks("A/Text", "B/Text"), Inks("A/Hint")));
        Assert.False(tabs.Find("A")!.Get<Toggle>()!.IsOn);

        // Single throws if a colour matches none or several of the four names, so the theme must
        // keep these colours distinct.
        string Inks(params string[] paths) => string.Join(" ", paths.Select(path => tabs.Find(path)!.Get<Label>()!.Color)
            .Select(color => new[] { "ink", "soft-ink", "lilac", "cream" }.Single(name => Theme.Current.Color(name) == color)));
    }

    [Fact]
    public void ControlsLookRightOnThePaperThatTheyAreCopiedTo()
    {
        using var host = new Host(1280, 720);
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        var tick = Templates.Read("""<Tick x="10" y="10"><Icon icon="check"/><Text/></Tick>""");
        var panel = Templates.Read("""<Face style="panel" x="0" y="0" w="100" h="100"/>""").Copy(canvas);
        var sheet = Templates.Read("""<Face style="sheet" x="200" y="0" w="100" h="100"/>""").Copy(canvas);
        var (dark, light) = (tick.Copy(panel), tick.Copy(sheet));
        host.Step();
        // Both points lie 15 across and 4 down in their copy of the tick, whose corner is at (10,
        // 10) or (210, 10).
        Assert.Equal((Theme.Current.Color("track").ToString(), "FFFFFF"), (host.ColorAt(25, 14), host.ColorAt(225, 14)));
        Assert.Equal((Ground.Indigo, Ground.Cream), (dark.Find("Icon")!.Get<Icon>()!.Ground, light.Find("Icon")!.Get<Icon>()!.Ground));
        Assert.NotEqual(dark.Find("Text")!.Get<Label>()!.Color, light.Find("Text")!.Get<Label>()!.Color);
    }

    [Fact]
    public void CopiesKeepThePictureThatCodeGaveToAnIcon()
    {
        var cell = Templates.Read("""<Object><Icon icon="check"/></Object>""");
        var picture = Pictures.Find("paper/arrow")!;
        cell.Find("Icon")!.Get<Icon>()!.Sprite = picture;
        Assert.Same(picture, cell.Copy().Find("Icon")!.Get<Icon>()!.Sprite);
        // One of the game's icons goes on following the paper below it.
        cell.Find("Icon")!.Get<Icon>()!.Sprite = Icons.Find("gift");
        var copy = cell.Copy().Find("Icon")!.Get<Icon>()!;
        // The new ground makes the copy show the cream version of the gift, so the copy must have
        // kept which icon it is and not just a picture.
        copy.Ground = Ground.Cream;
        Assert.Same(Icons.Find("gift", Ground.Cream), copy.Sprite);
    }

    [Theory]
    [InlineData("""<Object><Text fontsise="3"/></Object>""", "Did you mean \"FontSize\"?")]
    [InlineData("""<Object><Buton/></Object>""", "Did you mean \"Button\"?")]
    [InlineData("""<Object><Text style="tittle"/></Object>""", "Did you mean \"title\"?")]
    [InlineData("""<Object class="ProbeView"><Button on-click="OnPres"/></Object>""", "public method \"OnPres\"")]
    [InlineData("""<Object class="NoSuchView"/>""", "no class \"NoSuchView\"")]
    [InlineData("""<Object><Use path="No/Such"/></Object>""", "no template \"No/Such\"")]
    [InlineData("""<Object at="middle"/>""", "\"middle\" is no place")]
    [InlineData("""<Object active="flase"/>""", "\"flase\" should be")]
    [InlineData("""<Object><Icon icon="no-such"/></Object>""", "no icon \"no-such\"")]
    [InlineData("""<Object class="ProbeView"><Slider on-changed="OnSwitched"/></Object>""", "can't take what the event tells (Single)")]
    [InlineData("""<Object class="ProbeView"><Button field="title"/></Object>""", "has no Label")]
    [InlineData("""<Object class="ProbeView"><stars><Round/></stars></Object>""", "\"Round\" is no Star")]
    public void MistakesAreToldWithTheirLine(string xml, string expected)
    {
        var told = new List<string>();
        // Read reports mistakes through this static event instead of throwing. The handler has to
        // come off in finally, or it would go on hearing the mistakes of later tests.
        Templates.Mistake += told.Add;
        try
        {
            Templates.Read(xml, "Probe");
        }
        finally
        {
            Templates.Mistake -= told.Add;
        }
        Assert.Contains(expected, Assert.Single(told));
        // The prefix is the name given to Read and the line number, which is 1 because each XML
        // here is a single line.
        Assert.StartsWith("Probe(1): ", told.Single());
    }
}

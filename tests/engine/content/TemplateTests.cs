/*
 * Checks how indented text becomes nodes and components. Most tests register a text with Assets,
 * load a Template by its name, and look at spawned copies or at the faults that Check lists.
 * TestLamp is the component those texts name: its properties receive the written values, and its
 * part has to be found among the nodes below it. Two tests go around templates, to Outline.Parse
 * and to a DataAsset that is unloaded.
 */
using System.Text;

namespace Tideward.Engine.Tests.Content;

public class TemplateTests : WorldTest
{
    /// <summary>
    /// The closing quotes set the margin, so both templates begin in the first column and deeper
    /// indentation means a child. TallLamp takes over all of Lamp and changes scale, label and one
    /// bulb; its extra is a whole Lamp of its own.
    /// </summary>
    private const string Lamps = """
        Lamp position=1,2   # the plain one
          +TestLamp tint=#FF000080 twin=@spare
              steps=[1,2
                     3,4] label="a \"b\""
          stand
            bulb
          spare
            +TestLamp
            bulb

        TallLamp : Lamp scale=2,3
          +TestLamp label=tall
          stand/bulb active=false
          extra : Lamp
        """;

    [Fact]
    public void A_copy_has_its_inherited_values_and_references_of_its_own_before_it_is_created()
    {
        Assets.Add("lamps.template", Lamps);
        // Folder, extension and case do not matter here: the template is found by its own name,
        // inside lamps.template.
        var template = Assets.Load<Template>("Some/Folder/talllamp.template")!;
        var lamp = template.Spawn<TestLamp>();
        var other = template.Spawn<TestLamp>();

        // Two numbers fill x and y. The missing z becomes 0 for a position but 1 for a scale.
        Assert.Equal((new Vector3(1, 2, 0), new Vector3(2, 3, 1)), (lamp.Node.Position, lamp.Node.LocalScale));
        Assert.Equal(("#FF000080", "tall"), (lamp.Tint.ToString(), lamp.Label));
        Assert.Equal([new(1, 2), new(3, 4)], lamp.Steps);
        Assert.NotSame(lamp.Steps, other.Steps);
        // Bulbs lie equally deep below stand and below spare; the one below stand comes first and
        // is expected.
        Assert.Equal(lamp.Node.Find("stand/bulb"), lamp.BulbAtCreation);
        Assert.False(lamp.BulbAtCreation!.Active);
        Assert.Equal(lamp.Node.Find("spare"), lamp.Twin!.Node);

        // The label is Lamp's, since TallLamp's "tall" applies to its root alone. The path begins
        // at the new copy, so the reference moved along instead of pointing back into the first
        // lamp.
        var extra = lamp.Node.Find("extra")!.Copy(null).Get<TestLamp>()!;
        Assert.Equal(("a \"b\"", "extra/spare"), (extra.Label, extra.Twin!.Node.Path));
    }

    [Theory]
    [InlineData("  +Nothing", "bad.template:5: There is no component \"Nothing\".")]
    [InlineData("  +TestLamp glow=1", "bad.template:5: TestLamp has no \"glow\".")]
    [InlineData("  +TestLamp tint=pink", "bad.template:5: \"pink\" is no Color.")]
    [InlineData("  +TestLamp watts=14,20", "bad.template:5: \"14,20\" is no Single.")]
    [InlineData("  +TestLamp twin=@nobody", "bad.template:5: There is no node \"nobody\".")]
    [InlineData("  loop : Bad", "bad.template:5: There is no Template \"Bad\".")]
    [InlineData("  shade\n    +TestLamp", "bad.template:5: TestLamp on Bad/shade needs a part \"bulb\" that is a Node.")]
    public void A_fault_is_reported_with_its_line_and_the_rest_is_built(string line, string expected)
    {
        Assets.Add("bad.template", "Good\n  bulb\nBad\n  bulb\n" + line);
        var template = Assets.Load<Template>("Bad")!;
        Assert.Equal([expected], template.Check());
        Assert.NotNull(template.Spawn().Find("bulb"));
        // Check and Spawn both meet the fault, but it is logged once.
        Assert.Equal([expected], TakeErrors());
    }

    /// <summary>The game takes the first of them, and loses no time over it.</summary>
    [Fact]
    public void A_part_that_could_be_two_equally_near_nodes_fails_the_content_build_alone()
    {
        // In Twins both bulbs lie two levels down. One adds a bulb directly below the root, which
        // is nearer and settles the choice.
        Assets.Add("twins.template", "Twins\n  +TestLamp\n  left\n    bulb\n  right\n    bulb\nOne : Twins\n  bulb");
        var fault = Assert.Single(Assets.Load<Template>("Twins")!.Check());
        Assert.StartsWith("twins.template:1: TestLamp on Twins has a part \"bulb\", and two nodes", fault);
        Assert.Empty(Assets.Load<Template>("One")!.Check());
        Assert.Equal("left", Assets.Load<Template>("Twins")!.Spawn<TestLamp>().BulbAtCreation!.Parent!.Name);
    }

    [Theory]
    [InlineData("a\nb c=[1 2", "f:2: The closing ] is missing.")]
    [InlineData("a b=\"text\nc", "f:1: The closing quote is missing.")]
    [InlineData("a b= c", "f:1: A value is missing.")]
    [InlineData("a ]", "f:1: Unexpected ].")]
    public void Broken_syntax_names_its_line(string text, string expected) =>
        Assert.Equal(expected, Assert.Throws<ContentException>(() => Outline.Parse(text, "f")).Message);

    [Fact]
    public void A_file_that_was_unloaded_is_read_again_when_needed()
    {
        var text = "early";
        var news = (DataAsset)AssetSource.In("news.txt", _ => Encoding.UTF8.GetBytes(text))[0].Load();
        // Text is first asked for after this change and still gives "early", so Load must have
        // read the bytes already. The source reads the variable at each call, which reveals a
        // second reading.
        text = "late";
        Assert.Equal("early", news.Text);

        news.Unload();
        Assert.Equal("late", news.Text);
    }

    private sealed class TestLamp : Component
    {
        /// <summary>
        /// The engine fills this by name, and does so before OnCreate.
        /// </summary>
        [Part] private Node bulb = null!;

        public Color Tint { get; set; }
        public float Watts { get; set; }
        public string Label { get; set; } = "";
        public List<Vector2> Steps { get; set; } = [];
        public TestLamp? Twin { get; set; }
        public Node? BulbAtCreation { get; private set; }

        /// <summary>
        /// Keeping the value here proves that the part was there at creation, which a look after
        /// spawning could not tell.
        /// </summary>
        protected override void OnCreate() => BulbAtCreation = bulb;
    }
}

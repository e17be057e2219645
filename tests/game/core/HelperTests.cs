/*
 * Checks the small shared helpers: parsing of table texts, weighted choice, lists, limited values,
 * experience curves, and components that act on nodes. Most cases pin down what happens at the
 * edges, such as empty parts, surplus parts, missing keys or repeated adds. Tests with nodes let
 * time pass through Seconds, and their components act during those steps. Cargo and its subclass
 * Salt exist only to tell an exact type from a derived one.
 */
namespace Tideward.Tests;

public sealed class HelperTests : WorldTest
{
    /// <summary>
    /// The entries are running totals: level 2 begins at 100 and level 3 at 300.
    /// </summary>
    private readonly ExpTools curve = new([100, 300, 600]);

    [Fact]
    public void Table_texts_are_parsed()
    {
        Assert.Equal([3, 4, 5], GameTools.GetIntArrayByString("3|4;5", ",|;")!);
        // An empty part counts as 0 among floats, but the same gap among integers throws.
        Assert.Equal([1.5f, 0, 2], GameTools.GetFloatArrayByString("1.5,,2")!);
        Assert.Throws<FormatException>(() => GameTools.GetIntArrayByString("1,,2"));
        Assert.Equal(new() { ["atk"] = 10, ["def"] = 20 }, GameTools.Parse2DictionaryData("atk:10;def:20", ":", ";", ""));
        Assert.Equal("FF000080", GameTools.ColorToHex(GameTools.GetColorByString("255,0,0,128,9")));
        // Surplus input is ignored: the fifth number above, and here the lone seventh digit, so
        // the alpha stays full.
        Assert.Equal(Color.Red, GameTools.HexToColor("0xFF00007"));
        // The first format is minutes, seconds and hundredths. In the second, 90061 seconds are a
        // day, an hour, a minute and a second, and the day is dropped.
        Assert.Equal(("01:01:50", "01:01:01"), (GameTools.GetTimeStringByTime(61.5f), DataTools.ToTimeString(90061)));
    }

    [Fact]
    public void Weights_decide_how_often_an_index_wins()
    {
        var wins = Enumerable.Range(0, 4000).CountBy(_ => GameTools.GetIndexByWeight([1, 0, 3])).ToDictionary();

        Assert.False(wins.ContainsKey(1));
        // Index 2 holds 3 of 4 shares, so about 3000 of 4000 draws. The margin of 150 is over five
        // standard deviations, which makes a chance failure very unlikely.
        Assert.InRange(wins[2], 2850, 3150);
    }

    /// <summary>
    /// The match has a direction: an item passes a weapon filter but not the reverse, while skill
    /// and leg pass each other.
    /// </summary>
    [Theory]
    [InlineData(SourceType.Item, SourceType.Weapon, true)]
    [InlineData(SourceType.Weapon, SourceType.Item, false)]
    [InlineData(SourceType.Skill, SourceType.Leg, true)]
    [InlineData(SourceType.Leg, SourceType.Skill, true)]
    [InlineData(SourceType.Buff, SourceType.Skill, false)]
    public void Sources_pass_their_filters(SourceType source, SourceType filter, bool passes) =>
        Assert.Equal(passes, GameTools.IsBulletInSourceTypes(source, [filter]));

    [Fact]
    public void Lists_and_tables_are_joined_sorted_and_cut()
    {
        int[] numbers = [1, 3, 2];
        string[][] table = [["a", "b", "c"], ["d", "e", "f"]];

        GameTools.BubbleSort(numbers);

        // BubbleSort puts the largest first, so from index 1 two entries give "2+1". A negative
        // count gives an empty text.
        Assert.Equal(("2+1", ""), (ListUtils.Join(numbers, "+", 1, 2), ListUtils.Join(numbers, "+", 1, -1)));
        Assert.Equal("1, , 3", ListUtils.Join<int?>([1, null, 3], ", "));
        Assert.Equal(Enumerable.Range(0, 9), GameTools.RandomSort(ListUtils.GetRandomNumArr(9)).Order());
        Assert.Equal([["e", "f"]], TableUtils.GetSubTable(table, x: 1, y: 1, w: 2, h: 1));
        // Despite its name, GetRow collects the cells at x = 2 from one line after another.
        Assert.Equal(["c", "f"], TableUtils.GetRow(table, x: 2, 0, 2));
    }

    [Fact]
    public void A_replaced_factor_keeps_its_place()
    {
        var factors = new DataDictionary<string, float> { { "a", 1 }, { "b", 2 }, { "a", 3 } };

        // Adding "a" again overwrites its value in the first place, but the indexer does not
        // create a missing key.
        Assert.Equal([3f, 2f], factors.Values);
        Assert.Throws<KeyNotFoundException>(() => factors["c"] = 1);
        // The parts are evaluated from left to right, so GetKey(0) and factors[0] already see "b"
        // moved up.
        Assert.Equal((true, false, "b", 2), (factors.Remove("a"), factors.Remove("a"), factors.GetKey(0), factors[0]));
    }

    [Fact]
    public void A_limited_value_follows_its_limits_down_but_not_up()
    {
        // The start value 12 is cut to 10, then to 4 by the new maximum. Raising the maximum again
        // does not bring the lost amount back.
        var limited = new LimitedValue(12, 0, 10) { max = 4 };
        limited.max = 20;
        Assert.Equal(4, limited.value);
    }

    /// <summary>
    /// A total of 1000 is past the last entry, but the level stays at 3 and keeps the surplus: 1000
    /// - 300 = 700.
    /// </summary>
    [Theory]
    [InlineData(99, 1, 99)]
    [InlineData(100, 2, 0)]
    [InlineData(1000, 3, 700)]
    public void Experience_splits_into_levels(int total, int level, int exp)
    {
        curve.FromAccumulateExp(total, out var reached, out int within);
        Assert.Equal((level, exp, total), (reached, within, curve.ToAccumulateExp(level, exp)));
    }

    [Fact]
    public void A_level_bar_stops_full_at_the_target_level()
    {
        List<int> levelUps = [];
        var fill = 0f;
        // Level 2 spans 200 points, so a target of 250 overfills it. The bar must stop at 1
        // without announcing level 3.
        curve.Tween(1, 50, 2, 250, 1, value => fill = value, levelUps.Add);
        Seconds(1.1f);

        Assert.Equal([2], levelUps);
        Assert.Equal(1, fill);
    }

    [Fact]
    public void A_list_uses_its_cells_again()
    {
        Assets.Add("cell.template", "Cell\n  +DataComponent");
        var list = new Node("List");
        var template = Assets.Load<Template>("Cell")!;
        DataComponent[] Show(params int[] items) => GameTools.RefreshChild<DataComponent, int>(
            list, items, template, (cell, item) => cell.SaveData(item, coverOldData: true));

        var first = Show(1, 2, 3);
        first[0].Node.Destroy();

        // The destroyed cell is passed over, the next living one is filled again, and the one left
        // over is switched off but kept.
        Assert.Same(first[1], Assert.Single(Show(9)));
        Assert.Equal((9, false), (first[1].Node.GetDynamicData<int>(), first[2].Node.Active));
    }

    [Fact]
    public void Small_components_follow_switch_and_go()
    {
        var target = new Node("Unit") { LocalScale = new(-2, 1, 1) };
        var effect = new Node("Effect");
        var spin = effect.Add(new AutoRotation { speed = 90 });
        effect.Add(new GameObjectFollower { target = target, offset = new(1, 2, 0) });
        effect.Add(new AutoActive { targets = [spin], delayTime = 1, time = 1 });
        effect.Add(new AutoDestory { durTime = 3 });

        Seconds(2.9f);
        // The negative scale of the target mirrors the offset's X but does not enlarge it: 1
        // becomes -1, not -2.
        Assert.Equal(new Vector3(-1, 2, 0), effect.Position);
        // The spin is on for one second at 90 degrees a second; the range leaves room for a frame
        // more or less.
        Assert.InRange(effect.Angles.Z, 86, 94);

        Seconds(0.2f);
        Assert.True(effect.IsGone);
    }

    [Fact]
    public void Nodes_are_taken_in_found_and_cleared()
    {
        var owner = new Node("Deck") { Layer = 2 }.Add<Cargo>();
        var child = new Node("Crate") { Layer = 5, Tag = "loot", Position = Vector3.One };
        var derived = child.GetOrAddComponent(typeof(Salt));

        owner.AddChild(child);
        // With subclasses excluded only the Cargo goes, while the Salt on the child survives.
        // Adding the child has also moved it from layer 5 to layer 2.
        GameTools.DestroyAllComponents<Cargo>(owner.Node, inclusiveSubClass: false);

        Assert.Equal((2, true, false), (child.Layer, owner.IsGone, derived.IsGone));
        Assert.Same(child, Game.FincGameObjectWithTagAndName("Crate", "loot"));
        Assert.Null(Game.FincGameObjectWithTagAndName("Deck", "loot"));
    }

    [Fact]
    public void Data_on_a_node_is_replaced_only_when_that_is_allowed()
    {
        var node = new Node("Crate");
        Assert.Equal((null, null), (node.GetDynamicData<string>(), node.Get<DataComponent>()));

        // Covering is forbidden, but nothing is stored yet, so this is accepted. The second save
        // keeps "salt" and logs the one error.
        node.SaveDynamicData("salt", coverOldData: false);
        node.SaveDynamicData("sand", coverOldData: false);

        Assert.Equal("salt", node.GetDynamicDataByKey<string>(typeof(string)));
        Assert.Single(TakeErrors());
    }

    private class Cargo : Component;

    private sealed class Salt : Cargo;
}

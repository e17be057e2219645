/*
 * Covers the static helpers that load pictures and prefabs, place panels, and look up colours,
 * names and teams. Loads finish some frames after the call, so those tests check the state right
 * away, wait, and check again; the others compare returned values directly. Expected failures are
 * read through TakeErrors. Team and notice data live in shared static objects, which the last
 * tests fill themselves.
 */
namespace Tideward.Tests.UI;

public sealed class UIToolTests : KitTest
{
    [Fact]
    public void A_picture_hides_its_target_until_it_is_there_and_spares_one_that_is_gone()
    {
        var image = Show<Image>("View size=10\n  +Image");
        var doomed = image.Node.Copy(image.Node.Parent);
        UGUITools.LoadPrefabImageNativeSize<Sprite>(image.Node, "Sprites/mio_bust", new Vector2(300, 200));
        UGUITools.LoadPrefabImage<Sprite>(doomed, "mio_bust");
        // Destroyed while its picture is still loading. The load must then leave the node alone
        // without a complaint, since the only error expected below comes from the empty name.
        doomed.Destroy();
        Assert.False(image.Node.Active);

        Until(() => image.Node.Active);
        Assert.Equal(("mio_bust", new Vector2(300, 200)), (image.Sprite!.Name, image.Box.Size));
        // An empty name starts no load: the call returns null and logs one error.
        Assert.Null(UGUITools.LoadPrefabImageScale<Sprite>(image.Node, "", Vector3.One));
        Assert.Equal(["图片名称为空！"], TakeErrors());
    }

    [Fact]
    public void A_group_of_loads_reports_once_also_with_a_failure_and_never_after_a_halt()
    {
        List<string> reports = [];
        // Joins the names of all loaded pictures into one report. A failed loader has null data
        // and adds an empty name, so one success and one failure read "mio_bust,".
        var group = new ResourceGroupLoader<int, Sprite>
        {
            success = done => reports.Add(string.Join(',', done.loaders.Values.Select(loader => loader.data?.Name))),
        };
        group.Add(1, "wren_bust");
        group.Load();
        // Halting drops the pending load and its report, and key 1 can be added again at once.
        group.Halt();
        group.Add(1, "mio_bust.png");
        group.Add(2, "missing");
        group.Load();
        Frames(5);
        Assert.Equal(["mio_bust,"], reports);
        Assert.NotEmpty(TakeErrors());
    }

    [Theory]
    [InlineData("Stars", 1)]
    [InlineData("missing", 0)]
    public void A_replaced_child_locks_the_input_until_it_is_there_or_has_failed(string template, int children)
    {
        var parent = Show<Box>("View size=100\n  Model").Node;
        UGUITools.CreateGameObject(template, "Model", parent);
        // The lock must hold from the call itself, before any frame has passed.
        Assert.False(Pointer.Enabled);
        Until(() => Pointer.Enabled);
        // The old Model child is gone in both cases. With "Stars" the new child stands alone; with
        // "missing" the parent stays empty and an error is logged, yet the input is free again.
        Assert.Equal((children, children == 0), (parent.Children.Count, TakeErrors().Length > 0));
    }

    [Fact]
    public void A_module_takes_its_name_its_place_and_a_layer_for_its_children()
    {
        var parent = Show<Box>("View size=100\n  First\n  Last").Node;
        Node? made = null;
        UGUITools.CreatePrefabModuleUI("Stars", parent, node => made = node, "Rating", index: 1, position: new(3, 4), layer: 9);
        Until(() => made is not null);
        Assert.Equal(["First", "Rating", "Last"], parent.Children.Select(child => child.Name));
        // Layer 9 goes to the children only; the module's own node keeps a different one.
        Assert.Equal((new Vector2(3, 4), 9, false), (made!.Get<Box>()!.At, made.Children[0].Layer, made.Layer == 9));
    }

    [Theory]
    [InlineData(100, 20, 10, 20, 10)]
    [InlineData(100, 160, -190, 150, -150)]
    [InlineData(500, 0, 0, 50, -50)]
    public void A_panel_is_kept_on_its_canvas_and_the_left_and_top_edges_win(int size, int x, int y, int keptX, int keptY)
    {
        var panel = Show<Image>($"View size=400\n  Panel size={size}\n    +Image").Box;
        // The canvas reaches 200 each way, so a panel of 100 may have its centre at most 150 out:
        // (160, -190) becomes (150, -150). A panel of 500 cannot fit, so its left edge is put at
        // -200 and its top at 200, which brings the centre to (50, -50).
        UGUITools.SetPositionInScreen(panel, panel.Node.Parent!.Get<Box>()!, new Vector2(x, y));
        Assert.Equal(new Vector2(keptX, keptY), panel.At);
    }

    [Fact]
    public void Qualities_have_their_colours_and_only_an_unknown_pilot_is_reported()
    {
        Color[] colours =
        [
            UGUITools.GetGradeColor1(GirlQualityType.UR),
            UGUITools.GetGradeColor2(GirlQualityType.SR),
            UGUITools.GetGradeColor1((GirlQualityType)4),
            UGUITools.GetGradeColor4(WidgetQualityType.UR),
            UGUITools.GetGradeColor5((ItemQualityType)7),
        ];
        Assert.Equal(["#F20000C2", "#962CB450", "#E10C0CE1", "#E10C0C50", "#FFFFFFFF"], colours.Select(colour => $"{colour}"));
        // Two of the five calls pass a bare number cast to the enum, but together they leave a
        // single error. The item quality 7 silently comes back as white.
        Assert.Equal(["不存在的类型"], TakeErrors());
    }

    [Fact]
    public void Every_kind_of_goods_has_a_name_in_the_texts()
    {
        // GetGearTypeString is called through both of its overloads, by enum value and by number
        // from 0 to 5.
        string[] names =
        [
            .. Enum.GetValues<ItemQualityType>().Select(quality => UGUITools.GetGradeString(quality, isChinese: true)),
            .. Enum.GetValues<EquipPartType>().Select(UGUITools.GetGearTypeString),
            .. Enumerable.Range(0, 6).Select(UGUITools.GetGearTypeString),
            .. Enumerable.Range(0, 5).Select(nature => UGUITools.GetWidgetNatureType((NatureType)nature)),
        ];
        // The lower limit catches a text that is missing and comes back empty.
        Assert.All(names, name => Assert.InRange(name.Length, 1, 4));
    }

    [Fact]
    public void A_team_names_the_pilots_of_its_filled_slots_and_a_personal_story_its_own_cast()
    {
        var model = DataCenter.Data;
        model.WidgetGroup["a"] = new() { GirlId = 12 };
        model.WidgetGroup["b"] = new() { GirlId = 13 };
        model.BattleGroup[1] = new() { WidgetGroups = ["a", "", "b"] };
        // This result counts slots from 1 and leaves out the empty one, while GetGirlId below
        // counts from 0 and answers 0 for an empty slot as well as for slot 3, which is past the
        // end.
        Assert.Equal(new() { [1] = 12, [3] = 13 }, UGUITools.GetGroupBattle(1));
        Assert.Equal([12, 0, 13, 0], Enumerable.Range(0, 4).Select(slot => UGUITools.GetGirlId(1, slot)));

        // The battle group is still stored, but in this mode the result no longer comes from it.
        model.ClientData.personalStoryMode = true;
        Assert.Empty(UGUITools.GetGroupBattle(1));
    }

    [Fact]
    public void Shared_state_keeps_the_newest_notice_and_the_chosen_dungeons_outlast_a_clearing()
    {
        UICommonData.SaveNoticeData([new WebNoticeObject { t = 500 }]);
        // Both notices are older than the saved one, so the time stamp stays at 500. The list
        // itself is replaced, not extended, and holds 2 rather than 3.
        UICommonData.SaveNoticeData([new WebNoticeObject { t = 100 }, new WebNoticeObject { t = 300 }]);
        Assert.Equal((500, 2), (UICommonData.noticeTimeStamp, UICommonData.notice_list!.Count));

        UICommonData.dungeonIndex[1] = 2;
        UICommonData.ClearCommonData();
        Assert.Equal((0, 1), (UICommonData.noticeTimeStamp, UICommonData.dungeonIndex.Count));
    }
}

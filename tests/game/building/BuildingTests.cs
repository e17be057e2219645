/*
 * Drives the works, where equipment is taken apart, refitted and built, by taps on named nodes,
 * and checks what the player reads and what she owns afterwards. Most tests go through Open, which
 * logs in, runs the test's preparation and then shows the page, so that the page starts from the
 * prepared stock. Requests sent with Do reach the server, while writes to Model change what the
 * client believes; several tests use that gap to provoke a refusal. OLUIPage.ReadAgain stands for
 * the reload at midnight, which choices on the page have to survive.
 */
using Tideward.Features.Building;

namespace Tideward.Tests.Building;

public sealed class BuildingTests : OnlineTest
{
    /// <summary>
    /// Ids of items and pieces, except GuardianOrder: that is the RecruitDataId of the order which
    /// GuardianPlan leads to.
    /// </summary>
    private const int Part = 2001, Harpoon = 30011, GuardianPlan = 3040, GuardianOrder = 21, BagSpace = 3005, Drawing = 2009, Haste = 3004;

    /// <summary>The server refuses more than a hundred at once.</summary>
    [Fact]
    public void Two_hundred_and_fifty_pieces_become_the_parts_that_were_promised()
    {
        var works = Open(RecruitWidgetUI.DismantleTab, () =>
        {
            // The stores have to grow before the harpoons come, since 200 of them are enough to
            // fill stores that were not expanded.
            Give(BagSpace, 4);
            Do(ServerManager.WidgetBagExpand(4));
            Give(Harpoon, 250);
        });
        var panel = works.equipDisPanel;
        foreach (var quality in new[] { "N", "R", "SR", "SSR" })
            Press(World.Find($"QualityTypes/{quality}")!);
        Assert.True(panel.Chosen.Count >= 250);
        // Both numbers are read before the button is pressed, because the pieces behind the
        // promise are gone afterwards.
        var (before, promised) = (DataTools.GetItemNum(Part), panel.Chosen.Sum(DataTools.GetWidgetResolveNum));
        panel.btn_queDis.Press();
        Seconds(0.5f);
        // The question depends on what was chosen, so it is answered if it shows and not waited
        // for.
        if (IsShown<GeneralAlertPage>())
            AnswerAlert("解體");
        Until(IsShown<AwardAlertPage>);
        // 250 pieces don't fit into one request of a hundred, so the sum shows that no batch was
        // lost or paid twice.
        Assert.Equal(before + promised, DataTools.GetItemNum(Part));
        Assert.Empty(DismantleChoice.Candidates());
        Assert.Contains($"零件x{promised}", ScreenQuery.Texts());
    }

    [Fact]
    public void What_she_takes_out_of_the_heap_stays_out_and_what_she_has_built_on_is_named()
    {
        var panel = Open(RecruitWidgetUI.DismantleTab, () => Give(Harpoon, 3)).equipDisPanel;
        Press(World.Find("QualityTypes/N")!);
        // The piece is taken out by hand, then another quality is added. That second filter must
        // not sweep it back in, but a second tap on its cell must.
        var keepsake = panel.Chosen[0];
        Press(panel.CellOf(keepsake)!);
        Press(World.Find("QualityTypes/R")!);
        Assert.DoesNotContain(keepsake, panel.Chosen);
        Press(panel.CellOf(keepsake)!);
        Assert.Contains(keepsake, panel.Chosen);

        Assert.DoesNotContain("加蓋過", DismantlePanel.WarningFor([keepsake]));
        // Written straight into the record, which spares the test a refit.
        keepsake.ModuleExp = 1;
        Assert.Contains("加蓋過", DismantlePanel.WarningFor([keepsake]));
    }

    /// <summary>The next order moves up to where the crate was.</summary>
    [Fact]
    public void Whoever_clicks_on_after_a_crate_pays_for_no_haste()
    {
        Open(RecruitWidgetUI.QueuesTab, () =>
        {
            // Two docks, two orders: the first is hurried to its end and becomes the crate, the
            // second stays unfinished. The clock moves on in between, so that the second order is
            // the later one.
            Give(Part, 100);
            Give(ItemIds.Gold, 20000);
            Give(ItemIds.Diamonds, 500);
            Give(Haste, 5);
            Do(ServerManager.BuyBuildQueue());
            Do(ServerManager.BuildWidget(11, 1));
            Do(ServerManager.QuickCompleteBuildWidget(false, Model.protoBuild.Keys.Single()));
            Calendar.Now += TimeSpan.FromSeconds(1);
            Do(ServerManager.BuildWidget(11, 1));
        });
        // The place of the crate is kept, not its node. Once the crate is collected, the same
        // point lies on whatever has moved up, which is what the eight clicks below have to hit.
        // The haste is counted here because the preparation has already used some.
        var (slips, crate) = (DataTools.GetItemNum(Haste), Hand.CenterOf(World.Find("btn_complate")!));
        for (var clicks = 0; clicks < 8; clicks++)
        {
            Hand.Press(crate);
            Hand.Release();
            Seconds(1);
        }

        // One order left means that the crate was collected and the other one was not finished.
        Assert.Equal((1, slips), (Model.protoBuild.Count, DataTools.GetItemNum(Haste)));
    }

    /// <summary>Each can be spared, but not all of them.</summary>
    [Fact]
    public void Whoever_chooses_all_that_could_be_worn_reads_why_some_have_to_stay()
    {
        var works = Open(RecruitWidgetUI.DismantleTab, () =>
        {
            // With everything taken off, what the squad wore lies in the stores and can be chosen
            // too.
            Undress();
            Give(Harpoon + 1, 1);
        });
        Press(World.Find("EquipPositionTypes/Chest")!);
        Press(World.Find("suitSelectTrans")!);
        Assert.True(works.equipDisPanel.Chosen.Count > 1);
        Assert.False(works.equipDisPanel.btn_queDis.Interactable);
        Assert.Contains(DataTools.LastPieceReason, ScreenQuery.Texts());

        // The first cell is looked up anew in each round, as the list gets shorter with every tap.
        // With one piece left in the choice, enough stay behind and the button comes alive.
        while (works.equipDisPanel.Chosen.Count > 1)
            Press(works.equipDisPanel.CellOf(works.equipDisPanel.Chosen[0])!);
        Assert.True(works.equipDisPanel.btn_queDis.Interactable);

        // Midnight takes none of it back.
        var chosen = works.equipDisPanel.Chosen;
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Equal(chosen, works.equipDisPanel.Chosen);
        Assert.True(World.Find("EquipPositionTypes/Chest")!.Get<Button>()!.Selected);
    }

    /// <summary>The stores aren't empty, and she wonders why the list is.</summary>
    [Theory]
    [InlineData(0, "沒有可以解體的裝備")]
    [InlineData(1, "剩下的上了鎖。\n要解體的話，先到倉庫開鎖")]
    [InlineData(2, "剩下的要留給隊上穿，\n每個部位都要夠一隊人換")]
    public void An_empty_list_says_what_keeps_the_pieces_in_the_stores(int reason, string words)
    {
        Open(RecruitWidgetUI.DismantleTab, () =>
        {
            if (reason == 1)
                Give(Harpoon, 1);
            // The place between the two cases matters. In case 1 the harpoon is already there and
            // gets its lock. In case 2 the worn pieces come off after the loop and stay unlocked,
            // so that the needs of the squad are the reason left to name. In case 0 nothing is
            // added or taken off.
            foreach (var piece in Model.Widgets.Values.Where(piece => !DataTools.JudgeWidgetUsed(piece)))
                piece.Locked = true;
            if (reason == 2)
                Undress();
        });
        Assert.Contains(words, ScreenQuery.Texts());
    }

    /// <summary>The counter that sells them stands above the list.</summary>
    [Fact]
    public void Parts_that_she_buys_count_at_once_for_the_refit_that_she_looks_at()
    {
        Open(RecruitWidgetUI.RefitTab, () => { });
        Press(World.Find("equips/Chest")!);
        var before = DataTools.GetItemNum(Part);
        // Given while the page is open and without a ReadAgain, so the label has to follow the
        // stock by itself.
        Give(Part, 7);
        Assert.Contains($"{before + 7}", World.Find("needItems/Need1/hasText")!.Get<Label>()!.Text);
    }

    /// <summary>The first team has better ones.</summary>
    [Fact]
    public void What_another_team_would_wear_is_named_before_it_is_taken_apart()
    {
        const int rifle = 30081;
        LogIn();
        Give(Harpoon, 1, WidgetQualityType.SSR);
        var (mio, sable) = (Model.BattleGroup[1].WidgetGroups[0], Model.BattleGroup[1].WidgetGroups[1]);
        // Mio gets the SSR harpoon, which leaves her no use for the SR rifle that comes later.
        // Sable keeps the weapon she has.
        Do(ServerManager.ChangeWidget(mio, Stored().Id, (int)WidgetType.Weapon));
        // Clears out the spare pieces, Mio's former weapon among them, so that the rifle will be
        // the one piece nobody wears. ToList makes a copy because the loop removes from the same
        // collection.
        foreach (var plain in Model.Widgets.Values.Where(piece => !DataTools.JudgeWidgetUsed(piece)).ToList())
            Model.Widgets.Remove(plain.Id);
        Give(rifle, 1, WidgetQualityType.SR);
        Model.BattleGroup[1].WidgetGroups = [mio];
        Assert.DoesNotContain("隊上要穿", DismantlePanel.WarningFor([Stored()]));
        // Now Sable stands in a second team, and the rifle is better than what she wears. The
        // warning must look beyond the first team.
        Model.BattleGroup[2] = new() { Id = 2, WidgetGroups = [sable] };
        Seconds(0.1f);
        Assert.Contains("隊上要穿", DismantlePanel.WarningFor([Stored()]));

        // A lock that was on and off again leaves another record.
        foreach (var isLocked in new[] { true, false })
            Do(ServerManager.WidgetLock(Stored().Id, isLocked));
        Assert.Contains("隊上要穿", DismantlePanel.WarningFor([Stored()]));

        // Finds the piece by what it is not: worn. The first call relies on the newest piece being
        // last in Model.Widgets, the later ones on the rifle being the only one left. It searches
        // at every call, so it also finds the record that a lock has replaced.
        static ProtoWidget Stored() => Model.Widgets.Values.Last(piece => !DataTools.JudgeWidgetUsed(piece));
    }

    [Fact]
    public void A_drawing_decides_what_is_built_and_a_refusal_leaves_the_order_open()
    {
        var works = Open(RecruitWidgetUI.DevelopTab, () =>
        {
            Give(Part, 100);
            Give(ItemIds.Gold, 20000);
            Give(GuardianPlan, 1);
        });
        Press(World.Find("develop1/wenhaoBtn")!);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("R ") && text.Contains("%　N "));
        AnswerAlert("確定");
        Press(World.Find("develop2")!);
        Press(World.Find("xuanzetuzhiBtn")!);

        // Midnight finds her at the drawings, and leaves her there.
        OLUIPage.ReadAgain();
        Seconds(1);
        Press(World.Find("Grid/xuanzetuzhiItem")!);

        // Another device has taken the only dock, and this one does not know yet.
        Do(ServerManager.BuildWidget(11, 1));
        // The order is remembered and then wiped from Model alone. The client sees a free dock and
        // sends its order, and the refusal has to come from the server.
        var taken = Model.protoBuild.Values.Single();
        Model.protoBuild.Clear();
        Press(World.Find("btn_QueKaifa")!);
        Assert.True(IsShown<DevelopAlertPage>());
        AnswerAlert("確定");
        // Frees the dock on the server, with the id kept from before since Model no longer has the
        // order.
        Do(ServerManager.QuickCompleteBuildWidget(false, taken.Id));
        Do(ServerManager.CompleteBuildWidget(taken.Id));

        // The drawing is not chosen again. That the guardian is built and the plan used up shows
        // that the refusal had kept the choice.
        Press(World.Find("btn_QueKaifa")!);
        Until(() => works.pageType == RecruitWidgetUI.QueuesTab);
        Assert.Equal(GuardianOrder, Model.protoBuild.Values.Single().RecruitDataId);
        Assert.Equal(0, DataTools.GetItemNum(GuardianPlan));
    }

    /// <summary>The server refuses until the stage is won, which leaves the choice as it is.</summary>
    [Fact]
    public void Her_own_gear_costs_what_the_chosen_number_takes_and_no_more_than_she_has()
    {
        OpenOwnGear(level: 20, drawings: 9);
        Press(World.Find("equipMenu/equip2")!);
        Press(World.Find("exchange/maxBtn")!);
        // One piece takes 4 drawings. Of 9 drawings two pieces use 8, and a third would need 12.
        Assert.Contains("/ 8", ScreenQuery.Texts());
        Press(World.Find("btn_confirm")!);
        AnswerAlert("確定");
        Assert.True(IsShown<PersonalStoryDevelopAlertPage>());
        // The refused order must not have cost any drawings.
        Assert.Equal(9, DataTools.GetItemNum(Drawing));

        Model.Items[Drawing].Num = 3;
        OLUIPage.ReadAgain();
        Seconds(1);
        // Three drawings don't even pay for one piece. The number falls back to one, which still
        // shows its price of 4, and the order is turned down for lack of material.
        Assert.Contains("/ 4", ScreenQuery.Texts());
        Press(World.Find("btn_confirm")!);
        Assert.Contains("材料不夠", string.Concat(ScreenQuery.Texts()));
        AnswerAlert("確定");

        (Model.Items[Drawing].Num, Model.Items[ItemIds.Gold].Num) = (9, 10);
        // The drawings are back at 9, so that gold is the one thing missing.
        Press(World.Find("btn_confirm")!);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("貝幣不夠"));
    }

    [Theory]
    [InlineData(1, false, "船台都在忙。可以趕工，或多蓋一座。")]
    [InlineData(4, false, "四座船台都在忙。可以趕工。")]
    [InlineData(4, true, "空的船台不夠。先收完工的。")]
    public void Whoever_finds_no_free_dock_reads_what_she_can_do(int docks, bool isOneDone, string reason)
    {
        Open(RecruitWidgetUI.LimitedTab, () =>
        {
            // The orders are written into Model without the server. An end time of 0 has long
            // passed and makes the first dock a finished one; the others run until tomorrow.
            var tomorrow = DataTools.ToUnixTimestamp(Model.ServerTime.AddDays(1));
            Model.User.OpenedBuildQueueNum = docks;
            for (var dock = 0; dock < docks; dock++)
                Model.protoBuild[$"{dock}"] = new() { Id = $"{dock}", EndTime = isOneDone && dock == 0 ? 0 : tomorrow };
        });
        Press(World.Find("btn_limitDevelop")!);
        Assert.Contains(reason, ScreenQuery.Texts());
        AnswerAlert("確定");
        // Opens the order page directly, past the button that has just refused. Its own confirm
        // button must give the same reason.
        OLUIPage.ShowPage<DevelopAlertPage>(RecruitWidgetUI.Pools[0].ID);
        Until(IsShown<DevelopAlertPage>);
        Seconds(1);
        Press(World.Find("btn_QueKaifa")!);
        Assert.Contains(reason, ScreenQuery.Texts());
    }

    [Theory]
    [InlineData(10, 20, false)]
    [InlineData(20, 20, true)]
    [InlineData(49, 40, true)]
    [InlineData(60, 60, true)]
    public void Her_own_gear_is_offered_at_the_highest_level_that_she_can_wear(int level, int offered, bool isSold)
    {
        OpenOwnGear(level, drawings: 99);
        var tabs = World.Find("btn_Toggle")!.Get<ToggleGroupHandler>()!;
        var confirm = World.Find("btn_confirm")!.Get<Button>()!;
        // The tabs start at level 20 and go up by tens, so an offer of 40 is tab 40 / 10 - 2 = 2.
        // A player of level 10 is shown tab 0 but can't buy there.
        Assert.Equal((offered / 10 - 2, isSold), (tabs.CurrentIndex, confirm.Interactable));
        Assert.Equal(isSold, !ScreenQuery.Texts().Contains($"提督等級 {offered} 可用"));
        // Level 60 is the last tab, so there is no next one to press.
        if (offered == 60)
            return;

        // The next one says when, and nothing else changes.
        Press(tabs.toggles[tabs.CurrentIndex + 1].Node);
        Assert.Contains($"提督等級 {offered + 10} 可用", ScreenQuery.Texts());
        Assert.Equal((offered / 10 - 2, isSold), (tabs.CurrentIndex, confirm.Interactable));
    }

    [Fact]
    public void An_order_of_own_gear_outlives_midnight()
    {
        OpenOwnGear(level: 40, drawings: 99);
        Give(ItemIds.KeySheet, 5);
        // The key sheets came after the page was opened, so it is read again before the choices
        // are made.
        OLUIPage.ReadAgain();
        Seconds(1);
        Press(World.Find("equipMenu/equip3")!);
        Press(World.Find("btn_Toggle/Button1")!);
        Press(World.Find("keySheet")!);
        Press(World.Find("exchange/addBtn")!);
        Assert.Contains("/ 16", ScreenQuery.Texts());
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Contains("/ 16", ScreenQuery.Texts());
        // Piece, key sheet and level tab must all be as she left them, not just the price.
        Assert.Equal(
            (true, true, 1),
            (World.Find("equipMenu/equip3")!.Get<Button>()!.Selected, World.Find("keySheet")!.Get<Toggle>()!.IsOn,
                World.Find("btn_Toggle")!.Get<ToggleGroupHandler>()!.CurrentIndex));
    }

    [Fact]
    public void Own_gear_that_finds_no_place_in_the_stores_leads_to_the_ways_out()
    {
        Open(RecruitWidgetUI.DevelopTab, () => Give(Harpoon, 200));
        // High enough for the first tab, so the full stores are what stands in the way.
        Model.User.Level = 20;
        OLUIPage.ShowPage<PersonalStoryDevelopAlertPage>(1);
        Until(IsShown<PersonalStoryDevelopAlertPage>);
        Press(World.Find("btn_confirm")!);
        Assert.Contains("倉庫滿了，做好也沒地方放。先解體一些吧。", ScreenQuery.Texts());
        Assert.False(IsShown<PersonalStoryDevelopAlertPage>());
    }

    /// <summary>Noon takes orders all year, and beside her whoever keeps the shop of a season.</summary>
    [Theory]
    [InlineData(3, 1, null, 0)]
    [InlineData(5, 20, "掛號的訂單", 32)]
    [InlineData(7, 10, "月台的訂單", 33)]
    [InlineData(9, 20, "萬力的訂單", 34)]
    [InlineData(12, 24, "茶渡的訂單", 35)]
    public void A_second_order_of_limited_time_comes_and_goes_with_a_season(int month, int day, string? name, int row)
    {
        // The date has to be set with the login, so this test opens the page itself instead of
        // calling Open.
        LogInOn(month, day);
        LocalUserStorage.Init(Model.User.UserId);
        Give(ItemIds.GoldPart, 3);
        OLUIPage.ShowPage<RecruitWidgetPage>(RecruitWidgetUI.LimitedTab);
        Until(IsShown<RecruitWidgetPage>);
        Seconds(1);
        Assert.Equal("正午的訂單", Shown());
        var tabs = World.Find("limitDevelopLoopList")?.Children;
        // With a single order there is no list of tabs at all, hence null and not 1.
        Assert.Equal(name is null ? null : 2, tabs?.Count);
        if (tabs is null)
            return;

        Press(tabs[1]);
        Assert.Equal((name, true), (Shown(), tabs[1].Get<Button>()!.Selected));
        Press(World.Find("btn_limitDevelop")!);
        Press(World.Find("btn_QueKaifa")!);
        Assert.Equal(row, Model.protoBuild.Values.Single().RecruitDataId);

        // It ends while she is at the works and chooses, and the server has not told her yet.
        OLUIPage.GetUIPage<RecruitWidgetPage>()!.rwu.RefreshWindow(RecruitWidgetUI.LimitedTab);
        // Empties the dock, so that the next press can't be refused for want of a free one.
        Model.protoBuild.Clear();
        Press(World.Find("btn_limitDevelop")!);
        // Forty days lead out of the season while the order page is already open, so the press on
        // its button has to notice the end.
        Calendar.Now = Calendar.Now.AddDays(40);
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        Press(World.Find("btn_QueKaifa")!);
        Assert.Contains($"{name}截止了。換一張訂單吧。", ScreenQuery.Texts());
        AnswerAlert("確定");
        Assert.False(IsShown<DevelopAlertPage>());
        OLUIPage.GetUIPage<RecruitWidgetPage>()!.rwu.RefreshWindow(RecruitWidgetUI.LimitedTab);
        // With the season over, the page falls back to the order that runs all year.
        Assert.Equal("正午的訂單", Shown());

        static string Shown() => World.Find("limitDevelopPanel")!.Require<Label>("Sheet/title").Text;
    }

    /// <summary>
    /// The rows fit rounding to the nearest multiple of five and taking one off: 7 goes to 5 and
    /// gives 4, 7.9 goes to 10 and gives 9. The ends are held at 1 and 60, so 2 doesn't become -1.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(7, 4)]
    [InlineData(7.9f, 9)]
    [InlineData(59, 59)]
    [InlineData(61, 60)]
    public void The_level_rests_below_a_multiple_of_five(float dragged, int expected) =>
        Assert.Equal(expected, DismantleChoice.Snap(dragged));

    /// <summary>
    /// The second after the tap gives pages and requests time to finish before the next look.
    /// </summary>
    private void Press(Node node)
    {
        Hand.Tap(node);
        Seconds(1);
    }

    private void Undress()
    {
        // The keys are copied first, as the requests may change the groups during the loop.
        foreach (var mecha in Model.WidgetGroup.Keys.ToList())
            Do(ServerManager.UnloadAllWidget(mecha));
    }

    private void OpenOwnGear(int level, int drawings)
    {
        Open(RecruitWidgetUI.DevelopTab, () =>
        {
            Give(Drawing, drawings);
            Give(ItemIds.Gold, 500_000);
        });
        // Set after the login, which brings the user, and before the page is shown, which picks
        // its tab by level. The server is not told.
        Model.User.Level = level;
        OLUIPage.ShowPage<PersonalStoryDevelopAlertPage>(1);
        Until(IsShown<PersonalStoryDevelopAlertPage>);
        Seconds(1);
    }

    private RecruitWidgetUI Open(int tab, Action prepare)
    {
        LogIn();
        // Needs the user id, so it can't come before the login.
        LocalUserStorage.Init(Model.User.UserId);
        prepare();
        OLUIPage.ShowPage<RecruitWidgetPage>(tab);
        Until(IsShown<RecruitWidgetPage>);
        Seconds(1);
        return OLUIPage.GetUIPage<RecruitWidgetPage>()!.rwu;
    }
}

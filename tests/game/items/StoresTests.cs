/*
 * Drives the stores page as a player would: choosing, using, selling in batches, opening boxes,
 * locking pieces and taking them apart, and reading where things come from. Most tests call Open,
 * which logs in, lets the test stock the shelves and then shows the page; Choose and Press work on
 * what is shown. Checks read the selection, the model and the words on the screen. Because pages
 * take time to settle, the pauses between the steps are part of what is tested.
 */
namespace Tideward.Tests.Items;

public sealed class StoresTests : OnlineTest
{
    private const int Gift = 3020, Purse = 3006, Crate = 3018, NoticeBox = 3067, Harpoon = 30011, ArmsBox = 3065;
    /// <summary>
    /// The number in this sentence has to agree with the places left free in the test of the
    /// crates.
    /// </summary>
    private const string OnlyTwo = "倉庫只放得下 2 箱。其他的先別拆，騰出位子再說。";

    [Fact]
    public void What_was_chosen_stays_chosen_until_it_is_gone()
    {
        var stores = Open((int)ItemClassify.Consumable, () => Array.ForEach([Gift, Purse, Crate], item => Give(item, 3)));
        Choose(stores, Purse);
        // Two of three purses go through the server, not through the page, so the page has to find
        // its selection again when it is shown anew.
        Do(ServerManager.ItemUse(Purse, 2));
        OLUIPage.ShowPage<BackpackPage>();
        Seconds(1);
        Assert.Equal((Purse, 1), (((ProtoItem)stores.Selected!).Id, ((ProtoItem)stores.Selected!).Num));

        // With one purse left the button uses it without asking how many; the award window comes
        // straight away.
        Press("btn_guanli_item");
        Until(IsShown<AwardAlertPage>);
        Assert.Contains("貝幣x1000", ScreenQuery.Texts());
        OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
        Seconds(1);
        // The purse is gone, so the selection has moved to some other stack. Pressing that stack
        // again must not clear the selection.
        var next = ((ProtoItem)stores.Selected!).Id;
        Assert.NotEqual(Purse, next);
        Assert.Equal(next, Choose(stores, next));
    }

    /// <summary>Who clicks on and on opens one, and reads what was in it. A key only opens what asks first.</summary>
    [Fact]
    public void A_single_thing_is_used_at_once_and_the_next_one_only_on_purpose()
    {
        var stores = Open((int)ItemClassify.Consumable, () =>
        {
            // The shelf is emptied of other consumables first, so that the crate is what follows
            // the purse.
            foreach (var other in DataTools.GetStoredItems(ItemClassify.Consumable, descending: true))
                Model.Items.Remove(other.Id);
            Array.ForEach([Purse, Crate], item => Give(item, 1));
        });
        Choose(stores, Purse);
        // The key opens the question even for a single purse, where a click would use it at once.
        // Stepping back from it uses nothing.
        OLUIPage.GetLastPage()!.GoOn();
        Until(IsShown<UseAlertAlertPage>);
        Seconds(1);
        OLUIPage.GetLastPage()!.StepBack();
        Seconds(1);
        Assert.Equal(1, DataTools.GetItemNum(Purse));

        var use = World.Find("btn_guanli_item")!;
        // Forty taps with 0.2 seconds between them last at least eight seconds. The first uses the
        // purse; the rest must neither close the award unread and reach the crate, nor use it in
        // any other way.
        for (var clicks = 0; clicks < 40; clicks++)
        {
            Hand.Tap(use);
            Seconds(0.2f);
        }

        Assert.Equal((0, 1), (DataTools.GetItemNum(Purse), DataTools.GetItemNum(Crate)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Her_tab_and_her_place_in_the_list_wait_for_her_also_through_a_battle(bool hasFought)
    {
        // Eighty pieces make the list long enough to be scrolled by 600.
        var stores = Open((int)ItemClassify.Consumable, () => Give(Harpoon, 80));
        stores.Node.FindDeep("pieces")!.Get<Button>()!.Press();
        Seconds(1);
        var list = stores.Node.GetBelow<LoopList>()!.Node.GetAbove<ScrollView>()!;
        list.ScrollTo(new Vector2(0, 600));
        Seconds(1);
        OLUIPage.ShowPage<Features.Building.RecruitWidgetPage>();
        Until(IsShown<Features.Building.RecruitWidgetPage>);
        Seconds(1);
        if (hasFought)
        {
            // Stands for the battle: the pages are destroyed, so tab and offset can't survive in
            // the page object itself and have to be kept elsewhere.
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage<Features.Building.RecruitWidgetPage>();
            Until(IsShown<Features.Building.RecruitWidgetPage>);
            Seconds(1);
        }

        OLUIPage.GetLastPage()!.StepBack();
        Until(IsShown<BackpackPage>);
        Seconds(2);
        // After the pages were destroyed the old references point to dead nodes, so page and list
        // are looked up again.
        stores = OLUIPage.GetUIPage<BackpackPage>()!.ui;
        list = stores.Node.GetBelow<LoopList>()!.Node.GetAbove<ScrollView>()!;
        // The offset is a float and may come back slightly off, so it is rounded before it is
        // compared.
        Assert.Equal((BackPackPageUI.PieceTab, 600), (stores.pageType, (int)MathF.Round(list.Offset.Y)));
    }

    [Fact]
    public void A_batch_takes_only_what_is_for_sale_and_a_refusal_leaves_everything_on_the_shelf()
    {
        var stores = Open((int)ItemClassify.Consumable, () => Array.ForEach([Gift, Crate], item => Give(item, 3)));
        Choose(stores, Gift);
        Press("btn_piliangchushou");
        // The crate isn't for sale, so choosing it brings an alert in place of a second entry. The
        // batch still shows the three gifts.
        Choose(stores, Crate);
        AnswerAlert("確定");
        Assert.Contains("3", ScreenQuery.Texts());

        // Another device has sold them meanwhile.
        var held = Model.Items[Gift];
        Do(ServerManager.ItemSell(true, [Gift], 0));
        // Putting the stack back makes the client believe in gifts that the server has already
        // sold, so the sale below is refused.
        Model.Items[Gift] = held;
        Press("btn_quechushoupiliang");
        Seconds(1);
        Assert.False(IsShown<AwardAlertPage>());
        AnswerAlert("確定");
        Press("btn_quxiao_chushoupl");
        // Outside the batch a press selects again. Had the page stayed in the batch after the
        // refusal, the crate would bring its alert and not become the selection.
        Assert.Equal(Crate, Choose(stores, Crate));
    }

    /// <summary>The page always shows something, and begins with the dearest.</summary>
    [Fact]
    public void A_batch_begins_with_what_she_has_chosen_and_asks_before_precious_things_go()
    {
        const int Lunch = 3013;
        var stores = Open((int)ItemClassify.Consumable, () => Array.ForEach([Gift, Lunch], item => Give(item, 8)));
        Assert.Equal(Lunch, ((ProtoItem)stores.Selected!).Id);
        // The lunch is shown merely because it is the dearest; she hasn't chosen it. The batch
        // therefore starts empty and the sale takes the gifts alone, leaving 0 gifts and 8
        // lunches.
        Press("btn_piliangchushou");
        Choose(stores, Gift);
        Press("btn_quechushoupiliang");
        Until(IsShown<AwardAlertPage>);
        Assert.Equal((0, 8), (DataTools.GetItemNum(Gift), DataTools.GetItemNum(Lunch)));
        Seconds(1);
        OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
        Seconds(1);

        // This time she has chosen the lunch herself, so it is in the batch from the start and the
        // sale can be pressed without another choice.
        Choose(stores, Lunch);
        Press("btn_piliangchushou");
        Press("btn_quechushoupiliang");
        Assert.Contains("這一批裡有貴重的：[SSR] \n賣掉以後拿不回來。要繼續嗎？", ScreenQuery.Texts());
        // Saying no leaves all eight in place.
        AnswerAlert("取消");
        Assert.Equal(8, DataTools.GetItemNum(Lunch));
    }

    [Fact]
    public void Back_leaves_the_batch_and_a_moment_later_the_stores()
    {
        var stores = Open((int)ItemClassify.Consumable, () => Give(Gift, 3));
        Choose(stores, Gift);
        Press("btn_piliangchushou");
        // Tapped directly and not through Press, whose pause of half a second would be longer than
        // the 0.3 seconds tried here. The first tap ends the batch, the second closes the page.
        Hand.Tap(stores.btn_back.Node);
        Seconds(0.3f);
        Hand.Tap(stores.btn_back.Node);
        Seconds(1);
        Assert.False(IsShown<BackpackPage>());
    }

    /// <summary>The rest would only move to a letter.</summary>
    [Fact]
    public void Of_several_crates_she_opens_as_many_as_the_stores_have_room_for()
    {
        const int places = 2;
        var stores = Open((int)ItemClassify.Consumable, () =>
        {
            Array.ForEach([Crate, ArmsBox, Purse], item => Give(item, 5));
            // Filled last and by the measured room, so that exactly two places stay free whatever
            // the account already holds.
            Give(Harpoon, DataTools.GetBackPackAvailableVolume() - places);
        });
        Choose(stores, Purse);
        Press("btn_guanli_item");
        // A purse brings coins, which need no place, so the nearly full stores are not mentioned.
        Assert.DoesNotContain(ScreenQuery.Texts(), text => text.Contains("放得下"));
        Press("closeBtn");

        Choose(stores, ArmsBox);
        Press("btn_guanli_item");
        Until(IsShown<OptionalPage>);
        // She holds five boxes, but the choice is capped at the two free places and the page says
        // why.
        Assert.Superset(new HashSet<string> { "0 / 2", OnlyTwo }, ScreenQuery.Texts().ToHashSet());
        Press("btn_Close");

        Choose(stores, Crate);
        Press("btn_guanli_item");
        Until(IsShown<UseAlertAlertPage>);
        // The most that can be chosen is the smaller of what she holds and what fits: 2 out of 5.
        Press("chooser/maxBtn");
        Assert.Superset(new HashSet<string> { "持有 5", "2", OnlyTwo }, ScreenQuery.Texts().ToHashSet());
        Press("btn_QuechushouItem");
        Until(IsShown<AwardAlertPage>);
        // Both pieces fitted, so no word about the mailbox may appear.
        Assert.DoesNotContain("放不下，在信箱", ScreenQuery.Texts());
        OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
        Seconds(1);

        // The two crates have used up the last places. The next try is refused before anything is
        // opened, and 5 - 2 = 3 crates remain.
        Press("btn_guanli_item");
        Assert.Contains("倉庫滿了，開出來也沒地方放。先解體一些吧。", ScreenQuery.Texts());
        Assert.Equal(3, DataTools.GetItemNum(Crate));
    }

    /// <summary>
    /// The edge on both sides: with 999 the maximum is simply all she has and nothing is explained;
    /// with 1000 the chooser still stops at 999 and the sentence appears.
    /// </summary>
    [Theory]
    [InlineData(Stores.MostAtOnce, false)]
    [InlineData(Stores.MostAtOnce + 1, true)]
    public void Who_has_more_than_can_be_used_at_once_reads_why(int count, bool isTold)
    {
        var stores = Open((int)ItemClassify.Consumable, () => Give(Purse, count));
        Choose(stores, Purse);
        Press("btn_guanli_item");
        Until(IsShown<UseAlertAlertPage>);
        Press("chooser/maxBtn");
        Assert.Contains($"{Stores.MostAtOnce}", ScreenQuery.Texts());
        Assert.Equal(isTold, ScreenQuery.Texts().Contains("一次最多 999 個。其他的再來一次。"));
    }

    [Fact]
    public void No_more_of_a_gift_can_be_given_than_brings_her_to_the_top()
    {
        const int mio = 12, most = 4;
        LogIn();
        // She holds ten, but four bring the pilot to the top, so the maximum button must stop at
        // 4. The page gets this limit from its caller.
        OLUIPage.ShowPage<ItemUseAlertPage>(new ItemUseAlertPage.InitData(new() { Id = Gift, Num = 10 }, mio, most));
        Until(IsShown<ItemUseAlertPage>);
        Press("chooser/maxBtn");
        Assert.Contains($"{most}", ScreenQuery.Texts());
    }

    [Fact]
    public void Stubs_that_a_pilot_will_never_use_are_for_the_others()
    {
        const int mio = 12, stub = 6012;
        var stores = Open((int)ItemClassify.Material, () => Give(stub, 500));
        // A pilot with the star level and talents set here needs few stubs or none, so most of the
        // 500 are spare.
        var pilot = Model.Girls[mio];
        (pilot.StarLevel, pilot.TalentLayer, pilot.TalentID) = (5, TalentTools.Layers, [.. TalentTools.TalentsOf(TalentTools.Layers)]);
        Choose(stores, stub);
        Assert.Contains("她用不到這麼多。多的使用以後換成萬用票根，留給別人。", ScreenQuery.Texts());
        Press("btn_guanli_item");
        Until(IsShown<UseAlertAlertPage>);
        Press("chooser/maxBtn");
        // The maximum is what remains after her own need is set aside, so stubs she can still use
        // are never offered for exchange.
        Assert.Superset(new HashSet<string> { "持有 500", $"{500 - Stubs.NeededBy(pilot)}" }, ScreenQuery.Texts().ToHashSet());

        // Shop and remoulding have to be open and the shelf within reach of level 1, or the stub
        // tab couldn't be shown with her entry.
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PilotRemould)!.OpenCondition = 3;
        var shelf = DatasManager.Get<ShopListData>(9)!;
        (shelf.ShopOpenType, shelf.ShopOpenPara) = (ShopOpenType.CorpsLevel, 1);
        ShopPage.OpenAt(ShopUI.StubTab);
        Until(IsShown<ShopPage>);
        Seconds(1);
        Assert.Contains("滿了", ScreenQuery.Texts());
    }

    [Fact]
    public void Where_a_thing_comes_from_is_said_in_the_words_of_the_signs()
    {
        const int proof = 2006, water = 1022, gossip = 2011, licence = 2028, stubs = 6014, core = 2008, scrap = 2026, breakers = 1011;
        LogIn();
        // While no feature is open there is no way to name, even for water. Each block below opens
        // some more and looks at what is added, so the order of the blocks matters.
        Assert.Empty(WaysToGet.Of(water));
        foreach (var feature in (ButtonOpenType[])[ButtonOpenType.Base, ButtonOpenType.Expedition, ButtonOpenType.Shop])
            DatasManager.Get<OpenFunctionData>((int)feature)!.OpenCondition = 3;
        Assert.Equal(["商店"], WaysToGet.Of(proof));
        Assert.Equal(["造水艙"], WaysToGet.Of(water));
        Assert.Equal(["跑船"], WaysToGet.Of(gossip));
        // The room has to be built before it is named as a source. It then stands ahead of the
        // voyage, which was the sole answer a moment ago.
        Model.MCVRoomsDic[1] = new() { RoomID = breakers, RoomLevel = 1 };
        Assert.Equal(["拆解間", "跑船"], WaysToGet.Of(gossip));
        Assert.Empty(WaysToGet.Of(licence));
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Develop)!.OpenCondition = 3;
        Assert.Equal(["造機"], WaysToGet.Of(licence));
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Recruit)!.OpenCondition = 3;
        Assert.Equal(["招募"], WaysToGet.Of(stubs));

        // The surest comes first, as soon as she may fight there.
        foreach (var feature in (ButtonOpenType[])[ButtonOpenType.TalentTower, ButtonOpenType.SupplyPreparation])
            DatasManager.Get<OpenFunctionData>((int)feature)!.OpenCondition = 3;
        Assert.Equal("鹽塔", WaysToGet.Of(core).First());
        // An open feature isn't enough for the supply day: a stage has to be completed too, which
        // the next line sets.
        Assert.DoesNotContain(WaysToGet.Of(scrap), place => place.StartsWith("物資日"));
        Model.Stages[20107] = new() { Id = 20107, CompleteCount = 1 };
        Assert.Equal("物資日（星期一、日）", WaysToGet.Of(scrap).First());
        OLUIPage.ShowPage<ItemTipsPage>(core);
        Until(IsShown<ItemTipsPage>);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("出處：鹽塔"));

        // The doors of such fights are on the sea chart.
        OLUIPage.ShowPage<GetWayAlertPage>(new ProtoItem { Id = core, Num = 1 });
        Until(IsShown<GetWayAlertPage>);
        Assert.True(World.Find("chapterButton")!.Active);

        // What no row of drops tells.
        const int knot = 1007, stamp = 1011, resolution = 1013, seal = 1017;
        // These sources are tied to their features in code. Each name is looked for before and
        // after its feature opens, so none of the four may have been opened earlier in this test.
        foreach (var (feature, item, name) in new[]
        {
            (ButtonOpenType.Achievement, knot, "成就"), (ButtonOpenType.AbilityTest, stamp, "證照考"),
            (ButtonOpenType.WeeklyDungeon, resolution, "週會"), (ButtonOpenType.MechaDecompose, seal, "解體"),
        })
        {
            Assert.DoesNotContain(name, WaysToGet.Of(item));
            DatasManager.Get<OpenFunctionData>((int)feature)!.OpenCondition = 3;
            Assert.Contains(name, WaysToGet.Of(item));
        }
    }

    [Fact]
    public void A_mission_that_is_not_on_offer_is_named_only_where_there_is_nothing_else()
    {
        const int mission = 10111, licence = 2028;
        LogIn();
        var (row, works) = (DatasManager.Get<StageData>(mission)!, DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Develop)!);
        row.AwardProview = [licence];
        Model.protoAreaMission.Remove(mission);
        // Three cases in turn. The mission is not on offer and nothing else is open, so it is
        // named after all; with the works open they replace it; once it is on offer both are
        // named, the mission first. IsWon is true whenever the mission is among the answers.
        Assert.Equal((row.Name, true), Ways());
        works.OpenCondition = 3;
        Assert.Equal(("造機", false), Ways());
        Model.protoAreaMission[mission] = new() { Id = mission, AreaId = 1 };
        Assert.Equal(($"{row.Name}、造機", true), Ways());

        static (string, bool) Ways() => (string.Join('、', WaysToGet.Of(licence)), WaysToGet.IsWon(licence));
    }

    [Fact]
    public void Every_item_can_be_explained_and_every_box_lists_what_is_in_it()
    {
        Open((int)ItemClassify.Consumable, () => Give(Gift, 1));
        OLUIPage.ShowPage<ItemTipsPage>(Gift);
        Until(IsShown<ItemTipsPage>);
        // One window shows all the items in turn, so leftovers of the item before must not hide or
        // fake the content of the next.
        var tips = OLUIPage.GetUIPage<ItemTipsPage>()!.ui;
        foreach (var item in DatasManager.Gets<ItemData>())
        {
            tips.Show(item.ID, isGain: false);
            // A box has to show its list and have something in it. The item's name is the message,
            // since the loop would not tell which one failed.
            if (item.UsedGetType == UsedGetType.DropItems)
                Assert.True(tips.Node.FindDeep("itemContent") is { ActiveInTree: true, Children.Count: > 0 }, item.Name);
        }
    }

    [Fact]
    public void Whoever_was_in_a_box_is_welcomed_before_its_goods_are_shown()
    {
        var stores = Open((int)ItemClassify.Consumable, () => Give(NoticeBox, 1));
        Choose(stores, NoticeBox);
        Press("btn_guanli_item");
        Until(IsShown<OptionalPage>);
        Seconds(1);
        Press("btn_Add");
        Press("btn_OK");
        // The award window may come later; what counts here is that the pilot's page is reached
        // first.
        Until(IsShown<Features.Recruiting.RecruitShowPage>);
    }

    /// <summary>Who comes with the first letter would turn the second into stubs.</summary>
    [Fact]
    public void Each_pilot_is_sent_for_once_and_one_who_is_aboard_only_on_purpose()
    {
        const int boxes = 3, noticeOfLumi = 5018;
        var stores = Open((int)ItemClassify.Consumable, () =>
        {
            Give(NoticeBox, boxes);
            Give(noticeOfLumi, 1);
        });
        Choose(stores, NoticeBox);
        Press("btn_guanli_item");
        Until(IsShown<OptionalPage>);
        Seconds(1);
        var choice = OLUIPage.GetUIPage<OptionalPage>()!.ui;
        var options = OptionalUI.OptionsOf(choice.Box);
        // Newcomers are options whose pilot isn't aboard yet. Two of them are taken below, which
        // leaves the third box for somebody who is.
        var newcomers = options.FindAll(option => !Model.Girls.ContainsKey(option.Pilot));
        Assert.True(newcomers.Count > 2);
        foreach (var option in newcomers.Take(boxes - 1))
        {
            Hand.Tap(Add(option));
            // The second tap must do nothing: the button is already grey and the count stays at 1.
            Hand.Tap(Add(option));
            Seconds(0.3f);
            Assert.Equal((false, 1), (Add(option).Get<Button>()!.Interactable, Taken(option)));
        }

        // Stubs of somebody who is aboard may be just what she wants.
        var known = options.First(option => Model.Girls.ContainsKey(option.Pilot));
        // A pilot who is aboard brings up a question. No leaves the count at 0, yes raises it to 1
        // and fills the choice: two newcomers and she make 3 / 3.
        Hand.Tap(Add(known));
        AnswerAlert("取消");
        Assert.Equal(0, Taken(known));
        Hand.Tap(Add(known));
        AnswerAlert("確定");
        Assert.Equal((1, $"{boxes} / {boxes}"), (Taken(known), choice.Node.FindDeep("txt_ItemNum")!.Get<Label>()!.Text));
        // Reading the page again must keep what was taken. The local functions below use the
        // variable, not its first value, so they follow the new page.
        OLUIPage.ReadAgain();
        Seconds(1);
        choice = OLUIPage.GetUIPage<OptionalPage>()!.ui;
        Assert.Equal((1, $"{boxes} / {boxes}"), (Taken(known), choice.Node.FindDeep("txt_ItemNum")!.Get<Label>()!.Text));

        Node Add(Goods option) => Cell(option).Find("btn_Add")!;

        int Taken(Goods option) => int.Parse(Cell(option).Require<Label>("txt_Num").Text);

        Node Cell(Goods option)
        {
            var list = choice.Node.GetBelow<LoopList>()!;
            // The first call scrolls the list to the option. The cell is fetched by a second call
            // after the list has come to rest, since the node may be another one by then.
            list.Seek(option);
            Seconds(0.6f);
            return list.Seek(option)!;
        }
    }

    [Fact]
    public void Only_pieces_that_nobody_wears_lie_in_the_stores_and_a_locked_one_is_not_taken_apart()
    {
        var stores = Open(BackPackPageUI.PieceTab, () => Give(Harpoon, 1));
        var piece = (ProtoWidget)stores.Selected!;
        // Pieces that pilots wear are in the model too, but the count is 1: the harpoon just
        // given.
        Assert.Equal((1, Harpoon), (DataTools.GetStoredPieces(0, descending: true).Count, piece.WidgetConfigId));
        Press("btn_lock");
        Seconds(0.5f);
        Assert.True(Model.Widgets[piece.Id].Locked);
        Assert.False(World.Find("btn_guanli_equip")!.Get<Button>()!.Interactable);
        // Unlocked again, or the button for taking apart would stay grey for the rest of the test.
        Press("btn_lock");
        Seconds(0.5f);

        // Behind the picture no lock waits that the shelf wouldn't know of.
        Press("btn_huoqu");
        Press("Get_ItemCell");
        Until(IsShown<EquipTipsPage>);
        Assert.False(OLUIPage.GetUIPage<EquipTipsPage>()!.ui.Node.FindDeep("btn_lock")!.Active);
        OLUIPage.ClosePage<EquipTipsPage>();
        OLUIPage.ClosePage<GetWayAlertPage>();
        Seconds(0.5f);
        // Neither the step on the shelf nor the one in the question takes anything apart. The
        // first opens no question, the second gives no consent; it needs the buttons themselves.
        OLUIPage.GetUIPage<BackpackPage>()!.StepOn();
        Seconds(0.5f);
        Assert.False(IsShown<FenjieAlertAlertPage>());
        Press("btn_guanli_equip");
        Until(IsShown<FenjieAlertAlertPage>);
        OLUIPage.GetUIPage<FenjieAlertAlertPage>()!.StepOn();
        Seconds(0.5f);
        Assert.Contains(piece.Id, Model.Widgets.Keys);
        Press("btn_QuechushouItem");
        Until(IsShown<AwardAlertPage>);
        Assert.Null(Model.Widgets.GetValueOrDefault(piece.Id));
    }

    /// <summary>They began on the shelf, where the answer now lies, and nothing brings the piece back.</summary>
    [Fact]
    public void Clicks_that_go_on_take_no_piece_apart()
    {
        var stores = Open(BackPackPageUI.PieceTab, () => Give(Harpoon, 1));
        var piece = (ProtoWidget)stores.Selected!;
        Press("btn_guanli_equip");
        Until(IsShown<FenjieAlertAlertPage>);
        // The place of the confirming button is noted while the question is open. The clicks below
        // then hit that same spot, whatever lies there.
        var spot = Hand.CenterOf(World.Find("btn_QuechushouItem")!);
        OLUIPage.GetLastPage()!.StepBack();
        Until(IsShown<BackpackPage>);
        Seconds(1);
        Click();
        World.Find("btn_guanli_equip")!.Get<Button>()!.Press();
        // Six clicks, 0.3 seconds apart, run on over the open question. Each of them lands on the
        // confirming button and must be ignored.
        for (var clicks = 0; clicks < 6; clicks++)
            Click();
        Assert.True(IsShown<FenjieAlertAlertPage>());
        Assert.Contains(piece.Id, Model.Widgets.Keys);

        // After a rest of 0.8 seconds since the last click, a single one counts as meant and the
        // piece is gone.
        Seconds(0.5f);
        Click();
        Assert.Null(Model.Widgets.GetValueOrDefault(piece.Id));

        void Click()
        {
            Hand.Press(spot);
            Hand.Release();
            Seconds(0.3f);
        }
    }

    [Fact]
    public void The_last_piece_of_a_main_place_is_kept_before_she_is_asked_about_it()
    {
        Open(BackPackPageUI.PieceTab, () => Give(Harpoon, 1));
        // Worn pieces are made too high for her level, so they no longer count as something she
        // could use. That leaves the harpoon as the last one for its place.
        foreach (var worn in Model.Widgets.Values.Where(DataTools.JudgeWidgetUsed))
            worn.UseLevel = Model.User.Level + 1;
        Press("btn_guanli_equip");
        Seconds(0.5f);
        Assert.False(IsShown<FenjieAlertAlertPage>());
        Assert.Contains(DataTools.LastPieceReason, ScreenQuery.Texts());
    }

    [Fact]
    public void Nothing_can_be_shown_to_others_from_an_empty_shelf()
    {
        var stores = Open(BackPackPageUI.PieceTab, () => Give(Harpoon, 1));
        OLUIPage.ClosePage<BackpackPage>();
        foreach (var isEmpty in new[] { false, true })
        {
            // The second round clears the shelf. The values are copied into an array first,
            // because removing from a dictionary while a lazy query runs over it is asking for
            // trouble.
            if (isEmpty)
                Array.ForEach([.. Model.Widgets.Values.Where(piece => !DataTools.JudgeWidgetUsed(piece))], piece =>
                    Model.Widgets.Remove(piece.Id));
            OLUIPage.ShowPage<BackpackPage>(new BackpackPage.Sharing(Items: false, _ => { }));
            Until(IsShown<BackpackPage>);
            Seconds(0.5f);
            Assert.Equal(!isEmpty, stores.Node.FindDeep("btn_share")!.Get<Button>()!.Interactable);
            OLUIPage.ClosePage<BackpackPage>();
        }
    }

    [Fact]
    public void Loot_of_any_suit_bears_the_arrow_while_more_of_it_drops()
    {
        const int everybodys = 30081, hers = 30091;
        var cell = Open(BackPackPageUI.PieceTab, () => Give(Harpoon, 1)).Node.GetBelow<BackPackCell>()!;
        cell.isLoot = true;
        // The arrow depends on the stage being played, so a personal dungeon is set before the
        // cell is refreshed.
        UICommonData.stageId = DatasManager.Gets<StageData>().First(stage => stage.SceneType == SceneType.PersonalDungeon).ID;
        Assert.Equal((false, false), (HasArrow(everybodys), HasArrow(hers)));
        Define(new MapActivitiesData { ID = 1, ActivityOpenContent = new[,] { { (int)UpTypes.DropRate, 0.5f } } });
        Assert.Equal((true, true), (HasArrow(everybodys), HasArrow(hers)));

        bool HasArrow(int piece)
        {
            // The same cell is filled anew for each piece, so the arrow is decided again and not
            // carried over.
            cell.Refresh(new ProtoWidget { WidgetConfigId = piece });
            return cell.Node.Find("up")!.Active;
        }
    }

    private static void Press(string name)
    {
        // A real tap at the node, followed by half a second for the page to react. The name may be
        // a path, as in chooser/maxBtn.
        Hand.Tap(World.Find(name)!);
        Seconds(0.5f);
    }

    private static int Choose(BackPackPageUI stores, int item)
    {
        // The stack must have a cell at this moment, otherwise First throws. The button is pressed
        // directly, so nothing lying over it gets in the way.
        var stack = stores.Node.GetAllBelow<BackPackCell>().First(cell => cell.cellItemDataId == $"{item}");
        stack.button.Press();
        // Gives 0 when nothing or a piece is selected, which no item number in these tests equals.
        return (stores.Selected as ProtoItem)?.Id ?? 0;
    }

    private BackPackPageUI Open(int tab, Action prepare)
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        // Stocking needs the logged-in model and has to be done before the page is shown, because
        // the page builds its shelf and first selection from it.
        prepare();
        OLUIPage.ShowPage<BackpackPage>(tab);
        Until(IsShown<BackpackPage>);
        Seconds(1);
        return OLUIPage.GetUIPage<BackpackPage>()!.ui;
    }
}

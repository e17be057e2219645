/*
 * Opens a pilot's file in a logged-in game and checks its tabs: turning to the next pilot,
 * feeding, skills, stars, rapport, talents and skills for the base, with the shop as the way out
 * where something is missing. Open logs in, unlocks the tabs that a test asks for and taps Mio in
 * the list. It returns a panel whose protoGirl changes as the arrows are used. The tests then hand
 * out items or write into the shared Model, and read the result from the panel, the screen or the
 * Model. Two tests open no page and check the tables for the whole crew.
 */
namespace Tideward.Tests.Pilots;

public sealed class PilotFileTests : OnlineTest
{
    /// <summary>
    /// The tests that turn pages rely on a list of exactly these two pilots, so the other one's id
    /// is Mio + Sable minus the one shown: 25 - 12 = 13 and 25 - 13 = 12.
    /// </summary>
    private const int Mio = 12, Sable = 13, RiceBall = 3010;

    [Fact]
    public void The_file_turns_through_the_list_in_its_order_and_Esc_closes_it()
    {
        var file = Open();
        // In a list of two, one neighbour at most can exist, so both arrows must not be there
        // together. Which one is there depends on the order of the list, and the next line takes
        // whichever it is.
        Assert.False(file.UpGirlBtn.Node.Active && file.nextGirlBtn.Node.Active);
        var (first, way) = (file.protoGirl.Id, file.nextGirlBtn.Node.Active ? file.nextGirlBtn : file.UpGirlBtn);
        Hand.Tap(way.Node);
        Seconds(1);
        Assert.Equal(Mio + Sable - first, file.protoGirl.Id);
        Assert.False(way.Node.Active);

        OLUIPage.GetLastPage()!.StepBack();
        Seconds(1);
        // The first step back closes the file alone and brings the menu bar back. It takes a
        // second one to leave the list for the main page.
        Assert.Equal((false, true), (file.Node.Active, MenuBar.enabled));
        OLUIPage.GetLastPage()!.StepBack();
        Until(IsShown<MainPage>);
    }

    /// <summary>Clerk, witnesses and the pilot herself. Whom the story looks for can be none of the witnesses.</summary>
    [Fact]
    public void Four_different_people_stand_at_each_contract()
    {
        TestContent.LoadTables();
        var sought = DatasManager.Gets<GetGropData>().SelectMany(group => group.Sought).Select(DataTools.PilotOf).ToList();
        // Without this check an empty list would let the next assertion pass for every pilot
        // without having compared anything.
        Assert.NotEmpty(sought);
        Assert.All(GirlTools.Crew, pilot => Assert.DoesNotContain(sought, missing => pilot.GirlID.Take(2).Contains(missing!.ID)));
        // A set drops duplicates, so four entries remain only if the pilot, her clerk and her two
        // witnesses are four different people.
        Assert.All(GirlTools.Crew, pilot => Assert.Equal(
            4, new HashSet<int>([pilot.ID, VowUI.ReaderFor(pilot), .. pilot.GirlID.Take(2)]).Count));
    }

    [Fact]
    public void Only_somebody_else_can_take_over_at_home()
    {
        GoToHomePage();
        OLUIPage.ShowPage<CharacterPage>(CharacterPage.ChangePilot);
        Until(IsShown<CharacterPage>);
        Seconds(1);
        var list = OLUIPage.GetUIPage<CharacterPage>()!.ui;
        var change = World.Find("btn_changepilot")!.Get<Button>()!;
        Assert.False(change.Interactable);
        // Going there and back tests both changes, whichever of the two is at home now: the button
        // must go on for the other one and off again for her.
        foreach (var pilot in new[] { Mio, Sable, Mio })
        {
            Hand.Tap(list.GetCharacterCell(pilot)!);
            Seconds(0.3f);
            Assert.Equal(pilot != Model.User.BgGirlId, change.Interactable);
        }
    }

    [Fact]
    public void Whoever_has_grown_past_another_still_leads_to_her()
    {
        var file = Open();
        // Goes to the front of the list first if the file is not there yet. The next press then
        // ends on the last pilot, with the arrow back as the only one left.
        if (!file.nextGirlBtn.Node.Active)
            Press(file.UpGirlBtn);
        Press(file.nextGirlBtn);
        Assert.Equal((true, false), Arrows());

        // She is the strongest by the time that the page reads anew.
        Model.WidgetGroup[file.protoGirl.WidgetGroupId].BattlePower = 99_999;
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Equal((false, true), Arrows());
        var first = file.protoGirl.Id;
        Press(file.nextGirlBtn);
        Assert.Equal(Mio + Sable - first, file.protoGirl.Id);

        (bool, bool) Arrows() => (file.UpGirlBtn.Node.Active, file.nextGirlBtn.Node.Active);

        static void Press(Button arrow)
        {
            Hand.Tap(arrow.Node);
            Seconds(1);
        }
    }

    [Fact]
    public void She_still_wears_what_she_has_put_on_when_the_player_comes_back_from_the_next_one()
    {
        var file = Open();
        var pilot = file.protoGirl.Id;
        // The arrow back is hidden at first and appears once the file has turned, so both are
        // picked now, while it is known which is which.
        var (way, back) = file.nextGirlBtn.Node.Active ? (file.nextGirlBtn, file.UpGirlBtn) : (file.UpGirlBtn, file.nextGirlBtn);
        // Looks for an item that unlocks a skin belonging to this very pilot. UsedGetPara[0] is
        // the skin's id, and an item whose skin is not in the table is passed over.
        var outfit = DatasManager.Gets<ItemData>().First(item => item.UsedGetType == UsedGetType.UnlockPilotSkin
            && DatasManager.TryGet1<GirlSkinData>(item.UsedGetPara[0])?.GirlId == pilot);
        Give(outfit.ID, 1);
        Do(ServerManager.ItemUse(outfit.ID, 1, ""));
        Do(ServerManager.ChangeGirlSkin(pilot, outfit.UsedGetPara[0]));
        foreach (var arrow in new[] { way, back })
        {
            Hand.Tap(arrow.Node);
            Seconds(1);
        }

        var picture = Game.Load<Sprite>(DatasManager.Get<GirlSkinData>(outfit.UsedGetPara[0])!.Cartoon);
        Assert.Equal(pilot, file.protoGirl.Id);
        // Compares the names of the pictures. The id is checked first, as the picture would mean
        // nothing if the arrows had not led back to her.
        Assert.Equal(picture?.Name, file.figure.Node.GetBelow<PilotPicture>()!.Node.Get<Image>()!.Sprite?.Name);
    }

    [Fact]
    public void Her_words_are_gone_as_soon_as_the_next_one_stands_there()
    {
        var file = Open();
        file.figure.Speak(VoiceInner._switch);
        // Long enough for her to begin and short enough for her words to be still there when the
        // file turns.
        Seconds(0.1f);
        Hand.Tap((file.nextGirlBtn.Node.Active ? file.nextGirlBtn : file.UpGirlBtn).Node);
        Seconds(1);
        Assert.Equal(0, file.figure.Node.Require<Group>("bubble").Alpha);
    }

    [Fact]
    public void A_line_that_the_player_chooses_is_heard_even_while_she_speaks()
    {
        var file = Open();
        Hand.Tap(World.Find("voiceBtn")!);
        Seconds(1);
        var lines = file.Node.GetBelow<CharacterGirlVoiceManage>()!;
        // The second line is asked for 0.6 seconds after the first, while that one is still being
        // spoken. A bar that has begun to fill shows that the line is really playing.
        foreach (var line in new[] { VoiceInner._touch1, VoiceInner._ready })
        {
            lines.PlayVoice(Features.Pilots.PilotVoices.GetVoice(file.protoGirl.Id, (int)line)!);
            Seconds(0.6f);
            Assert.True(lines.Node.GetAllBelow<Image>().Any(static bar => bar is { Node.Name: "voiceBar", FillAmount: > 0 }), $"{line}");
        }
    }

    [Fact]
    public void Each_skill_that_she_can_pay_has_a_dot()
    {
        const int Notes = 2003, Gold = 1001, TakesBetterNotes = 4;
        var file = Open(withSkills: true);
        Hand.Tap(World.Find("Button3")!);
        Seconds(0.5f);
        Assert.DoesNotContain(true, Dots());
        Give(Notes, 3);
        Give(Gold, 10_000);
        var skills = file.protoGirl.SkillLeveList;
        // Raises the skill with the lowest key to a level whose price the notes handed out above
        // don't cover. Its row comes first, which gives one dark dot followed by three lit ones.
        skills[skills.Keys.Min()] = TakesBetterNotes;
        file.SwitchRefresh();
        Assert.Equal([false, true, true, true], Dots());

        // Evaluated anew at each call, so it shows the rows as they are then. Hidden nodes have to
        // be included in the search, or a dot that is off would not be found at all.
        IEnumerable<bool> Dots() => file.Node.GetAllBelow<SkillRow>().Select(static row =>
            row.skillUpBtn.Node.FindDeep("dot", includeInactive: true)!.Active);
    }

    [Fact]
    public void Where_she_lacks_what_the_shop_has_the_way_leads_there()
    {
        const int blankStub = 1008, notesOfToday = 401;
        var file = Open(withSkills: true, withStars: true);
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        Tap(file, "Button3");
        Tap(file, "skillUpBtn");
        Hand.Tap(World.Find("skillInfoQueBtn")!);
        Seconds(1);
        Assert.Contains("小考卷不夠，商店有賣。要去看看嗎？", ScreenQuery.Texts());
        AnswerAlert("取消");
        // Marks the notes as bought up to their limit, so the shop has none left. The same button
        // then just says that something is missing and no longer offers the way there.
        Model.protoShop[notesOfToday] = new() { Id = notesOfToday, BuyCount = DatasManager.Get<ShopData>(notesOfToday)!.BuyLimitNum };
        Tap(file, "skillUpBtn");
        Hand.Tap(World.Find("skillInfoQueBtn")!);
        Seconds(1);
        Assert.Contains("材料不夠，湊齊了再來請教。", ScreenQuery.Texts());
        AnswerAlert("確定");

        Tap(file, "Button2");
        Tap(file, "btn_bankUp");
        Assert.Contains("材料還不夠。紅字的湊齊了，就能升星。", ScreenQuery.Texts());
        AnswerAlert("確定");
        // Her own stubs are still missing, but now there are 35 blank ones that can be exchanged
        // for them. The message changes from a plain refusal to an offer that leads to the stub
        // tab.
        Give(blankStub, 35);
        Tap(file, "btn_bankUp");
        Assert.Contains("她的票根不夠。您有 35 張萬用票根，可以換成她的。\n要去商店看看嗎？", ScreenQuery.Texts());
        AnswerAlert("確定");
        Until(IsShown<ShopPage>);
        Assert.Equal(ShopUI.StubTab, OLUIPage.GetUIPage<ShopPage>()!.ui.pageType);
    }

    [Fact]
    public void The_rope_begins_with_the_first_flag_whenever_the_page_opens_anew()
    {
        Open();
        // Hands out every pilot there is, so that the rope becomes long enough to be scrolled.
        foreach (var pilot in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            Give(pilot.ID, 1);
        OLUIPage.GetLastPage()!.StepBack();
        Seconds(1);
        var rope = OLUIPage.GetUIPage<CharacterPage>()!.ui.loopList.Node.GetAbove<ScrollView>()!;
        rope.ScrollTo(new(600, 0));
        Seconds(0.5f);
        // Proves that the rope has really moved. Otherwise an offset of 0 at the end would say
        // nothing about the page opening anew.
        Assert.True(rope.Offset.Length() > 100);
        OLUIPage.GetLastPage()!.StepBack();
        Until(IsShown<MainPage>);
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        Assert.Equal(0, rope.Offset.Length());
    }

    [Fact]
    public void The_floor_that_she_looks_at_stays_when_the_page_reads_anew()
    {
        Open();
        Model.Girls[Mio].TalentLayer = 5;
        OLUIPage.ShowPage<TalentPage>(new TalentPage.Climb(Mio));
        Until(IsShown<TalentPage>);
        Seconds(1);
        var floor = OLUIPage.GetUIPage<TalentPage>()!.ui.Place;
        Hand.Tap(World.Find("btn_backTalent")!);
        Seconds(1);
        OLUIPage.ReadAgain();
        Seconds(1);
        // One floor below the one on which the page had opened. A page that went back to her
        // current floor when it reads anew would show the old number.
        Assert.Equal((int)floor! - 1, OLUIPage.GetUIPage<TalentPage>()!.ui.Place);
    }

    [Fact]
    public void What_she_has_put_into_the_basket_stays_there_when_the_page_reads_anew()
    {
        const int gift = 3032;
        var file = Open(withRapport: true);
        Give(gift, 3);
        Give(gift + 1, 1);
        Tap(file, "goodwillView");
        Tap(file, "btn_basket");
        Until(IsShown<CharacterGiftPage>);
        Seconds(1);
        Hand.Tap(World.Find($"Basket{gift}")!);
        Seconds(1);
        Hand.Tap(World.Find($"Basket{gift}")!);
        Seconds(1);
        OLUIPage.ReadAgain();
        Seconds(1);
        // Two taps have put two of the three gifts into the basket, and reading anew must not
        // empty it. Giving them then leaves 3 - 2 = 1.
        Assert.Equal("2/3", World.Find($"Basket{gift}")!.Require<Label>("num").Text);
        Hand.Tap(World.Find("btn_goodup")!);
        Until(() => DataTools.GetItemNum(gift) == 1);
    }

    [Fact]
    public void A_file_that_was_left_for_the_home_page_does_not_open_in_place_of_the_list()
    {
        var file = Open();
        // Leaves straight for the main page without closing the file first. Opened again, the list
        // must come up without it and with the menu bar in use.
        OLUIPage.ShowPage<MainPage>();
        Until(IsShown<MainPage>);
        Seconds(1);
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        Assert.Equal((false, true), (file.Node.Active, MenuBar.enabled));
    }

    [Fact]
    public void She_eats_while_the_button_is_held_and_is_what_the_server_makes_of_it()
    {
        var file = Open();
        Give(RiceBall, 9);
        Tap(file, "Button1");
        Hold("btn_levelUp", 0.2f);
        // She is already as far as the player's own level lets her go, so the button explains
        // itself and none of the nine rice balls is eaten.
        Assert.Contains("她的等級跟提督一樣了。提督升級以後，她再開飯。", ScreenQuery.Texts());
        AnswerAlert("確定");
        Assert.Equal(9, DataTools.GetItemNum(RiceBall));

        // The page thinks that there is more to learn than the server does.
        Model.User.Level = 20;
        Tap(file, "Button1");
        Hand.Press(World.Find("btn_levelUp")!);
        Seconds(1.3f);
        // While the button is held, the page counts ahead by itself: it shows ×5 already, and her
        // level and experience in the Model are still 1 and 0.
        Assert.Equal((true, 1, 0), (file.isEatFooting, file.protoGirl.Level, file.protoGirl.Exp));
        Assert.Contains("×5", ScreenQuery.Texts());
        Hand.Release();
        Until(() => !file.isEatFooting && file.protoGirl.Exp > 0);
        // The server has the last word: four of the nine are gone, and her experience stops at 99
        // of 100 because she may not reach the next level.
        Assert.Equal((1, 99, 5), (file.protoGirl.Level, file.protoGirl.Exp, DataTools.GetItemNum(RiceBall)));
        Assert.Contains("EXP 99 / 100", ScreenQuery.Texts());
    }

    /// <summary>She goes on eating for a moment after the button is let go.</summary>
    [Fact]
    public void What_she_has_eaten_stays_eaten_on_another_tab()
    {
        var file = Open();
        Give(RiceBall, 9);
        Model.User.Level = 20;
        Tap(file, "Button1");
        // Hold would wait a second after letting go, by which time she could have finished. Here
        // the tab has to change while she is still eating.
        Hand.Press(World.Find("btn_levelUp")!);
        Seconds(0.2f);
        Hand.Release();
        Assert.True(file.isEatFooting);
        Tap(file, "Button0");
        Until(() => DataTools.GetItemNum(RiceBall) < 9);
        // Leaving the tab ends the meal, but what she had eaten by then is still handed in: the
        // number of rice balls falls below nine.
        Assert.False(file.isEatFooting);
    }

    [Fact]
    public void A_key_ends_the_look_at_her_and_presses_nothing_that_has_faded()
    {
        var file = Open();
        Tap(file, "Button1");
        Hand.Tap(file.Node.FindDeep("lookPilotBtn")!);
        Seconds(1);
        Assert.Empty(ScreenQuery.Find("btn_levelUp"));
        // With the buttons faded, Enter has to end the look at her instead of pressing one of
        // them. That the button for feeding can be found again shows that it did.
        InputFeed.Tap(Key.Enter);
        Seconds(1);
        Assert.NotEmpty(ScreenQuery.Find("btn_levelUp"));
    }

    [Fact]
    public void Marks_say_who_can_grow_and_which_piece_would_make_her_stronger()
    {
        const int pack = 30144, stubs = 6012, gold = 1001;
        Open();
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PilotRemould)!.OpenCondition = 3;
        Assert.Equal((false, false, false), Marks());
        Give(pack, 1, WidgetQualityType.UR);
        Give(stubs, 10);
        Give(gold, 5000);
        // Each gift answers for one mark: the better piece for her back lights the first two, and
        // stubs and gold together the star.
        Assert.Equal((true, true, true), Marks());

        (bool Piece, bool Hangar, bool Star) Marks() => (
            DataTools.HasBetterEquip(Model.Girls[Mio], WidgetType.Back), Doors.Of(ButtonOpenType.Mecha)!.IsLit,
            PilotGrowth.Of(Model.Girls[Mio]).HasFlag(PilotNews.Star));
    }

    /// <summary>Right after a start, whatever page has been opened since.</summary>
    [Fact]
    public void Whoever_can_light_a_lamp_has_a_dot_if_she_fights_for_the_story_or_in_a_full_team()
    {
        Open();
        var pilot = Model.Girls[Mio];
        Model.User.Level = DataTools.GetSystemData<int>("天赋点系统开启等级");
        // Pays for everything that the first group of talents costs, added up, so that a missing
        // price cannot be the reason when the dot stays dark further down.
        foreach (var cost in TalentTools.TalentsOf(1).SelectMany(talent => Prices.Talent(talent, Mio)))
            Give(cost.Id, cost.Count);
        Assert.True(CanLight());

        // A piece knows its group and the group knows its pieces, so both sides are set together.
        // One filled place out of four doesn't make a full team, and the dot goes out.
        var mecha = pilot.WidgetGroupId;
        (Model.WidgetGroup[mecha].BattleGroupId, Model.BattleGroup[2].WidgetGroups) = (2, [mecha, "", "", ""]);
        Assert.False(CanLight());
        // The same mecha four times is enough here, since the test is about four filled places and
        // not about who fills them.
        Model.BattleGroup[2].WidgetGroups = [mecha, mecha, mecha, mecha];
        Assert.True(CanLight());

        bool CanLight() => PilotGrowth.Of(pilot).HasFlag(PilotNews.Talent);
    }

    [Fact]
    public void The_top_of_the_lighthouse_takes_her_stubs_and_leads_to_their_shelf()
    {
        Open();
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        Model.Girls[Mio].TalentLayer = 9;
        OLUIPage.ShowPage<TalentPage>(new TalentPage.Climb(Mio));
        Until(IsShown<TalentPage>);
        Seconds(1);
        // On this layer the page asks for an item of her own, which the special talent table names
        // for each pilot.
        Assert.Contains(DataTools.GetItemName(DatasManager.Get<TalentSpecialData>(Mio)!.SpecialItem), ScreenQuery.Texts());
        Hand.Tap(World.Find("btn_shop")!);
        Until(IsShown<ShopPage>);
        Assert.Equal(ShopUI.StubTab, OLUIPage.GetUIPage<ShopPage>()!.ui.pageType);
    }

    [Fact]
    public void A_book_teaches_her_something_for_the_base_and_her_file_shows_it_at_once()
    {
        const int book = 2021;
        var file = Open(withBase: true);
        Give(book, 1);
        Tap(file, "Button4");
        Tap(file, "btn_Study");
        Hand.Tap(World.Find("btn_use")!);
        Seconds(1);
        AnswerAlert("確定");
        Until(() => !OLUIPage.IsUIPageActive(typeof(CharacterMCVSkillAlert)));
        Assert.Contains("輪子自己換", ScreenQuery.Texts());
        // She has learned a second skill and it is in use at once. The one book is used up by
        // this, so the next try says that there is none.
        Assert.Equal(2, file.protoGirl.UsedSkillIDs.Count);
        Tap(file, "btn_Study");
        Assert.Contains("手邊沒有生活手冊。拿到一本，她才能學。", ScreenQuery.Texts());
    }

    [Fact]
    public void A_fifth_skill_for_the_base_waits_in_the_drawer_and_she_knows_before_she_reads()
    {
        const int book = 2021;
        var file = Open(withBase: true);
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        Give(book, 1);
        // Fills her four places, so that a newly learned skill cannot be used right away. The
        // notice has to come when the window opens, before she has read the book.
        file.protoGirl.UsedSkillIDs = [29, 12, 21, 27];
        Tap(file, "Button4");
        Tap(file, "btn_Study");
        Assert.Contains("她手上四樣都用著。這一樣會先放進抽屜，換學單才換得上。", ScreenQuery.Texts());
        OLUIPage.GetUIPage<CharacterMCVSkillAlert>()!.StepBack();
        Until(() => !OLUIPage.IsUIPageActive(typeof(CharacterMCVSkillAlert)));

        // Without a slip the way leads to the shelf that has one.
        Tap(file, "btn_ChangeSkill");
        Hand.Tap(World.Find("getButton")!);
        Until(IsShown<ShopPage>);
        Assert.Equal(ShopUI.TabWith(ItemIds.BaseSkillSwitch), OLUIPage.GetUIPage<ShopPage>()!.ui.pageType);
    }

    [Fact]
    public void A_pilot_has_her_voice_in_all_her_clothes_and_a_uniform_to_sign_in()
    {
        // A lookup gives an empty group for a pilot without any skins instead of throwing, so it
        // is the uniform checked below that makes sure she has at least one.
        var wardrobe = DatasManager.Gets<GirlSkinData>().ToLookup(skin => skin.GirlId);
        Assert.All(GirlTools.Crew, pilot =>
        {
            Assert.All(wardrobe[pilot.ID], skin => Assert.NotNull(DataTools.GetRandomTouchVoiceData(skin)));
            var uniform = DataTools.GetVowGirlSkinDataByGrilId(pilot.ID)!;
            Assert.Equal(pilot.ID, uniform.GirlId);
            Assert.NotEqual(pilot.BasicSkin, uniform.ID);
        });
    }

    [Fact]
    public void A_drag_while_she_is_looked_at_moves_her_and_turns_to_nobody_else()
    {
        var file = Open();
        // Drags towards the side on which the list goes on. Towards the other side there would be
        // nobody to turn to, and the test would pass without proving anything.
        var way = file.UpGirlBtn.Node.Active ? 300 : -300;
        Tap(file, "lookPilotBtn");
        Hand.Drag(Hand.CenterOf(file.Node.FindDeep("dragScroll")!), new Vector2(way, 0));
        Hand.Release();
        Seconds(1);
        Assert.Equal(Mio, file.protoGirl.Id);
        Assert.NotEqual(0, file.figure.Node.Get<Box>()!.At.X);
    }

    [Fact]
    public void What_new_levels_of_rapport_brought_is_told_at_the_next_look_if_the_player_turned_to_somebody_else()
    {
        const int fish = 3023;
        var file = Open(withRapport: true);
        Give(fish, 20);
        Tap(file, "goodwillView");
        Hand.Tap(World.Find($"Gift{fish}/btn_gift")!);
        Seconds(1);
        Hand.Tap(World.Find("maxBtn")!);
        Hand.Tap(World.Find("btn_give")!);
        Until(() => !OLUIPage.IsUIPageActive(typeof(ItemUseAlertPage)));
        var way = file.nextGirlBtn.Node.Active ? file.nextGirlBtn : file.UpGirlBtn;
        // Presses the arrow again in each round until Sable is shown, so a press that came too
        // early does no harm. The check follows at once, and the pressing stops as soon as she is
        // there.
        Until(() =>
        {
            way.Press();
            return file.protoGirl.Id == Sable;
        });
        Seconds(2);
        // The news belongs to Mio, so it must not come up over Sable's file, whose own rapport is
        // still at 0. It waits until the player turns back, which the opposite arrow does.
        Assert.False(IsShown<AwardAlertPage>());
        Assert.Equal("0", World.Find("goodwillLevel")!.Get<Label>()!.Text);

        Hand.Tap((way == file.nextGirlBtn ? file.UpGirlBtn : file.nextGirlBtn).Node);
        Until(IsShown<AwardAlertPage>);
        Assert.Contains("交情升到 1", ScreenQuery.Texts());
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("她現在可以叫您", StringComparison.Ordinal));
    }

    /// <summary>New players count as born on the day on which they begin, and whoever is fond of them has a present.</summary>
    [Fact]
    public void A_gift_that_opens_something_lights_the_dot_at_once()
    {
        const int fish = 3023;
        var file = Open(withRapport: true);
        Give(fish, 500);
        Tap(file, "goodwillView");
        var dot = World.Find("goodwillView/mark")!;
        Assert.False(dot.Active);
        Hand.Tap(World.Find($"Gift{fish}/btn_gift")!);
        Seconds(1);
        Hand.Tap(World.Find("maxBtn")!);
        Hand.Tap(World.Find("btn_give")!);
        // Waits for the Model to say that she has a present; two frames are then enough for the
        // dot. The file is not opened again in between, so the mark has to follow by itself.
        Until(() => Model.Girls[Mio].ActiveBirth);
        Frames(2);
        Assert.True(dot.Active);
    }

    /// <summary>
    /// Waits a second after letting go, so that whatever the held button has set off can finish
    /// before the caller looks.
    /// </summary>
    private static void Hold(string button, float seconds)
    {
        Hand.Press(World.Find(button)!);
        Seconds(seconds);
        Hand.Release();
        Seconds(1);
    }

    /// <summary>
    /// Searches below the file's own node, unlike World.Find, so a button of the same name on
    /// another page is not hit.
    /// </summary>
    private static void Tap(GirlInfo file, string button)
    {
        Hand.Tap(file.Node.FindDeep(button)!);
        Seconds(0.6f);
    }

    /// <summary>
    /// The flags unlock tabs before the list is shown; growth by feeding is unlocked in any case.
    /// The shop is not among them, so a test that needs it opens it by itself.
    /// </summary>
    private GirlInfo Open(bool withBase = false, bool withRapport = false, bool withSkills = false, bool withStars = false)
    {
        LogIn();
        if (withBase)
            DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Base)!.OpenCondition = 3;
        if (withSkills)
            DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PilotSkill)!.OpenCondition = 3;
        if (withStars)
            DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PilotRemould)!.OpenCondition = 3;
        if (withRapport)
            DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PilotGoodwill)!.OpenCondition = 3;
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PilotIntensify)!.OpenCondition = 3;
        // Needs the id of the player, so it has to come after LogIn.
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        Hand.Tap(OLUIPage.GetUIPage<CharacterPage>()!.ui.GetCharacterCell(Mio)!);
        Seconds(1);
        // The panel belongs to the list page, which is why tests can keep using it while they turn
        // to other pilots, and can still ask whether it is active after it was closed.
        return OLUIPage.GetUIPage<CharacterPage>()!.ui.girlInfoPanel;
    }
}

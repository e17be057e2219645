/*
 * Walks through the windows in which goods are bought and checks what they offer, refuse and
 * charge. Tests open a window for a good, tap its controls and read labels, stocks or callbacks;
 * limits, levels and stores are set up beforehand by writing to Model or the data tables. Strike
 * and Withstands try windows with a key instead of a tap, and local functions such as Asks, Answer
 * and Refuses repeat one dialogue with other numbers.
 */
using Tideward.Features.Building;
using Tideward.Features.Collaboration;
using Tideward.Features.Training;

namespace Tideward.Tests;

public sealed class PurchaseTests : OnlineTest
{
    [Fact]
    public void A_good_is_bought_shown_and_told_to_whoever_offered_it()
    {
        LogIn();
        var (gold, diamonds, told) = (DataTools.GetGold(), DataTools.GetCrystal(), 0);
        // The callback records the gold at the moment it runs, so the check below also proves that
        // the purchase was booked before the caller was told.
        ExChangeAlertPage.ShowGoldExchange(null, () => told = DataTools.GetGold());
        Until(IsShown<ExChangeAlertPage>);
        Hand.Tap(World.Find("addBtn_chouka")!);
        Frames(2);
        Hand.Tap(World.Find("btn_Queduihuan")!);
        Until(IsShown<AwardAlertPage>);
        // One tap on the plus makes two packs, at 500 gold and 10 crystals each: 1000 gold for 20
        // crystals.
        Assert.Equal((gold + 1000, gold + 1000, diamonds - 20), (told, DataTools.GetGold(), DataTools.GetCrystal()));
    }

    [Theory]
    [InlineData(500, "1")]
    [InlineData(501, "2")]
    public void Who_lacks_gold_is_offered_enough_of_it(int missing, string packs)
    {
        LogIn();
        ExChangeAlertPage.ShowGoldExchange(null, null, missing);
        Until(IsShown<ExChangeAlertPage>);
        // A pack holds 500 gold and the number is rounded up: 500 missing need one pack, 501 need
        // two.
        Assert.Equal(packs, World.Find("UseshuliangTxt_chouka")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Stamps_buy_no_more_than_is_left_and_tools_as_much_as_she_likes()
    {
        LogIn();
        var exchange = Game.Load<Template>("PointExchange")!.Spawn<PointExchange>(OLUIRoot.Create().normalRoot);
        var good = DatasManager.Gets<PointConversionData>()[0];
        // With one left, the number starts at 1 and can't rise. With two left it can. Once the
        // whole allowance is used up the limit no longer applies, and it can rise again.
        Assert.False(CanHaveMore(bought: good.Frequency - 1));
        Assert.True(CanHaveMore(bought: good.Frequency - 2));
        Assert.True(CanHaveMore(bought: good.Frequency));

        bool CanHaveMore(int bought)
        {
            exchange.Show(good, new() { PointConversionDatas = new() { [good.ID] = bought } });
            return exchange.Node.FindDeep("btn_Add")!.Get<Button>()!.Interactable;
        }
    }

    [Fact]
    public void A_good_that_is_sold_out_cannot_be_ordered()
    {
        LogIn();
        var ticket = DatasManager.Get<ItemData>(ItemIds.RecruitTicket)!.ShopID[0];
        // As many bought as the limit allows means that none is left.
        Model.protoShop[ticket] = new() { Id = ticket, BuyCount = DatasManager.Get<ShopData>(ticket)!.BuyLimitNum };
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = ticket });
        Until(IsShown<ExChangeAlertPage>);
        Assert.Contains("賣完了", ScreenQuery.Texts());
        Assert.False(World.Find("btn_Queduihuan")!.Get<Button>()!.Interactable);
    }

    /// <summary>A pair of her stubs costs two blank ones, and more from the fourth of a week on.</summary>
    [Theory]
    [InlineData(5, 0, "2")]
    [InlineData(99, 0, "3")]
    [InlineData(99, 5, "2")]
    public void At_once_she_buys_what_she_can_pay_and_keep_at_one_price(int money, int room, string most)
    {
        const int blankStub = 1008, stubsOfMio = 912;
        LogIn();
        Model.Items[blankStub] = new() { Id = blankStub, Num = money };
        var good = DatasManager.Get<ShopData>(stubsOfMio)!;
        // A limit of 0 means no limit at all, so a room of 0 in the data switches the check off.
        // Otherwise the limit lies just that far above what she owns.
        DatasManager.Get<ItemData>(good.ItemID)!.OverlyingLimit = room == 0 ? 0 : DataTools.GetItemNum(good.ItemID) + room;
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = stubsOfMio });
        Until(IsShown<ExChangeAlertPage>);
        Hand.Tap(World.Find("maxButton")!);
        Frames(2);
        // Five blank stubs pay for two pairs at 2 each, with one over. With 99 the number stops at
        // 3, before the price rises. Room for five stubs holds two pairs, as a third would make
        // six.
        Assert.Equal(most, World.Find("UseshuliangTxt_chouka")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Who_lacks_the_crystals_for_a_good_is_led_to_where_they_are()
    {
        LogIn();
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        // Without a crystal even the smallest pack is out of reach, so the tap asks whether to go
        // where crystals are sold.
        Model.Items[ItemIds.Diamonds].Num = 0;
        ExChangeAlertPage.ShowGoldExchange(null, null);
        Until(IsShown<ExChangeAlertPage>);
        Hand.Tap(World.Find("btn_Queduihuan")!);
        Seconds(1);
        AnswerAlert("前往");
        Until(IsShown<ShopPage>);
        Assert.Equal(ShopUI.SaltTab, OLUIPage.GetUIPage<ShopPage>()!.ui.pageType);
    }

    /// <summary>She would save for it in vain.</summary>
    [Fact]
    public void A_good_for_later_names_its_level_before_it_asks_for_money()
    {
        const int barnacles = 409;
        LogIn();
        (Model.User.Level, Model.Items[ItemIds.Gold].Num) = (16, 0);
        // She is one level short and has no gold either. Both the label and the alert must name
        // the level, as gold alone wouldn't help her.
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = barnacles });
        Until(IsShown<ExChangeAlertPage>);
        Assert.Contains("提督等級 17 才能買", ScreenQuery.Texts());
        Hand.Tap(World.Find("btn_Queduihuan")!);
        Seconds(1);
        Assert.Contains("這一份，提督等級 17 才能買。", ScreenQuery.Texts());
    }

    [Fact]
    public void A_pack_that_she_fills_herself_stays_filled_at_midnight()
    {
        const int basket = 651;
        LogIn();
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        ShopPage.OpenAt(ShopUI.ToolsTab);
        Until(IsShown<ShopPage>);
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = basket });
        Until(IsShown<ExChangeAlertPage>);
        Seconds(1);
        Hand.Tap(World.Find("itemList/option1/Tap")!);
        Hand.Tap(World.Find("customMadeUI/btn_Next")!);
        Hand.Tap(World.Find("itemList/option2/Tap")!);
        Frames(2);
        // Taken after both choices, so the comparison would notice if reading the page again lost
        // either of them.
        var about = About();
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Equal(about, About());
        // Goes on from where she was before the reading. After this last choice the pack is
        // complete and the buy button appears.
        Hand.Tap(World.Find("customMadeUI/btn_Next")!);
        Hand.Tap(World.Find("itemList/option1/Tap")!);
        Frames(2);
        Assert.True(World.Find("customMadeUI/btn_Buy")!.ActiveInTree);

        static string About() => World.Find("customMadeUI")!.Require<Label>("txt_ItemDes").Text;
    }

    [Fact]
    public void What_she_cannot_use_any_more_says_so_on_its_shelf_and_in_its_window()
    {
        const string useless = "您用不到了";
        const int moreRoom = 208;
        LogIn();
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 3;
        ShopPage.OpenAt(ShopUI.ToolsTab);
        Until(IsShown<ShopPage>);
        Seconds(1);
        Assert.DoesNotContain(useless, ScreenQuery.Texts());

        // Her bag is now as large as it can get, so the good that enlarges it has lost its use.
        Model.User.WidgetPackageCount = DataTools.GetSystemId("WidgetBagMaxOpenContent");
        // Opens the shop again, so that its shelf is drawn with the new bag size.
        ShopPage.OpenAt(ShopUI.ToolsTab);
        Seconds(1);
        Assert.Contains(useless, ScreenQuery.Texts());
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = moreRoom });
        Until(IsShown<ExChangeAlertPage>);
        Assert.Equal(useless, World.Find("shengyuTxt_chouka")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Whoever_earns_well_reads_what_a_bounty_brings_before_she_buys_shells()
    {
        const int purse = 612, bounty = 10111;
        LogIn();
        foreach (var (level, isTold) in new[] { (20, false), (60, true) })
        {
            // The level of the bounty decides what it brings: at 20 the label stays empty, at 60
            // it names 6,000 shells.
            Model.protoAreaMission[bounty] = new() { Id = bounty, MissionLevel = level };
            OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = purse });
            Until(IsShown<ExChangeAlertPage>);
            Assert.Equal(isTold ? "一張懸賞就有 6,000 貝幣" : "", World.Find("bounty")!.Get<Label>()!.Text);
            OLUIPage.ClosePage<ExChangeAlertPage>();
            Seconds(1);
        }
    }

    /// <summary>She may still need the very last one that she has, so that can't be sold.</summary>
    [Fact]
    public void A_shop_has_no_use_for_her_money_once_her_stores_hold_all_that_anybody_could_take()
    {
        const int lunch = 3013, choiceOfPilots = 3067;
        LogIn();
        Assert.Equal((false, false), (IsUseless(lunch), IsUseless(ItemIds.StarSeal)));
        Stock(lunch, 9999);
        // One seal fewer than there are pilots: a further one could still be used, so buying is
        // not useless yet.
        Stock(ItemIds.StarSeal, GirlTools.Crew.Length - 1);
        Assert.Equal((true, false), (IsUseless(lunch), IsUseless(ItemIds.StarSeal)));
        Stock(ItemIds.StarSeal, GirlTools.Crew.Length);
        // With a seal for every pilot another is useless to buy, and yet those she holds can't be
        // sold.
        Assert.Equal((true, false), (IsUseless(ItemIds.StarSeal), DataTools.JudgeItemCanSell(ItemIds.StarSeal)));
        // A good that can still be bought must carry the useless label, and one with nothing left
        // must not, so being sold out goes first.
        Assert.All(
            DatasManager.Gets<ShopData>().Where(good => good.ItemID == lunch || good.ItemID == ItemIds.StarSeal),
            good => Assert.Equal(Purchases.Left(good, 0) > 0, good.LimitText(bought: 0) == "您用不到了"));

        // Those who are aboard bring stubs.
        foreach (var pilot in GirlTools.Crew)
            Model.Girls.TryAdd(pilot.ID, new() { Id = pilot.ID });
        Assert.Equal((false, true), (IsUseless(choiceOfPilots), DataTools.JudgeBackpackItemCanUse(choiceOfPilots)));

        static bool IsUseless(int item) => DataTools.IsUseless(DatasManager.Get<ItemData>(item)!);
        static void Stock(int item, int count) => Model.Items[item] = new() { Id = item, Num = count };
    }

    /// <summary>Each window is bought from by a tap, and a tap alone.</summary>
    [Fact]
    public void No_stroke_of_a_key_spends_salt_crystals()
    {
        LogIn();
        var diamonds = DataTools.GetCrystal();
        var ticket = DatasManager.Get<ItemData>(ItemIds.RecruitTicket)!.ShopID[0];
        // Marks the action as agreed to at any price, so that if it still asks at the end, the key
        // must be the reason.
        CurrencyExchangeAlert.tipList["normalDevelopWidget"] = int.MaxValue;

        Withstands<ExChangeAlertPage>(() => ExChangeAlertPage.ShowGoldExchange(null, null));
        Withstands<BuyFragmentAlertPage>(() => OLUIPage.ShowPage<BuyFragmentAlertPage>(ticket));
        Withstands<BuyTicketAlertPage>(() => OLUIPage.ShowPage<BuyTicketAlertPage>());
        Withstands<CurrencyExchangeAlert>(() => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            "", new Dictionary<int, int> { [ItemIds.RecruitTicket] = 3 }, () => Assert.Fail("She never agreed.")));

        // An action that no longer asks after a tap still asks after a key.
        OLUIPage.ShowPage<DevelopAlertPage>(RecruitWidgetUI.Pools[0].ID);
        Until(IsShown<DevelopAlertPage>);
        Strike();
        Until(IsShown<CurrencyExchangeAlert>);
        Assert.Contains("（一共要用到零件、貝幣）", ScreenQuery.Texts());
        // Compared with the amount from before the first window, so this covers all the windows at
        // once.
        Assert.Equal(diamonds, DataTools.GetCrystal());
    }

    /// <summary>A no leaves the mark without effect, and a yes to one price is none to a higher one.</summary>
    [Fact]
    public void An_action_buys_without_a_question_only_up_to_the_price_that_she_has_agreed_to()
    {
        LogIn();
        var bought = 0;
        // Asks is true when a question appears. The mark is ticked both times, but the no stores
        // nothing and the same price is asked about again; after the yes it buys at once, and
        // three tickets, being dearer, ask anew.
        Assert.True(Asks(tickets: 2));
        Answer("btn_cancel");
        Assert.True(Asks(tickets: 2));
        Answer("btn_ok");
        Assert.Equal(1, bought);
        Assert.False(Asks(tickets: 2));
        Assert.Equal(2, bought);
        Assert.True(Asks(tickets: 3));

        // Adds the tickets to those she holds, so that she lacks exactly this number whatever the
        // account contains.
        bool Asks(int tickets) => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            "draw", new Dictionary<int, int> { [ItemIds.RecruitTicket] = DataTools.GetItemNum(ItemIds.RecruitTicket) + tickets },
            () => bought++);

        void Answer(string button)
        {
            Until(IsShown<CurrencyExchangeAlert>);
            Seconds(0.6f);
            // Ticks the box for not being asked again before it answers, for a no as well as for a
            // yes.
            Hand.Tap(World.Find("btn_tip")!);
            Seconds(0.6f);
            Hand.Tap(World.Find(button)!);
            Until(() => !IsShown<CurrencyExchangeAlert>());
        }
    }

    [Fact]
    public void What_she_has_bought_up_this_week_is_said_to_come_again_and_anything_else_that_lacks_is_named()
    {
        const int TicketGood = 202;
        GoToHomePage();
        // The ticket's good is bought up for the week, so the refusal can promise new stock. For
        // the star seal the refusal just names what is lacking.
        Model.protoShop[TicketGood] = new() { Id = TicketGood, BuyCount = DatasManager.Get<ShopData>(TicketGood)!.BuyLimitNum };
        Refuses(ItemIds.RecruitTicket, "上船證這週賣完了，星期一補貨。");
        Refuses(ItemIds.StarSeal, $"{DatasManager.Get<ItemData>(ItemIds.StarSeal)!.Name}不夠。請湊齊再來。");

        void Refuses(int item, string words)
        {
            // Asks for one more than she has, so the action can't be paid and its callback must
            // not run.
            CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
                "", new Dictionary<int, int> { [item] = DataTools.GetItemNum(item) + 1 }, () => Assert.Fail("She can't pay."));
            Until(IsShown<GeneralAlertPage>);
            Assert.Contains(words, ScreenQuery.Texts());
            OLUIPage.GetLastPage()!.StepBack();
            Until(() => !IsShown<GeneralAlertPage>());
        }
    }

    /// <summary>Once she has seen what has come, or nothing there would be for sale yet.</summary>
    private void Strike()
    {
        Seconds(0.6f);
        // GoOn is the step that a key takes on the topmost page.
        OLUIPage.GetLastPage()!.GoOn();
    }

    /// <summary>
    /// Opens a window, strikes the key and demands that the window is still there, since a purchase
    /// would have closed it. It then closes it, so that the next one starts from a clear screen.
    /// </summary>
    private void Withstands<T>(Action open)
        where T : OLUIPage
    {
        open();
        Until(IsShown<T>);
        Strike();
        Seconds(0.5f);
        Assert.True(IsShown<T>());
        OLUIPage.ClosePage(OLUIPage.GetLastPage());
        Until(() => !IsShown<T>());
    }
}

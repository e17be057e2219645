/*
 * Checks the shops, the paid orders and the month tickets through a client's requests, and then
 * reads the client's goods and records. Tables builds the rows that the base class receives, and
 * the expected sums follow from them, so a change there shifts the figures here. The steps within
 * a test build on each other: what was bought, drawn or handed over before decides the next
 * answer, and Pass moves the clock on between them.
 */
namespace Tideward.Tests;

public class ShopTests() : ServerTest(Tables())
{
    private const int Lunch = 3010, Coupons = 1005;
    private const int Ration = 1, Ticket = 11, LongTicket = 12;
    private const int Growing = 1, Expired = 2, Withdrawn = 3, Loose = 4, Map = 1, SlowMap = 2, FirstWeekly = 100;

    private static IEnumerable<int> WeeklyGoods => Enumerable.Range(FirstWeekly, 20);

    /// <summary>
    /// Reads the ids from the comma-separated list in the client's record of Map, so
    /// GetWeeklyShopList must have run for Map first.
    /// </summary>
    private int[] Offered => [.. Client.Find<ProtoWeeklyShop>(Map)!.WeeklyShopList.Split(',').Select(int.Parse)];

    [Fact]
    public void A_price_grows_with_each_purchase_up_to_the_limit_and_both_begin_anew_the_next_day()
    {
        var gold = CountOf(Gold);
        Do(OperationCode.BuyShopItem, Growing, 3);
        // The first costs the base price of 100. From the second on, the row with BuyLower = 2
        // applies its factor 1.5, which gives 150 each. Three purchases of two lunches make six.
        Assert.Equal((gold - 100 - 150 - 150, 6), (CountOf(Gold), CountOf(Lunch)));
        Assert.Equal(ErrorCode.ShopItemBuyLimit, Try(OperationCode.BuyShopItem, Growing, 1));
        // The limit of three is used up. A count of minus one must neither pay gold back nor bring
        // the three down to two.
        Assert.Equal(ErrorCode.ParamError, Try(OperationCode.BuyShopItem, Growing, -1));
        Assert.Equal(ErrorCode.NotInActivityTime, Try(OperationCode.BuyShopItem, Expired, 1));

        Pass(TimeSpan.FromHours(12));
        Do(OperationCode.BuyShopItem, Growing, 1);
        // The first day took 400. The next purchase costs 100 again and not 150, so the price
        // starts over together with the limit.
        Assert.Equal(gold - 500, CountOf(Gold));
    }

    [Fact]
    public void What_no_shelf_shows_is_sold_only_if_it_belongs_to_no_shop()
    {
        // Both goods are hidden by IfDisplay. Withdrawn still has ShopID 1 and is refused, while
        // Loose has ShopID 0 and is sold.
        Assert.Equal(ErrorCode.NotInActivityTime, Try(OperationCode.BuyShopItem, Withdrawn, 1));
        Do(OperationCode.BuyShopItem, Loose, 1);
        Assert.Equal(2, CountOf(Lunch));
    }

    [Fact]
    public void A_weekly_shop_sells_what_it_has_drawn_and_draws_again_for_diamonds_or_in_time()
    {
        Do(OperationCode.GetWeeklyShopList, Map);
        var (first, diamonds) = (Offered, CountOf(Diamonds));
        Do(OperationCode.BuyShopItem, first[0], 1);
        Assert.Equal(ErrorCode.ShopItemBuyLimit, Try(OperationCode.BuyShopItem, first[0], 1));
        Assert.Equal(ErrorCode.NotInActivityTime, Try(OperationCode.BuyShopItem, WeeklyGoods.Except(first).First(), 1));

        for (var time = 0; time < 3; time++)
            Do(OperationCode.RefreshWeeklyShop, Map);
        // The table has prices for the first and the second refresh, 10 and 30. The third has no
        // row of its own and costs as much as the second.
        Assert.Equal(diamonds - 10 - 30 - 30, CountOf(Diamonds));
        // The purchase of first[0] had left a record, and a new draw removes it, so its used-up
        // limit doesn't outlive the old goods.
        Assert.Empty(Client.All<ProtoShopItem>());

        var paid = Offered;
        Pass(TimeSpan.FromHours(1));
        Do(OperationCode.GetWeeklyShopList, Map);
        Assert.NotEqual(paid, Offered);
    }

    /// <summary>The game replaces its whole list by what an answer brings.</summary>
    [Fact]
    public void If_one_weekly_shop_has_new_goods_the_answer_brings_all_of_them()
    {
        Do(OperationCode.GetWeeklyShopList, Map);
        Pass(TimeSpan.FromMinutes(30));
        Do(OperationCode.GetWeeklyShopList, SlowMap);
        Turn(TimeSpan.FromMinutes(30));
        // An hour has passed since Map was drawn, which is its WeeklyRefresh of 60, but SlowMap
        // was drawn thirty minutes ago and has 90. A purchase that concerns neither brings the new
        // draw, and its answer has to carry SlowMap too, or the client would lose it.
        var answer = Client.Do(new() { OpCode = OperationCode.BuyShopItem, I32_1 = Growing, I32_2 = 1 });
        var shops = answer.ReturnCache.Values.SelectMany(block => block).OfType<ProtoWeeklyShop>();
        Assert.Equal([Map, SlowMap], shops.Select(shop => shop.Id).Order());
    }

    [Fact]
    public void An_order_is_handed_over_once_to_the_one_who_made_it_and_the_next_day_brings_another()
    {
        var number = Order(Ration).out_trade_no;
        // Until it is handed over, asking again gives the same open order back and not a second
        // one.
        Assert.Equal(number, Order(Ration).out_trade_no);
        Assert.Equal(ErrorCode.OrderNotFound, Try(OperationCode.GetOrderStatus, Ration, text: "guess"));
        Do(OperationCode.GetOrderStatus, Ration, text: number);
        Assert.Equal(30, CountOf(Coupons));
        Assert.Equal(ErrorCode.OrderNotFound, Try(OperationCode.GetOrderStatus, Ration, text: number));
        Assert.NotEqual(0, Order(Ration).code);

        Pass(TimeSpan.FromHours(12));
        Do(OperationCode.GetOrderStatus, Ration, text: Order(Ration).out_trade_no);
        Assert.Equal(60, CountOf(Coupons));
    }

    [Fact]
    public void A_month_ticket_brings_a_present_a_day_and_is_not_sold_again_while_it_runs()
    {
        Assert.Equal(ErrorCode.MonthCardTimeout, Try(OperationCode.GetMonthCardReward));
        Do(OperationCode.GetOrderStatus, Ticket, text: Order(Ticket).out_trade_no);
        // Counted after the handover, so that the 5 are the daily present alone and nothing that
        // the ticket itself may bring.
        var diamonds = CountOf(Diamonds);
        Do(OperationCode.GetMonthCardReward);
        Assert.Equal(diamonds + 5, CountOf(Diamonds));
        Assert.Equal(ErrorCode.TodayGetedMonthCardReward, Try(OperationCode.GetMonthCardReward));
        Assert.All([Ticket, LongTicket], ticket => Assert.NotEqual(0, Order(ticket).code));

        Pass(TimeSpan.FromDays(31));
        Assert.Equal(ErrorCode.MonthCardTimeout, Try(OperationCode.GetMonthCardReward));
        Assert.Equal(0, Order(Ticket).code);

        // The longer ticket is for the same seat, and brings a little more.
        diamonds = CountOf(Diamonds);
        Do(OperationCode.GetOrderStatus, LongTicket, text: Order(LongTicket).out_trade_no);
        Do(OperationCode.GetMonthCardReward);
        Assert.Equal(diamonds + 6, CountOf(Diamonds));
    }

    private OderRsp Order(int product) => Client.Ask<OderRsp>(
        "createorder", ("chargeid", $"{product}"), ("uid", $"{Profile.UserId}"), ("token", Client.Token));

    private static Array[] Tables()
    {
        var growing = Good(Growing, BuyLimitType.Periodic);
        var expired = Good(Expired, BuyLimitType.None);
        var (withdrawn, loose) = (Good(Withdrawn, BuyLimitType.None), Good(Loose, BuyLimitType.None));
        withdrawn.IfDisplay = loose.IfDisplay = false;
        loose.ShopID = 0;
        growing.PriceType = PriceType.BasePrice;
        growing.BuyLimitNum = 3;
        expired.AndOpenTime = "2029-01-01";
        expired.AndCloseTime = "2030-01-07 11:59";
        return
        [
            (ShopData[])[growing, expired, withdrawn, loose, .. WeeklyGoods.Select(id => Good(id, BuyLimitType.WeeklyExchange))],
            new ShopPriceGrowData[] { new() { PriceGrowID = 101, BuyLower = 2, BuyUpper = 9, PriceGrowPara = 1.5f } },
            new WeeklyMapData[]
            {
                new() { ID = Map, WeeklyShopID = 2, WeeklyRefresh = 60 },
                new() { ID = SlowMap, WeeklyShopID = 3, WeeklyRefresh = 90 },
            },
            new WeeklyShopData[] { Refresh(1, 10), Refresh(2, 30) },
        ];

        static WeeklyShopData Refresh(int time, int price) =>
            new() { ID = time, WeeklyMapId = Map, ReflashNum = time, DiamondNum = price };

        // Ids from 100 on get ShopID 2, the same number as Map's WeeklyShopID. Those below get 1,
        // which Tables then changes to 0 for Loose.
        static ShopData Good(int id, BuyLimitType limit) => new()
        {
            ID = id,
            ShopID = id < FirstWeekly ? 1 : 2,
            ItemID = Lunch,
            Count = 2,
            MoneyType = MoneyType.Gold,
            Price = 100,
            BuyLimitType = limit,
            BuyLimitPara = "1",
            BuyLimitNum = 1,
            IfDisplay = true,
        };
    }
}

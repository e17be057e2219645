/*
 * Plays a guest season from its opening to its last letters and checks orders on chairs, the level
 * of the room, talents, donations to areas, gifts, tasks and the shop. Guest makes a player who
 * stands at Opening; Place and Donate send the two commonest requests for her. Time moves through
 * After, which returns the player to go on with, so a test that leaps must replace its variable
 * and fetch records anew. Rewards not fetched in time are looked for in her mail. Several tests
 * write counts or levels straight into the records to reach a limit without playing up to it.
 */
namespace Tideward.Tests;

/// <summary>The rooms of the guest harbour: its orders, repairs, talents, tasks and shop.</summary>
public sealed class GuestRoomTests : RuleTest
{
    private const int HourOrder = 2, TwoHourOrder = 3;
    private const int OrdersThisWeek = 1103, GiftsThisWeek = 1105, TalentsLearned = 1251;

    /// <summary>
    /// A Wednesday, so seven days later a Monday has passed and the tasks of the week have begun
    /// anew.
    /// </summary>
    private static readonly DateTime Opening = new(2030, 5, 1, 12, 0, 0);

    private static int Token => DataTools.GetSystemId("VestaShopMoney");

    /// <summary>
    /// The order of these ids gives the counts elsewhere their meaning: the first count of Donate
    /// is for Material[0], the fourth for Material[3].
    /// </summary>
    private static int[] Material => DataTools.GetSystemDatas<int>("VestaDonationItem");

    [Fact]
    public void A_month_in_one_leap_leaves_the_same_as_a_look_every_few_hours()
    {
        var close = new DateTime(2030, 5, 29, 0, 0, 1);
        // Two ids keep the guests apart; both begin with the same orders and gifts, so only the
        // number of looks differs.
        var (often, once) = (Begin(Guest(1)), Begin(Guest(2)));
        for (var moment = Opening.AddHours(5); moment < close; moment = moment.AddHours(5))
        {
            // The loop makes 132 looks, the last at midnight, one second before close.
            often = After(often, moment);
            // These two requests only ask for information; the comparison below shows that asking
            // does not change what the letters hold.
            AreaRepairOperations.GetAreaRepairInfo(often);
            TechRoomOperations.GetProtoVestaTechRoomInfo(often);
        }

        var left = Left(After(once, close)).ToList();
        // One letter for the place among the donors and one for what lay about. Without this
        // count, two empty lists would pass as equal.
        Assert.Equal(2, left.Count);
        // Left sorts the letters, so the order in which they were sent does not matter.
        Assert.Equal(left, Left(After(often, close)));

        static Player Begin(Player player)
        {
            Place(player, chair: 1, HourOrder);
            Place(player, chair: 2, TwoHourOrder);
            Donate(player, area: 1, 40, 7);
            return player;
        }

        // What is sent after the player: the places among the donors, and what was still lying about.
        static IEnumerable<string> Left(Player player) => player.All<ProtoMail>()
            .Select(letter => $"{letter.Title} {letter.Attachment}")
            .Where(letter => letter.StartsWith("你忘在椅子上") || letter.StartsWith("修港第")).Order();
    }

    /// <summary>Of each chain only the first step has a record then; the later ones would begin as she takes it.</summary>
    [Fact]
    public void Whoever_has_never_opened_her_achievements_gets_every_step_that_she_has_reached()
    {
        const int first = 1201, third = 1203;
        var player = Guest();
        var steps = GuestErrands.StepsOf(DatasManager.Get<TaskData>(first)!).ToList();
        var stage = DatasManager.Gets<VestaStageData>()[0].StageID;
        // One win short of the third step, so the first two are reached and no more. The stage
        // comes from the guests' own table, since other fights do not count here.
        player.Count(Deed.StageWon, DatasManager.Get<TaskData>(third)!.CompleteValue - 1, stage);
        player = After(player, new DateTime(2030, 5, 29, 0, 0, 1));
        var left = Goods.In(player.All<ProtoMail>().Single(letter => letter.Title.StartsWith("你忘在椅子上"))).ToList();
        // The letter may hold the same goods for other reasons too, so the counts are lower
        // bounds; tokens are left out of the comparison.
        Assert.All(steps.Take(2).SelectMany(step => Goods.In(step.TaskReward)).Where(goods => goods.Id != Token),
            goods => Assert.Contains(left, each => each.Id == goods.Id && each.Count >= goods.Count));
        Assert.DoesNotContain(left, goods => goods.Id == Diamonds);
    }

    [Fact]
    public void An_order_can_be_hurried_no_further_than_to_its_end()
    {
        var player = Guest();
        var plaster = DataTools.GetSystemId("VestaSpeedUpItem");
        player.Stow(new(plaster, 10));
        var (row, money) = (DatasManager.Get<VestaTechData>(HourOrder)!, player.CountOf(Gold));
        Place(player, chair: 1, HourOrder);
        // A taken chair refuses a different order too.
        Refuses(ErrorCode.MCVOrderIsFull, TechRoomOperations.PlaceTechRoomOrder, player, new() { I32_1 = 1, I32_2 = TwoHourOrder });
        Assert.Equal([new(Gold, money - player.CountOf(Gold))], Goods.In(row.CostItem));
        Assert.Equal(1, player.Only<ProtoVestaTechRoom>().OrderCount[HourOrder]);
        // Setting the count to its limit spares placing the order over and over. The refusal on
        // the free second chair shows that the limit belongs to the order and not to the chair.
        player.Only<ProtoVestaTechRoom>().OrderCount[HourOrder] = row.Times;
        Refuses(ErrorCode.TimesLeak, TechRoomOperations.PlaceTechRoomOrder, player, new() { I32_1 = 2, I32_2 = HourOrder });
        player = After(player, Opening.AddMinutes(12.5));
        var order = player.Only<ProtoVestaTechRoom>().ResearchInfo[1];
        // Of 60 minutes 47.5 are left and a plaster takes off 15: three leave 2.5, so a fourth is
        // the last that is of use.
        Assert.Equal(4, TechRoom.MostHurries(TechRoom.GetOrderRemainingTime(order, player.Now.Utc)));

        TechRoomOperations.ReduceCompleteCycle(player, new() { I32_1 = 1, I32_2 = 3 });
        Assert.Equal(TimeSpan.FromMinutes(2.5), TechRoom.GetOrderRemainingTime(order, player.Now.Utc));
        Refuses(ErrorCode.MCVOrderCannotGather, TechRoomOperations.CompleteTechOrder, player, new() { I32_1 = 1 });

        // Five are asked for but one is enough, and the rest stay with her: 10 - 3 - 1 = 6.
        TechRoomOperations.ReduceCompleteCycle(player, new() { I32_1 = 1, I32_2 = 5 });
        Assert.Equal(6, player.CountOf(plaster));
        TechRoomOperations.CompleteTechOrder(player, new() { I32_1 = 1 });
        Assert.Equal((10, 1), (player.CountOf(Material[0]), player.All<ProtoTask>().Require(OrdersThisWeek).Process));
        Refuses(ErrorCode.NotExists, TechRoomOperations.CompleteTechOrder, player, new() { I32_1 = 1 });
    }

    [Fact]
    public void Water_raises_the_room_which_brings_chairs_orders_and_talents()
    {
        const int firstTalent = 4001, secondTalent = 4003, afterTheFirst = 4006;
        var (player, buckets) = (Guest(), TechRoom.Water);
        // At the first level the third chair and the fourth order are both still closed.
        Refuses(ErrorCode.VestaTechRoomLevelLeak, TechRoomOperations.PlaceTechRoomOrder, player, new() { I32_1 = 3, I32_2 = 1 });
        Refuses(ErrorCode.VestaTechRoomLevelLeak, TechRoomOperations.PlaceTechRoomOrder, player, new() { I32_1 = 1, I32_2 = 4 });
        // Asking for the tree is enough to give the first talent its entry; it is not raised
        // anywhere in this test.
        ListOperations.GetTechTreeInfo(player);
        Assert.True(player.Only<ProtoTechTree>().TechDic.ContainsKey(firstTalent));
        Refuses(ErrorCode.VestaTechRoomLevelLeak, HarbourOperations.TechTreeNodeLevelUp, player, new() { I32_1 = secondTalent });

        // 200 finish the first level, 500 the second.
        Assert.Equal(((1, 199), (2, 0)), (TechRoom.Rise(1, 199), TechRoom.Rise(1, 200)));
        player.Stow(new(buckets[1], 18));
        // Each of the 18 is worth 50, together 900: 200 and 500 finish two levels and 200 remain.
        // The zero for the other bucket is accepted.
        TechRoomOperations.AddTechRoomExp(player, new() { Int32_Dic = new() { [buckets[0]] = 0, [buckets[1]] = 18 } });
        var room = player.Only<ProtoVestaTechRoom>();
        Assert.Equal((3, 200, 3), (room.Level, room.Exp, room.ResearchInfo.Count));
        Refuses(ErrorCode.ParamError, TechRoomOperations.AddTechRoomExp, player, new() { Int32_Dic = new() { [Gold] = 1 } });

        player.Stow(new(buckets[0], 5));
        // The talent refused above is open at level 3, and it costs all five of the buckets just
        // stowed.
        HarbourOperations.TechTreeNodeLevelUp(player, new() { I32_1 = secondTalent });
        Assert.Equal((1, 0), (player.Only<ProtoTechTree>().TechDic[secondTalent], player.CountOf(buckets[0])));
        Assert.Equal(1, player.All<ProtoTask>().Require(TalentsLearned).Process);

        // 10,300 are missing to the top, which is 52 times 200.
        player.Stow(new(buckets[2], 60));
        TechRoomOperations.AddTechRoomExp(player, new() { Int32_Dic = new() { [buckets[2]] = 60 } });
        Assert.Equal((TechRoom.HighestLevel, 8), (room.Level, player.CountOf(buckets[2])));

        // By now it has learnt to be a tenth quicker.
        Place(player, chair: 1, HourOrder);
        // CostTime is in minutes; a tenth less than 60 makes 54.
        var whole = TimeSpan.FromMinutes(DatasManager.Get<VestaTechData>(HourOrder)!.CostTime);
        Assert.Equal(0.9 * whole, TechRoom.GetOrderRemainingTime(room.ResearchInfo[1], player.Now.Utc));
        // The room is at its highest level now, so the refusal carries another code than before:
        // the level is no longer what is missing.
        Refuses(ErrorCode.TechTreeNodeUnlock, HarbourOperations.TechTreeNodeLevelUp, player, new() { I32_1 = afterTheFirst });
    }

    /// <summary>They are the same for everybody, and nothing that the player does or misses changes them.</summary>
    [Fact]
    public void The_neighbours_bring_seven_tenths_of_every_area_by_its_last_hour()
    {
        foreach (var area in DatasManager.Gets<VestaAreaRepairData>())
        {
            var (opens, closes) = area.WindowAt(At(Opening).Utc);
            Assert.Equal(0, Donors.Total(area, opens));
            // From hour to hour the total may stand still or grow by up to a tenth of MaxDonation,
            // but it must not fall.
            for (var hour = opens.AddHours(1); hour < closes; hour = hour.AddHours(1))
                Assert.InRange(Donors.Total(area, hour) - Donors.Total(area, hour.AddHours(-1)), 0, area.MaxDonation / 10);
            // Taken one second before closing, while the window is still open. The cast keeps an
            // integer division from turning the share into zero.
            var share = Donors.Total(area, closes.AddSeconds(-1)) / (float)area.MaxDonation;
            Assert.InRange(share, Donors.Share, Donors.Share + 0.02f);
        }
    }

    [Fact]
    public void Sliders_at_half_give_half_of_a_hundred_at_most()
    {
        // Halves are rounded down and 250 counts as 100, so the portions are 20, 3, 0 and 50.
        var (player, owned) = (Guest(), (int[])[40, 7, 0, 250]);
        foreach (var (material, count) in Material.Zip(owned).Where(stack => stack.Second > 0))
            player.Stow(new(material, count));
        AreaRepairOperations.DonateAction(player, new()
        {
            I32_1 = 1,
            Int32_Dic = Material.Zip(owned).ToDictionary(stack => stack.First, stack => TechRoom.Portion(stack.Second, 0.5f)),
        });
        // The materials differ in worth: 20 × 1 + 3 × 2 + 50 × 20 = 1,026.
        Assert.Equal(1026, player.Only<ProtoVestaBase>().AreaDonation[1]);
        Assert.Equal([20, 4, 0, 200], Material.Select(player.CountOf));
    }

    [Fact]
    public void An_area_pays_once_when_everybody_has_done_enough()
    {
        var player = Guest();
        Refuses(ErrorCode.VestaAreaRepairLeak, AreaRepairOperations.RecieveAreaRepairAward, player, new() { I32_1 = 1 });
        // Fifty of the fourth material, at 20 points each, bring 1,000.
        Donate(player, area: 1, 0, 0, 0, 50);
        Moves(player, Goods.In(DatasManager.Get<VestaAreaRepairData>(1)!.Reward), () =>
            AreaRepairOperations.RecieveAreaRepairAward(player, new() { I32_1 = 1 }));
        Refuses(ErrorCode.HaveRecievedAward, AreaRepairOperations.RecieveAreaRepairAward, player, new() { I32_1 = 1 });
        Assert.Equal(1, Milestones.Times(player, Deed.AreaRepaired));

        // She holds the material, so the refusal is about the second area, whose turn has not come
        // at Opening.
        player.Stow(new(Material[0], 1));
        Refuses(
            ErrorCode.VestaAreaRepairLeak, AreaRepairOperations.DonateAction, player,
            new() { I32_1 = 2, Int32_Dic = new() { [Material[0]] = 1 } });
    }

    [Fact]
    public void What_she_leaves_to_the_last_letter_counts_as_if_she_had_fetched_it()
    {
        var player = Guest();
        Donate(player, area: 1, 0, 0, 0, 50);
        // The order is put straight into the chair, without a request, and neither it nor the
        // area's reward is fetched before the month is over.
        TechRoomOperations.RoomOf(player).ResearchInfo[1].OrderID = HourOrder;
        player = After(player, Opening.AddMonths(1));
        Assert.Equal((1, 1), (Milestones.Times(player, Deed.AreaRepaired), Milestones.Times(player, Deed.GuestOrderDone)));
    }

    [Fact]
    public void The_shop_sells_the_better_goods_to_whom_has_given_enough()
    {
        var player = Guest();
        // GoodsOpenPara is text; the goods with "2" open together with the award of donation level
        // 2, which is claimed below.
        var good = DatasManager.Gets<ShopData>().First(row => row.ShopID == 2016 && row.GoodsOpenPara == "2");
        // Tokens come first, so that what stops the purchase is the donation and not the price.
        player.Stow(new(DataTools.GetSystemId("VestaShopMoney"), 100));
        Refuses(ErrorCode.DonateValueLeak, ShopOperations.BuyShopItem, player, new() { I32_1 = good.ID, I32_2 = 1 });
        Refuses(ErrorCode.DonateValueLeak, AreaRepairOperations.RecieveShopAward, player, new() { I32_1 = 2 });

        // Twenty at 20 points each make 400, which opens both the goods and the award.
        Donate(player, area: 1, 0, 0, 0, 20);
        ShopOperations.BuyShopItem(player, new() { I32_1 = good.ID, I32_2 = 1 });
        Moves(player, Goods.In(DatasManager.Get<VestaDonationLevelData>(2)!.Award), () =>
            AreaRepairOperations.RecieveShopAward(player, new() { I32_1 = 2 }));
        Refuses(ErrorCode.HaveRecievedShopAward, AreaRepairOperations.RecieveShopAward, player, new() { I32_1 = 2 });
    }

    [Fact]
    public void A_visitor_takes_no_more_than_she_has_room_for()
    {
        const int yoka = 110;
        var player = Guest();
        player.Stow(new(GuestPilots.Gift, 40));
        // Twelve gifts reach the first stage but not the second, as the claims below show.
        GuestPilotOperations.GiveGiftsToVestaGirl(player, new() { I32_1 = yoka, I32_2 = 12 });
        Refuses(ErrorCode.ParamError, GuestPilotOperations.RecieveVestaLikeabilityAward, player,
            new() { I32_1 = yoka, I32_2 = 2 });
        // A stage of another pilot, to show that a claim checks whose stage it is.
        var elsewhere = DatasManager.Gets<VestaPilotFriendshipData>().First(stage => stage.Pilot != yoka).ID;
        Refuses(ErrorCode.ParamError, GuestPilotOperations.RecieveVestaLikeabilityAward, player,
            new() { I32_1 = yoka, I32_2 = elsewhere });
        Moves(player, Goods.In(DatasManager.Get<VestaPilotFriendshipData>(1)!.Award), () =>
            GuestPilotOperations.RecieveVestaLikeabilityAward(player, new() { I32_1 = yoka, I32_2 = 1 }));
        // With 12 given there is room for 18 of these 28. The other ten stay with her, and the
        // task counts the 30 taken, not the 40 offered.
        GuestPilotOperations.GiveGiftsToVestaGirl(player, new() { I32_1 = yoka, I32_2 = 28 });
        Assert.Equal(30, player.All<ProtoTask>().Require(GiftsThisWeek).Process);
        Assert.Equal((30, 10), (player.All<ProtoVestaGirl>().Find(yoka)!.Likeability, player.CountOf(GuestPilots.Gift)));
        Refuses(ErrorCode.HaveRecievedAward, GuestPilotOperations.RecieveVestaLikeabilityAward, player,
            new() { I32_1 = yoka, I32_2 = 1 });
    }

    [Fact]
    public void A_task_goes_on_from_what_was_done_before_and_those_of_the_day_begin_anew()
    {
        const int today = 1004, first = 1231, second = 1232;
        var player = Guest();
        // 18 × 20 = 360 points, enough for the task of the day and for the first step of the
        // chain.
        Donate(player, area: 1, 0, 0, 0, 18);
        Assert.Equal((1, 1), (Task(today).Status, Task(first).Status));
        Moves(player, Goods.In(DatasManager.Get<TaskData>(first)!.TaskReward), () =>
            GuestTaskOperations.RecieveTaskReaward(player, new() { I32_1 = first, I32_2 = first }));
        // The second step starts from the whole 360 and not from zero, yet needs more, so claiming
        // it is refused.
        Assert.Equal((0, 360), (Task(second).Status, Task(second).Process));
        Refuses(ErrorCode.NotGetDailyReward, GuestTaskOperations.RecieveTaskReaward, player,
            new() { I32_1 = first, I32_2 = second });

        // The reward of the day was not fetched, so it comes by letter. The task of the day is
        // back at zero, while the chain keeps its 360.
        player.At(At(Opening.AddDays(1)), PassingTime.CatchUp);
        Assert.Contains(Goods.In(DatasManager.Get<TaskData>(today)!.TaskReward).Single(), player.All<ProtoMail>().SelectMany(Goods.In));
        Assert.Equal((0, 0, 360), (Task(today).Status, Task(today).Process, Task(second).Process));

        // Only fights with the guests count for theirs, and a week begins on Monday.
        const int stages = 1101;
        player.Count(Deed.StageWon, what: 10101);
        Assert.Equal(0, Task(stages).Process);
        player.Count(Deed.StageWon, what: 26111);
        Assert.Equal(1, Task(stages).Process);
        player = After(player, Opening.AddDays(7));
        Assert.Equal(0, Task(stages).Process);

        // It reads the variable and not a fixed player, so after the leap it looks at the one that
        // After returned.
        ProtoTask Task(int id) => player.All<ProtoTask>().Find(id)!;
    }

    [Fact]
    public void A_challenge_opens_day_by_day_and_can_be_paid_for_once_its_time_is_over()
    {
        const int firstDay = 1301, secondDay = 1311;
        var player = Guest();
        // With diamonds in hand from the start, the first refusal can only be about time.
        player.Stow(Goods.Diamonds(100));
        var price = new RequestOperation { I32_1 = firstDay, I32_2 = firstDay };
        Assert.Null(player.All<ProtoTask>().Find(secondDay));
        Refuses(ErrorCode.DiamondComTimeLimit, GuestTaskOperations.DiamondCompleteTask, player, price);

        player = After(player, Opening.AddDays(2));
        Assert.NotNull(player.All<ProtoTask>().Find(secondDay));
        var diamonds = player.CountOf(Diamonds);
        // Paying completes the task, and its reward takes a second request with the same numbers.
        // Over both, her diamonds fall by 20.
        GuestTaskOperations.DiamondCompleteTask(player, price);
        GuestTaskOperations.RecieveTaskReaward(player, price);
        Assert.Equal(diamonds - 20, player.CountOf(Diamonds));
    }

    /// <summary>She has water left from last year.</summary>
    [Fact]
    public void Whoever_has_learned_everything_by_then_has_done_what_a_later_day_asks_of_her()
    {
        const int seventhDay = 1364, asked = 4;
        var player = Guest();
        var talents = DatasManager.Gets<MCVTechTreeData>().Where(node => node.TechType == MCVTechTreeData.GuestTalent).ToList();
        // Levels are written straight into the tree, three in one talent and later one in another.
        // The task must therefore add up what the tree holds, 3 + 1 = 4, since no learning was
        // counted as a deed.
        player.Only<ProtoTechTree>().TechDic[talents[0].ID] = asked - 1;
        Assert.Equal(GuestErrands.Running, StatusOn(Opening.AddDays(6)));
        player.Only<ProtoTechTree>().TechDic[talents[1].ID] = 1;
        Assert.Equal(GuestErrands.Done, StatusOn(Opening.AddDays(7)));
        Assert.Equal(asked, player.All<ProtoTask>().Find(seventhDay)!.Process);

        // It moves the player on and keeps her there, so the calls have to go forward in time.
        byte StatusOn(DateTime day) => (player = After(player, day)).All<ProtoTask>().Find(seventhDay)!.Status;
    }

    [Fact]
    public void The_tables_give_each_day_four_tasks_and_each_area_its_turn_without_a_gap()
    {
        Assert.All(Enumerable.Range(0, 7), day => Assert.Equal(4, GuestTasks.OfDay(day).Length));
        var season = EventOpening.GetActivityListData(ActivityType.VestaOverall)!;
        var areas = DatasManager.Gets<VestaAreaRepairData>();
        // Shifted by one place, the lists say that the first area opens with the season, each area
        // closes as the next one opens, and the last closes with the season. This needs the rows
        // in order of time.
        Assert.Equal([season.ActivityOpenTime, .. areas.Select(area => area.CloseTime)],
            [.. areas.Select(area => area.OpenTime), season.ActivityCloseTime]);
    }

    private static void Place(Player player, int chair, int order) =>
        TechRoomOperations.PlaceTechRoomOrder(player, new() { I32_1 = chair, I32_2 = order });

    private static void Donate(Player player, int area, params int[] counts)
    {
        // Zip stops at the shorter list, so materials without a count are missing from the
        // request, while a zero is sent but nothing is stowed for it. She gets just what she gives
        // away, so the helper adds no stock of its own.
        var given = Material.Zip(counts).ToDictionary(stack => stack.First, stack => stack.Second);
        foreach (var (material, count) in given.Where(stack => stack.Value > 0))
            player.Stow(new(material, count));
        AreaRepairOperations.DonateAction(player, new() { I32_1 = area, Int32_Dic = given });
    }

    /// <summary>A player who has come far enough to be visited.</summary>
    private Player Guest(long id = 1)
    {
        var player = NewPlayer(id);
        // The stage and the gold are in place before the leap to Opening; the gold pays for the
        // orders that tests place.
        player.All<ProtoStage>().FindOrAdd(new() { Id = 30107 }).CompleteCount = 1;
        player.Stow(new(Gold, 10000));
        return After(player, Opening);
    }
}

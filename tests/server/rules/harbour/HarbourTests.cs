/*
 * Tests the daily life of the harbour base: staff and their energy, supplies and stores, orders,
 * rest, the wishes of pilots, running dry and saving power. Nearly all of it starts with OpenBase,
 * which gives a stocked base with a free crew, then sets the scene with Have and Post and moves on
 * with Later. Later returns the player to go on with, so rooms and pilots are fetched again from
 * it. Several tests look at different hours from one starting point by not keeping that player.
 */
namespace Tideward.Tests;

public partial class HarbourTests : RuleTest
{
    private const int Water = 1022, Food = 1023, Power = 1024, Part = 2001, Snack = 2038;
    /// <summary>
    /// Positions of rooms in the base, not kinds of room. What stands at a position can change when
    /// it is rebuilt or furnished.
    /// </summary>
    private const int Bunks = 6, WaterPlant = 18, Workshop = 20, Radio = 12;
    private const int Sable = 13, Ruby = 14, Wren = 15, Yun = 27;

    /// <summary>
    /// Those beyond the named ones give the base more free hands than the tests post. The last, 27,
    /// is Yun.
    /// </summary>
    private static readonly int[] Crew = [Mio, Sable, Ruby, Wren, 17, 21, 24, 27];

    [Fact]
    public void A_supply_room_works_until_its_staff_is_tired_and_gives_what_the_stores_can_take()
    {
        var player = OpenBase();
        Post(player, WaterPlant, Wren);
        player = Later(player, 1.1);
        var room = player.RequireRoom(WaterPlant);
        Assert.Equal((20, 88), (room.ProduceSourceInfo!.haveProduced[Water], player.All<ProtoGirl>().Find(Wren)!.Energy));

        // Of 490 that the stores hold with this room, 480 are there.
        Have(player, Water, 490);
        RoomOperations.GatherSource(player, new() { I32_1 = WaterPlant });
        // The stores end at 500, so of the 20 in the room only 10 fit on top of the 490, and the
        // other 10 stay behind. With no space left, the next try is refused and does not count as
        // a second collection.
        Assert.Equal((500, 10), (player.CountOf(Water), room.ProduceSourceInfo.haveProduced[Water]));
        Refuses(ErrorCode.SourceStoreLimit, RoomOperations.GatherSource, player, new() { I32_1 = WaterPlant });
        Assert.Equal(1, Milestones.Times(player, Deed.RoomCollected));

        // Twenty hours are far more than one pilot can work: she is down to 0, and the room has
        // stopped by itself.
        player = Later(player, 20);
        Assert.Equal(
            ((int)EBaseCarRoomProduceStatus.eStop, 0),
            (player.RequireRoom(WaterPlant).ProduceStatus, player.All<ProtoGirl>().Find(Wren)!.Energy));
    }

    /// <summary>There are two whom no team needs. At first there are more.</summary>
    [Fact]
    public void Whoever_only_changes_shifts_always_has_somebody_who_can_work()
    {
        var player = OpenBase();
        Post(player, WaterPlant, Ruby);
        Change(Wren);
        // At this point the whole crew is free of teams, and Ruby simply leaves the plant without
        // being given a room.
        Assert.Equal(0, player.All<ProtoGirl>().Find(Ruby)!.RoomPos);
        // Puts all but Wren and Sable into a team. From here on the one who is relieved has to be
        // sent to bed, or nobody would be fit for the next shift.
        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattleGroupId = mecha.GirlId is Wren or Sable ? 0 : 1;
        // Each round relieves the pilot posted in the round before, so in the second and third the
        // new one comes straight out of her bed.
        foreach (var (tired, other) in new[] { (Wren, Sable), (Sable, Wren), (Wren, Sable) })
        {
            Change(other);
            var bed = player.RequireRoom(player.All<ProtoGirl>().Find(tired)!.RoomPos);
            Assert.Equal(EBaseCarRoomClassify.eRoomRest, bed.Row()!.RoomFunction);
        }

        void Change(int other)
        {
            // Fills the stores and empties the plant, so that the stop after twenty hours comes
            // from tiredness and not from a base run dry or a full room. The function replaces the
            // player of the test, so the loop reads the new state.
            foreach (var supply in new[] { Water, Food, Power })
                Have(player, supply, 300);
            player.RequireRoom(WaterPlant).ProduceSourceInfo!.haveProduced.Clear();
            player = Later(player, 20);
            Assert.Equal((int)EBaseCarRoomProduceStatus.eStop, player.RequireRoom(WaterPlant).ProduceStatus);
            Post(player, WaterPlant, other);
            Assert.Equal((int)EBaseCarRoomProduceStatus.eWork, player.RequireRoom(WaterPlant).ProduceStatus);
        }
    }

    /// <summary>
    /// The two swap places: Ruby leaves the bunks for the plant, and Wren takes the bunks without
    /// being sent there.
    /// </summary>
    [Fact]
    public void Who_is_relieved_by_somebody_out_of_a_bed_gets_the_bed()
    {
        var player = OpenBase();
        Post(player, Bunks, Ruby);
        Post(player, WaterPlant, Wren);
        player = Later(player, 20);
        Post(player, WaterPlant, Ruby);
        Assert.Equal(Bunks, player.All<ProtoGirl>().Find(Wren)!.RoomPos);
    }

    /// <summary>Yun has the nature that the room asks for.</summary>
    [Theory]
    [InlineData(20, 60, Wren)]
    [InlineData(26, 46, Wren, Sable)]
    [InlineData(22, 60, Yun)]
    [InlineData(28, 46, Wren, Yun)]
    public void A_second_pilot_and_the_right_nature_do_more(int water, int minutes, params int[] crew)
    {
        const int hour = 105;
        var player = OpenBase();
        // Level 2 in both rooms, so that a crew of two finds a place and the radio can be measured
        // on the same terms.
        player.RequireRoom(WaterPlant).RoomLevel = player.RequireRoom(Radio).RoomLevel = 2;
        Post(player, WaterPlant, crew);
        Assert.Equal(water, Later(player, 0.6).RequireRoom(WaterPlant).ProduceSourceInfo!.haveProduced[Water]);

        // Goes back to the start, since the look above was an hour's fraction later. The staff of
        // the plant is set against the row of the radio, so one posting serves both measurements.
        player = Visit(Start);
        var row = DatasManager.Get<MCVOrderData>(hour)!;
        var staff = player.StaffOf(player.RequireRoom(WaterPlant));
        var time = BaseRules.OrderTime(row, player.RequireRoom(Radio).Row()!, staff);
        Assert.Equal(minutes, time / 60_000);
    }

    /// <summary>What a pilot with that much energy has after an hour, alone or beside another one.</summary>
    [Theory]
    [InlineData(1002, 60, 1, 90)]
    [InlineData(1002, 60, 2, 96)]
    [InlineData(1003, 60, 1, 100)]
    [InlineData(1003, 60, 2, 90)]
    [InlineData(1014, 60, 1, 90)]
    [InlineData(1014, 20, 1, 65)]
    public void Each_room_for_rest_has_its_own_way(int room, int energy, int sleepers, int after)
    {
        // From 60, room 1002 gives 30 to one sleeper and 36 to each of two, while 1003 fills up
        // one alone but gives two only 30. Room 1014 helps the tired more: 30 from 60, but 45 from
        // 20.
        var player = OpenBase();
        RoomWork.Furnish(player, player.RequireRoom(Bunks), room);
        player.All<ProtoGirl>().Find(Mio)!.Energy = energy;
        Post(player, Bunks, [.. new[] { Mio, Ruby }.Take(sleepers)]);
        Assert.Equal(after, Later(player, 1).All<ProtoGirl>().Find(Mio)!.Energy);
    }

    [Fact]
    public void The_galley_feeds_the_crew_the_baths_open_it_up_and_the_dayroom_makes_it_talk()
    {
        const int galley = 5, baths = 1013, dayroom = 1015;
        var player = OpenBase();
        Post(player, galley, Ruby);
        Post(player, WaterPlant, Wren);
        // Read before any time has passed, so this is what Wren has right after she is posted.
        Assert.Equal(97, player.All<ProtoGirl>().Find(Wren)!.Energy);

        // Both are set to 88, so that neither starts the hour fully rested.
        player.All<ProtoGirl>().Find(Mio)!.Energy = player.All<ProtoGirl>().Find(Sable)!.Energy = 88;
        RoomWork.Furnish(player, player.RequireRoom(Bunks), baths);
        RoomWork.Furnish(player, player.RequireRoom(Workshop), dayroom);
        Post(player, Bunks, Mio);
        Post(player, Workshop, Sable);
        player = Later(player, 1);
        Assert.Equal(3, player.All<ProtoGirl>().Find(Mio)!.NatureDic[5].AttrExp);
        // Twelve is also the amount of energy that is enough for a pilot to want something, as the
        // test of the bubbles shows.
        Assert.Equal(12, Bubbles.Of(player, player.All<ProtoGirl>().Find(Sable)!).TodayEnergyCost);
    }

    /// <summary>
    /// A story is noted as heard when its order is gathered, not when it is made. HeardStories
    /// therefore holds them in order of hearing, the one heard longest ago first.
    /// </summary>
    [Fact]
    public void The_radio_tells_each_story_once_before_it_repeats_one()
    {
        const int gossip = 401;
        var player = OpenBase();
        Have(player, 2011, 9);
        Post(player, Radio, Sable);
        OrderOperations.PlaceMultiOrder(player, new() { I32_1 = Radio, Int32_Array = [gossip, gossip] });
        OrderOperations.PlaceOrder(player, new() { I32_1 = Radio, I32_2 = 402 });
        player = Later(player, 1);
        Assert.Equal([1, 2, 3], player.RequireRoom(Radio).ProduceOrderInfo!.OrderList.Select(order => order.StoryId));

        OrderOperations.GatherOrder(player, new() { I32_1 = Radio, I32_2 = 402 });
        // Two orders have the same id here, so the third number picks the one with story 2. Story
        // 1 remains for the last call.
        OrderOperations.GatherOrder(player, new() { I32_1 = Radio, I32_2 = gossip, I32_3 = 2 });
        Assert.Equal([3, 2], player.Base()!.HeardStories);
        OrderOperations.GatherAllOrder(player, new() { I32_1 = Radio });
        Assert.Equal([3, 2, 1], player.Base()!.HeardStories);

        // From then on those come in turn that she has heard longest ago, also on one evening.
        foreach (var order in (int[][])[[3, 1, 2], [3, 2, 1]])
        {
            OrderOperations.PlaceOrder(player, new() { I32_1 = Radio, I32_2 = gossip });
            player = Later(player, 1);
            OrderOperations.GatherAllOrder(player, new() { I32_1 = Radio });
            Assert.Equal(order, player.Base()!.HeardStories);
        }
    }

    [Fact]
    public void A_tired_pilot_sleeps_herself_fresh()
    {
        var player = OpenBase();
        player.All<ProtoGirl>().Find(Wren)!.Energy = 30;
        RoomOperations.SwitchGirlRoom(player, new() { I32_1 = Bunks, I32_2 = Wren });
        // Sleep comes in steps: 5 energy for each full ten minutes. From 30, thirteen steps make
        // 95, and only minute 140 completes the fourteenth and makes 100.
        Assert.Equal(95, At(139).Energy);
        Assert.Equal(100, At(140).Energy);
        Refuses(ErrorCode.SwitchGirlOnly2RestRoom, RoomOperations.SwitchGirlRoom, player,
            new() { I32_1 = Workshop, I32_2 = Wren });

        // Does not keep the later player, so both looks start from the moment she went to bed.
        ProtoGirl At(int minutes) => Later(player, minutes / 60.0).All<ProtoGirl>().Find(Wren)!;
    }

    /// <summary>
    /// Follows one list of orders from placing to gathering. In the statuses 0 is waiting, 1 is
    /// being made and 2 is ready.
    /// </summary>
    [Fact]
    public void Orders_are_made_one_after_the_other_and_changing_them_costs_only_what_is_new()
    {
        const int plank = 101, parts = 104;
        var player = OpenBase();
        Have(player, Power, 100);
        Have(player, Water, 100);
        Post(player, Workshop, Sable);
        OrderOperations.ResetAllOrder(player, Ask(parts, parts));
        // Two orders of parts at 6 power each are paid when they are placed.
        Assert.Equal(88, player.CountOf(Power));

        player = Later(player, 0.25);
        OrderOperations.ResetAllOrder(player, Ask(parts, plank, plank));
        // The part in work stays and costs nothing again. The waiting one gives back its 6 power,
        // from 88 to 94, and two planks take 2 water each, from 100 to 96.
        Assert.Equal((94, 96), (player.CountOf(Power), player.CountOf(Water)));
        Assert.Equal([1, 0, 0], Statuses());
        Refuses(ErrorCode.MCVOrderIsFull, OrderOperations.PlaceOrder, player, new() { I32_1 = Workshop, I32_2 = plank });

        // 15 minutes of the first are left, and a snack takes off ten.
        Have(player, Snack, 9);
        // Five are offered, but two are enough for 15 minutes at ten each. The rest stays in the
        // stores, so 9 become 7.
        OrderOperations.UseOverloadChips(player, new() { I32_1 = Workshop, I32_2 = parts, I32_3 = 5 });
        Assert.Equal((7, 2), (player.CountOf(Snack), Statuses()[0]));

        // Twelve minutes are enough for the first plank but not for both, so the second is still
        // being made and stays in the list when the others are gathered.
        player = Later(player, 0.2);
        Assert.Equal([2, 2, 1], Statuses());
        var had = player.CountOf(Part);
        OrderOperations.GatherAllOrder(player, new() { I32_1 = Workshop });
        Assert.InRange(player.CountOf(Part), had + 4, had + 5);
        Assert.Equal([1], Statuses());
        Refuses(ErrorCode.MCVOrderCannotGather, OrderOperations.GatherAllOrder, player, new() { I32_1 = Workshop });
        Assert.Equal(1, Milestones.Times(player, Deed.RoomCollected));
        Refuses(ErrorCode.MCVOrderIsNotBelong2Group, OrderOperations.ResetAllOrder, player, Ask(401));

        int[] Statuses() => [.. player.RequireRoom(Workshop).ProduceOrderInfo!.OrderList.Select(order => order.OrderStatus)];

        static RequestOperation Ask(params int[] orders) => new() { I32_1 = Workshop, Int32_Array = orders };
    }

    /// <summary>
    /// An order already in the list may be repeated even when the room no longer offers it. One
    /// that is neither offered nor in the list is refused.
    /// </summary>
    [Fact]
    public void More_can_be_had_of_what_the_drawing_office_makes_even_if_it_has_newer_ideas()
    {
        const int office = 11;
        var player = OpenBase();
        // The first base has no drawing office, so it rises until there is one.
        while (player.All<ProtoMCVRoom>().Find(office) is null)
            Harbour.Rise(player);
        var room = player.RequireRoom(office);
        room.RoomLevel = 2;
        var ideas = Orders.Require(room).OrderConfIds;
        var (making, other) = (ideas.Values.First()[0], ideas.Values.First()[1]);
        foreach (var cost in new[] { making, other }.SelectMany(id => Goods.In(DatasManager.Get<MCVOrderData>(id)!.ItemCost)))
            Have(player, cost.Id, 1000);
        OrderOperations.ResetAllOrder(player, new() { I32_1 = office, Int32_Array = [making] });

        // This is the room's own list, so taking both out changes what it offers. Only the one
        // that is being made can still be ordered.
        ideas.Values.First().RemoveAll(id => id == making || id == other);
        OrderOperations.ResetAllOrder(player, new() { I32_1 = office, Int32_Array = [making, making] });
        Assert.Equal(2, Orders.Require(room).OrderList.Count);
        Refuses(ErrorCode.MCVOrderIsNotBelong2Group, OrderOperations.ResetAllOrder, player,
            new() { I32_1 = office, Int32_Array = [making, other] });
    }

    /// <summary>
    /// The base takes its upkeep by the hour, and stands still when it cannot pay. The way back
    /// must not need anything that only a running base can make.
    /// </summary>
    [Fact]
    public void A_base_that_has_run_dry_can_always_be_started_again()
    {
        var player = OpenBase();
        foreach (var supply in new[] { Water, Food, Power })
            Have(player, supply, 20);
        Post(player, WaterPlant, Wren);
        Post(player, Radio, Sable);
        // Without energy Wren cannot work, so the water found further down does not depend on her.
        player.All<ProtoGirl>().Find(Wren)!.Energy = 0;

        player = Later(player, 1.5);
        // One full hour has passed and taken 11 of the 20. The next hour would need 11 again, and
        // 9 are left, so the base stops with them untouched.
        Assert.Equal(9, player.CountOf(Water));
        player = Later(player, 6);
        Assert.True(player.Base()!.LeakSourceInfo!.IsLeakSourceStatus);
        Assert.Equal((9, 9), (player.CountOf(Water), player.CountOf(Food)));
        // Takes only the player, so the lambda drops the request that Refuses hands over.
        Refuses(ErrorCode.ItemNumNotEnough, (each, _) => HarbourOperations.RecoverLeakSourceStatus(each), player, new());

        // It makes what an hour takes, and no more before it runs again.
        var plant = player.RequireRoom(WaterPlant);
        Assert.Equal(
            (10, (int)EBaseCarRoomProduceStatus.eStop), (plant.ProduceSourceInfo!.haveProduced[Water], plant.ProduceStatus));

        // The 10 from the plant and the 9 left over cover the 11 water of an hour. Food and power
        // come from outside here.
        RoomOperations.GatherSource(player, new() { I32_1 = WaterPlant });
        Have(player, Food, 50);
        Have(player, Power, 50);
        HarbourOperations.RecoverLeakSourceStatus(player);
        player = Later(player, 1);
        // 50 less one hour of 11 gives 39, so starting again does not charge the hour twice.
        Assert.Equal((39, false), (player.CountOf(Food), player.Base()!.LeakSourceInfo!.IsLeakSourceStatus));
    }

    /// <summary>
    /// Goes through the whole life of a wish: it appears after enough work, is opened, rolled anew,
    /// chosen, waited for and rewarded, and at each stage the step that comes too early or too
    /// often is refused.
    /// </summary>
    [Fact]
    public void A_pilot_who_has_worked_enough_wants_something_and_grows_by_it()
    {
        var player = OpenBase();
        var pilot = player.All<ProtoGirl>().Find(Wren)!;
        var request = new RequestOperation { I32_1 = Wren };
        BubbleOperations.Try2AppearBubble(player, request);
        Refuses(ErrorCode.BubbleStatusCannotRandom, BubbleOperations.ClickRandomBubble, player, request);

        Bubbles.CountEnergy(player, pilot, 12);
        BubbleOperations.Try2AppearBubble(player, request);
        BubbleOperations.ClickRandomBubble(player, request);
        var bubble = player.All<ProtoGirlBubble>().Find(Wren)!;
        // Four wishes are rolled, but only the first slot is open, so choosing the second is
        // refused until the nature below has grown.
        Assert.Equal((4, 1), (bubble.RandomBubbleDic.Count, bubble.UnlockSlots.Single()));
        Refuses(ErrorCode.SlotDonotHaveBubble, BubbleOperations.SelectBubble, player, new() { I32_1 = Wren, I32_2 = 2 });

        pilot.NatureDic[1].AttrLvl = 2;
        Have(player, 2037, 1);
        var before = bubble.RandomBubbleDic[1];
        BubbleOperations.RefreshBubble(player, request);
        Refuses(ErrorCode.BubbleRefreshNumLimit, BubbleOperations.RefreshBubble, player, request);
        Assert.NotEqual(before, bubble.RandomBubbleDic[1]);

        BubbleOperations.SelectBubble(player, new() { I32_1 = Wren, I32_2 = 2 });
        Refuses(ErrorCode.RecievedTimeIsNotOK, BubbleOperations.RecieveBubbleAward, player, request);
        // Read before time moves on, while the bubble still belongs to the current player. A row
        // of the growth holds the nature first and then the experience it gains.
        var growth = DatasManager.Get<MCVGirlBubbleData>(bubble.RandomBubbleDic[2])!.NatureAdd;
        player = Later(player, 0.2);
        BubbleOperations.RecieveBubbleAward(player, request);
        Assert.Equal(growth[0, 1], player.All<ProtoGirl>().Find(Wren)!.NatureDic[growth[0, 0]].AttrExp);
        Refuses(ErrorCode.BubbleHaveRecievedAward, BubbleOperations.RecieveBubbleAward, player, request);
        Assert.Equal(1, Milestones.Times(player, Deed.MomentShared));
    }

    /// <summary>
    /// Three pilots take turns, four rolls each. Add returns false for a wish already said, so a
    /// repetition by any of them fails the test.
    /// </summary>
    [Fact]
    public void No_two_pilots_say_the_same_on_one_evening()
    {
        var player = OpenBase();
        var pilots = player.All<ProtoGirl>().Take(3).ToList();
        HashSet<int> said = [];
        for (var time = 0; time < 12; time++)
        {
            var pilot = pilots[time % pilots.Count];
            Bubbles.Roll(player, pilot);
            Assert.True(said.Add(Bubbles.Of(player, pilot).RandomBubbleDic[1]));
        }

        // When they have said all, somebody still says something.
        for (var time = 0; time < 60; time++)
            Bubbles.Roll(player, pilots[0]);
        Assert.Empty(Later(player, 24).Ledger.MomentsToday);
    }

    /// <summary>
    /// The work of the pilot is counted when the time is caught up, so no call asks for the bubble
    /// here. Both looks start from the moment of posting: 0.3 hours are too little, 1.1 are enough.
    /// </summary>
    [Fact]
    public void Who_has_worked_enough_wants_something_also_while_nobody_looks()
    {
        var player = OpenBase();
        Post(player, WaterPlant, Wren);
        Assert.Equal(BubbleProcessStatus.Normal, StatusAfter(0.3));
        Assert.Equal(BubbleProcessStatus.Bubble, StatusAfter(1.1));

        BubbleProcessStatus StatusAfter(double hours) => Later(player, hours).All<ProtoGirlBubble>().Find(Wren)!.Status;
    }

    [Fact]
    public void A_tank_that_stood_still_has_not_worked_meanwhile()
    {
        var player = OpenBase();
        Post(player, WaterPlant, Wren);
        player = Later(player, 0.1);
        // The number is the hours to save. The next visit is exactly at their end.
        HarbourOperations.EnterLowCostStatus(player, new() { I32_1 = 2 });
        player = Later(player, 2);
        // The plant has worked for 0.1 and 0.05 hours in all, which is too short for any water. If
        // the two hours between counted, there would be some.
        Assert.Equal(0, WaterAfter(0.05));
        Assert.NotEqual(0, WaterAfter(1));

        int WaterAfter(double hours) => Later(player, hours).RequireRoom(WaterPlant).ProduceSourceInfo!.haveProduced.Values.Sum();
    }

    [Fact]
    public void Saving_power_stops_the_work_and_pays_for_whole_hours()
    {
        var player = OpenBase();
        Post(player, WaterPlant, Wren);
        HarbourOperations.EnterLowCostStatus(player, new() { I32_1 = 3 });
        Refuses(ErrorCode.MCVCannotEnterLowCostStatus, HarbourOperations.EnterLowCostStatus, player, new() { I32_1 = 1 });
        player = Later(player, 1.5);
        Assert.Empty(player.RequireRoom(WaterPlant).ProduceSourceInfo!.haveProduced);
        HarbourOperations.LeaveLowCostStatus(player);
        // An hour begun counts as a whole one, so 1.5 hours use up 2. Those are held against the
        // limit: 7 more are refused, while 2 more are accepted below.
        Assert.Equal((2, 2), (player.CountOf(Snack), player.Base()!.LowCostInfo!.HaveUsedHours));
        Refuses(ErrorCode.MCVLowCostHourLeak, HarbourOperations.EnterLowCostStatus, player, new() { I32_1 = 7 });

        // When nobody turns the lights on, a letter tells that they are, and brings what there is.
        var (power, water) = (player.CountOf(Power), player.CountOf(Water));
        HarbourOperations.EnterLowCostStatus(player, new() { I32_1 = 2 });
        player = Later(player, 2);
        // Upkeep goes on while the base saves: 4 power and 11 water for each of the two hours.
        Assert.Equal((2 * 4, 2 * 11), (power - player.CountOf(Power), water - player.CountOf(Water)));
        // The count of snacks has not moved, because those of this round wait in the letter.
        Assert.Equal((2, false), (player.CountOf(Snack), BaseIsSaving()));
        var letter = Assert.Single(Letters());
        Assert.Equal($"{Snack},4", letter.Attachment);

        // But not that all are back at work, when nobody can be.
        Have(player, Water, 0);
        HarbourOperations.EnterLowCostStatus(player, new() { I32_1 = 2 });
        player = Later(player, 2);
        // The first letter is still in the box, so it is left out by its id, and Single makes sure
        // that just one new letter has come.
        Assert.Contains("復工", Letters().Single(other => other.Id != letter.Id).Content);

        IEnumerable<ProtoMail> Letters() => player.All<ProtoMail>().Where(letter => letter.MailTemplateParam1 == "茶渡");

        bool BaseIsSaving() => player.Base()!.LowCostInfo!.IsLowCostStatus;
    }

    /// <summary>
    /// Gives a base on which the numbers in the tests can be relied on. The pilots are taken out of
    /// all teams so that they can be posted, their skills are cleared so that none changes a yield
    /// or a time, and 300 of each supply last for the twenty hours some tests let pass.
    /// </summary>
    private Player OpenBase()
    {
        var player = NewPlayer();
        foreach (var pilot in Crew)
            player.Enlist(pilot);
        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattleGroupId = 0;
        foreach (var pilot in player.All<ProtoGirl>())
            pilot.UsedSkillIDs.Clear();
        foreach (var supply in new[] { Water, Food, Power })
            Have(player, supply, 300);
        Harbour.Open(player);
        return player;
    }

    /// <summary>
    /// Sets the count and does not add to it, so a test can also take things away, down to 0.
    /// </summary>
    private static void Have(Player player, int item, int count) =>
        player.All<ProtoItem>().FindOrAdd(new() { Id = item }).Num = count;

    /// <summary>
    /// The pilots given are the whole new staff of the room. Whoever was there and is not among
    /// them has to leave.
    /// </summary>
    private static void Post(Player player, int room, params int[] pilots) =>
        RoomOperations.DispatchGirl(player, new() { I32_1 = room, Int32_Array = pilots });

    /// <summary>
    /// Callers go on with the player returned here. The one passed in still shows the state before.
    /// </summary>
    private Player Later(Player player, double hours) => After(player, TimeSpan.FromHours(hours));
}

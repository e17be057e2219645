/*
 * Plays a dice board by its operations and checks the player's board record, goods, tasks and
 * letters. Enter wins a stage, saves, visits on 20 December 2030 and stocks dice. Throw stores a
 * pending move, the first Agree walks it, and a further Agree settles the event of the cell, until
 * EventId is 0 and a new throw is allowed. Board returns the live record, so a test can set up a
 * rare state by writing to it. When time passes, the player is saved and visited again, and the
 * test goes on with the object that comes back.
 */
namespace Tideward.Tests;

/// <summary>The solstice board, which stands from the 10th of December to the 2nd of January.</summary>
public class SoupTests : RuleTest
{
    /// <summary>
    /// Given is above the ceiling of about 200 throws in the walk through the bowls, so plain dice
    /// last there even at one a throw.
    /// </summary>
    private const int EntryStage = 30107, Die = 4131, ChoiceDie = 4132, Dumpling = 4012, Given = 300;

    [Fact]
    public void A_throw_is_seen_then_walked_then_felt()
    {
        var player = Enter();
        var (dice, choices) = (player.CountOf(Die), player.CountOf(ChoiceDie));
        Throw(player, chosen: 1);
        Assert.Equal((dice, choices - 1), (player.CountOf(Die), player.CountOf(ChoiceDie)));
        // The throw has only stored its target: Pos is still 0, NextPos is 1, and EventId holds
        // the marker of a move not yet walked.
        Assert.Equal((0, 1, SoupBoard.MoveIsPending), (Board(player).Pos, Board(player).NextPos, Board(player).EventId));
        // A plain throw is refused as well while a move is pending, so NextPos cannot be
        // overwritten before it is walked.
        Refuses(ErrorCode.OverTheLimit, SoupOperations.PlayDice, player, new());

        Agree(player);
        // The first answer walks the move, adds its one step to TotalCellNum and replaces the
        // marker with the event of the cell, 1001.
        Assert.Equal((1, 1001, 1), (Board(player).Pos, Board(player).EventId, Board(player).TotalCellNum));
        var dumplings = player.CountOf(Dumpling);
        // The second answer settles the event: five dumplings are paid and EventId returns to 0,
        // which frees the next throw.
        Agree(player);
        Assert.Equal((0, dumplings + 5), (Board(player).EventId, player.CountOf(Dumpling)));
    }

    /// <summary>However the dice fall, the player never leaves the way, and no cell holds her for ever.</summary>
    [Fact]
    public void Every_bowl_is_walked_to_its_end_and_the_next_one_follows()
    {
        var player = Enter();
        var bowls = new List<int>();
        for (var throws = 0; Board(player).TotalStage < 4; throws++)
        {
            // The ceilings here and on the answers turn a board that never ends into a failed test
            // instead of an endless loop.
            Assert.InRange(throws, 0, 200);
            var (bowl, before) = (Board(player).Stage, Board(player).TotalStage);
            Throw(player, chosen: 0);
            // One throw can need several answers, the walk first and then what the cell brings, so
            // the loop asks the board and not a fixed count.
            for (var answers = 0; Board(player).EventId != 0; answers++)
            {
                Assert.InRange(answers, 0, 20);
                Agree(player, taps: 33);
                Assert.InRange(Board(player).Pos, 0, 19);
            }

            // Stage may already name the next bowl here, which is why the bowl was noted before
            // the throw.
            if (Board(player).TotalStage > before)
            {
                Assert.Equal((0, before + 1), (Board(player).Pos, Board(player).TotalStage));
                bowls.Add(bowl);
            }
        }

        // After bowl 3 Stage goes back to 1, while TotalStage counts on to 4 and ends the loop.
        Assert.Equal([1, 2, 3, 1], bowls);
    }

    [Fact]
    public void The_end_of_a_bowl_pays_its_prize()
    {
        var player = Enter();
        var bowl = DatasManager.Get<ChristmasMapData>(Board(player).Stage)!;
        var prize = Goods.In(bowl.ItemIndex).First();
        var before = player.CountOf(prize.Id);
        // Places count from 0, so the last one is CellCount - 1 and a one from here reaches it:
        // with 20 cells, 18 becomes 19.
        Board(player).Pos = bowl.CellCount - 2;
        Throw(player, chosen: 1);
        // One answer is enough, because the prize is paid by the walk itself and not by a later
        // event.
        Agree(player);
        Assert.Equal(before + prize.Count, player.CountOf(prize.Id));
    }

    [Fact]
    public void What_a_cell_does_to_later_throws_holds_once()
    {
        var player = Enter();
        Board(player).StaedNum = 1;
        var choices = player.CountOf(ChoiceDie);
        // A chosen die is refused while a turn has to be sat out, so she cannot waste one on it.
        Refuses(ErrorCode.OverTheLimit, SoupOperations.PlayDice, player, new() { I32_1 = 3 });
        Throw(player, chosen: 0);
        Assert.Equal(choices, player.CountOf(ChoiceDie));
        // The plain throw uses up the turn without storing a move: Pos and EventId stay 0 and
        // there is nothing to agree to.
        Assert.Equal((0, 0, SoupBoard.SitsOut), (Board(player).Pos, Board(player).EventId, Board(player).StayStatus));

        (Board(player).SlowNum, Board(player).Doubled) = (1, 1);
        Throw(player, chosen: 5);
        // With both marks set, a five from place 0 leads to 6, neither the plain 5 nor a doubled
        // 10. The throw also clears StayStatus.
        Assert.Equal((6, 0), (Board(player).NextPos, Board(player).StayStatus));
        Agree(player);
        // The event of cell 6 is dropped by hand, since the next throw would be refused while it
        // is open.
        Board(player).EventId = 0;

        Board(player).Dreamed = 1;
        Throw(player, chosen: 4);
        // Dreamed turns the throw round: a four from place 6 leads to 6 - 4 = 2. The mark is used
        // up by the throw, before the move is walked.
        Assert.Equal((2, 0), (Board(player).NextPos, Board(player).Dreamed));

        Board(player).LuckCount = 1;
        // The tuple is evaluated from left to right, so the first gift uses up the luck and pays
        // 10, and the second pays the usual 5.
        Assert.Equal((10, 5), (RoadsideGift(), RoadsideGift()));

        int RoadsideGift()
        {
            var dumplings = player.CountOf(Dumpling);
            // Writing the event directly stands her at the roadside gift without a throw, so one
            // answer settles it.
            Board(player).EventId = 1001;
            Agree(player);
            return player.CountOf(Dumpling) - dumplings;
        }
    }

    [Fact]
    public void Each_step_gift_is_given_once_when_it_is_reached()
    {
        var player = Enter();
        // 25 steps lie between two gifts: those at 10 and 20 are reached, the one at 30 is not.
        Board(player).TotalCellNum = 25;
        // A request for 0 passes without a refusal and takes nothing, since the gift at 10 can
        // still be fetched on the next line.
        SoupOperations.GetCellPrize(player, new() { I32_1 = 0 });
        Moves(player, Goods.In(NextGift().Gift.ItemIndex), () => SoupOperations.GetCellPrize(player, new() { I32_1 = 10 }));
        // The two answers differ: the next gift is the first one not fetched, at 20, while the
        // goal is the first one beyond her 25 steps, at 30.
        Assert.Equal((20, true, 30), (NextGift().Steps, NextGift().IsReached, SoupBoard.GoalOf(Board(player))));
        SoupOperations.GetCellPrize(player, new() { I32_1 = 20 });
        Assert.Equal((30, false), (NextGift().Steps, NextGift().IsReached));
        // A gift already fetched and a gift not yet reached are refused with different codes.
        Refuses(ErrorCode.HaveRecievedAward, SoupOperations.GetCellPrize, player, new() { I32_1 = 10 });
        Refuses(ErrorCode.ParamError, SoupOperations.GetCellPrize, player, new() { I32_1 = 30 });

        // The goal must lie strictly beyond her steps, so standing on exactly 30 moves it past 30.
        Board(player).TotalCellNum = 30;
        Assert.InRange(SoupBoard.GoalOf(Board(player)), 31, int.MaxValue);

        var gifts = SoupBoard.StepAwards(Board(player));
        // Each row of the table appears once. The ids are sorted for this comparison because the
        // list itself runs by steps, as the next check shows.
        Assert.Equal(DatasManager.Gets<ChristmasAwardByDiceCountData>().Select(row => row.ID), gifts.Select(gift => gift.Gift.ID).Order());
        Assert.Equal(gifts.Select(gift => gift.Steps).Order(), gifts.Select(gift => gift.Steps));
        // Fetched gifts are remembered by their step count, not by their id. With the whole list
        // marked there is no next gift, and the answer is null.
        Board(player).TotalCellPrizes = [.. gifts.Select(gift => gift.Steps)];
        Assert.Null(SoupBoard.NextGift(Board(player)));

        (int Steps, ChristmasAwardByDiceCountData Gift, bool IsReached) NextGift() => SoupBoard.NextGift(Board(player))!.Value;
    }

    [Fact]
    public void A_finished_task_gives_its_die_even_when_she_forgets_to_fetch_it()
    {
        var player = Enter();
        Assert.Equal(Given + 2, player.CountOf(Die));
        var tasks = player.All<ProtoChristmasMission>();
        Assert.Equal(3, tasks.Count);
        // Known tasks replace the drawn ones, so that a single built piece has a fixed effect: it
        // finishes 11 and leaves 12 open.
        tasks.RemoveAll(_ => true);
        tasks.Add(new() { Id = 11 });
        tasks.Add(new() { Id = 12 });
        player.Count(Deed.PieceBuilt);
        Assert.Equal([RewardGetState.Completed, RewardGetState.Uncompleted], tasks.Select(task => task.RewardState));

        // Task 12 is finished by hand and fetched, while 11 stays finished and unfetched for the
        // change of day to deal with.
        tasks.Require(12).RewardState = RewardGetState.Completed;
        var claim = new RequestOperation { Int32_Array = [12] };
        Moves(player, Goods.In(DatasManager.Get<ChristmasTaskData>(12)!.Award), () =>
            SoupOperations.GetChristmasMissionReward(player, claim));
        Refuses(ErrorCode.OverTheLimit, SoupOperations.GetChristmasMissionReward, player, claim);
        var dice = player.CountOf(Die);
        player.Save();
        player = Visit(At(new(2030, 12, 21, 9, 0, 0)));
        PassingTime.CatchUp(player);
        // The forgotten die does not go into her stock, so the count stays as it was. It comes in
        // a letter, and three fresh tasks replace the old ones.
        Assert.Equal((dice, 3), (player.CountOf(Die), player.All<ProtoChristmasMission>().Count));
        Assert.Contains(new Goods(Die, 1), player.All<ProtoMail>().SelectMany(Goods.In));
        Assert.DoesNotContain(player.All<ProtoChristmasMission>(), task => task.RewardState != RewardGetState.Uncompleted);
    }

    [Fact]
    public void Other_tasks_can_be_asked_for_and_the_count_begins_anew_each_day()
    {
        var player = Enter();
        player.Stow(new(1003, 1000));
        for (var asked = 0; asked < 4; asked++)
        {
            Assert.Equal(asked, Board(player).ReFreshCount);
            // The ids are copied into a list first, because the refresh changes the tasks they are
            // read from.
            var known = player.All<ProtoChristmasMission>().Select(task => task.Id).ToList();
            // The price depends on how many refreshes came before this one, so the first is priced
            // with 0.
            Moves(player, [new(Diamonds, -SoupBoard.RefreshCost(asked))], () => SoupOperations.RefreshChristmasMission(player));
            Assert.Empty(known.Intersect(player.All<ProtoChristmasMission>().Select(task => task.Id)));
        }

        Assert.Equal(0, Board(After(player, TimeSpan.FromDays(1))).ReFreshCount);
    }

    [Fact]
    public void Nobody_is_asked_for_more_lessons_or_strengthening_than_are_left()
    {
        const int lesson = 9, build = 11, threeSteps = 14;
        var player = After(Veteran(), new DateTime(2030, 12, 20));
        var rows = DatasManager.Gets<ChristmasTaskData>().ToList();
        // A veteran with room left in lessons and strengthening can draw any row of the table.
        Assert.Equal(rows.Select(row => row.ID), Drawn());

        foreach (var piece in player.All<ProtoWidget>())
            piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)!.IntensifyMax;
        foreach (var skills in player.All<ProtoGirl>().Select(pilot => pilot.SkillLeveList))
            skills.Keys.ToList().ForEach(skill => skills[skill] = MultiLevelDatasUtils.MaxSkillLevel);
        // With pieces and skills at their limits, 9 and 14 are no longer drawn, as she could not
        // finish them.
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 11, 12, 13], Drawn());

        player.All<ProtoWidget>().First().StrengthLevel -= 3;
        player.All<ProtoGirl>().Require(Mio).SkillLeveList[1201]--;
        // One missing skill level brings back 9, and three missing levels on a piece bring back
        // 14, while 10 stays out.
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, lesson, 11, 12, 13, threeSteps], Drawn());

        // What is left of a group comes again, and a group of which nothing is left is passed over.
        player.All<ProtoWidget>().First().StrengthLevel += 3;
        player.All<ProtoGirl>().Require(Mio).SkillLeveList[1201]++;
        // The table shrinks to three rows, of which only 11 can be done. It is therefore drawn
        // alone, and again on the second day, although tasks are otherwise not repeated from one
        // day to the next.
        DatasManager.ReceiveFromBaseDatas([rows.Where(row => row.ID is lesson or build or threeSteps).ToArray()]);
        for (var day = 0; day < 2; day++)
        {
            SoupTasks.Draw(player);
            Assert.Equal([build], player.All<ProtoChristmasMission>().Select(task => task.Id));
        }

        // Sixty draws give each possible task ample chance to turn up. Each draw must hold three
        // different tasks and none of the day before. The set is sorted, so the result compares
        // with ascending ids.
        IEnumerable<int> Drawn()
        {
            var (seen, last) = (new SortedSet<int>(), new HashSet<int>());
            for (var day = 0; day < 60; day++)
            {
                SoupTasks.Draw(player);
                var today = player.All<ProtoChristmasMission>().Select(task => task.Id).ToHashSet();
                Assert.Equal(3, today.Count);
                Assert.False(today.Overlaps(last));
                // The assignment inside the call also keeps today's tasks for the next round's
                // comparison.
                seen.UnionWith(last = today);
            }

            return seen;
        }
    }

    [Fact]
    public void Whoever_meets_the_villain_pays()
    {
        var player = Enter();
        var villain = SoupBoard.GetChristmasCellDatas(Board(player).Stage)
            .First(cell => cell.ChristmasEventType == ChristmasEventType.MeetVillain);
        // Para holds the id of the goods and then the amount. She is given that amount first, so
        // that she can pay in full.
        player.Stow(new(villain.Para[0], villain.Para[1]));
        var money = player.CountOf(villain.Para[0]);
        Board(player).EventId = villain.ID;
        Agree(player);
        Assert.Equal(money - villain.Para[1], player.CountOf(villain.Para[0]));
    }

    [Fact]
    public void When_the_pot_is_washed_only_the_gifts_for_her_steps_are_sent()
    {
        var player = Enter();
        Board(player).TotalCellNum = 12;
        player.All<ProtoSeriesLogin>().RemoveAll(_ => true);
        // With 12 steps a gift at 10 counts and one at 20 does not. Dice are left out of the sum
        // because the letter does not bring them once the board is gone.
        var earned = SoupBoard.StepAwards(Board(player)).Where(award => award.Steps <= 12)
            .SelectMany(award => Goods.In(award.Gift.ItemIndex)).Where(goods => goods.Id != Die).Sum(goods => goods.Count);
        player = After(player, new DateTime(2031, 1, 3));
        var letter = player.All<ProtoMail>().Single(letter => letter.Title.StartsWith("您做完了"));
        // Only the totals are compared, not which goods make them up.
        Assert.Equal(earned, Goods.In(letter).Sum(goods => goods.Count));
    }

    /// <summary>The walk steps through every place, and the page has an anchor for each.</summary>
    [Fact]
    public void Every_bowl_has_a_cell_for_each_of_its_places()
    {
        TestContent.LoadTables();
        // Comparing the sequences catches a missing cell, a surplus one and a wrong order alike.
        Assert.All(DatasManager.Gets<ChristmasMapData>(), map => Assert.Equal(
            Enumerable.Range(0, map.CellCount).Select(place => SoupBoard.CellId(map.ID, place)),
            SoupBoard.GetChristmasCellDatas(map.ID).Select(cell => cell.ID)));
    }

    private static ProtoChristmas Board(Player player) => player.Only<ProtoChristmas>();

    /// <summary>
    /// A chosen value of 0 throws a plain die, and any other value spends a choice die to get that
    /// number.
    /// </summary>
    private static void Throw(Player player, int chosen) => SoupOperations.PlayDice(player, new() { I32_1 = chosen });

    private static void Agree(Player player, int taps = 0) => SoupOperations.PlayComplete(player, new() { I32_1 = taps });

    /// <summary>
    /// The win must be saved before the visit, which returns the player anew, and CatchUp then
    /// brings her up to the date. The dice are stowed last, into the object that the test goes on
    /// with.
    /// </summary>
    private Player Enter()
    {
        var player = NewPlayer();
        Progress.RecordWin(player, DatasManager.Get<StageData>(EntryStage)!, stars: 7);
        player.Save();
        player = Visit(At(new(2030, 12, 20, 17, 10, 0)));
        PassingTime.CatchUp(player);
        player.Stow(new(Die, Given));
        player.Stow(new(ChoiceDie, 9));
        return player;
    }
}

/*
 * Exercises the letters in a player's mailbox: what brings them, how goods come out again and when
 * they expire. Tests move the clock with After, or with Save, Visit and PassingTime.CatchUp in
 * that order, and then look at the ProtoMail list. Visit is given only a time, so what was not
 * saved before is lost, and the player it returns replaces the old one. Some tests check the dates
 * behind such news directly: month tickets, birthdays and the welcome after an absence.
 */
namespace Tideward.Tests;

public class LetterTests : RuleTest
{
    private const int Harpoon = 30011, Part = 2001;
    private const string Hired = "錄取通知：您勾錯格了", FirstWin = "牠下班了，您還沒有", Back = "沒有人把您的椅子坐走";

    [Fact]
    public void Pieces_without_a_place_wait_in_one_letter_a_day_and_come_out_as_they_went_in()
    {
        var player = NewPlayer();
        player.All<ProtoMail>().RemoveAll(_ => true);
        // One more than fits, so the last piece goes into a letter. The next two, of another level
        // and quality, must join it there, which makes 3.
        player.Receive(new(Harpoon, player.FreeBagPlaces() + 1), level: 5, WidgetQualityType.R);
        player.Receive(new(Harpoon, 2), level: 7, WidgetQualityType.SR);
        var letter = Assert.Single(player.All<ProtoMail>());
        Assert.Equal((0, 3), (player.FreeBagPlaces(), Goods.In(letter).Count()));

        // Two more places let two of the three pieces out. Open returns true as soon as something
        // was taken, keeps the letter for the rest and returns false when nothing fits. The third
        // place empties the letter, and it is removed.
        player.Profile.WidgetPackageCount = 2;
        Assert.True(Letters.Open(player, letter));
        Assert.Single(player.All<ProtoMail>());
        Assert.False(Letters.Open(player, letter));
        player.Profile.WidgetPackageCount = 3;
        Assert.True(Letters.Open(player, letter));
        Assert.Empty(player.All<ProtoMail>());
        Assert.Equal(
            [(5, WidgetQualityType.R), (7, WidgetQualityType.SR), (7, WidgetQualityType.SR)],
            player.All<ProtoWidget>().TakeLast(3).Select(piece => (piece.Level, piece.QualityType)));
    }

    /// <summary>She plays on for longer than a letter lies, and then uses some of it.</summary>
    [Fact]
    public void What_no_pile_can_take_waits_in_one_letter_however_long_it_goes_on()
    {
        const int sandpaper = 2033;
        var player = NewPlayer();
        player.Stow(new(sandpaper, player.RoomFor(sandpaper)));
        for (var day = 0; day < 40; day++)
        {
            // Letters without a template are cleared each day, so that only the one with the
            // overflow stays.
            player.All<ProtoMail>().RemoveAll(letter => letter.MailTemplateId == 0);
            player.Receive(new(sandpaper, 3));
            player = After(player, TimeSpan.FromDays(1));
        }

        var letter = Assert.Single(player.All<ProtoMail>(), letter => letter.MailTemplateId > 0);
        // Forty days of 3 make 120, gathered in one entry. Had the first days expired on the way,
        // the number would be lower.
        Assert.Equal([new(sandpaper, 120)], Goods.In(letter));
        Refuses(ErrorCode.PackageNotEnough, LetterOperations.ReadMail, player, new() { Str_1 = letter.Id });

        // Paying 100 makes room for 100. ReadMail then takes that many and leaves 20, whereas with
        // no room at all it refuses.
        player.Pay(new Goods(sandpaper, 100));
        LetterOperations.ReadMail(player, new() { Str_1 = letter.Id });
        Assert.Equal([new(sandpaper, 20)], Goods.In(letter));
    }

    [Fact]
    public void A_letter_expires_with_what_nobody_took()
    {
        var player = NewPlayer();
        player.All<ProtoMail>().RemoveAll(_ => true);
        player.All<ProtoAreaDailyMission>().RemoveAll(_ => true);
        player.Post("gift", [new(Part, 5), Goods.Diamonds(10)], days: 2);
        player.Post("forgotten", [new(Part, 99)], days: 1);
        player.Save();

        player = Visit(Start + TimeSpan.FromDays(1));
        PassingTime.CatchUp(player);
        var gift = Assert.Single(player.All<ProtoMail>());
        // Counted after the day has passed, so the difference shows only what opening the gift
        // brings.
        var parts = player.CountOf(Part);
        Letters.Open(player, gift);
        Assert.Equal(parts + 5, player.CountOf(Part));
    }

    /// <summary>She has been away for longer than a letter lies, and it is dated to the day on which it fell due.</summary>
    [Fact]
    public void What_fell_due_long_ago_waits_from_the_day_on_which_she_finds_it()
    {
        var player = Veteran();
        PowerSaving.Begin(player, hours: 4);
        player = After(player, TimeSpan.FromDays(45));
        var letter = player.All<ProtoMail>().Single(letter => Goods.In(letter).Any(goods => goods.Id == ItemIds.OrderSpeedUp));
        // The letter is dated four hours after the start, when it fell due. Thirty days from then
        // would be over by day 45, so it expires thirty days after the visit instead, on day 75.
        Assert.Equal(
            (At(Start.WallClock.AddHours(4)).Milliseconds, (player.Now + TimeSpan.FromDays(30)).Milliseconds),
            (letter.CreateTime, letter.ExpirationTime));
    }

    [Fact]
    public void An_area_thanks_once_for_so_many_of_its_stars()
    {
        const int Bay = 1, AllThree = 7;
        var player = NewPlayer();
        player.All<ProtoMail>().RemoveAll(_ => true);
        var first = StarChest.Of(Bay)[0];
        // Each of these stages brings three stars when won with AllThree. A first chest at 15
        // stars, for example, would take five stages.
        var stages = DatasManager.Gets<StageData>()
            .Where(stage => stage is { SceneType: SceneType.StoryMission, AreaID: Bay }).Take(first.Stars / 3).ToList();

        stages.SkipLast(1).ToList().ForEach(stage => Progress.RecordWin(player, stage, AllThree));
        Assert.Empty(player.All<ProtoMail>());
        // The first of these wins supplies the three missing stars. The repeat adds none and must
        // not bring a second letter.
        Progress.RecordWin(player, stages[^1], AllThree);
        Progress.RecordWin(player, stages[^1], AllThree);
        Assert.Equal(first.Letter.Title, Assert.Single(player.All<ProtoMail>()).Title);
    }

    [Fact]
    public void A_week_in_which_she_fought_is_counted_and_measured_and_a_quiet_one_is_not()
    {
        var player = NewPlayer();
        player.Count(Deed.EnemyDefeated, 41);
        player = NextWeek(player);
        var (bill, place) = (player.All<ProtoMail>().First(), player.All<ProtoMail>().Last());
        Assert.Equal("熄燈 41 盞，附明細", bill.Title);
        var board = Rankings.Of(player, Rankings.Might);
        var rank = board.Single(row => row.Id == player.Id).Rank;
        Assert.Equal($"第 {rank} 名（量了三次）", place.Title);
        // A better place brings more: on a board of 10 rows, rank 3 would give 4 * (10 - 3 + 1) =
        // 32.
        Assert.Equal(4 * (board.Count - rank + 1), Goods.In(place).Single().Count);

        Assert.Empty(NextWeek(player).All<ProtoMail>());

        Player NextWeek(Player before)
        {
            // Emptied before the week passes, so that whatever lies there afterwards was written
            // during it. The player must be saved after this, or the old letters would come back.
            before.All<ProtoMail>().RemoveAll(_ => true);
            before.All<ProtoAreaDailyMission>().RemoveAll(_ => true);
            before.Save();
            var after = Visit(before.Now + TimeSpan.FromDays(7));
            PassingTime.CatchUp(after);
            return after;
        }
    }

    /// <summary>She comes at another hour each day.</summary>
    [Theory]
    [InlineData(11, 13)]
    [InlineData(13, 11)]
    public void The_end_of_a_month_ticket_is_announced_once(int hour, int nextHour)
    {
        var player = NewPlayer();
        MonthCard.Begin(player, new() { Days = 30 });
        // Even days use the first hour and odd days the second. For a ticket that ends at noon,
        // counting whole 24 hours would go wrong both ways: 13 then 11 o'clock gives 3 days left
        // on days 26 and 27, while 11 then 13 o'clock jumps from 4 to 2.
        for (var day = 25; day < 30; day++)
            player = After(player, new DateTime(2030, 1, 7).AddDays(day).AddHours(day % 2 == 0 ? hour : nextHour));
        Assert.Single(player.All<ProtoMail>(), letter => letter.Title.StartsWith("月票剩 3 天"));
    }

    [Fact]
    public void A_month_ticket_has_the_same_days_left_in_the_morning_and_at_night()
    {
        var end = new DateTime(2030, 2, 6, 12, 0, 0);
        // The moments are midnight and 23:54 on 3 February, 23:54 on the 5th, 11:54 on the 6th and
        // the end itself. Dates are compared, not hours, but the ticket still shows 1 on its last
        // morning and 0 only once it is over.
        Assert.Equal(
            [3, 3, 1, 1, 0],
            new[] { -84, -60.1, -12.1, -0.1, 0 }.Select(hours => HarbourTicket.DaysLeft(end.AddHours(hours), end)));
    }

    [Fact]
    public void Who_was_born_on_the_29th_of_February_has_a_birthday_every_year()
    {
        // These 1,461 days run from 2030 to the end of 2033 and contain one leap day, in 2032.
        DateTime[] days = [.. Enumerable.Range(0, 4 * 365 + 1).Select(day => new DateTime(2030, 1, 1).AddDays(day))];
        Assert.Equal(
            [new(2030, 2, 28), new(2031, 2, 28), new(2032, 2, 29), new(2033, 2, 28)],
            days.Where(today => Birthdays.IsToday(new(2004, 2, 29), today)));
        // Somebody born on the 28th has one birthday a year, also in 2032, when the 29th follows.
        Assert.Equal(4, days.Count(today => Birthdays.IsToday(new(2004, 2, 28), today)));
    }

    /// <summary>She looks in for a minute between two absences of a fortnight.</summary>
    [Fact]
    public void Each_long_absence_begins_a_welcome_of_its_own()
    {
        var player = NewPlayer();
        player = After(player, new DateTime(2030, 1, 21, 20, 0, 0));
        player = After(player, new DateTime(2030, 2, 4, 12, 0, 0));
        // The second absence lasts 13 days and 16 hours and still counts. The new series replaces
        // the old one, starts at day 1 and ends 14 days after the second return.
        var series = Assert.Single(player.All<ProtoSeriesLogin>());
        Assert.Equal((1, At(new(2030, 2, 18, 12, 0, 0)).Milliseconds), (series.CurDay, series.EndActivityTS));
    }

    [Fact]
    public void A_moment_of_her_career_brings_one_letter_and_each_long_absence_another()
    {
        var player = NewPlayer();
        player.Count(Deed.BattleWon);
        player.Count(Deed.BattleWon);
        Assert.Equal([Hired, FirstWin], player.All<ProtoMail>().Select(letter => letter.Title));

        for (var days = 40; days <= 80; days += 40)
        {
            player.Save();
            player = Visit(Start + TimeSpan.FromDays(days));
            PassingTime.CatchUp(player);
            Assert.Equal(Back, player.All<ProtoMail>().Last().Title);
            // At day 80 the count is 2, so the letter of day 40 must still be lying there next to
            // the new one.
            Assert.Equal(days / 40, player.All<ProtoMail>().Count(letter => letter.Title == Back));
        }
    }
}

/*
 * Checks the life of a season on Trial, a small Season with one stage, one token and one shop. The
 * constructor puts its row and its two letters into the tables of DatasManager, which are shared,
 * so a test that needs other dates or items registers them again. Most tests then move the clock
 * with player.At, let season.Renew begin or end the season, and read letters, goods and ledger.
 * The others try the reading of dates, the letter for unfetched tasks and a battle that belongs to
 * no stage.
 */
namespace Tideward.Tests;

public class SeasonTests : RuleTest
{
    private const int Row = 900, FirstStage = 10101, Token = 4002, Oil = 4001, Stage = 910_001, Stall = 2012;

    private readonly Trial season = new();

    public SeasonTests()
    {
        // These dates cross the new year, so that the change of year is tried along with
        // everything else.
        Register("12/10", "1/3");
        // A letter is found by its name, which is put together from a prefix and the row. The
        // Items of the closing one are the price of a single token, here 100 gold.
        var letters = new MailTemplateData[]
        {
            new() { ID = 9001, Name = $"Season_{Row}", Title = "begins" },
            new() { ID = 9002, Name = $"SeasonOver_{Row}", Title = "ends", Items = [Gold, 100] },
        };
        // The rows already there are passed along with the two new ones, so that other letters can
        // still be found.
        DatasManager.ReceiveFromBaseDatas([(MailTemplateData[])[.. DatasManager.Gets<MailTemplateData>(), .. letters]]);
    }

    /// <summary>
    /// Dates are wall-clock time eight hours ahead of UTC, so 12/10 opens at 16:00 UTC on the 9th.
    /// Both sides of the new year give the same window, but the closing moment itself already gives
    /// the next one. In a year without 29 February the 28th takes its place. A date with a year
    /// stays where it is, even when long past, and empty texts leave the window open from the least
    /// to the greatest DateTime.
    /// </summary>
    [Theory]
    [InlineData("12/10", "1/3", "2026-12-31T15:59:59", "2026-12-09T16:00:00", "2027-01-02T16:00:00")]
    [InlineData("12/10", "1/3", "2026-12-31T16:00:00", "2026-12-09T16:00:00", "2027-01-02T16:00:00")]
    [InlineData("12/10", "1/3", "2027-01-02T16:00:00", "2027-12-09T16:00:00", "2028-01-02T16:00:00")]
    [InlineData("7/1 05:00", "8/5", "2026-03-01T00:00:00", "2026-06-30T21:00:00", "2026-08-04T16:00:00")]
    [InlineData("2/29", "3/2", "2027-02-28T00:00:00", "2027-02-27T16:00:00", "2027-03-01T16:00:00")]
    [InlineData("2020-01-01 00:00:00", "2021/1/1", "2026-05-05T00:00:00", "2019-12-31T16:00:00", "2020-12-31T16:00:00")]
    [InlineData("", "", "2026-05-05T00:00:00", "0001-01-01T00:00:00", "9999-12-31T23:59:59.9999999")]
    public void A_date_without_a_year_belongs_to_the_moment_that_is_asked_about(
        string opening, string closing, string utc, string opens, string closes) =>
        Assert.Equal((Date(opens), Date(closes)), TimeConvert.WindowAt(Date(utc), opening, closing));

    /// <summary>Closing time counts for offers, and for nothing else.</summary>
    [Fact]
    public void An_offer_can_still_be_taken_at_the_very_moment_at_which_it_closes()
    {
        var closing = Date("2026-08-04T16:00:00");
        // The closing moment is 8/5 on the wall clock. IsOnOffer includes it and IsWithin doesn't;
        // one second later the offer is gone too.
        Assert.Equal((true, false), (Timestamps.IsOnOffer(closing, "7/1", "8/5"), Timestamps.IsWithin(closing, "7/1", "8/5")));
        Assert.False(Timestamps.IsOnOffer(closing.AddSeconds(1), "7/1", "8/5"));
    }

    [Fact]
    public void A_season_comes_once_a_year_pays_for_what_is_left_and_begins_anew()
    {
        var player = NewPlayer();
        // Renewing three times within one window, on either side of the new year, must send a
        // single letter.
        Turn(new(2030, 12, 10));
        Turn(new(2030, 12, 31, 23, 59, 59));
        Turn(new(2031, 1, 1));
        Assert.Equal(["begins"], Letters());
        player.Receive(new(Token, 3));
        player.Ledger.WonStages.Add(Stage);
        // Asked before the renewal of the same moment, since afterwards there is nothing left to
        // take.
        player.At(At(new(2031, 1, 3)), then => Assert.True(season.TakesAway(then)));

        Turn(new(2031, 1, 3));
        Assert.Equal(["begins", "ends"], Letters());
        // Three tokens at 100 gold each.
        Assert.Equal($"{Gold},300", player.All<ProtoMail>().Last().Attachment);
        Assert.Equal((0, false), (player.CountOf(Token), player.Ledger.WonStages.Contains(Stage)));
        // The clock goes back into a season that has already been paid for, and it must not begin
        // a second time.
        Turn(new(2030, 12, 25));
        Assert.Equal(2, Letters().Count());

        // The player was away for two years, and comes back in the midst of the third.
        Turn(new(2033, 12, 20));
        // The seasons that passed while she was away leave no letters, neither of a beginning nor
        // of an end.
        Assert.Equal(["begins", "ends", "begins"], Letters());
        Assert.True(Season.IsRunning(player, Row));

        void Turn(DateTime wallClock) => player.At(At(wallClock), season.Renew);

        // The titles of the two test letters both end in s, which keeps other mail out of the
        // count.
        IEnumerable<string> Letters() => player.All<ProtoMail>().Select(letter => letter.Title).Where(title => title.EndsWith('s'));
    }

    [Fact]
    public void Whoever_has_spent_all_that_she_had_still_has_something_to_lose()
    {
        var player = NewPlayer();
        player.At(At(new(2030, 12, 10)), season.Renew);
        // Thirty days keep the letter valid beyond the end of the season.
        player.Post("tickets", [new(Token, 2)], days: 30);
        Letters.Open(player, player.All<ProtoMail>().Last());
        // Tickets that came by letter and are all still there don't count as something to lose.
        // Once they are spent, they do.
        player.At(At(new(2031, 1, 3)), then => Assert.False(season.TakesAway(then)));
        player.Pay(new Goods(Token, 2));
        player.At(At(new(2031, 1, 3)), then => Assert.True(season.TakesAway(then)));

        // With two tickets back in her hands the answer is no again, so it is worked out from what
        // she holds and not from a lasting mark.
        player.Stow(new(Token, 2));
        player.At(At(new(2031, 1, 3)), then => Assert.False(season.TakesAway(then)));
        // A purchase in the season's shop is enough by itself, even though the tickets are all
        // there.
        player.All<ProtoShopItem>().Add(new() { Id = DatasManager.Gets<ShopData>().First(good => good.ShopID == Stall).ID, BuyCount = 1 });
        player.At(At(new(2031, 1, 3)), then => Assert.True(season.TakesAway(then)));
    }

    /// <summary>
    /// The letter pays for every ten that has been started: 10 tokens make one share of 100 gold,
    /// 11 make two.
    /// </summary>
    [Theory]
    [InlineData(10, 100)]
    [InlineData(11, 200)]
    public void Tokens_that_come_by_the_dozen_are_paid_for_by_the_ten(int left, int paid)
    {
        DatasManager.Get<MailTemplateData>(9002)!.TokensEach = [Token, 10];
        var player = NewPlayer();
        player.At(At(new(2030, 12, 10)), season.Renew);
        player.Receive(new(Token, left));
        player.At(At(new(2031, 1, 3)), season.Renew);
        Assert.Equal($"{Gold},{paid}", player.All<ProtoMail>().Last().Attachment);
    }

    [Fact]
    public void What_she_has_reached_and_not_fetched_follows_her_when_the_season_ends()
    {
        var player = NewPlayer();
        player.At(At(new(2030, 12, 10)), season.Renew);
        // The letter names the last full day, 1/2, although the season closes at the first moment
        // of 1/3.
        Assert.EndsWith("12/10 － 1/2。", player.All<ProtoMail>().Last().Content);

        season.Waiting = [new(Token, 2), new(Diamonds, 5), new(Diamonds, 6)];
        player.At(At(new(2031, 1, 3)), season.Renew);
        // Diamonds from separate rewards are added up in one letter. The two tokens among them are
        // not handed out but bought back with the rest, for 200 gold.
        Assert.Equal([$"{Diamonds},11", $"{Gold},200"], player.All<ProtoMail>().TakeLast(2).Select(letter => letter.Attachment));
        Assert.Equal(0, player.CountOf(Token));
    }

    /// <summary>Nobody could use them before the next year, and what else is in the letter stays there.</summary>
    [Fact]
    public void Tokens_in_letters_end_with_their_season_too()
    {
        var player = NewPlayer();
        player.At(At(new(2030, 12, 10)), season.Renew);
        player.At(At(new(2030, 12, 30)), late => late.Post("early", [new(Token, 4), new(Diamonds, 1), new(Oil, 9)], days: 30));
        player.Receive(new(Token, 1));
        player.Receive(new(Oil, 7));
        player.At(At(new(2031, 1, 3)), season.Renew);
        // Four tokens in the letter and one in hand make 500 gold. Oil is perishable and vanishes
        // from both places without payment, and the diamond remains in its letter.
        Assert.Equal([$"{Diamonds},1", $"{Gold},500"], player.All<ProtoMail>().TakeLast(2).Select(letter => letter.Attachment));
        Assert.Equal((0, 0), (player.CountOf(Token), player.CountOf(Oil)));
    }

    /// <summary>She has one, and one waits in a letter.</summary>
    [Fact]
    public void Packs_that_hold_tokens_are_opened_with_the_last_letter()
    {
        const int pack = 4999;
        var row = new ItemData
        { ID = pack, UsedGetType = UsedGetType.GetItem, UsedGetPara = [Token, 2, Diamonds, 3], OverlyingLimit = 9 };
        DatasManager.ReceiveFromBaseDatas([(ItemData[])[.. DatasManager.Gets<ItemData>(), row]]);
        var player = NewPlayer();
        player.At(At(new(2030, 12, 10)), season.Renew);
        player.Stow(new(pack, 1));
        player.At(At(new(2030, 12, 30)), late => late.Post("early", [new(pack, 1)], days: 30));
        player.At(At(new(2031, 1, 3)), season.Renew);
        // Two packs of two tokens and three diamonds give four tokens, paid with 400 gold, and six
        // diamonds.
        Assert.Equal([$"{Diamonds},6", $"{Gold},400"], player.All<ProtoMail>().TakeLast(2).Select(letter => letter.Attachment));
        Assert.Equal(0, player.CountOf(pack));
    }

    [Fact]
    public void What_the_tasks_of_a_day_have_left_comes_in_one_letter_a_morning()
    {
        var player = NewPlayer();
        var letters = player.All<ProtoMail>().Count;
        Occasions.LeaveTasks(player, [new(Token, 2), new(Gold, 5)]);
        // Nothing left over means no letter, and it must not disturb the one that is already
        // there.
        Occasions.LeaveTasks(player, []);
        Occasions.LeaveTasks(player, [new(Gold, 6)]);
        Assert.Equal(letters + 1, player.All<ProtoMail>().Count);
        // Later leftovers of the same day are added to the first letter, so 5 and 6 gold become
        // 11.
        Assert.Equal($"{Token},2;{Gold},11", player.All<ProtoMail>().Last().Attachment);
        player.At(player.Now + TimeSpan.FromDays(1), next => Occasions.LeaveTasks(next, [new(Gold, 1)]));
        Assert.Equal(letters + 2, player.All<ProtoMail>().Count);
    }

    [Fact]
    public void A_season_waits_until_she_has_come_far_enough()
    {
        Register("3/1", "3/29", stage: FirstStage);
        var player = NewPlayer();
        player.At(At(new(2030, 3, 2)), season.Renew);
        Assert.False(Season.IsRunning(player, Row));

        Progress.RecordWin(player, DatasManager.Get<StageData>(FirstStage)!, 7);
        player.At(At(new(2030, 3, 3)), season.Renew);
        // The ledger keeps the day on which the season opened, not the one on which she joined.
        // Midnight of 3/1 on the wall clock is still 28 February in UTC.
        Assert.Equal(DateOnly.Parse("2030-02-28").DayNumber, player.Ledger.Seasons[Row]);
    }

    [Fact]
    public void The_battle_of_a_mode_pays_once_and_belongs_to_no_stage()
    {
        var player = NewPlayer();
        var stage = DatasManager.Get<StageData>(FirstStage)!;
        Fight.Begin(player, stage, stage.BattleID[0], Fight.PilotsOf(player, 1));
        // The stage gives the battle its setting only, and zero keeps the win from being booked to
        // it.
        Assert.Equal(0, player.Profile.Battle_StageId);
        var gold = player.CountOf(Gold);

        Assert.True(Fight.End(player, new() { Bool_1 = true }));
        Assert.True(player.CountOf(Gold) > gold);
        // Either no record at all or one without a win will do.
        Assert.Equal(0, player.All<ProtoStage>().Find(FirstStage)?.CompleteCount ?? 0);
        // The first End closes the battle, so a second has nothing to pay for.
        Assert.Equal(ErrorCode.NotInBattle, Assert.Throws<Refusal>(() => Fight.End(player, new() { Bool_1 = true })).Code);
    }

    /// <summary>
    /// Both styles are needed: one reads a text without a zone as UTC, the other keeps the result
    /// from being turned into the machine's local time.
    /// </summary>
    private static DateTime Date(string text) =>
        DateTime.Parse(text, null,
            System.Globalization.DateTimeStyles.AdjustToUniversal | System.Globalization.DateTimeStyles.AssumeUniversal);

    /// <summary>
    /// With a stage of zero the season is open to everyone; any other number makes it wait until
    /// that stage is won.
    /// </summary>
    private static void Register(string opens, string closes, int stage = 0) => DatasManager.ReceiveFromBaseDatas(
    [
        new ActivityListData[]
        {
            new()
            {
                ID = Row,
                ActivityOpenTime = opens,
                ActivityCloseTime = closes,
                ActivityOpenLimitType = stage > 0 ? ActivityListData.ByStage : 0,
                ActivityOpenLimitPara = $"{stage}",
            },
        },
    ]);

    /// <summary>
    /// The base is given SeasonTests.Row by its full name, because Row alone would mean the
    /// inherited property, which can't be used there.
    /// </summary>
    private sealed class Trial() : Season(SeasonTests.Row)
    {
        protected override IEnumerable<int> Stages => [Stage];
        public override int[] Tokens => [Token];
        protected override int[] Shops => [Stall];
        /// <summary>
        /// Taken away at the end like a token, but never paid for.
        /// </summary>
        protected override int Perishable => Oil;

        /// <summary>
        /// A test fills this with rewards that were reached and not fetched, and Reached passes
        /// them on to the season.
        /// </summary>
        public Goods[] Waiting { get; set; } = [];

        protected override IEnumerable<Goods> Reached(Player player) => Waiting;

        /// <summary>
        /// Begin and Clear do nothing, so whatever the tests see comes from Season itself.
        /// </summary>
        protected override void Begin(Player player, DateTime opens, DateTime closes) { }

        protected override void Clear(Player player) { }
    }
}

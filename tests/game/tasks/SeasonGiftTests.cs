/*
 * Takes each recurring season to its last hours, marks all its work as done in the server's
 * records, and checks two promises. First, each kind of gift that can be fetched must light the
 * season's door when the other kinds are fetched already. Second, the letters that come after the
 * close must hold at least what fetching by hand would have brought. Both parts start from the
 * same earned state, which is kept in a table of its own and copied back after each kind.
 */
using Tideward.Features.Main;
using Tideward.Server;

namespace Tideward.Tests.Tasks;

/// <summary>
/// A player earns everything that a season has to give, and fetches nothing. The way to the season has a dot for each kind of gift, and
/// the last letter brings them all.
/// </summary>
public sealed class SeasonGiftTests : OnlineTest
{
    /// <summary>
    /// Large enough to pass the steps it's used for, and its square, 900,000,000, still fits an
    /// int.
    /// </summary>
    private const int Plenty = 30_000;

    /// <summary>What the home page asks for, and not the door.</summary>
    private static readonly OperationCode[] AskedAtHome = [OperationCode.GetActivityList, OperationCode.GetTaskInfoByFunction];

    /// <summary>All that a player can fetch in a season, kind by kind.</summary>
    private static readonly Dictionary<OperationCode, Func<IEnumerable<RequestOperation>>> Gifts = new()
    {
        [OperationCode.GetRevozudPointReward] = () => Each<RevozudPointsData>(row => new() { Byte_1 = (byte)row.ID }),
        [OperationCode.GetActivityDailyReward] =
            () => Each<RevozudDailyData>(row => new() { I32_1 = row.ActivityID, I32_2 = row.ID }),
        [OperationCode.GetActivityAchiReward] =
            () => Each<RevozudAchieveData>(row => new() { I32_1 = row.ActivityID, I32_2 = row.ID }),
        [OperationCode.GetGhostMissionReward] = () => Each<RevozudDailyData>(row => new() { Int32_Array = [row.ID] }),
        [OperationCode.GetBikiniTaskReward] = () => Each<BikiniTaskData>(row => new() { Int32_Array = [row.ID] }),
        [OperationCode.GetBikiniBackGroundTaskIDReward] = () => [new()],
        [OperationCode.GetWidgetExchangeAward] = () => Each<WidgetChangeData>(row => new() { I32_1 = row.ID }),
        [OperationCode.GetBikiniBigSaleAward] = () => Each<BikiniBigSaleData>(row => new() { I32_1 = row.ID }),
        [OperationCode.GetRazavivActivityAchiReward] =
            () => Each<CriticalPointAchieveData>(row => new() { I32_1 = row.ActivityID, I32_2 = row.ID }),
        [OperationCode.GetChristmasMissionReward] = () => Each<ChristmasTaskData>(row => new() { Int32_Array = [row.ID] }),
        [OperationCode.GetCellPrize] = () => Each<ChristmasAwardByDiceCountData>(row => new() { I32_1 = row.Count }),
        [OperationCode.CompleteTowerAchievement] = () => Each<SpringFestivalAchievementData>(row => new() { I32_1 = row.ID }),
        [OperationCode.RecieveTaskReaward] = () => Each<TaskData>(row => new() { I32_1 = row.TaskGroup, I32_2 = row.ID }),
        [OperationCode.CompleteTechOrder] = () => [new() { I32_1 = 1 }],
        [OperationCode.RecieveVestaLikeabilityAward] =
            () => Each<VestaPilotFriendshipData>(row => new() { I32_1 = row.Pilot, I32_2 = row.ID }),
        [OperationCode.RecieveAreaRepairAward] = () => Each<VestaAreaRepairData>(row => new() { I32_1 = row.ID }),
        [OperationCode.RecieveShopAward] = () => Each<VestaDonationLevelData>(row => new() { I32_1 = row.ID }),
        [OperationCode.RecieveAreaStarsAward] = () => Each<VestaAreaStarsData>(row => new() { I32_1 = row.ID }),
    };

    /// <summary>
    /// One case for each season, named by its row in ActivityListData, so a new season in
    /// Recurring.All is tested without a change here.
    /// </summary>
    public static TheoryData<int> Seasons => [.. Recurring.All.OfType<Season>().Select(season => season.Row)];

    [Theory]
    [MemberData(nameof(Seasons))]
    public void Whatever_a_season_lets_her_earn_has_a_dot_and_comes_with_its_last_letter(int row)
    {
        LogIn();
        Array.ForEach(DatasManager.Gets<ActivityListData>(), season => season.ActivityOpenLimitType = 0);
        // Single throws if two seasons share a row, or if none has it.
        var (entry, season) = (DatasManager.Get<ActivityListData>(row)!, Recurring.All.OfType<Season>().Single(each => each.Row == row));
        var closes = TimeConvert.WindowAt(Model.UTCServerTime, entry.ActivityOpenTime, entry.ActivityCloseTime).Closes;
        // Six hours before the close the gifts can still be fetched, and the step of one day
        // further down ends eighteen hours after it.
        Calendar.Now = new DateTimeOffset(closes).ToOffset(Calendar.Now.Offset).AddHours(-6);
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));

        // The test works on the server's own records, beside the client that is logged in.
        using var database = new Database(Path.Combine(Folders.Writable, "server"));
        var player = Visit();
        EarnEverything(player, season);
        player.Save();
        // The copy reads the database, so it must come after Save. It's the state that is brought
        // back for each kind.
        database.Execute("CREATE TABLE earned AS SELECT * FROM records");

        // Each kind is tried on a player of its own, so that it can't profit from what another
        // kind gave. ToList settles the answer now, before the records change.
        var kinds = Gifts.Keys.Where(kind => Fetch(Visit(), kind)).ToList();
        // Assert.All passes on an empty list, so a season without gifts would go unnoticed.
        Assert.NotEmpty(kinds);
        Assert.All(kinds, kind =>
        {
            var visitor = Visit();
            // One gift may make another one ready, so the rounds go on until one brings nothing.
            // They end because a gift that was fetched is refused the next time. What then lights
            // the door should be the kind that was left out.
            while (kinds.Count(other => other != kind && Fetch(visitor, other)) > 0)
            {
            }

            // A dot for what they buy would hide that of the gift.
            visitor.All<ProtoItem>().RemoveAll(item => season.Tokens.Contains(item.Id));
            // The login below reads the records, so they must hold the fetched gifts and the
            // missing tokens by then.
            visitor.Save();
            // Tokens that were taken from the records shouldn't live on in the client's own list.
            Model.Items.Clear();
            LogIn();
            var door = Doors.Of(entry.ActivityType)!;
            // The door judges by what the client knows, so the lists are fetched before it is
            // asked. Those from AskForNews come last, as they're made only after the first answers
            // are in.
            foreach (var list in AskedAtHome.Concat(door.News))
                Do(ServerManager.GetDataByOperationCode(list, waitLoading: false));
            foreach (var list in door.AskForNews().ToList())
                Do(list);
            Assert.True(door.IsLit, $"{kind} has no dot");
            // Undoes the fetching and the loss of tokens, so the next kind meets the same player.
            database.Execute("DELETE FROM records; INSERT INTO records SELECT * FROM earned");
        });

        // What she owned before is subtracted later, so that only the gifts are compared.
        var before = StoresOf(Visit());
        player = Visit();
        while (kinds.Count(kind => Fetch(player, kind)) > 0)
        {
        }

        var fetched = StoresOf(player);
        // Back to a player who has fetched nothing, as the letters bring only what was left lying.
        player = Visit();
        // Letters that are there before the close must not count as the season's.
        var letters = player.All<ProtoMail>().Select(letter => letter.Id).ToHashSet();
        Calendar.Now += TimeSpan.FromDays(1);
        // Visit takes the hour from Calendar, so a new player is needed after the clock has moved.
        player = Visit();
        PassingTime.CatchUp(player);
        // An attachment lists goods as id,number pairs parted by semicolons. Two letters with
        // "5,2;7,1" and "5,3" add up to five of 5 and one of 7.
        var sent = player.All<ProtoMail>().Where(letter => !letters.Contains(letter.Id))
            .SelectMany(letter => letter.Attachment.Split(';', StringSplitOptions.RemoveEmptyEntries))
            .Select(goods => goods.Split(',').Select(int.Parse).ToArray())
            .GroupBy(goods => goods[0]).ToDictionary(goods => goods.Key, goods => goods.Sum(each => each[1]));
        // If she had 10 of something and fetching made it 25, the letters must bring 15 or more.
        // Tokens are left out, as they needn't be sent.
        Assert.All(fetched.Where(goods => !season.Tokens.Contains(goods.Key)), goods => Assert.True(
            sent.GetValueOrDefault(goods.Key) >= goods.Value - before.GetValueOrDefault(goods.Key),
            $"{goods.Value - before.GetValueOrDefault(goods.Key)} of {goods.Key} could be fetched, "
                + $"{sent.GetValueOrDefault(goods.Key)} came"));

        // Makes a new Player over the same user and database at the present hour. The test relies
        // on changes without Save staying with the Player that made them.
        Player Visit() => new(database, Model.User.UserId, Tideward.Server.Moment.Of(Calendar), new(1));
    }

    /// <summary>
    /// Makes a request for every row of a table, whichever season it belongs to; the server refuses
    /// those that don't fit. The requests are built anew each time the list is walked, so no call
    /// gets a used one.
    /// </summary>
    private static IEnumerable<RequestOperation> Each<T>(Func<T, RequestOperation> request) where T : BaseData =>
        DatasManager.Gets<T>().Select(request);

    /// <summary>Whether anything of that kind was there.</summary>
    private static bool Fetch(Player player, OperationCode kind)
    {
        var fetched = false;
        // Goes through all requests even after a success, as the callers want everything of the
        // kind taken. Only a Refusal is passed over; any other exception fails the test.
        foreach (var request in Gifts[kind]())
        {
            try
            {
                request.OpCode = kind;
                Operations.Perform(player, request);
                fetched = true;
            }
            catch (Refusal)
            {
                // It is of another season, or was fetched.
            }
        }

        return fetched;
    }

    /// <summary>Without what is worn, as a pilot comes dressed.</summary>
    private static Dictionary<int, int> StoresOf(Player player) => player.All<ProtoItem>().Select(item => (item.Id, item.Num))
        .Concat(player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId == "").Select(piece => (Id: piece.WidgetConfigId, Num: 1)))
        .GroupBy(goods => goods.Id).ToDictionary(goods => goods.Key, goods => goods.Sum(each => each.Num));

    /// <summary>
    /// Writes the results of the work into the records instead of playing for them. Most loops
    /// touch only records that the player already has, so a season without such records is left as
    /// it is. The caller must save.
    /// </summary>
    private static void EarnEverything(Player player, Season season)
    {
        const RewardGetState done = RewardGetState.Completed;
        // Only a lottery season has points to stow.
        if (season is LotterySeason { Points: var points })
            player.Stow(new(points, Plenty));
        foreach (var record in player.All<ProtoActivity>())
        {
            foreach (var task in record.ActivityDailyMissions.Values)
                task.RewardState = done;
            foreach (var achievement in record.ActivityAchievements.Values)
                achievement.RewardState = done;
        }

        foreach (var task in player.All<ProtoGhostMission>())
            task.RewardState = done;
        foreach (var task in player.All<ProtoBikiniTask>())
            task.RewardState = done;
        foreach (var task in player.All<ProtoBikiniBackground>())
            task.FirstState = RookieTaskState.Completed;
        foreach (var finds in player.All<ProtoWidgetExchange>())
        {
            // Marks each piece and each outfit as found once. Distinct is needed because
            // ToDictionary throws when a find is listed twice.
            finds.ExchangeInfo = DatasManager.Gets<WidgetChangeData>().SelectMany(row => row.Widget)
                .Concat(DatasManager.Gets<BikiniBigSaleData>().Select(row => row.GirlSkin)).Distinct().ToDictionary(find => find, _ => 1);
        }

        foreach (var achievement in player.All<ProtoCriticalPointAchievement>())
            achievement.RewardState = done;
        foreach (var task in player.All<ProtoChristmasMission>())
            task.RewardState = done;
        foreach (var board in player.All<ProtoChristmas>())
            board.TotalCellNum = Plenty;
        foreach (var tower in player.All<ProtoTower>())
            tower.TowerPoint = tower.TowerBossCount = Plenty * Plenty;
        foreach (var progress in player.All<ProtoTowerStage>())
            progress.IsFinalBossClear = true;
        if (season is GuestSeason)
            BefriendGuests(player);
    }

    /// <summary>
    /// Brings tasks, pilots, areas, stages and research of a guest season to the point where their
    /// gifts can be fetched.
    /// </summary>
    private static void BefriendGuests(Player player)
    {
        foreach (var task in player.All<ProtoTask>())
            (task.Status, task.Process) = (GuestErrands.Done, Plenty * Plenty);
        // A pilot without a record gets one here, since a plain loop over the records would miss
        // her.
        foreach (var pilot in GuestPilots.All)
            player.All<ProtoVestaGirl>().FindOrAdd(new() { Id = pilot }).Likeability = GuestPilots.MostLikeability;
        // Gives each area just its maximum, not Plenty.
        foreach (var area in DatasManager.Gets<VestaAreaRepairData>())
            player.Only<ProtoVestaBase>().AreaDonation[area.ID] = area.MaxDonation;
        foreach (var stage in DatasManager.Gets<VestaStageData>())
        {
            // Chapter, level and stage are nested, and the outer two may be missing. They're added
            // first, because reading a missing level would throw.
            var area = player.All<ProtoVestaChapter>().FindOrAdd(new() { Id = stage.Chapter });
            area.StageInfo.TryAdd(stage.Level, new() { DiffId = stage.Level });
            area.StageInfo[stage.Level].StarInfo[stage.Order] = 0b111;
        }

        // Slot 1 is the one that the CompleteTechOrder request names. A start of 1 lies so far
        // back that the research has long run its time.
        var chair = TechRoomOperations.RoomOf(player).ResearchInfo[1];
        (chair.OrderID, chair.StartTimestamp) = (DatasManager.Gets<VestaTechData>()[0].ID, 1);
    }
}

/*
 * Checks how the server's answers change the player's model, and what the model then says about
 * friends, teams, time and chat. Most tests pass records to Fold, which sorts them into blocks by
 * type and hands them to DataCenter.Receive under an operation code. The operation matters: a
 * login sets the starting state, while later answers mark things as new, note changes and send
 * messages. For that reason many tests fold a login first and then the answer that they are about.
 * Model reads the state that all of this shares.
 */
using System.Text.Json;

namespace Tideward.Tests;

public class PlayerModelTests : GameTest
{
    /// <summary>
    /// Looked up at each use, so it also follows a DataCenter.Reset in the middle of a test.
    /// </summary>
    private static DataCenter_Data Model => DataCenter.Data;

    [Fact]
    public void A_friend_gets_one_present_a_day()
    {
        var now = DataCenter.Data.UTCServerTime;
        // A present given at this very moment blocks the next one; moved back by exactly one day,
        // it no longer does.
        var friend = new ProtoFriend { GiveGiftTime = (long)(now - DateTime.UnixEpoch).TotalMilliseconds };
        Assert.False(DataTools.CheckFriendGiveGiftTime(friend));
        friend.GiveGiftTime -= (long)TimeSpan.FromDays(1).TotalMilliseconds;
        Assert.True(DataTools.CheckFriendGiveGiftTime(friend));
    }

    [Fact]
    public void Records_are_inserted_replaced_and_removed_and_strange_ones_are_passed_over()
    {
        Fold(OperationCode.Login, new ProtoItem { Id = 1, Num = 5 }, new ProtoItem { Id = 2 }, new ProtoAreaMission { Id = 7 });
        // Built by hand, because Fold names each block after its records and could not put a plain
        // ProtoBase under another kind.
        DataCenter.Receive(new()
        {
            ReturnCache =
            {
                [(DataTypes)200] = [new ProtoBase()],
                [DataTypes.ProtoItem] = [new ProtoBase(), new ProtoItem { Id = 1, Num = 4 }, Deleted(new ProtoItem { Id = 2 })],
                [DataTypes.ProtoAreaMission] = [new ProtoAreaMission { Id = 7, DailyMissionCompleted = true }],
                [DataTypes.ProtoExpeditionMission] = [Deleted(new ProtoExpeditionMission { Id = 99999 })],
            },
        });

        Assert.Equal([(1, 4)], Model.Items.Values.Select(item => (item.Id, item.Num)));
        Assert.Empty(Model.protoAreaMission);
        // Here the mark for deletion does not remove anything: the expedition mission is still
        // kept.
        Assert.Single(Model.protoExpeditionMission);
    }

    [Fact]
    public void The_chapter_map_is_told_what_was_there_before_the_first_change()
    {
        Fold(OperationCode.Login, new ProtoStage { Id = 1 }, new ProtoPlayer { NewUnlockMissionId = 3 });
        Assert.Empty(DataCenter.StageRecords);

        Fold(OperationCode.BattleEnd, new ProtoStage { Id = 1, CompleteCount = 1 }, new ProtoStage { Id = 2 });
        Fold(OperationCode.BattleEnd, new ProtoStage { Id = 1, CompleteCount = 2 }, new ProtoPlayer { NewUnlockMissionId = 4 });

        // Two battles brought counts 1 and 2, but the record keeps the 0 from before the first.
        // The old mission likewise stays at 3.
        Assert.Equal((0, 3), (DataCenter.StageRecords[1]!.CompleteCount, UICommonData.oldUnlockMissionId));
        // Stage 2 was not there before, which is noted as an entry holding null.
        Assert.Null(DataCenter.StageRecords[2]);
    }

    [Fact]
    public void A_neighbour_who_becomes_a_friend_while_others_are_looked_for_has_her_card()
    {
        var friend = new ProtoFriend { Id = 9, FriendType = FriendTypes.Friend };
        // The card arrives in an answer to a search, yet its owner is a friend in the same answer,
        // so it has to go to the friends' cards.
        Fold(OperationCode.RecommendFriend, friend, new ProtoFriendInfo { Id = 9 });
        Fold(OperationCode.RecommendFriend, new ProtoFriendInfo { Id = 8 });
        Assert.Contains(9, Model.protoFriendInfos.Keys);
        // The second search replaces the results of the first, and 9 was never to be among them.
        Assert.Equal([8], Model.protoFriendSearchInfos.Keys);
    }

    [Fact]
    public void A_request_that_becomes_a_friendship_refreshes_both_lists()
    {
        // Folded before anyone listens, so only the messages of the change itself are heard.
        Fold(OperationCode.Ping, new ProtoFriend { Id = 9, FriendType = FriendTypes.ByRequest });
        List<MsgType> heard = [];
        foreach (var message in new[] { MsgType.ProtoFriendsBlock, MsgType.ProtoFriendsRequest, MsgType.ProtoFriends })
            MessageCenter.AddListener(message, () => heard.Add(message));

        Fold(OperationCode.AgreeAddFriend, new ProtoFriend { Id = 9, FriendType = FriendTypes.Friend });

        // The order is that of sending, not of registering, and the blocked list stays silent.
        Assert.Equal([MsgType.ProtoFriends, MsgType.ProtoFriendsRequest], heard);
    }

    [Fact]
    public void A_rebuilt_room_leaves_the_list_of_its_old_kind()
    {
        Fold(OperationCode.GetMCVInfo, Room(1, 10), Room(2, 10));
        // A room is known by its position. Position 1 changes from kind 10 to kind 20 and must not
        // remain in the old list as well.
        Fold(OperationCode.GetMCVInfo, Room(1, 20), Room(2, 10));

        Assert.Equal([2], Model.MCVRoomsDic_KeyRoomId[10].Select(room => room.RoomPos));
        Assert.Equal([1], Model.MCVRoomsDic_KeyRoomId[20].Select(room => room.RoomPos));

        static ProtoMCVRoom Room(int position, int kind) => new() { RoomPos = position, RoomID = kind };
    }

    [Fact]
    public void What_came_before_the_tables_is_completed_after_them()
    {
        // Without tables the model cannot look up what a piece or a stage belongs to when the
        // login arrives.
        DatasManager.Clear();
        var pieces = new[] { 1, 2 }.Select(id => new ProtoCollect { Id = id, CollectType = CollectTypes.Widget });
        Fold(OperationCode.Login, [.. pieces, .. new[] { 1, 2, 3 }.Select(id => new ProtoStage { Id = id, CompleteCount = 1 })]);

        TestContent.LoadTables();
        DatasManager.ReceiveFromBaseDatas([
            new WidgetData[] { new() { ID = 1, WidgetIntroID = 11 }, new() { ID = 2, WidgetIntroID = 12 } },
            new StageData[]
            {
                new() { ID = 1, NextScene = 4 }, new() { ID = 2, NextScene = 4 }, new() { ID = 3, NextScene = 5 },
                new() { ID = 4 }, new() { ID = 5, SceneType = SceneType.GuideMission },
            },
        ]);
        // Gives the pieces their keys from WidgetIntroID and adds the stages that completed ones
        // lead to. Stages 1 and 2 both lead to 4, which is added once; stage 5 is a guide mission
        // and is left out.
        DataCenter.FixDataError();
        DatasManager.Clear();

        Assert.Equal([11, 12], Model.ClientData.protoCollects.Keys);
        Assert.Equal([1, 2, 3, 4], Model.Stages.Keys);
    }

    [Fact]
    public void Teams_are_found_by_their_id_and_keep_their_gaps()
    {
        Fold(
            OperationCode.Login,
            new ProtoWidgetGroup { Id = "a", GirlId = 12 },
            new ProtoWidgetGroup { Id = "b", GirlId = 15 },
            new ProtoBattleGroup { Id = 3, WidgetGroups = ["a", "", "b", ""] });

        // Empty places come back as 0, so a pilot's position in the team is kept.
        Assert.Equal([12, 0, 15, 0], DataCenter.GetBattleGroupByIndex(3));
        // A team that does not exist reads as four empty places, not as null.
        Assert.Equal([0, 0, 0, 0], DataCenter.GetBattleGroupByIndex(1));
        Assert.Equal(2, DataCenter.GetBattleGroupCountByIndex(3));
        Assert.Equal((2, -1), (DataCenter.GetGirlPlaceType(15), DataCenter.GetGirlPlaceType(13)));

        Model.ClientData.personalStoryMode = true;
        Model.ClientData.personalStoryDeployDictionary[3] = [1, 2, 3, 4, 5, 6];
        // In this mode the team comes from the deployment dictionary instead, and only the first
        // four of its six entries count.
        Assert.Equal([1, 2, 3, 4], DataCenter.GetBattleGroupByIndex(3));
    }

    [Fact]
    public void Server_time_runs_on_in_a_pause_and_converts_by_both_zones()
    {
        var newYear = new DateTime(2020, 1, 1);
        Calendar.Zone = TimeZoneInfo.CreateCustomTimeZone("west", TimeSpan.FromHours(-5), "", "");
        Model.SetServerTime(new() { ServerTime = (long)(newYear - DateTime.UnixEpoch).TotalMilliseconds, Timezone = 8 });
        // Stops game time, so the two seconds below can only reach the server's clock if it runs
        // on real time.
        Clock.Scale = 0;
        Seconds(2);
        // The device is at UTC-5 and the server at UTC+8, which puts 13 hours between them in
        // either direction.
        var there = Model.LocalTimeToServerTime(newYear);
        var back = Model.ServerTimeToLocalTime(newYear);

        Assert.Equal(newYear.AddHours(8).AddSeconds(2), Model.ServerLocalTime, TimeSpan.FromMilliseconds(50));
        Assert.Equal((newYear.AddHours(13), newYear.AddHours(-13)), (there, back));
    }

    [Fact]
    public void The_ferry_ticket_counts_its_days_by_the_midnights_that_its_letters_go_by()
    {
        // 15:30 UTC is 23:30 on the server, and 49 hours later it is 00:30 there on 4 January.
        // That crosses three midnights on the server, but only two on the device.
        var late = new DateTime(2020, 1, 1, 15, 30, 0);
        Calendar.Zone = TimeZoneInfo.CreateCustomTimeZone("west", TimeSpan.FromHours(-5), "", "");
        Model.SetServerTime(new() { ServerTime = (long)(late - DateTime.UnixEpoch).TotalMilliseconds, Timezone = 8 });
        Model.User = new() { MonthCardTimeout = (long)(late.AddHours(49) - DateTime.UnixEpoch).TotalMilliseconds };
        Assert.Equal(3, DataTools.GetSurplusDays());
    }

    [Fact]
    public void Every_kind_of_block_reaches_the_model_but_for_those_that_nothing_reads()
    {
        // A kind counts as unkept if a filled record leaves the description of the model
        // unchanged. The reset before each one keeps the kinds from mixing.
        var unkept = Enum.GetValues<DataTypes>().Where(kind =>
        {
            DataCenter.Reset();
            var before = Describe();
            Fold(OperationCode.Login, FilledRecord(kind));
            return Describe() == before;
        });

        // The comparison includes the order, so entries have to follow the values of the enum. A
        // new kind that the model ignores fails the test until it is listed here.
        DataTypes[] unread =
        [
            DataTypes.ProtoTenRecruitHelper, DataTypes.ProtoTenRecruitLimit,
            DataTypes.ProtoATBossInfo, DataTypes.ProtoATAssistRecord, DataTypes.ATBossRankAwardView,
        ];
        Assert.Equal(unread, unkept);

        // Only public fields are written out, so the state of the server's time has to be added
        // separately.
        static string Describe() => Model.IsServerTimeInit() + JsonSerializer.Serialize(
            typeof(DataCenter_Data).GetFields().Select(member => member.GetValue(Model)));
    }

    [Theory]
    [InlineData(DataTypes.ProtoPlayer, MsgType.ProtoItemChanged, true)]
    [InlineData(DataTypes.ProtoItem, MsgType.ProtoItemChanged, true)]
    [InlineData(DataTypes.ProtoWeeklyStage, MsgType.GetWeeklyStageList, true)]
    [InlineData(DataTypes.ProtoAccumulateLogin, MsgType.GetAnniversaryLoginDatas, true)]
    [InlineData(DataTypes.ProtoCriticalPointStage, MsgType.CriticalPointChallengeChanged, false)]
    [InlineData(DataTypes.ProtoTower, MsgType.ProtoTower, false)]
    [InlineData(DataTypes.ProtoTowerStage, MsgType.ProtoTowerStage, false)]
    [InlineData(DataTypes.ProtoTowerBossProperty, MsgType.ProtoTowerBossProperty, false)]
    [InlineData(DataTypes.ProtoATPlayer, MsgType.GetProtoATPlayer, false)]
    [InlineData(DataTypes.ProtoDailyFlag, MsgType.GetProtoDailyFlag, false)]
    public void A_block_announces_itself(DataTypes kind, MsgType message, bool alsoWhenEmpty)
    {
        var heard = 0;
        MessageCenter.AddListener(message, () => heard++);

        // First an empty block, then a filled one: kinds that also announce empty blocks are heard
        // twice, the others once.
        DataCenter.Receive(new() { ReturnCache = { [kind] = [] } });
        Fold(OperationCode.Ping, FilledRecord(kind));

        Assert.Equal(alsoWhenEmpty ? 2 : 1, heard);
    }

    [Fact]
    public void Only_what_comes_after_the_login_is_marked_as_new()
    {
        LocalUserStorage.Init(1);
        // The starting stock, against which later answers are compared; nothing in it counts as
        // new.
        Fold(OperationCode.Login, new ProtoWidget { Id = "old" }, new ProtoCG { Id = 1 }, new ProtoBuild { Id = "running" });

        Fold(OperationCode.BattleEnd, new ProtoWidget { Id = "old" }, new ProtoWidget { Id = "sold" }, new ProtoCG { Id = 2 });
        Fold(OperationCode.BuildWidget, new ProtoBuild { Id = "running" }, new ProtoBuild { Id = "begun" });
        // The sold piece was marked as new after the battle, and its removal must take that mark
        // away too.
        Fold(OperationCode.CompleteBuildWidget, Deleted(new ProtoWidget { Id = "sold" }), new ProtoWidget { Id = "built" });

        Assert.Equal(["built"], LocalUserStorage.localWidgets.Keys);
        Assert.Equal(("built", "begun"), (Model.DevelopWidetId, Assert.Single(DataCenter.NewBuilds)));
        Assert.Equal([false, true], Model.protoCgs.Values.Select(background => background.IsNew));
    }

    [Fact]
    public void Tasks_stay_in_order_and_missions_that_moved_are_noted()
    {
        Fold(OperationCode.GetRookieTaskList, new ProtoRookieTask { Id = 3 });
        Fold(OperationCode.GetWeeklyMissonList, new ProtoWeeklyMission { Id = 1 }, new ProtoWeeklyMission { Id = 2 });

        // Task 1 arrives after task 3 but is sorted before it. Mission 1 comes back unchanged and
        // is therefore not noted.
        Fold(OperationCode.BattleEnd, new ProtoRookieTask { Id = 3, Process = 5 }, new ProtoRookieTask { Id = 1 });
        Fold(OperationCode.BattleEnd, new ProtoWeeklyMission { Id = 1 }, new ProtoWeeklyMission { Id = 2, Process = 1 });

        Assert.Equal([(1, 0), (3, 5)], Model.protoRookieTasks.Select(task => (task.Id, task.Process)));
        Assert.Equal(2, Assert.Single(Model.changedWeeklyMissions).Id);
    }

    [Fact]
    public void A_malformed_block_does_not_lose_the_rest_of_an_answer()
    {
        // The malformed record is given first, so the item is kept only if the failure stays
        // within its own block and is logged once.
        Fold(OperationCode.BattleEnd, new ProtoMCVPreTaskActivity { StageIds = "x" }, new ProtoItem { Id = 1, Num = 5 });

        Assert.Equal((5, 1), (Model.Items[1].Num, TakeErrors().Length));
    }

    [Fact]
    public void A_full_chat_channel_drops_its_five_oldest_lines()
    {
        var world = DataCenter.GetChatMessage(ChatChannels.World);

        for (var line = 1; line <= 31; line++)
            DataCenter.SaveChatMessage(new() { ChatType = ChatChannels.World, ItemId = line });

        Assert.Equal(Enumerable.Range(6, 26), world.Select(line => line.ItemId));
        Assert.Empty(DataCenter.GetChatMessage(ChatChannels.Union));
    }

    // Filled in, these two would ask for their own removal.
    private static ProtoBase FilledRecord(DataTypes kind) => kind switch
    {
        DataTypes.ProtoMail => new ProtoMail(),
        DataTypes.ProtoAreaMission => new ProtoAreaMission(),
        _ => (ProtoBase)SampleRecords.Of(typeof(ProtoBase).Assembly.GetType($"{typeof(ProtoBase).Namespace}.{kind}")!),
    };

    /// <summary>
    /// Sets State by reflection, since T is not bound to a type that declares it. A record without
    /// such a property would throw here.
    /// </summary>
    private static T Deleted<T>(T record)
    {
        typeof(T).GetProperty(nameof(ProtoItem.State))!.SetValue(record, ObjState.Deleted);
        return record;
    }

    /// <summary>
    /// Puts the records into one block per type, in a single answer. The type's name must also be
    /// the name of a DataTypes value, or the parsing throws.
    /// </summary>
    private static void Fold(OperationCode operation, params ProtoBase[] records) => DataCenter.Receive(new()
    {
        Operation = operation,
        ReturnCache =
            records.GroupBy(record => Enum.Parse<DataTypes>(record.GetType().Name)).ToDictionary(g => g.Key, g => g.ToList()),
    });
}

/*
 * Keeps the account-wide state of one player in a single protobuf-net record, stored under its own
 * table name. The classes hold data only: no setter checks a range, updates a second property or
 * resets a daily count, so the code that changes the account has to keep related values in step. A
 * new object starts with zeros, false flags and empty collections. Members are stored by their
 * ProtoMember number, so the order of the declarations carries no meaning. The values of one
 * running battle are spread over several places in the list.
 */
using ProtoBuf;

namespace Tideward.Data;

/// <summary>The player's account: level, mission lines, counters and the battle that the server holds as running.</summary>
[ProtoContract]
public sealed class ProtoPlayer : ProtoBase, IStoredRecord
{
    /// <summary>
    /// Has no ProtoMember number, so it is not written with the record. Being static, it can be
    /// read without a player object.
    /// </summary>
    public static string TableName => "player";

    /// <summary>
    /// Serialized data knows a member by its number and not by its name: a renamed property still
    /// reads old records, a renumbered one does not. Numbers must be unique in the class and have
    /// gaps, such as 27 and 38; 225 is above all that are used here.
    /// </summary>
    [ProtoMember(2)] public string Name { get; set; } = "";
    [ProtoMember(3)] public int Level { get; set; }

    /// <summary>Counted inside the level, like every other experience.</summary>
    [ProtoMember(4)] public int Exp { get; set; }

    [ProtoMember(5)] public long CreateTime { get; set; }
    [ProtoMember(6)] public long LastLoginTime { get; set; }
    [ProtoMember(7)] public long LastLogoutTime { get; set; }
    /// <summary>
    /// Stored apart from its experience: setting AttackExp leaves AttackLevel as it is, so code
    /// that adds experience has to move both. The defence, protect and leader pairs work the same
    /// way.
    /// </summary>
    [ProtoMember(8)] public int AttackLevel { get; set; }
    [ProtoMember(9)] public int AttackExp { get; set; }
    [ProtoMember(10)] public int DefenceLevel { get; set; }
    [ProtoMember(11)] public int DefenceExp { get; set; }
    [ProtoMember(12)] public int ProtectLevel { get; set; }
    [ProtoMember(13)] public int ProtectExp { get; set; }
    [ProtoMember(14)] public int LeaderLevel { get; set; }
    [ProtoMember(15)] public int LeaderExp { get; set; }
    [ProtoMember(16)] public int PromotionMissionId { get; set; }
    [ProtoMember(17)] public int OpenedRecruitQueueNum { get; set; }
    [ProtoMember(18)] public int OpenedBuildQueueNum { get; set; }

    /// <summary>Bag places on top of those that everybody has.</summary>
    [ProtoMember(19)] public int WidgetPackageCount { get; set; }

    [ProtoMember(20)] public int RecruitValue { get; set; }
    [ProtoMember(21)] public int BuildValue { get; set; }
    [ProtoMember(22)] public int BgGirlId { get; set; }
    [ProtoMember(23)] public int LimitBuildValue { get; set; }
    [ProtoMember(24)] public bool IsPlayerInfoComplete { get; set; }
    /// <summary>
    /// A DateTime, unlike the moments kept as long. Until it is set it reads as 1 January of year
    /// 1, not as null.
    /// </summary>
    [ProtoMember(25)] public DateTime BirthDay { get; set; }

    /// <summary>The step reached in each tutorial group.</summary>
    [ProtoMember(26)] public Dictionary<int, int> Guides { get; set; } = [];

    [ProtoMember(28)] public int PlayerTitle { get; set; }
    [ProtoMember(29)] public int TotalRecharge { get; set; }
    [ProtoMember(30)] public long MonthCardTimeout { get; set; }
    [ProtoMember(31)] public long LastGetMonthCardRewardTime { get; set; }
    [ProtoMember(32)] public int GetTotalRewardDays { get; set; }
    [ProtoMember(33)] public long LastGetTotalRechargeRewardTime { get; set; }
    [ProtoMember(34)] public long LastRefreshTime { get; set; }
    [ProtoMember(35)] public int LastStageId { get; set; }

    /// <summary>Missions won in each area block.</summary>
    [ProtoMember(36)] public Dictionary<int, int> AreaMissionHistory { get; set; } = [];

    [ProtoMember(37)] public long SixHourMissionRefreshTime { get; set; }
    [ProtoMember(39)] public int PersonalStoryDailyCount { get; set; }
    [ProtoMember(40)] public long LastActivityTime { get; set; }

    /// <summary>The stage that is running, 0 for none.</summary>
    [ProtoMember(41)] public int Battle_StageId { get; set; }

    [ProtoMember(42)] public int Battle_BattleId { get; set; }
    [ProtoMember(43)] public int Battle_BattleGroupId { get; set; }
    /// <summary>
    /// Belongs to the running battle too, though its name lacks the underscore, so a search for
    /// "Battle_" misses it.
    /// </summary>
    [ProtoMember(44)] public long BattleStartTime { get; set; }
    /// <summary>
    /// An empty list writes nothing for number 45; on reading, the initializer then supplies an
    /// empty list again, not null.
    /// </summary>
    [ProtoMember(45)] public List<DropItem> Battle_Drops { get; set; } = [];

    /// <summary>Attack missions won; the next three count defence, escort and urgent ones.</summary>
    [ProtoMember(46)] public int JingGongMissionCompleteCount { get; set; }

    [ProtoMember(47)] public int FangShouMissionCompleteCount { get; set; }
    [ProtoMember(48)] public int HuSongMissionCompleteCount { get; set; }
    [ProtoMember(49)] public int HotMissionCompleteCount { get; set; }
    /// <summary>
    /// Separate from HotMissionCompleteCount: raising one does not raise the other, and this one
    /// does not return to 0 by itself when the day changes.
    /// </summary>
    [ProtoMember(50)] public int DailyHotMissionCompleteCount { get; set; }
    [ProtoMember(51)] public int NormalMissionCompleteCount { get; set; }
    /// <summary>
    /// A list accepts the same order twice, so code that must count an order once has to look for
    /// it before adding.
    /// </summary>
    [ProtoMember(52)] public List<string> SuccessOrders { get; set; } = [];
    [ProtoMember(53)] public bool HasExpedition { get; set; }
    [ProtoMember(54)] public int RankingBattlePower { get; set; }
    [ProtoMember(55)] public int RankingBountyPoint { get; set; }
    [ProtoMember(56)] public int RankingAchievement { get; set; }
    [ProtoMember(57)] public int Logintimes { get; set; }
    [ProtoMember(58)] public int RecruitCount { get; set; }

    /// <summary>Bit 0: the novice tasks are open.</summary>
    [ProtoMember(59)] public byte FunctionVal { get; set; }

    [ProtoMember(60)] public long SysMailTime { get; set; }
    [ProtoMember(61)] public int BgId { get; set; }
    [ProtoMember(62)] public bool ActiveBirth { get; set; }
    [ProtoMember(63)] public int NewUnlockMissionId { get; set; }
    [ProtoMember(64)] public int MaxPersonalStoryDailyCount { get; set; }
    [ProtoMember(65)] public int MaxPersonalCopyDailyCount { get; set; }
    [ProtoMember(66)] public int PersonalCopyDailyCount { get; set; }
    [ProtoMember(69)] public bool IsSycUserInfoOk { get; set; }
    [ProtoMember(74)] public bool IsCompletedMCVPreTask { get; set; }
    [ProtoMember(77)] public int GhostVer { get; set; }
    [ProtoMember(78)] public bool IsRepairedAisimeiladaSkill { get; set; }
    /// <summary>
    /// A stage without an entry is a normal case: reading DailyStage[5] throws when key 5 is
    /// absent, while TryGetValue reports it.
    /// </summary>
    [ProtoMember(79)] public Dictionary<int, DailyStageCount> DailyStage { get; set; } = [];
    /// <summary>
    /// Part of the running battle, like Battle_DailyStageDayOfWeek and Battle_ATID below. Code that
    /// sets or clears a battle has these to consider besides the group that starts at
    /// Battle_StageId.
    /// </summary>
    [ProtoMember(80)] public int Battle_TowerLayerId { get; set; }
    [ProtoMember(81)] public bool IsComeBackPlayer { get; set; }
    [ProtoMember(82)] public Dictionary<int, RewardGetState> ComeBackPlayerReward { get; set; } = [];
    [ProtoMember(83)] public int Battle_DailyStageDayOfWeek { get; set; }
    [ProtoMember(84)] public int Battle_ATID { get; set; }
    [ProtoMember(85)] public int DailyGetFriendGiftNum { get; set; }
    [ProtoMember(86)] public int DailyGiveFriendGiftNum { get; set; }
    [ProtoMember(87)] public long LastGetRecommendFriend { get; set; }
    [ProtoMember(88)] public long SevenLoginJoinTime { get; set; }

    /// <summary>The free change of name has been used.</summary>
    [ProtoMember(89)] public bool IsFreeChangedName { get; set; }

    [ProtoMember(90)] public List<int> Titles { get; set; } = [];
    [ProtoMember(103)] public int BattleTimes { get; set; }
    [ProtoMember(201)] public bool IsRepairGirlDefaultSkillBUG { get; set; }
    [ProtoMember(211)] public bool IsRepairCriticalPointStage { get; set; }
    [ProtoMember(220)] public long TotalOnlineTime { get; set; }
    [ProtoMember(221)] public long LastStageTime { get; set; }
    [ProtoMember(222)] public long LastUserInfoTime { get; set; }
    /// <summary>
    /// Independent of LastLoginTime, number 6: writing one leaves the other unchanged.
    /// </summary>
    [ProtoMember(223)] public long LastLogin { get; set; }

    /// <summary>Ordinary missions that no urgent one has followed.</summary>
    [ProtoMember(224)] public int WinsSinceUrgentMission { get; set; }
}

/// <summary>The use of one daily stage (value of <c>ProtoPlayer.DailyStage</c>).</summary>
[ProtoContract]
public sealed class DailyStageCount : ProtoBase
{
    /// <summary>
    /// Both counts are stored, and LeftCount is not worked out from UsedCount. Going from 1 used
    /// and 2 left to 2 used and 1 left takes two assignments. The entry is a class instance, so
    /// changing it through the dictionary's reference changes the player's record without putting
    /// it back.
    /// </summary>
    [ProtoMember(1)] public int UsedCount { get; set; }
    [ProtoMember(2)] public int LeftCount { get; set; }
}

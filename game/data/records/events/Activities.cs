using ProtoBuf;

namespace Tideward.Data;

/// <summary>An activity (event) the player takes part in. <c>Id</c> is the activity's row id.</summary>
[ProtoContract]
public sealed class ProtoActivity : ProtoBase, IStoredRecord
{
    public static string TableName => "activity";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, ProtoActivityAchievement> ActivityAchievements { get; set; } = [];
    [ProtoMember(3)] public Dictionary<int, ProtoActivityMission> ActivityMissions { get; set; } = [];
    [ProtoMember(4)] public Dictionary<int, ProtoActivityDailyMission> ActivityDailyMissions { get; set; } = [];
    [ProtoMember(5)] public List<byte> RevozudPointRewardGetList { get; set; } = [];
    [ProtoMember(6)] public RewardPool? CurrentRewardPool { get; set; }
    [ProtoMember(7)] public Dictionary<int, int> PointConversionDatas { get; set; } = [];
    [ProtoMember(8)] public int ActivityMissionDailyCompleteCount { get; set; }
    [ProtoMember(9)] public long ActivityOpenTime { get; set; }
    [ProtoMember(10)] public long ActivityCloseTime { get; set; }
}

/// <summary>
/// An event lottery pool: its id, the reward level chosen by the player, and the prizes drawn so far (prize id to count).
/// </summary>
[ProtoContract]
public sealed class RewardPool : ProtoBase
{
    [ProtoMember(1)] public int PoolId { get; set; }
    [ProtoMember(2)] public int SelectLevelIndex { get; set; }
    [ProtoMember(3)] public Dictionary<int, int> RewardList { get; set; } = [];
}

/// <summary>An event stage: wins, stars (bit set as in <c>ProtoStage</c>) and the server's drop counter.</summary>
[ProtoContract]
public sealed class ProtoActivityMission : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public short CompleteCount { get; set; }
    [ProtoMember(3)] public byte StarMark { get; set; }
    [ProtoMember(4)] public int DropCtrlCount { get; set; }
}

/// <summary>An event daily mission: progress and reward state.</summary>
[ProtoContract]
public sealed class ProtoActivityDailyMission : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public short Process { get; set; }
    [ProtoMember(3)] public RewardGetState RewardState { get; set; }
}

/// <summary>An event achievement: progress and reward state.</summary>
[ProtoContract]
public sealed class ProtoActivityAchievement : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public short Process { get; set; }
    [ProtoMember(3)] public RewardGetState RewardState { get; set; }
}

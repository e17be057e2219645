using ProtoBuf;

namespace Tideward.Data;

/// <summary>The state of a run, which stages and missions keep alike.</summary>
public interface IStageRun
{
    StageStatus Status { get; set; }
    string AuthCode { get; set; }
    List<int> BattleIds { get; set; }
    Dictionary<int, ProtoGirlBattleStatus> GirlsStatus { get; set; }
    int TotalExp { get; set; }
    int TotalCoin { get; set; }

    /// <summary>Teams that were formed for this run alone. Not every record keeps them.</summary>
    Dictionary<int, ProtoRoleBattleGroup> PersonalStoryBattleGroup
    {
        get => [];
        set { }
    }
}

/// <summary>The player's progress on one stage, and the state of a run on it.</summary>
[ProtoContract]
public sealed class ProtoStage : ProtoBase, IStoredRecord, IStageRun
{
    public static string TableName => "stage";

    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Bit i is set when star condition i has been met.</summary>
    [ProtoMember(2)] public int StarMark { get; set; }

    [ProtoMember(3)] public StageStatus Status { get; set; }
    [ProtoMember(4)] public List<int> BattleIds { get; set; } = [];
    [ProtoMember(5)] public Dictionary<int, int> GirlsHp { get; set; } = [];
    [ProtoMember(6)] public int CompleteCount { get; set; }
    [ProtoMember(7)] public ObjState State { get; set; }
    [ProtoMember(8)] public Dictionary<int, ProtoGirlBattleStatus> GirlsStatus { get; set; } = [];
    [ProtoMember(9)] public Dictionary<int, ProtoRoleBattleGroup> PersonalStoryBattleGroup { get; set; } = [];
    [ProtoMember(10)] public int TotalExp { get; set; }
    [ProtoMember(11)] public int TotalCoin { get; set; }
    [ProtoMember(12)] public int DungeonDropCtrlCount { get; set; }

    /// <summary>Names the present run; a saved map is resumed only when it carries the same code.</summary>
    [ProtoMember(13)] public string AuthCode { get; set; } = "";

    /// <summary>For a stage of the story, the losses since it was last won.</summary>
    [ProtoMember(220)] public int Losses { get; set; }

    /// <summary>It counts as won, though the player was only too strong for it. A win puts that right.</summary>
    [ProtoMember(221)] public bool IsOutgrown { get; set; }
}

/// <summary>Whether a run on a stage is under way.</summary>
public enum StageStatus : byte
{
    NoFighting = 0,
    Fighting = 1,
}

/// <summary>An area of the chapter map: its opened blocks and mission groups.</summary>
[ProtoContract]
public sealed class ProtoArea : ProtoBase, IStoredRecord
{
    public static string TableName => "area";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public List<int> AreaBlock { get; set; } = [];
    [ProtoMember(3)] public List<int> MissionGroup { get; set; } = [];
}

/// <summary>A mission offered in an area (bounty, urgent, promotion and daily kinds).</summary>
[ProtoContract]
public sealed class ProtoAreaMission : ProtoBase, IStoredRecord, IStageRun
{
    public static string TableName => "areaMission";

    /// <summary>The stage row, so a stage is on offer at most once.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    [ProtoMember(2)] public int AreaId { get; set; }
    [ProtoMember(4)] public SceneType SceneType { get; set; }
    [ProtoMember(5)] public SceneSubType SceneSubType { get; set; }
    [ProtoMember(7)] public long MissionEndTime { get; set; }
    [ProtoMember(8)] public bool DailyMissionCompleted { get; set; }
    [ProtoMember(9)] public ObjState State { get; set; }
    [ProtoMember(10)] public int RegionMapLocation { get; set; }
    [ProtoMember(11)] public StageStatus Status { get; set; }
    [ProtoMember(12)] public Dictionary<int, ProtoGirlBattleStatus> GirlsStatus { get; set; } = [];
    [ProtoMember(13)] public List<int> BattleIds { get; set; } = [];
    [ProtoMember(14)] public long CreateTime { get; set; }
    [ProtoMember(15)] public int TotalExp { get; set; }
    [ProtoMember(16)] public int TotalCoin { get; set; }
    [ProtoMember(17)] public int MissionLevel { get; set; }
    [ProtoMember(18)] public int MissionGroupId { get; set; }
    [ProtoMember(19)] public string AuthCode { get; set; } = "";
}

/// <summary>A nightmare (boss) stage: wins today and whether the first-clear reward was taken.</summary>
[ProtoContract]
public sealed class ProtoNightmareStage : ProtoBase, IStoredRecord
{
    public static string TableName => "nightmareStage";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(3)] public int DailyCompleteCount { get; set; }
    [ProtoMember(5)] public bool IsGetFirstCompleteReward { get; set; }
}

/// <summary>A weekly boss stage with its best time.</summary>
[ProtoContract]
public sealed class ProtoWeeklyStage : ProtoBase, IStoredRecord
{
    public static string TableName => "weeklyStage";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int StarMark { get; set; }
    [ProtoMember(3)] public int ExtCount { get; set; }
    [ProtoMember(4)] public int CompleteCount { get; set; }
    [ProtoMember(5)] public int Unlock { get; set; }
    [ProtoMember(6)] public ObjState State { get; set; }
    [ProtoMember(7)] public int TotalCompCount { get; set; }

    /// <summary>The boss level reached: as many as the player has beaten or outgrown.</summary>
    [ProtoMember(8)] public int MaxStartCount { get; set; }

    [ProtoMember(9)] public int CompleteSecond { get; set; }
    [ProtoMember(10)] public long CompleteTime { get; set; }
    [ProtoMember(11)] public Dictionary<int, ProtoRoleBattleGroup> PersonalStoryBattleGroup { get; set; } = [];

    /// <summary>The last of those levels, which she has outgrown since her last win. The next win brings their gifts, too.</summary>
    [ProtoMember(12)] public int Outgrown { get; set; }

    /// <summary>The level of the win to which <see cref="CompleteSecond"/> and <see cref="CompleteTime"/> belong.</summary>
    [ProtoMember(13)] public int CompleteLevel { get; set; }

    /// <summary>How many levels there were when she beat the boss last.</summary>
    public int Beaten => MaxStartCount - Outgrown;
}

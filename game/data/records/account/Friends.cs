using ProtoBuf;

namespace Tideward.Data;

/// <summary>A friendship relation. <c>Id</c> is the other player's user id.</summary>
[ProtoContract]
public sealed class ProtoFriend : ProtoBase, IStoredRecord
{
    public static string TableName => "friend";

    [ProtoMember(1)] public long Id { get; set; }
    [ProtoMember(2)] public FriendTypes FriendType { get; set; }
    [ProtoMember(3)] public RewardGetState FriendGiftState { get; set; }
    [ProtoMember(4)] public long GiveGiftTime { get; set; }
    [ProtoMember(5)] public long BecomeFriendTime { get; set; }

    /// <summary>When the friend last brought back the player's support team, and how many favours he left for it.</summary>
    [ProtoMember(6)] public long LoanTime { get; set; }
    [ProtoMember(7)] public int LoanFavours { get; set; }
    [ProtoMember(10)] public ObjState State { get; set; }
}

/// <summary>What another player is to this player.</summary>
public enum FriendTypes
{
    None = 0,
    Friend = 1,
    ByRequest = 2,
    Shield = 3,
}

/// <summary>
/// A friend card: the player's head pilot, level, name, title, last login, battle power, team pilots and detail statistics.
/// </summary>
[ProtoContract]
public sealed class ProtoFriendInfo : ProtoBase
{
    [ProtoMember(1)] public long Id { get; set; }
    [ProtoMember(2)] public int HeadGirlId { get; set; }
    [ProtoMember(3)] public int HeadGirlSkinId { get; set; }
    [ProtoMember(4)] public int HeadGirlLevel { get; set; }
    [ProtoMember(5)] public int HeadGirlStarLevel { get; set; }
    [ProtoMember(6)] public int Level { get; set; }
    [ProtoMember(7)] public string Name { get; set; } = "";
    [ProtoMember(8)] public int PlayerTitle { get; set; }
    [ProtoMember(9)] public long LastLoginTime { get; set; }
    [ProtoMember(10)] public int BattlePower { get; set; }
    [ProtoMember(11)] public List<ProtoFriendGirlInfo> Girls { get; set; } = [];
    [ProtoMember(12)] public ProtoFriendData? FriendData { get; set; }
}

/// <summary>A pilot in another player's team.</summary>
[ProtoContract]
public sealed class ProtoFriendGirlInfo : ProtoBase
{
    [ProtoMember(1)] public int GirlId { get; set; }
    [ProtoMember(2)] public int GirlSkinId { get; set; }
    [ProtoMember(3)] public int Level { get; set; }
    [ProtoMember(4)] public int StarLevel { get; set; }
    [ProtoMember(5)] public int BattlePower { get; set; }
    [ProtoMember(6)] public Dictionary<WidgetType, int> Widgets { get; set; } = [];
}

/// <summary>The detail statistics of another player (the friend detail page).</summary>
[ProtoContract]
public sealed class ProtoFriendData : ProtoBase
{
    [ProtoMember(1)] public int StoryProgress { get; set; }
    [ProtoMember(2)] public int UnLockArea { get; set; }
    [ProtoMember(3)] public int StageProgress { get; set; }
    [ProtoMember(4)] public int WidgetCount { get; set; }
    [ProtoMember(5)] public int WeaponCount { get; set; }
    [ProtoMember(6)] public int GirlCount { get; set; }
    [ProtoMember(7)] public int GirlSSRCount { get; set; }
    [ProtoMember(8)] public int BountyPoint { get; set; }
    [ProtoMember(9)] public int MissionCompleteCount { get; set; }
    [ProtoMember(10)] public int HotMissionCompleteCount { get; set; }
    [ProtoMember(11)] public int BattleMaxDamage { get; set; }
    [ProtoMember(12)] public int StageMaxDamage { get; set; }
    [ProtoMember(13)] public int SkillEnemyCount { get; set; }
    [ProtoMember(14)] public int UseSkillCount { get; set; }
    [ProtoMember(15)] public DateTime BirthDay { get; set; }
    [ProtoMember(16)] public int PlayerExp { get; set; }
    [ProtoMember(17)] public int FriendCount { get; set; }
    [ProtoMember(18)] public int CollectWidgetCount { get; set; }
}

/// <summary>
/// One row of a ranking: the player <c>Id</c> with the score <c>Value</c>. The Boss fields serve the weekly boss.
/// </summary>
[ProtoContract]
public sealed class ProtoRanking : ProtoBase
{
    [ProtoMember(1)] public int Rank { get; set; }
    [ProtoMember(2)] public long Id { get; set; }
    [ProtoMember(3)] public string Name { get; set; } = "";
    [ProtoMember(4)] public int Level { get; set; }
    [ProtoMember(5)] public int BgGirl { get; set; }
    [ProtoMember(7)] public long Value { get; set; }
    [ProtoMember(8)] public int BossLevel { get; set; }
    [ProtoMember(9)] public int BossCompleteSecond { get; set; }
    [ProtoMember(10)] public long BossCompleteTime { get; set; }
}

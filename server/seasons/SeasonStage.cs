using ProtoBuf;

namespace Tideward.Server;

/// <summary>
/// A stage of a season that is fought like one of the story, and belongs to it only while it runs. The season's own records say
/// what is on offer and what a win is worth.
/// </summary>
internal abstract class SeasonStage(int row, params SceneType[] scenes) : StageKind(scenes)
{
    public override IStageRun RecordOf(Player player, StageData stage) => player.Only<SeasonRun>();

    public sealed override bool IsOnOffer(Player player, StageData stage) =>
        Season.IsRunning(player, row) && IsOnOfferInSeason(player, stage);

    public abstract override void Won(Player player, StageData stage, int stars);

    protected abstract bool IsOnOfferInSeason(Player player, StageData stage);
}

/// <summary>
/// The state of a run on a season's stage. The game never sees it: it would count the stage among the story's.
/// </summary>
[ProtoContract]
internal sealed class SeasonRun : IStoredRecord, IStageRun
{
    public static string TableName => "seasonRun";

    [ProtoMember(1)] public StageStatus Status { get; set; }
    [ProtoMember(2)] public string AuthCode { get; set; } = "";
    [ProtoMember(3)] public List<int> BattleIds { get; set; } = [];
    [ProtoMember(4)] public Dictionary<int, ProtoGirlBattleStatus> GirlsStatus { get; set; } = [];
    [ProtoMember(5)] public int TotalExp { get; set; }
    [ProtoMember(6)] public int TotalCoin { get; set; }
    [ProtoMember(7)] public Dictionary<int, ProtoRoleBattleGroup> PersonalStoryBattleGroup { get; set; } = [];
}

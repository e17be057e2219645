namespace Tideward.Server;

/// <summary>A mission is on offer for a time, and leaves the map with its record when it is won.</summary>
internal abstract class MissionStage(params SceneType[] scenes) : StageKind(scenes)
{
    public override IStageRun RecordOf(Player player, StageData stage) => player.All<ProtoAreaMission>().Require(stage.ID);

    public override bool IsOnOffer(Player player, StageData stage) => player.All<ProtoAreaMission>().Find(stage.ID) is not null;

    public override void Won(Player player, StageData stage, int stars) => Missions.RecordWin(player, stage);
}

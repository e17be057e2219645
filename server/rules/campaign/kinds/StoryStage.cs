namespace Tideward.Server;

/// <summary>A stage of the story. The galley hears of every loss until it is won.</summary>
internal sealed class StoryStage() : StageKind(SceneType.StoryMission)
{
    public override void Lost(Player player, StageData stage) => player.All<ProtoStage>().Require(stage.ID).Losses++;
}

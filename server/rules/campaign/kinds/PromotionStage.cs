namespace Tideward.Server;

/// <summary>The exam that a mission line waits for.</summary>
internal sealed class PromotionStage() : StageKind(SceneType.PromotionMission)
{
    public override bool IsOnOffer(Player player, StageData stage) => stage.ID == player.Profile.PromotionMissionId;
}

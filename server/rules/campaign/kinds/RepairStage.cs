namespace Tideward.Server;

/// <summary>Fetches material for the rooms of the base, as often as the player likes, until all are repaired.</summary>
internal sealed class RepairStage() : StageKind(SceneType.MobileBasePreMission)
{
    public override bool IsOnOffer(Player player, StageData stage) => RepairPieces.AreNeeded(player);
}

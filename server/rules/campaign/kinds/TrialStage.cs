namespace Tideward.Server;

/// <summary>Where gear is tried on. It is always open.</summary>
internal sealed class TrialStage() : StageKind(SceneType.TestStage)
{
    public override bool IsOnOffer(Player player, StageData stage) => true;
}

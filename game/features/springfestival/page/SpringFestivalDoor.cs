/*
 * Decides from the tower records in DataCenter.Data whether the event has begun and whether its
 * door is lit, and opens the tower's page. IsLit can read the stop time without a null check of
 * its own, because IsRunning is true only when that record exists.
 */
namespace Tideward.Features.SpringFestival;

public sealed class SpringFestivalDoor() : Door(ButtonOpenType.SpringFestival)
{
    public override ActivityType Event => ActivityType.SpringFestival1;
    public override bool HasBegun => DataCenter.Data is { protoTower: not null, protoTowerStage: not null };
    public override LinkPage Link => LinkPage.SpringFestival;

    /// <summary>A reward waits, or what a sweep has brought.</summary>
    public override bool IsLit => SpringFestivalAchievementUI.IsAnyComplete
        || (IsRunning && Timestamps.IsPast(DataCenter.Data.protoTowerStage!.AutoBattleStopTS));

    public override OperationCode[] News => [OperationCode.GetTowerInfo];

    /// <summary>While a sweep is under way.</summary>
    public override bool IsRunning => DataCenter.Data.protoTowerStage is { AutoBattleStageId: > 0 };

    public override bool LeadsTo(OLUIPage page) => page is SpringFestivalPage;

    public override void Open() => OLUIPage.ShowPage<SpringFestivalPage>();
}

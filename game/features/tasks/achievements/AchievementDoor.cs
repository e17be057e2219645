/*
 * Opens the achievements, and is lit while one is completed but not claimed, be it in the server's
 * records or in the event that runs now. For knots, and no other item, it names itself as a
 * source.
 */
namespace Tideward.Features.Tasks;

public sealed class AchievementDoor() : Door(ButtonOpenType.Achievement)
{
    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>
    /// With no event running the second half is null, and null == true is false.
    /// </summary>
    public override bool IsLit =>
        Model.protoAchievements.Values.Any(achievement => achievement.AchvState == RewardGetState.Completed)
        || EventTasks.Present?.Achievements.Any(achievement => achievement.State == RewardGetState.Completed) == true;

    public override IEnumerable<Source> SourcesOf(int item) => item == ItemIds.Knots ? [new(SourceKind.Pay, Feature)] : [];

    public override bool LeadsTo(OLUIPage page) => page is AchievementPage;

    public override void Open() => OLUIPage.ShowPage<AchievementPage>();
}

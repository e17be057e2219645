/*
 * Reads the player's place and bowl in the soup event and counts its bounty tasks, straight from
 * the player's data.
 */
namespace Tideward.Harness.Tours;

internal sealed class SoupValues : TourValues
{
    /// <summary>
    /// A task id without a table row isn't counted, and no tasks give 0, while place and bowl are
    /// null without their record.
    /// </summary>
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["soup.place"] = () => DataCenter.Data.protoChristmas?.Pos,
        ["soup.bowl"] = () => DataCenter.Data.protoChristmas?.TotalStage,

        // Today's tasks that ask for bounties.
        ["soup.bounties"] = () => DataCenter.Data.protoChristmasMissions.Keys.Count(
            task => DatasManager.TryGet1<ChristmasTaskData>(task)?.ChristmasTaskType == ChristmasTaskType.BountyMission),
    };
}

/*
 * Brings the shared sets of hidden and locked stages up to date, and notes what has changed since
 * the earlier records. Replace does this for both sets; the area records then yield new areas and
 * blocks. ChapterMap later reads newAreaIndex to play the opening of an area.
 */
using static Tideward.UI.UICommonData;

namespace Tideward.Features.Chapters;

/// <summary>Works out which stages are hidden or locked, and what has opened since the player last looked.</summary>
public static class ChapterFlags
{
    public static void RefreshAllFlags()
    {
        var model = DataCenter.Data;
        var daily = DataTools.GetAreaStages(0, SceneType.DailyMission);
        dailyTaskCount = daily.Count;

        Replace(hideStageIds, newHideStageIds, model.protoAreaMission.Keys.Concat(DataCenter.AreaMissionRecords.Keys), stage =>
            stage.SceneType is SceneType.NormalBounty or SceneType.EasyBounty or SceneType.HardBounty
            && daily.Exists(other => other.AreaID == stage.AreaID && other.RegionMapLocation == stage.RegionMapLocation));
        Replace(lockStageIds, newLockStageIds, model.Stages.Keys, stage =>
            stage.SceneType is SceneType.StoryMission or SceneType.UnlockMission or SceneType.AreaUnlockMission
            && !DataTools.MayEnter(stage));

        foreach (var (id, earlier) in DataCenter.AreaRecords)
        {
            // A null record marks an area that is new as a whole; if there are several, the last
            // one sets the index.
            if (earlier is null)
            {
                stageId = 0;
                newAreaIndex = UGUITools.GetCurrentAreaIndex(id);
            }
            else
            {
                newBlockIds.AddRange(model.areas.GetValueOrDefault(id)?.AreaBlock.Except(earlier.AreaBlock) ?? []);
            }
        }

        // Without this, the next call would report the same areas and blocks again.
        DataCenter.AreaRecords.Clear();
    }

    /// <summary>
    /// Ids that no longer hold are added to released, which is not emptied here: current 1, 2, 3
    /// and now 2, 3, 4 release 1 and leave 2, 3, 4.
    /// </summary>
    private static void Replace(
        HashSet<int> current, HashSet<int> released, IEnumerable<int> candidates, Func<StageData, bool> holds)
    {
        int[] now = [.. candidates.Where(id => DatasManager.TryGet1<StageData>(id) is { } stage && holds(stage))];
        released.UnionWith(current.Except(now));
        current.Clear();
        current.UnionWith(now);
    }
}

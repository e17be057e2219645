/*
 * Folds the blocks about the campaign, missions, tasks and login rewards into DataCenter.Data.
 * Each case in Fold chooses between merging records by id and replacing what is held. Stages,
 * areas and area missions first pass through RememberEarlier, which saves their earlier state for
 * the chapter page, and daily and weekly missions through HasMoved, which picks out those with new
 * progress. Both read the held maps, so they must run before the block is stored.
 */
namespace Tideward.Data;

/// <summary>Folds the blocks about stages, missions, tasks and login rewards.</summary>
internal static class CampaignFold
{
    private static DataCenter_Data Model => DataCenter.Data;

    public static void Fold(DataTypes kind, RecordBlock block, OperationCode operation)
    {
        switch (kind)
        {
            case DataTypes.ProtoBattleDrop:
                Model.BattleDrop = block.All<ProtoBattleDrop>();
                break;
            case DataTypes.ProtoStage:
                // Must come before the next line, which overwrites the stages that are to be
                // remembered.
                RememberEarlier(block, operation, Model.Stages, DataCenter.StageRecords, r => r.Id);
                block.Into(Model.Stages, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoArea:
                RememberEarlier(block, operation, Model.areas, DataCenter.AreaRecords, r => r.Id);
                block.Into(Model.areas, r => r.Id);
                break;
            case DataTypes.ProtoAreaMission:
                RememberEarlier(block, operation, Model.protoAreaMission, DataCenter.AreaMissionRecords, r => r.Id);
                // A completed mission is removed just like a deleted one. Its earlier state has
                // been saved by the line above, so the page can still show the change.
                block.Into(Model.protoAreaMission, r => r.Id, r => r.State == ObjState.Deleted || r.DailyMissionCompleted);
                MessageCenter.Dispatch(MsgType.RefreshChapterMission);
                break;
            case DataTypes.ProtoNightmareStage:
                block.Into(Model.protoNightmareStages, r => r.Id);
                break;
            case DataTypes.ProtoWeeklyStage:
                block.Into(Model.protoWeeklyStages, r => r.Id);
                MessageCenter.Dispatch(MsgType.GetWeeklyStageList);
                break;
            case DataTypes.ProtoWeeklyShop:
                Model.protoWeeklyShops = block.All<ProtoWeeklyShop>();
                break;
            case DataTypes.ProtoAreaDailyMission:
                // Compared with the held missions before they are overwritten. Records are added
                // to those that no page has shown yet.
                Model.changedDailyMissions.AddRange(block.All<ProtoAreaDailyMission>().Where(HasMoved));
                block.Into(Model.protoAreaDailyMission, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoWeeklyMission:
                Model.changedWeeklyMissions.AddRange(block.All<ProtoWeeklyMission>().Where(HasMoved));
                block.Into(Model.protoWeeklyMission, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoAchievement:
                block.Into(Model.protoAchievements, r => r.Id);
                break;
            case DataTypes.ProtoRookieTask:
                FoldRookieTasks(block, operation);
                break;
            case DataTypes.ProtoTask:
                // Each block is taken as the full list, so a task it does not name disappears.
                Model.protoTaskDic.Clear();
                block.Into(Model.protoTaskDic, r => r.TaskId);
                break;
            case DataTypes.ProtoExpeditionMission:
                // The first voyage is told after it is over, and only then forgotten.
                block.Into(
                    Model.protoExpeditionMission, r => r.Id,
                    r => r is { State: ObjState.Deleted, Id: not Expeditions.FirstVoyage });
                break;
            case DataTypes.ProtoSevenLogin:
                block.Into(Model.protoSevenLogins, r => r.Id);
                break;
            case DataTypes.ProtoSeriesLogin:
                block.Into(Model.protoSeriesLoginDic, r => r.Id);
                break;
            case DataTypes.ProtoAccumulateLogin:
                block.Into(Model.protoAccumulateLoginDic, r => r.Id);
                MessageCenter.Dispatch(MsgType.GetAnniversaryLoginDatas);
                break;
            case DataTypes.ProtoSignInMonth:
                // An empty block clears the month rather than keeping the old one.
                Model.protoSignInMonth = block.First<ProtoSignInMonth>();
                break;
        }
    }

    /// <summary>
    /// The chapter map plays its changes from what was there before the first of them; a new record had nothing.
    /// </summary>
    private static void RememberEarlier<T>(
        RecordBlock block, OperationCode operation, Dictionary<int, T> held, Dictionary<int, T?> earlier, Func<T, int> key)
    {
        // The login fills the maps for the first time, so without this every stage would be played
        // as a change.
        if (operation == OperationCode.Login)
            return;

        // TryAdd keeps the first state saved. If stage 7 goes from 0 to 1 star and then to 3
        // before the page is opened, the entry still shows 0. An id that is not held yet is saved
        // with null.
        foreach (var id in block.All<T>().Select(key))
            earlier.TryAdd(id, held.GetValueOrDefault(id));
    }

    /// <summary>
    /// Progress from 3 to 4 counts as moved. A mission seen for the first time does not, as there
    /// is nothing to compare it with.
    /// </summary>
    private static bool HasMoved(ProtoAreaDailyMission mission) =>
        mission.State != ObjState.Deleted
        && Model.protoAreaDailyMission.TryGetValue(mission.Id, out var held)
        && held.Process != mission.Process;

    private static bool HasMoved(ProtoWeeklyMission mission) =>
        Model.protoWeeklyMission.TryGetValue(mission.Id, out var held) && held.Process != mission.Process;

    private static void FoldRookieTasks(RecordBlock block, OperationCode operation)
    {
        var tasks = Model.protoRookieTasks;
        // For these two operations the block replaces the whole list. For others it is merged, and
        // tasks it does not name stay.
        if (operation is OperationCode.GetRookieTaskList or OperationCode.AcceptRookieTask)
            tasks.Clear();

        foreach (var task in block.All<ProtoRookieTask>())
        {
            // Removing the held task first keeps one entry for each id, and the later of two
            // records with the same id wins.
            tasks.RemoveAll(held => held.Id == task.Id);
            tasks.Add(task);
        }

        // Restores the ascending order that the model promises, since new tasks were added at the
        // end. Ids are unique by now, so the order is definite.
        tasks.Sort((a, b) => a.Id.CompareTo(b.Id));
    }
}

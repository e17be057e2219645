namespace Tideward.Features.Weekly;

/// <summary>The bosses that she has sent home, each with the level that it had.</summary>
public sealed class WeeklyRecords : Component
{
    [Part] private Node selfRecordContent = null!, none = null!, ahead = null!;
    [Part] private Node selfRecordCell = null!;

    public void Show(WeeklyMapData map)
    {
        List<(WeeklyStageData Stage, ProtoWeeklyStage Record)> beaten =
        [
            .. from stage in map.GetRankStages()
               let record = DataCenter.Data.protoWeeklyStages.GetValueOrDefault(stage.ID)
               where record?.TotalCompCount > 0
               select (stage, record),
        ];
        while (selfRecordContent.Children.Count < beaten.Count)
            UGUITools.CloneUIGameObject(selfRecordCell, selfRecordContent);
        foreach (var (index, cell) in selfRecordContent.Children.Index())
        {
            cell.Active = index < beaten.Count;
            if (index >= beaten.Count)
                continue;
            cell.GetBelow<WeeklyFace>()!.Show(beaten[index].Stage);
            cell.Require<Label>("lvText").Text = $"Lv.{WeeklyExt.LevelAfter(beaten[index].Record.MaxStartCount - 1)}";
        }

        none.Active = beaten.Count == 0;
        ahead.Active = beaten.Count > 0;
    }
}

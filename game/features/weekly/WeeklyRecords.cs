/*
 * Lists the ranked bosses of a map that the player has beaten, with the level of the last win.
 * Show joins the stages to the player's stored records and fills one cell for each match. The same
 * list decides whether the empty notice or the tip button appears, and supplies the text of the
 * tip.
 */
namespace Tideward.Features.Weekly;

/// <summary>The bosses that the player has sent home, each with the level that it had.</summary>
public sealed class WeeklyRecords : Component
{
    [Part] private Node selfRecordContent = null!, none = null!, ahead = null!;
    [Part] private Node selfRecordCell = null!;
    [Part] private Button recordTipButton = null!;

    public void Show(WeeklyMapData map)
    {
        // A stage without a record drops out as well, since null > 0 is false; the order of the
        // map is kept.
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
            cell.Require<Label>("lvText").Text = LevelOf(beaten[index].Record);
        }

        none.Active = beaten.Count == 0;
        recordTipButton.Node.Active = beaten.Count > 0;
        // Lit as soon as one boss now stands at a higher level than the one at which it was last
        // beaten.
        ahead.Active = beaten.Any(each => each.Stage.GetBossLevel() > WeeklyExt.LevelAfter(each.Record.Beaten - 1));
        recordTipButton.OnClick = _ => UGUITools.Tell(string.Join("\n\n", beaten.Select(each =>
            $"{each.Stage.WeeklyStageName}　Lv.{each.Record.FastestLevel()}　{WeeklyRankItem.TimeOf(each.Record.CompleteSecond)}\n"
            + WeekRankCell.DayOf(each.Record.CompleteTime))), refusal: PressSound.None);
    }

    /// <summary>The level at which the boss was beaten last.</summary>
    private static string LevelOf(ProtoWeeklyStage record) => $"Lv.{WeeklyExt.LevelAfter(record.Beaten - 1)}";
}

using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>One difficulty of a dungeon. The two hardest also pay for the first win of each day.</summary>
public sealed class DungeonLevelRow : Component
{
    private const int FirstNightmare = 3;

    private static readonly int[] LevelNames = [10011000, 10011002, 10011001, 10011132, 10011003];

    [Part(".")] public Button button = null!;
    [Part] private Label hardType = null!, levelTxt = null!;
    [Part] private Node drops = null!, Lock = null!;
    [Part] private BackPackCell dropCell = null!, dropItem = null!;
    [Part] private Button btn_GetAward = null!;

    private int index;

    public bool IsOpen { get; private set; }

    public bool Selected
    {
        set
        {
            button.Selected = value;
            hardType.Text = !IsOpen ? string.Format(GetLanguageString(10011685), GetStageHardType(index - 1))
                : value ? string.Format(GetLanguageString(10011688), GetStageHardType(index))
                : GetStageHardType(index) + GetLanguageString(10011131);
        }
    }

    public static string GetStageHardType(int index) => index >= 0 && index < LevelNames.Length ? GetLanguageString(LevelNames[index]) : "";

    /// <summary>A dungeon with fewer levels passes stage 0, which hides the row.</summary>
    public void Show(int place, int stageId)
    {
        var stage = DatasManager.TryGet1<StageData>(stageId);
        index = place;
        Node.Active = stage is not null;
        IsOpen = stage is not null && (stage.PreScene == 0 || JudgeStageComplate(stage.PreScene));
        if (stage is null)
            return;

        Lock.Active = !IsOpen;
        Selected = false;
        levelTxt.Text = stage.GetLimitType == GetLimitType.None
            ? $"{GetLanguageString(10011684)} Lv.{stage.GetLevel()}"
            : $"{GetLanguageString(10011683)} {stage.GetLimitValues()[^1]}";
        BackPackCell.Fill(drops, dropCell, stage.AwardProview);
        ShowDailyAward(stageId);
    }

    private void ShowDailyAward(int stageId)
    {
        var record = DataCenter.Data.protoNightmareStages.GetValueOrDefault(stageId);
        dropItem.Node.Active = index >= FirstNightmare;
        btn_GetAward.Node.Active = dropItem.Node.Active && IsOpen && record is { IsGetFirstCompleteReward: false, DailyCompleteCount: > 0 };
        if (dropItem.Node.Active && GetSystemDatas<int>("每日首通地狱副本") is [var item, var count])
            dropItem.ShowDropItem(item, count, taken: record is { IsGetFirstCompleteReward: true });

        btn_GetAward.OnClick = _ =>
        {
            DataCenter.Data.protoView = [];
            ServerManager.GetNightmareFirstCompleteReward(stageId).successAction = _ =>
            {
                ShowDailyAward(stageId);
                OLUIPage.ShowPage<AwardAlertPage>();
            };
        };
    }
}

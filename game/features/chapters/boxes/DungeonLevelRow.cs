/*
 * Presents one difficulty of a dungeon as a selectable row. Show loads the stage, works out
 * whether the row is open or waits for the area's bounties, and fills in level, drops and daily
 * award. The Selected setter then writes the caption from that state, so Show has to run before
 * the row is selected. The daily award depends on the player's record for the stage and is drawn
 * again after it has been collected.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>One difficulty of a dungeon. The two hardest also pay for the first win of each day.</summary>
public sealed class DungeonLevelRow : Component
{
    private const int LockedText = 10011685, BountiesText = 10011689;
    private const int ChosenText = 10011688;
    private const int DifficultyText = 10011131;
    private const int LevelText = 10011684;
    private const int PowerText = 10011683;

    /// <summary>
    /// Indexed by difficulty. The IDs are not in ascending order, so sorting them would mix up the
    /// names.
    /// </summary>
    private static readonly int[] LevelNames = [10011000, 10011002, 10011001, 10011132, 10011003];

    [Part(".")] public Button button = null!;
    [Part] private Label hardType = null!, levelTxt = null!;
    [Part] private Node drops = null!, Lock = null!;
    [Part] private BackPackCell dropCell = null!, dropItem = null!;
    [Part] private Button btn_GetAward = null!;

    private int index;
    /// <summary>
    /// The stage while the player still lacks exploration for it, otherwise null. It keeps the row
    /// closed, takes over the caption and is what OfferBounties acts on.
    /// </summary>
    private StageData? awaitsBounties;

    public bool IsOpen { get; private set; }

    /// <summary>
    /// The first matching case wins: bounties, locked, chosen, plain name. A locked row names the
    /// difficulty before it, so row 2 names difficulty 1, and row 0 gets an empty name because -1
    /// is out of range.
    /// </summary>
    public bool Selected
    {
        set
        {
            button.Selected = value;
            hardType.Text = awaitsBounties is { AreaID: var area }
                ? GetLanguageString(BountiesText, DataCenter.Data.User.GetTaskCompletePercent(area))
                : !IsOpen ? GetLanguageString(LockedText, GetStageHardType(index - 1))
                : value ? GetLanguageString(ChosenText, GetStageHardType(index))
                : GetDifficulty(index);
        }
    }

    /// <summary>The name of a difficulty, counted from 0, here and on the supply days.</summary>
    public static string GetDifficulty(int index) => GetStageHardType(index) + GetLanguageString(DifficultyText);

    public static string GetStageHardType(int index) =>
        index >= 0 && index < LevelNames.Length ? GetLanguageString(LevelNames[index]) : "";

    /// <summary>A dungeon with fewer levels passes stage 0, which hides the row.</summary>
    public void Show(int place, int stageId)
    {
        var stage = DatasManager.TryGet1<StageData>(stageId);
        index = place;
        Node.Active = stage is not null;
        awaitsBounties = stage?.LackedBy(StageObstacle.Player).Contains(StageLack.Exploration) == true ? stage : null;
        // PreScene 0 means that no earlier stage is required. The wait for bounties has to be
        // known by now, as it closes the row even when the earlier stage is won.
        IsOpen = stage is not null && awaitsBounties is null
            && (stage.PreScene == 0 || DataTools.JudgeStageComplate(stage.PreScene));
        if (stage is null)
            return;

        Lock.Active = !IsOpen;
        // Also writes the caption, so it must follow the assignments to index, awaitsBounties and
        // IsOpen.
        Selected = false;
        // A limited stage names the kind of limit and the last of its values beside the level.
        levelTxt.Text = stage.GetLimitType == GetLimitType.None
            ? $"{GetLanguageString(LevelText)} Lv.{stage.GetLevel()}"
            : $"Lv.{stage.GetLevel()}・{NameLimit(stage)} {stage.GetLimitValues()[^1]}";
        BackPackCell.Fill(drops, dropCell, Goods.Promised(stage.AwardProview, stage.Drop));
        ShowDailyAward(stageId);
    }

    /// <summary>Says how far the area's bounties are, if the level waits for them, and offers to lead there.</summary>
    public void OfferBounties()
    {
        if (awaitsBounties is not null)
            DataTools.MayEnter(awaitsBounties, warn: true);
    }

    private static string NameLimit(StageData stage) =>
        stage.GetLimitType == GetLimitType.TotalPower ? GetLanguageString(PowerText) : stage.GetLimitTypeName();

    private void ShowDailyAward(int stageId)
    {
        // Without a record the award counts as neither due nor taken, and the button stays hidden.
        var record = DataCenter.Data.protoNightmareStages.GetValueOrDefault(stageId);
        dropItem.Node.Active = index >= DungeonData.FirstNightmare;
        // Due after at least one win today while the award is uncollected: a count of 1 with the
        // flag false shows the button if the row is open.
        var isAwardDue = record is { IsGetFirstCompleteReward: false, DailyCompleteCount: > 0 };
        btn_GetAward.Node.Active = dropItem.Node.Active && IsOpen && isAwardDue;
        // The pattern needs exactly two numbers, item and count. With any other length the cell is
        // not filled.
        if (dropItem.Node.Active && GetSystemDatas<int>("每日首通地狱副本") is [var item, var count])
            dropItem.ShowDropItem(item, count, taken: record is { IsGetFirstCompleteReward: true });

        // Replaced at each call, so the button claims for the stage now in the row.
        btn_GetAward.OnClick = _ => ServerManager.GetNightmareFirstCompleteReward(stageId).successAction = _ =>
        {
            ShowDailyAward(stageId);
            OLUIPage.ShowPage<AwardAlertPage>();
        };
    }
}

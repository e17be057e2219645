namespace Tideward.Features.Chapters;

/// <summary>When a weekday's stages are open, and how many attempts they have left.</summary>
public static class WeekdayStages
{
    /// <summary>The lines that the player has reached in the story.</summary>
    public static IEnumerable<DailyStageData> Reached =>
        DatasManager.Gets<DailyStageData>().Where(line => IsStageActive(line.StageID[0]));

    public static bool IsOpen(this DailyStageData line, DateTime today) => line.IntoTime.Contains((int)today.DayOfWeek);

    /// <summary>False for a supply stage of another day.</summary>
    public static bool IsOfToday(this StageData stage) => DatasManager.Gets<DailyStageData>()
        .All(line => !line.StageID.Contains(stage.ID) || line.IsOpen(DataTools.GetToday()));

    /// <summary>The line that hands it out today at her difficulty, and has an attempt left.</summary>
    public static DailyStageData? LineWith(int item) => Reached.FirstOrDefault(line =>
        line.IsOpen(DataTools.GetToday()) && line.GetStageCount().LeftCount > 0
        && DatasManager.Get<StageData>(line.StageID[line.GetHardest()])!.AwardProview.Contains(item));

    /// <summary>The days of the week on which it is handed out, from Monday on, a sign for each.</summary>
    public static string DaysWith(int item) => string.Join('、', Reached
        .Where(line => line.StageID.Any(stage =>
            IsStageActive(stage) && DatasManager.Get<StageData>(stage)!.WhatFalls().Contains(item)))
        .SelectMany(line => line.IntoTime).Distinct().OrderBy(day => day == 0)
        .Select(day => WeekActivityUI.GetDayNameChinese(day)[^1]));

    /// <summary>The hardest difficulty that is unlocked, from 0.</summary>
    public static int GetHardest(this DailyStageData line) => Math.Max(0, Array.FindLastIndex(line.StageID, IsStageActive));

    /// <summary>The weekday on which it is next open; 0 is Sunday.</summary>
    public static int GetNextDay(this DailyStageData line, DateTime today) =>
        line.IntoTime.MinBy(day => (day - (int)today.DayOfWeek + 6) % 7);

    /// <summary>Zero when the line is closed today.</summary>
    public static TimeSpan GetLeftTime(this DailyStageData line, DateTime today) =>
        line.IsOpen(today) ? today.Date.AddDays(1) - today : TimeSpan.Zero;

    /// <summary>The server keeps a count only from the day's first attempt on.</summary>
    public static DailyStageCount GetStageCount(this DailyStageData line) =>
        DataCenter.Data.User.DailyStage.GetValueOrDefault(line.OpenTime) ?? new() { LeftCount = line.DailyChallenge };

    public static bool IsStageActive(int stageId) =>
        DatasManager.Get<StageData>(stageId) is { } stage
        && (stage.PreScene == 0 || DataCenter.Data.Stages.ContainsKey(stageId) || DataTools.JudgeStageComplate(stage.PreScene));
}

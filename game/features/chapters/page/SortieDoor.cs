using Tideward.Features.PersonalStory;
using Tideward.Map;

namespace Tideward.Features.Chapters;

public sealed class SortieDoor() : Door(ButtonOpenType.Sortie)
{
    private const int MostSources = 4;

    public override bool IsLit => DataTools.CheckButtonOpen("活动任务") && SeasonNews.IsAny;
    public override bool IsRunning => DataTools.GetFightingStageIndex() != 0 || Scenario.IsEnter();
    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 1;
    public override LinkPage Link => LinkPage.Chart;

    public override FunnelStep[] Funnel =>
    [
        new("14_Tutorial_Enter_Mission", Guide: 2),
        new("29_Tutorial_Start_Mission_Rizozuda", From: 28, To: 28),
        new("53_Tutorial_Select_Mission_Rariv2-2", From: 47, To: 53),
        new("63_Tutorial_Select_Mission_Rariv2-3-2", From: 54, To: 62),
    ];

    /// <summary>The stages of the player's open blocks where it falls again and again, the furthest first.</summary>
    public override IEnumerable<Source> SourcesOf(int item)
    {
        var shown = ChartNews.ShownAnywhere();
        return DatasManager.Gets<StageData>()
            .Where(stage => stage.RegionMapLocation != 0 && stage.IsAreaBlockOpen() && stage.WhatFalls().Contains(item))
            .Reverse()
            .Select(stage => new Source(SourceKind.Stage, stage.Name, IsLater: !shown.Contains(stage)))
            .GroupBy(stage => stage.IsLater)
            .SelectMany(stages => stages.Take(MostSources));
    }

    public override bool LeadsTo(OLUIPage page) => page is ChapterPage or WeekActivityPage;

    /// <summary>To a stage that the player has chosen elsewhere, past a story that she has left halfway.</summary>
    public static void OpenAt(StageData stage) => Doors.Open(ButtonOpenType.Sortie, () =>
    {
        if (HeldRun.Stage is null)
            EndOldRun();
        OLUIPage.ShowPage<ChapterPage>(stage.ID);
    });

    public override void Open()
    {
        // A story that was cut off waits for the map on which her squads are.
        var held = HeldRun.Stage is { SceneType: not SceneType.CharacterStory } onMap ? onMap : null;
        if (held is null && Scenario.Enter())
            return;
        if (held is null)
            EndOldRun();
        if (held is not null && !ChartNews.Shows(held))
        {
            StageStart.OpenMap(held);
            return;
        }

        // The map that the player has left is selected there, and everything else is open to her too.
        Game.TryPlayVoice(DataCenter.Data.User.BgGirlId, (int)VoiceInner._task);
        OLUIPage.ShowPage<ChapterPage>(held?.ID);
    }

    /// <summary>A fight that was cut off is lost.</summary>
    private static void EndOldRun()
    {
        if (DataTools.GetFightingStageIndex() != 0)
            ServerManager.StageComplete(false, 0, 0, 0, 0);
    }
}

using Tideward.Features.Weekly;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

// From the start button of the selected stage, by way of the readiness page, to its battle.
public sealed partial class ChapterPage
{
    private const int NoAttemptsText = 10011548;
    private const int TooWeakText = 10011547;
    private const int TooWeakTitle = 10010944;

    /// <summary>Where the battle's transition opens from.</summary>
    public Vector2 lastHitScreenPosition => selectLevel.IsAlive() ? selectLevel.Box.ScreenRect.Center : Screen.Size / 2;

    /// <summary>Comes down to the chosen stage, whose map is about to open.</summary>
    internal void Dive()
    {
        if (!selectLevel.IsAlive())
            return;
        MenuBar.SetEnabled(false);
        ui.Recede(true);
        chapterMap.SingleOut(Vector2.Zero);
    }

    /// <summary>On to the readiness page of that stage, if the chart still has it when it has come to rest.</summary>
    internal void Proceed(StageData stage)
    {
        ui.Run(SetOut());

        IEnumerator<Wait> SetOut()
        {
            yield return Wait.Until(() => IsIdle && Pointer.Enabled && IsFreeForNews);
            if (selectLevel.IsAlive() && ChosenStage == stage)
                StepOn();
            else
                ReadinessPage.NextTeam = default;
        }
    }

    private static void StartButtonOnClickForWeeklyMapData(WeeklyMapData point) => ShowPage<WeeklyPage>(point);

    private void StartBtnOnClick()
    {
        if (ChosenStage is not { } stage)
            return;
        if (DatasManager.Gets<StageFunnelData>().FirstOrDefault(step => step.StageID.Contains(stage.ID)) is { } funnel)
            new FunnelStep(funnel.Name, From: funnel.After, To: int.MaxValue) { Counts = funnel.Save }.Report();
        new FunnelStep("68_Tutorial_Start_Mission_Defense", Guide: 17, Step: 4).Report();
        if (StageStart.Check(stage))
            StageStart.Prepare(stage, focus: CameraLocater);
    }

    private void BossStartOnClick()
    {
        var (stage, player) = (ChosenStage!, DataCenter.Data.User);
        if (!DataTools.HasPowerFor(stage) && stage.GetLimitValues() is [var teams, var power])
            UGUITools.ShowGeneralAlter(GetLanguageString(TooWeakText, teams, power), GetLanguageString(TooWeakTitle));
        else if (player.PersonalCopyDailyCount < player.MaxPersonalCopyDailyCount)
            StartBtnOnClick();

        // Nobody buys an attempt at a stage that would not let her in.
        else if (StageStart.Check(stage))
            ui.BossStagePanel.BuyTimes(GetLanguageString(NoAttemptsText));
    }

    /// <summary>While the readiness page is open, the chart shows the stage alone in the room that its panel leaves.</summary>
    private void CameraLocater(bool focus)
    {
        if (!gameObject.IsAlive())
            return;
        MenuBar.SetEnabled(!focus);
        ui.Recede(focus);
        if (!selectLevel.IsAlive())
            return;
        if (focus)
            chapterMap.SingleOut(new Vector2((ReadinessPage.leftRatio - 0.5f) * chapterMap.Box.Rect.Width, 10));
        else
            chapterMap.ShowAllAgain();
    }
}

using Tideward.Map;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

// The markers of the area's chart, and the stage that is selected among them.
public sealed partial class ChapterPage
{
    private const int GoThereText = 10010905;
    private const int StageElsewhereText = 10011541;
    private const int WeeklyClosedText = 10013138;
    private const int PromotionElsewhereText = 10011538;
    private const int PromotionOutOfReachText = 10011539;

    /// <summary>
    /// The page does only one long thing at a time: a change of view, or showing the chart's news and then waiting for more.
    /// </summary>
    private Routine? underWay;

    public ChapterStageLevel? selectLevel { get; private set; }

    private static bool HasNews => DataCenter.StageRecords.Count + DataCenter.AreaMissionRecords.Count > 0;

    /// <summary>
    /// Changes made by the start of a battle are for the page that follows it. The stage that the player is preparing for stays
    /// where it is, and behind a popup, or one that is about to come, the news would only swallow her tap.
    /// </summary>
    private static bool IsFreeForNews =>
        !Battle.IsStarting && GetUIPage<ReadinessPage>()?.isActive() != true && OLUIRoot.Create().GetAllPopupObjCount() == 0
        && Game.instance.alertQueue.Count == 0 && waitLoadPageNames.Count == 0;

    public void SelectTask(ChapterStageLevel? marker)
    {
        if (marker is not null && marker != selectLevel)
            Game.Play(SelectSound);
        selectLevel = marker;
        chapterMap.taskLevels!.Select(marker);
        chapterMap.ZoomTo(marker);
        UICommonData.stageId = marker?.GetData()?.ID ?? 0;
        if (marker?.GetWeeklyMapData() is { } point)
            RefreshWeeklyMapDataInfo(point);
        else
            ShowStageInfo(marker?.GetData());
    }

    /// <summary>A dungeon's later stages have no place of their own, and are offered at its first.</summary>
    private static StageData? WithPlace(StageData? stage) =>
        stage is { SceneType: SceneType.PersonalDungeon, RegionMapLocation: 0 }
            ? WithPlace(DatasManager.TryGet1<StageData>(stage.PreScene))
            : stage;

    private static string NamingArea(int textId, StageData stage) =>
        GetLanguageString(textId, DatasManager.Get<AreaData>(stage.AreaID)?.Name);

    private void OfferArea(int textId, StageData stage, string ok = "") =>
        UGUITools.ShowGeneralAlter(
            NamingArea(textId, stage), ok: ok, cancel: "", okEvent: _ => SwitchToStage(stage), isHarmless: true);

    private void Begin(IEnumerator<Wait> steps)
    {
        underWay?.Stop();
        underWay = ui.Run(steps);
    }

    private IEnumerator<Wait> RefreshTaskLevel(bool skipWaiting)
    {
        while (true)
        {
            var earlier = DataCenter.StageRecords.GetValueOrDefault(UICommonData.stageId);
            var news = ChartNews.Take(Area);
            var wanted = news.StageToSelect(WithPlace(ChosenStage));
            ui.taskStageInfo.Refresh(showGains: false);
            using (OLUIRoot.LockInput())
            using (GuideManager.KeepBright())
                yield return Wait.For(new ChartShow(chapterMap, Area, news, MarkerOnClick).Play(skipWaiting));

            Reselect(wanted);
            if (wanted is { SceneType: SceneType.StoryMission } && earlier?.Id == wanted.ID && ui.stageInfoBox.Node.Active)
                ui.stageInfoBox.ChangeStar(earlier.StarMark, wanted.GetStarMark());
            ui.taskStageInfo.Refresh(showGains: true);

            // The chart may have just asked whether she goes on to the next area.
            yield return Wait.Until(() => IsFreeForNews);
            AnnouncePromotion();

            yield return Wait.Until(() => HasNews && IsFreeForNews);
            ChapterFlags.RefreshAllFlags();
            skipWaiting = true;
        }
    }

    private void Reselect(StageData? wanted)
    {
        if (wanted?.SceneType == SceneType.WeeklyDungeon)
        {
            SelectWeeklyMapOf(wanted);
            return;
        }

        // When both come back, it may be there before the chart has found its stage. It may also be on its way out.
        var readiness = GetUIPage<ReadinessPage>() is { isActived: true } page ? page : null;

        // A bounty that was drawn anew meanwhile is news, but still what she gets ready for.
        wanted = WithPlace(readiness?.Stage) ?? wanted;
        var isHere = wanted?.AreaID == UICommonData.areaId;
        SelectTask(isHere ? chapterMap.taskLevels!.GetByStage(wanted!, autoCreate: false) : null);
        if (wanted is not null && !isHere)
        {
            using var byItself = default(Deed).GoOn();
            OfferArea(StageElsewhereText, wanted);
        }

        if (readiness is not null)
            CameraLocater(focus: true);
    }

    private void SelectWeeklyMapOf(StageData stage)
    {
        var point = DataTools.GetWeeklyMapDatas(UICommonData.areaId).Find(point => point.BattleStageID.Contains(stage.ID));
        var marker = point is null ? null : chapterMap.taskLevels!.Get(point.RegionMapLocation, autoCreate: false);
        SelectTask(marker?.GetWeeklyMapData() is null ? null : marker);
        if (point is not null && selectLevel is null)
            UGUITools.Tell(WeeklyClosedText);
    }

    private void MarkerOnClick(ChapterStageLevel marker)
    {
        quickBack = false;
        SelectTask(marker);
    }

    /// <summary>Without a stage, the task list takes the place of its box.</summary>
    private void ShowStageInfo(StageData? stage)
    {
        var isDungeon = stage?.SceneType == SceneType.PersonalDungeon;
        ui.ShowDungeonPanel(isDungeon);
        ui.stageInfoBox.Node.Active = ui.stagePoint.Node.Active = stage is not null && !isDungeon;
        if (stage is null)
        {
            ui.taskListPanel.Show(UICommonData.areaId, taskListShowed);
            return;
        }

        ui.taskListPanel.Node.Active = false;
        if (isDungeon)
        {
            ui.BossStagePanel.RefreshData(stage);
            ui.BossStagePanel.startLevelBtn.OnClick = _ => BossStartOnClick();
            return;
        }

        ui.stageInfoBox.RefreshData(stage);
        ui.stagePoint.RefreshData(stage);
        ui.stagePoint.Set(null, selectLevel!.Node);
        var isHeld = stage == HeldRun.Stage;
        ui.stageInfoBox.OfferStart(
            isHeld ? () => StageStart.OpenMap(stage) : StartBtnOnClick,
            isOpen: isHeld || DataTools.MayEnter(stage), isRunning: isHeld);
    }

    private void RefreshWeeklyMapDataInfo(WeeklyMapData point)
    {
        ui.ShowDungeonPanel(false);
        ui.taskListPanel.Node.Active = false;
        ui.stagePoint.Node.Active = true;
        ui.stageInfoBox.RefreshData(point);
        ui.stagePoint.RefreshData(point);
        ui.stagePoint.Set(null, selectLevel!.Node);
        ui.stageInfoBox.OfferStart(() => StartButtonOnClickForWeeklyMapData(point));
    }

    /// <summary>Nothing stands between the player and the end of the story. She hears of the promotion after that.</summary>
    private void AnnouncePromotion()
    {
        if (UICommonData.showTupoTaskEff || DataTools.GetPromotionStage() is null
            || DataTools.GetMaxStage(isComplete: false) is { ProcessID: 0 })
            return;
        UICommonData.showTupoTaskEff = true;
        ShowPage<PromotionNoticePage>(new Action(GoToPromotion));
    }

    private void GoToPromotion()
    {
        if (DataTools.GetPromotionStage() is not { } stage)
            return;
        if (stage.AreaID == UICommonData.areaId)
            SwitchToStage(stage);
        else if (DataCenter.Data.areas.ContainsKey(stage.AreaID))
            OfferArea(PromotionElsewhereText, stage, GetLanguageString(GoThereText));
        else
            UGUITools.Tell(NamingArea(PromotionOutOfReachText, stage));
    }
}

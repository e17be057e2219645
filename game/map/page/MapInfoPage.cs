using Tideward.Features.PersonalStory;
using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>
/// A stage that is played on a map. The player's squads go ashore here and set out. Each encounter leads to its battles, after
/// which the page opens again and continues from the map's save. Until the end of the run she can leave and come back.
/// </summary>
public sealed partial class MapInfoPage : OLUIPage<MapInfoPageUI>
{
    private const int GiveUpText = 10011563, GiveUpButton = 10019702, CancelText = 10010174;
    private const int LeaveStoryText = 10011562, LeaveStoryTitle = 10010608, EndStoryButton = 10011027, KeepStoryButton = 10011028;
    private const int EnterSound = 100110000;
    private const float GlitchSeconds = 1.5f, FlashSeconds = 0.8f, VeilSeconds = 1.5f;

    /// <summary>
    /// What the page is shown with when the player tries a map again: her teams are at their places, and the routes of the last
    /// attempt are drawn.
    /// </summary>
    private static readonly object SecondTry = new();

    private NavController? map;
    private StageData stage = null!;

    public MapInfoPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None)
    {
        uiPath = "MapInfoPageUI";
        destoryOnDisable = true;
    }

    /// <summary>The run is under way; before that squads are put ashore.</summary>
    public static bool isBattle { get; private set; }

    private Run run { get; set => OwnPurpose = field = value; } = null!;

    /// <summary>A map is fought like a battle, and left like one.</summary>
    public override bool KeepsItsDay => true;

    private static ClientData Client => DataCenter.Data.ClientData;

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui.BackButton.OnClick = ui.LeaveButton.OnClick = _ => Back();
        ui.QuitButton.OnClick = ui.WithdrawButton.OnClick = _ => Quit();
        ui.StartButton.OnClick = _ => WithSquads(() => Tell(map!.navData.afterDeployDialog, EnterStage));
        ui.PlanButton.OnClick = _ => WithSquads(DrawRoutes);
        ui.AutoButton.OnClick = _ => AutoDeploy();
        ui.Crew.Landed += Deploy;
        ui.Crew.ToHangar = ToHangar;
    }

    public override void Active()
    {
        base.Active();
        LeaveMap();
        MenuBar.SetEnabled(false);

        // Pages behind the hangar may have chosen another stage, or none.
        run = OwnPurpose as Run ?? new(DatasManager.Get<StageData>(UICommonData.stageId)!);
        stage = run.Stage;
        UICommonData.stageId = stage.ID;
        ui.Crew.NextTeam = run.Team;
        Client.SetDummyIndices(stage.RobotFighting);
        FormStoryTeams();
        map = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        map.LoadLevel(stage, DataTools.IsStageFighting(stage.ID) ? RunCodeOf(stage) : "");
        isBattle = map.navTime > 0 || NavController.RunCode == RunCodeOf(stage);
        map.Met += Meet;
        map.Finished += Finish;
        map.Touched = ui.Explain;
        map.Telling += isTold => ui.MakeRoom(isTold || map?.prologueManager is not null);
        ui.Open(map, stage);
        PostProcessTweens.GlitchFadeOut(GlitchSeconds, 0, ui.Node);
    }

    public override void Refresh()
    {
        Man();
        ui.ShowPhase(isBattle);
        if (map!.prologueManager is not null)
            ui.MakeRoom(true);
        if (isBattle)
        {
            map.RefreshBattle();
            if (data == BriefWin)
                TellOfSpoils();
            return;
        }

        if (DataTools.GetFightingStageIndex() != 0)
            Game.instance.Run(LeaveOther());
        map.ShowLastRoutes(run.Planned);
        map.navCameraController.PlayEnterZoom();
        if (data == SecondTry)
        {
            ui.ShowClue();

            // A place that is still free can be seen only before routes are drawn.
            if (!HasSomebodyLeft)
                DrawRoutes();
            return;
        }

        Tell(map.navData.beforeDeployDialog, map.prologueManager is null ? ShowOpening : EnterStage);
    }

    private void ShowOpening()
    {
        if (!map.IsAlive())
            return;
        ui.MakeRoom(true);
        map.ShowOpening(() =>
        {
            ui.MakeRoom(false);
            if (!IsComingBack)
                ui.Introduce();
        });
    }

    public override bool IsTouchable => true;

    public override void StepBack()
    {
        // A map that is only watched has no button to press.
        if (map!.prologueManager is not null)
        {
            if (map.workingPeriod is MapPeriod.Deployment or MapPeriod.Running)
                Back();
        }
        else if (!map.Node.Get<MapInput>()!.CallOff() && !ui.Meeting.PutAside() && !ui.CloseFlow() && !ui.FoldAims())
            ui.WayBack.Press();
    }

    public override void StepOn() => ui.PressOn();

    /// <summary>What the battles of the map share is needed no more. A battle destroys the page, and finds it again.</summary>
    public override void Disable()
    {
        LeaveMap();
        base.Disable();
        Game.instance.resourceManager.ClearCaches(ClearRule.BattleKeep);
        Game.UnloadUnusedAssets();
    }

    public override void Destory()
    {
        LeaveMap();
        base.Destory();
    }

    /// <summary>Gives the stage up, if the player means it.</summary>
    internal void Quit()
    {
        map!.SystemPause(this);
        UGUITools.ShowGeneralAlter(
            GetLanguageString(GiveUpText), ok: GetLanguageString(GiveUpButton), cancel: GetLanguageString(CancelText),
            okEvent: _ => Finish(win: false, isGivenUp: true),
            cancelEvent: _ => map?.SystemResume(this));
    }

    private void SaveAndReturnToMain()
    {
        map!.Save();
        Scenario.Running?.Leave();
        Client.Clear();
        isBattle = false;
        ShowPage<MainPage>();
    }

    /// <summary>Routes can be drawn, and those of the last attempt are shown again.</summary>
    private void DrawRoutes()
    {
        map!.Plan();
        run = run with { Planned = map.Planned };
        ui.ShowPlanning();
    }

    private void Back()
    {
        if (!isBattle && map!.specialMode)
        {
            map.Land();
            ui.ShowPhase(isBattle);
            return;
        }

        map!.SystemPause(this);
        if (Scenario.InScenario(stage))
            UGUITools.ShowGeneralAlter(
                GetLanguageString(LeaveStoryText), GetLanguageString(LeaveStoryTitle),
                ok: GetLanguageString(KeepStoryButton), cancel: GetLanguageString(EndStoryButton),
                okEvent: _ => SaveAndReturnToMain(), cancelEvent: _ => EndRun(), wayOut: () => map?.SystemResume(this));
        else if (isBattle)
            SaveAndReturnToMain();
        else
            QuitMap(toChart: true);

        void EndRun()
        {
            if (isBattle)
                Finish(win: false, isGivenUp: true);
            else
                QuitMap(toChart: true);
        }
    }

    private void EnterStage()
    {
        var entering = ServerManager.EnterStage(stage.ID, StoryTeamsAshore(), NavController.RunCode);
        entering.successAction = _ =>
        {
            Game.Play(EnterSound);
            Analytics.MissionBegun($"{stage.ID}");
            isBattle = true;
            WayUp.SetOut();
            if (map!.prologueManager is not null)
            {
                map.RefreshBattle();
                return;
            }

            var inputLock = OLUIRoot.LockInput();
            PostProcessTweens.Flash(FlashSeconds, SetOut, ui.Node, "FlashRadialEffect");

            void SetOut()
            {
                inputLock.Dispose();
                map.specialMode = false;
                ui.ShowPhase(isBattle);
                map.RefreshBattle();
            }
        };
    }

    /// <summary>
    /// The run that the server still holds was left on another machine, or on another map. This frees its teams.
    /// </summary>
    private IEnumerator<Wait> LeaveOther()
    {
        yield return Wait.For(ClientData.ExitStage());
        if (map.IsAlive() && !isBattle)
            Man();
    }

    private void Tell(int story, Action then)
    {
        if (story <= 0 || HeardScenes.IsOver(stage, story))
            then();
        else
            map!.Tell(story, then);
    }

    private void LeaveMap()
    {
        if (map.IsAlive())
            map.Node.Destroy();
        map = null;
    }

    /// <summary>A mission that is won once leaves a stage's record too, but its runs are those of the mission.</summary>
    private static string RunCodeOf(StageData stage) => DataCenter.Data.protoAreaMission.GetValueOrDefault(stage.ID)?.AuthCode
        ?? DataCenter.Data.Stages.GetValueOrDefault(stage.ID)?.AuthCode ?? "";

    /// <summary>Reports the end. Until the server has answered, the map stands still.</summary>
    private void Finish(bool win)
    {
        if (map!.prologueManager is null)
            Veil(win);
        Finish(win, isGivenUp: map.HasWithdrawn);
    }

    /// <summary>The map blurs after a win, and turns grey after a defeat, until the result covers it.</summary>
    private void Veil(bool win)
    {
        var veil = new Node(nameof(Veil), ui.Node);
        veil.Destroy(VeilSeconds);
        if (win)
            PostProcessTweens.BlurFadeIn(VeilSeconds, veil);
        else
            PostProcessTweens.GrayFadeIn(VeilSeconds, veil);
    }

    private void Finish(bool win, bool isGivenUp)
    {
        ClosePage(GetUIPage<ReadinessPage>());
        var before = OldData.Of(Squads.Of(1), []);
        var result = new MapResult(stage, win, map!.navTime + NavController.battleTime, win ? map.GetStarCount(isWon: true) : 0)
        {
            IsGivenUp = isGivenUp,
            FallenTeams =
            [
                .. Client.deployDictionary
                    .Where(place => !map.navPlayers.Exists(squad => squad.uniqueIndex == place.Key))
                    .Select(place => place.Value).OrderBy(DataTools.CombatEffectivenessValue),
            ],
            LacksSquads = map.LacksSquads,
            Loser = NavController.LastLoser,
            Before = before,
            MissionsBefore = MissionStand.Now(),
            Leader = Client.GetLeaderGirlSkin(),
            Pilots = [.. Client.deployDictionary.Values.SelectMany(DataCenter.GetBattleGroupByIndex).Where(pilot => pilot != 0)],
        };
        if (win)
            UntoldStory.Expect(stage);
        var report = map.ServerManager_StageComplete(win);
        report.successAction = _ => Show(result);
        report.failAction = _ => BattleEnding.AskToRetry(() => Finish(win, isGivenUp), () => QuitMap(toChart: true));
    }

    private void Show(MapResult result)
    {
        if (result.IsWon)
            Analytics.MissionCompleted($"{stage.ID}");
        else
            Analytics.MissionFailed($"{stage.ID}", "正常战斗失败");
        if (!result.IsWon)
            Readiness.NoteLoss(stage);
        NavController.DeleteSceneData();
        isBattle = false;

        // The game may end on the result.
        if (result.IsWon && Scenario.InScenario(stage))
            Scenario.Running!.NoteWin();
        result.Leave = toChart => AfterResult(result.IsWon, toChart);
        result.Again = result.IsWon || Scenario.Running is not null ? null : relief => GoAgain(result.FallenTeam, relief);
        if (result.IsWon ? stage.Drop < 0 : map?.prologueManager is not null)
            result.Leave(true);
        else if (result.IsWon && DataTools.GetDisplayProtoViewItems().Exists(DataTools.IsGirlAward))
            Tell(clearScreen: () => { }, then: MeetPilot);
        else
            ShowPage<MapResultPage>(result);

        // The scene after the map tells who the pilot is, before her card does.
        void MeetPilot()
        {
            UntoldStory.KeepCard(stage);
            result.Leave = toChart => QuitMap(toChart, isWon: true);
            ShowPage<MapResultPage>(result);
        }
    }

    /// <summary>The end of the run has withdrawn the player's teams, so they are put ashore again first.</summary>
    /// <param name="fallen">The team that stays at home if another relieves it.</param>
    /// <param name="relief">0 for none.</param>
    private void GoAgain(int fallen, int relief)
    {
        if (!StageStart.Check(stage))
            return;
        ClosePage(GetUIPage<MapResultPage>());
        Game.instance.Run(Land());

        IEnumerator<Wait> Land()
        {
            foreach (var (place, team) in Client.deployDictionary)
            {
                var next = relief != 0 && team == fallen ? relief : team;
                yield return ServerManager.DeployBattleGroup(DataCenter.Data.BattleGroup[next].Id, place + 1);
            }

            ShowPage<MapInfoPage>(SecondTry);
        }
    }

    private void AfterResult(bool isWon, bool toChart)
    {
        if (!isWon)
        {
            QuitMap(toChart);
            return;
        }

        Tell(DestroyAllPage, then: () =>
        {
            UntoldStory.Forget();
            QuitMap(toChart, isWon: true);
        });
    }

    /// <summary>The scene after the win.</summary>
    private void Tell(Action clearScreen, Action then) =>
        DataTools.TriggerDialog(DialogTrigger.AfterMapSettlement, stage.ID, 0, clearScreen, then, stopBGM: true);

    private void QuitMap(bool toChart, bool isWon = false)
    {
        Client.Clear();
        isBattle = false;
        ClosePage(GetUIPage<MapResultPage>());
        EndVisit();
        if (toChart && Scenario.InScenario(stage))
        {
            Scenario.Running!.GoOn(isWon);
            return;
        }

        Scenario.Running?.Leave(isWon);
        if (toChart)
            ShowPage<ChapterPage>();
        else
            ShowPage<MainPage>();
    }

    /// <summary>What the page finds again behind another one.</summary>
    /// <param name="Team">The one that the player has looked at last in the hangar.</param>
    private sealed record Run(StageData Stage, int Team = 0) : IPurpose
    {
        /// <summary>The squads for which she has drawn routes.</summary>
        public IReadOnlyCollection<int> Planned { get; init; } = [];
    }
}

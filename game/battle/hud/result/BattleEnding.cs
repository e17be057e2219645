namespace Tideward.Battles.Hud;

/// <summary>Leads from the level's verdict to the server, to the result page, and from there out of the battle.</summary>
public sealed class BattleEnding : Component
{
    /// <summary>The key of the question whether to give up, which stays open while an ability test goes on.</summary>
    public const string AbilityTestAlert = "abilityTest";

    private const int RefusedText = 10019601, RetryText = 10019602, LeaveText = 10019603;

    private Battle battle = null!;
    private OldData? oldData;
    private bool isReported;

    /// <summary>Leaves for the page that the battle came from, or goes on to the next battle of a stage map.</summary>
    public static IEnumerator<Wait> BattleAfter(bool isWin, BaseAtom? sound = null)
    {
        sound?.Stop();
        DataCenter.Data.protoView = [];
        if (isWin)
            yield return Wait.For(Battle.TellStory(DataTools.DialogTrigger.AfterBattleSettlement, ClearScreen));
        UntoldStory.Forget();
        if (DataCenter.Data.ClientData.IsMapBattleWin())
            StartNextMapBattle();
        else
            yield return Wait.For(Battle.Back(isWin));
    }

    public void Win() => Report(isWin: true, isFallBack: false);

    public void Failure(bool isFallBack = false) => Report(isWin: false, isFallBack);

    protected override void OnCreate()
    {
        battle = Battle.instance;
        battle.levelController.eventDispatcher.AddListener(GameEvent.GAME_WIN, GameWinHandler);
    }

    private static void ClearScreen()
    {
        OLUIPage.DestroyAllPage();
        BattleInitTransition.instance?.Hide();
    }

    private static void StartNextMapBattle()
    {
        var team = DataCenter.Data.BattleGroup[DataCenter.Data.ClientData.FightingGroupID].Id;
        var request = ServerManager.BattleStart(UICommonData.stageId, UICommonData.CurrentBattleSceneId, team);
        request.failAction = _ => AskToRetry(StartNextMapBattle, () => Game.instance.Run(Battle.Back(true)));
        request.successAction = _ =>
        {
            OLUIPage.ClosePage<BattleEndPage>();
            Game.instance.Run(Battle.StartBattle());
        };
    }

    private static void AskToRetry(Action retry, Action leave)
    {
        DataCenter.DropRuleError();
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(RefusedText), ok: DataTools.GetLanguageString(RetryText),
            cancel: DataTools.GetLanguageString(LeaveText), okEvent: _ => retry(), cancelEvent: _ => leave());
    }

    private static IEnumerator<Wait> SkipBattleEndPage(bool isWin)
    {
        yield return Wait.For(BattleInitTransition.Begin(OLUIRoot.Create().guiScreenCamera, Vector2.Zero, 1));
        yield return Wait.For(Battle.EndBattle(false));
        yield return Wait.For(BattleAfter(isWin));
        BattleInitTransition.instance?.Hide();
    }

    private void GameWinHandler()
    {
        if (battle.battleUI.isBattleEnd)
            return;
        battle.battleUI.isBattleEnd = true;
        Run(WaitWin());
    }

    /// <summary>Lets every other listener hear of the win first.</summary>
    private IEnumerator<Wait> WaitWin()
    {
        yield return Wait.Frame;
        Win();
    }

    private void Report(bool isWin, bool isFallBack)
    {
        if (isReported)
            return;
        isReported = battle.battleUI.isBattleEnd = true;

        var stage = DatasManager.TryGet1<StageData>(UICommonData.stageId);
        var stars = isWin ? StarJudge.GetStarCount(stage, battle) : default;
        oldData = OldData.Init(DataCenter.Data.ClientData.dummy);
        DataCenter.Data.protoView.Clear();
        UICommonData.stageStarMark = StarJudge.StoredMark(UICommonData.stageId);

        // A trial battle has no server to keep its stars.
        var isTrial = DataCenter.Data.User is null;
        if (isTrial)
            DataCenter.Data.Stages[UICommonData.stageId] = new() { StarMark = (byte)(UICommonData.stageStarMark | stars) };
        if (isTrial || stage is null or { SceneType: SceneType.TestStage })
        {
            End(isWin);
            return;
        }

        if (OLUIPage.GetUIPage<GeneralAlertPage>() is { alertData.key: AbilityTestAlert } alert)
            OLUIPage.ClosePage(alert);
        Send(new BattleReport(battle, stage.SceneType, isWin, isFallBack, stars));
    }

    private void Send(BattleReport report)
    {
        var request = report.Send();
        request.successAction = _ => End(report.Settle());
        request.failAction = _ => AskToRetry(() => Send(report), () => Game.instance.Run(SkipBattleEndPage(false)));
    }

    private void End(bool isWin)
    {
        if (IsGone)
            return;
        var client = DataCenter.Data.ClientData;
        ResultReports.Outcome(isWin);
        client.IsBattleWin = isWin ? 1 : 2;
        client.SetMapBattleData();
        if (UICommonData.battleLevelData?.BattleValueData is { Drop: >= 0 })
        {
            OLUIPage.ShowPage<BattleEndPage>(oldData, animType: UIPageAnimType.None);
            return;
        }

        Log.Info($"Skip the end of battle {UICommonData.battleLevelData?.BattleData?.ID}");
        Game.instance.Run(SkipBattleEndPage(isWin));
    }
}

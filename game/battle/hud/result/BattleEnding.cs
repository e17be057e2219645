namespace Tideward.Battles.Hud;

/// <summary>Leads from the level's verdict to the server, to the result page, and from there out of the battle.</summary>
public sealed class BattleEnding : Component
{
    /// <summary>The key of the question whether to give up. It stays open while an ability test continues.</summary>
    public const string AbilityTestAlert = "abilityTest";

    private const int RefusedText = 10019601, RetryText = 10019602, LeaveText = 10019603;

    private Battle battle = null!;
    private bool isReported;

    /// <summary>Goes on to the sortie's next battle, or else to the page that it leads back to.</summary>
    public static IEnumerator<Wait> BattleAfter(Outcome outcome)
    {
        DataCenter.Data.protoView = [];
        if (outcome.IsWon)
            yield return Wait.For(outcome.Sortie.Tell(DataTools.DialogTrigger.AfterBattleSettlement, ClearScreen));
        if (outcome.Sortie.DecidesStage)
            UntoldStory.Forget();
        if (outcome.Sortie.Next(outcome) is { } next)
            GoOn(next);
        else
            yield return Wait.For(outcome.Sortie.Return(outcome.IsWon));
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

    private static void GoOn(Sortie next) => Game.instance.Run(Battle.StartBattle(
        next, refused: () => AskToRetry(() => GoOn(next), () => Game.instance.Run(next.Return(won: true)))));

    private static void AskToRetry(Action retry, Action leave)
    {
        DataCenter.DropRuleError();
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(RefusedText), ok: DataTools.GetLanguageString(RetryText),
            cancel: DataTools.GetLanguageString(LeaveText), okEvent: _ => retry(), cancelEvent: _ => leave());
    }

    private static IEnumerator<Wait> SkipBattleEndPage(Outcome outcome)
    {
        yield return Wait.For(BattleInitTransition.Begin(OLUIRoot.Create().guiScreenCamera, Vector2.Zero, 1));
        yield return Wait.For(Battle.EndBattle());
        yield return Wait.For(BattleAfter(outcome));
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
        DataCenter.Data.protoView.Clear();
        if (OLUIPage.GetUIPage<GeneralAlertPage>() is { alertData.key: AbilityTestAlert } alert)
            OLUIPage.ClosePage(alert);
        Send(Outcome.Of(battle, isWin, isFallBack));
    }

    private void Send(Outcome outcome)
    {
        if (outcome.Sortie.Report(outcome) is not { } request)
        {
            End(outcome);
            return;
        }

        request.successAction = _ => End(outcome);
        request.failAction = _ =>
            AskToRetry(() => Send(outcome), () => Game.instance.Run(SkipBattleEndPage(outcome with { IsWon = false })));
    }

    private void End(Outcome outcome)
    {
        if (IsGone)
            return;
        outcome = outcome with { IsWon = outcome.Sortie.Settle(outcome) };
        ResultReports.Outcome(outcome);
        if (outcome.Sortie.HasResult(outcome))
        {
            OLUIPage.ShowPage<BattleEndPage>(outcome, animType: UIPageAnimType.None);
            return;
        }

        Log.Info($"Skip the end of battle {outcome.Sortie.BattleId}");
        Game.instance.Run(SkipBattleEndPage(outcome));
    }
}

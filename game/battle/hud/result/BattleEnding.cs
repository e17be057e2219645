namespace Tideward.Battles.Hud;

/// <summary>Leads from the level's verdict to the server, and on to the result.</summary>
public sealed class BattleEnding : Component
{
    /// <summary>The key of the question whether to give up. It stays open while an ability test continues.</summary>
    public const string AbilityTestAlert = "abilityTest";

    private const int RefusedText = 10019601, RetryText = 10019602, LeaveText = 10019603;

    private Battle battle = null!;
    private bool isReported;
    private bool isAnswered;

    public void Win() => Report(isWin: true, isFallBack: false);

    public void Failure(bool isFallBack = false) => Report(isWin: false, isFallBack);

    protected override void OnCreate()
    {
        battle = Battle.instance;
        battle.levelController.eventDispatcher.AddListener(GameEvent.GAME_WIN, GameWinHandler);
    }

    /// <summary>What the player has won is hers, even if she closes the game while her pilots cheer.</summary>
    protected override void OnLateStep()
    {
        if (isAnswered || battle.levelController.levelStatus != LevelStatus.Won)
            return;
        App.Unfinished.Add(this);

        // A last scene would wait for its reader for ever.
        if (App.IsClosing && battle.levelController.IsDialog)
        {
            battle.battleStatistic.Stop();
            Win();
        }
    }

    protected override void OnDestroy() => App.Unfinished.Remove(this);

    /// <summary>For a fight or a map whose end the server has refused. Only she who says so leaves without what it has brought.</summary>
    internal static void AskToRetry(Action retry, Action leave)
    {
        DataCenter.DropRuleError();
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(RefusedText), ok: DataTools.GetLanguageString(RetryText),
            cancel: DataTools.GetLanguageString(LeaveText), okEvent: _ => retry(), cancelEvent: _ => leave(), isHarmless: true,
            wayOut: retry);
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

        // A battle that the server doesn't hear of brings nothing.
        DataCenter.Data.protoView = [];
        if (OLUIPage.GetUIPage<GeneralAlertPage>() is { alertData.key: AbilityTestAlert } alert)
            OLUIPage.ClosePage(alert);
        Send(Outcome.Of(battle, isWin, isFallBack));
    }

    private void Send(Outcome outcome)
    {
        isAnswered = false;
        if (outcome.Sortie.Report(outcome) is not { } request)
        {
            End(outcome);
            return;
        }

        request.successAction = _ => End(outcome);
        request.failAction = _ =>
        {
            NoteAnswer();
            AskToRetry(() => Send(outcome), () => FloorAbove.Instance.SkipResult(outcome with { IsWon = false }));
        };
    }

    private void NoteAnswer()
    {
        isAnswered = true;
        App.Unfinished.Remove(this);
    }

    private void End(Outcome outcome)
    {
        NoteAnswer();
        if (IsGone)
            return;
        outcome = outcome with { IsWon = outcome.Sortie.Settle(outcome) };
        FloorAbove.Instance.ShowResult(outcome);
    }
}

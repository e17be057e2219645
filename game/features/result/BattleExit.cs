namespace Tideward.Features.Result;

/// <summary>Leads from the server's answer to the result page, and from there out of the battle.</summary>
public static class BattleExit
{
    public static void Show(Outcome outcome)
    {
        ResultReports.Outcome(outcome);
        if (!outcome.IsWon)
            Readiness.NoteLoss(outcome.Sortie.Stage);
        if (outcome.Sortie.HasResult(outcome))
        {
            OLUIPage.ShowPage<BattleEndPage>(outcome, animType: UIPageAnimType.None);
            return;
        }

        Log.Info($"Skip the end of battle {outcome.Sortie.BattleId}");
        Game.instance.Run(SkipBattleEndPage(outcome));
    }

    /// <summary>Tells the story after a win.</summary>
    /// <param name="clearScreen">Runs behind the fade into it.</param>
    public static IEnumerator<Wait> Tell(Outcome outcome, Action clearScreen)
    {
        if (outcome.IsWon)
        {
            yield return Wait.For(outcome.Sortie.Tell(DataTools.DialogTrigger.AfterBattleSettlement, clearScreen));
            LastPage.ExpectAfter(outcome.Sortie.Stage);
        }

        if (outcome.Sortie.DecidesStage)
            UntoldStory.Forget();
    }

    /// <summary>Goes on to the sortie's next battle, or else to the page that it leads back to.</summary>
    /// <param name="isTold">The story after the battle has been told.</param>
    public static IEnumerator<Wait> BattleAfter(Outcome outcome, bool isTold = false)
    {
        if (!isTold)
            yield return Wait.For(Tell(outcome, ClearScreen));
        yield return Wait.For(LastPage.Tell(ClearScreen));
        if (outcome.Sortie.Next(outcome) is { } next)
            GoOn(next);
        else
            yield return Wait.For(outcome.Sortie.Return(outcome.IsWon));
    }

    public static IEnumerator<Wait> SkipBattleEndPage(Outcome outcome)
    {
        yield return Wait.For(BattleInitTransition.Begin(OLUIRoot.Create().guiScreenCamera, Vector2.Zero, 1));
        yield return Wait.For(Battle.EndBattle());
        yield return Wait.For(BattleAfter(outcome));
        BattleInitTransition.instance?.Hide();
    }

    private static void ClearScreen()
    {
        OLUIPage.DestroyAllPage();
        BattleInitTransition.instance?.Hide();
    }

    private static void GoOn(Sortie next) => Game.instance.Run(Battle.StartBattle(
        next, refused: () => BattleEnding.AskToRetry(() => GoOn(next), () => Game.instance.Run(next.Return(won: true)))));
}

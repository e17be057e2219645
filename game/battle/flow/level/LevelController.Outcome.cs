/*
 * Carries a level from its verdict to its end. Winning takes two routines: WinFunc plays the
 * finish, then sets winAnimFinish and isLevelRunning, which WaitForDispatchWinEvent needs before
 * it sends GAME_WIN. Losing takes one, FailFunc, kept in failing so that RevivePlayer can stop it
 * and put the fight back. levelStatus arbitrates: both paths set it before their scenes begin, so
 * the other finds the level decided.
 */
namespace Tideward.Battles.Flow;

// How a level ends. The first outcome holds: a win cannot be lost any more, nor a loss won.
public sealed partial class LevelController
{
    private const string SlowMotionKey = "ShowBossHpDownCoroutine";
    private const float SlowMotion = 0.2f;

    /// <summary>How much nearer the camera comes for the last blow. A boss must still fit into the picture.</summary>
    private const float CloseUp = 70, BossCloseUp = 35;

    private const int FinishingShotSound = 100180000;
    private const float RetreatDistance = 50;

    private Routine? failing;
    private ScreenVolume? grey;
    private Routine? hpDownCoroutine;
    private bool winAnimFinish;
    private bool isWinAnnounced;

    public void CallWinFunc() => Run(WinFunc());

    /// <summary>
    /// While failing holds a routine, even a finished one, further calls change nothing and their
    /// arguments are dropped. RevivePlayer empties it for the next defeat.
    /// </summary>
    public void CallFailFunc(bool canRestart = false, bool quit = false, bool isFallBack = false)
    {
        if (levelStatus != LevelStatus.Won)
            failing ??= Run(FailFunc(quit, isFallBack));
    }

    public void StopLevel()
    {
        if (levelStatus == LevelStatus.Won)
            return;
        levelStatus = LevelStatus.Failed;
        isLevelRunning = false;
        Battle.SetAllUnitsControlable(false);
        LeaveDarkMode();
    }

    public void RevivePlayer()
    {
        // In the first second or so after a defeat this also keeps Failure from being shown, since
        // FailFunc has not got there yet.
        failing?.Stop();
        failing = null;
        if (grey.IsAlive())
            grey.Node.Destroy();
        levelStatus = LevelStatus.Running;
        battle.unitManager.playerManager.RevivePlayer();
        Battle.SetAllUnitsControlable(true);
        isLevelRunning = Enabled = true;
    }

    /// <summary>The slow look at the last kill. Who asks while it runs shares it.</summary>
    public Routine ShowBossHpDown() =>
        hpDownCoroutine is { IsDone: false } ? hpDownCoroutine : hpDownCoroutine = Run(ShowBossHpDownCoroutine());

    private static void LeaveDarkMode()
    {
        if (Battle.DarkMode)
            Battle.SetDarkMode(Battle.CurrentPlayer, false);
    }

    private IEnumerator<Wait> WinFunc()
    {
        // Several judges may wait here at once. The first to pass sets Won, and the test after the
        // wait turns the others away, as it does after a defeat.
        yield return Wait.Until(() => canWin);
        if (IsOver)
            yield break;
        levelStatus = LevelStatus.Won;
        isLevelRunning = false;
        battle.battleUI.CloseCutIn(true);
        battle.battleUI.isUIControle = false;
        LeaveDarkMode();
        battleLogger.Info($"策划要看的战斗用时：{GameTime}秒");
        battleLogger.Info("战斗胜利动画开始");

        if (hasGirls)
            yield return Wait.For(ShowBossHpDown());
        Battle.SetAllUnitsControlable(false);
        if (hasGirls)
            yield return Wait.For(Celebrate());

        battle.dropMamager.AddAllAwardsToBattleUI();
        battleLogger.Info("战斗胜利动画结束");
        // Running again although the fight is over: the announcement waits for
        // IsLevelRunningAndNoTimePaused as well as winAnimFinish.
        isLevelRunning = winAnimFinish = true;
    }

    private IEnumerator<Wait> Celebrate()
    {
        yield return Wait.Seconds(0.1f);
        if (battle.currentPlayer is { isDead: false } pilot)
        {
            Follower.SetTempFollowPlayer(pilot, 30, Vector3.Zero);
            Follower.StartFollow(0.5f);
            pilot.moveManager.StopMove(false);
            pilot.equipManager.SetAllEquipFSMEnabled(false);
            if (script.playWinAction)
                pilot.equipManager.PlayAnimation("victory", false);
        }

        if (script.killAllMonstersWhenWin)
            battle.unitManager.KillAllMonsters();
        yield return Wait.Seconds(1);
    }

    private IEnumerator<Wait> WaitForDispatchWinEvent()
    {
        yield return Wait.Until(() => canWin && IsLevelRunningAndNoTimePaused && winAnimFinish);
        // More than one routine may have been waiting, but GAME_WIN must go out once.
        if (isWinAnnounced)
            yield break;
        isWinAnnounced = true;
        battleLogger.Info("战斗结束");
        Game.ClearTimeScale();
        // WinFunc may not have run, as winAnimFinish can be true from the start, so the status is
        // set here too.
        levelStatus = LevelStatus.Won;
        isLevelRunning = false;
        battle.battleStatistic.Stop();
        eventDispatcher.DispatchEvent(GameEvent.GAME_WIN);
    }

    private IEnumerator<Wait> ShowBossHpDownCoroutine()
    {
        var bar = battle.battleUI.monsterHP;
        var isBoss = bar.isShow;
        // While the boss bar is shown, the slow look is given just when crtCount has come down to
        // 0.
        if (isBoss && bar.crtCount != 0)
            yield break;

        Game.Play(FinishingShotSound);
        Follower.SetTempFollowVector3(lastDiePosition, isBoss ? BossCloseUp : CloseUp);
        Follower.StartFollow(0.3f);
        if (isBoss)
        {
            // Scaled by SlowMotion: 0.2 s becomes 0.04 s of game time, which lasts 0.2 s again
            // when time runs at 0.2.
            PostProcessTweens.LastHit(
                lastDiePosition, Battle.SceneCamera, 0.2f * SlowMotion, 0.2f * SlowMotion, 0.8f * SlowMotion, 1, Node);
        }
        Game.SetTimeScale(SlowMotionKey, SlowMotion);
        // Real seconds, because 3 s of game time would last 15 s at this time scale.
        yield return Wait.RealSeconds(isBoss ? 3 : 2);
        Game.RemoveTimeScale(SlowMotionKey);
        if (!IsOver && battle.currentPlayer is { } pilot)
            Follower.SwitchFollowPlayer(pilot);
    }

    private IEnumerator<Wait> FailFunc(bool quit, bool isFallBack)
    {
        if (levelStatus != LevelStatus.Failed)
            StopLevel();
        if (quit)
            Retreat();
        yield return Wait.Seconds(0.5f);
        grey = PostProcessTweens.GrayFadeIn(1.5f, Node);
        yield return Wait.Seconds(0.5f);
        battle.battleStatistic.Stop();
        battle.battleUI.Failure(isFallBack);
    }

    private void Retreat()
    {
        // With the camera released and no longer following, the pilots can run out of the picture:
        // one at X 30 heads for -20.
        battle.cameraManager.UnlimitCamera();
        Follower.Enabled = false;
        foreach (var pilot in battle.unitManager.players.Where(pilot => !pilot.isDead))
        {
            pilot.equipManager.SetAllEquipFSMEnabled(false);
            pilot.equipManager.PlayAnimation("run", true);
            pilot.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
            Hurry(pilot, pilot.Position - Vector3.UnitX * RetreatDistance);
            pilot.moveManager.IsLocked = true;
        }
    }
}

namespace Tideward.Battles.Flow;

/// <summary>How a level ends. The first outcome is final: a win can no longer be lost, nor a loss won.</summary>
internal sealed class LevelEnding(LevelController level)
{
    private const string SlowMotionKey = "ShowBossHpDownCoroutine";
    private const float SlowMotion = 0.2f;

    /// <summary>How much nearer the camera comes for the last blow, at most.</summary>
    private const float CloseUp = 70, BossCloseUp = 35;

    /// <summary>A boss must fit into the picture: where its feet and its top stand, as shares of the height.</summary>
    private const float BossFeetAt = 0.14f, BossTopAt = 0.95f;

    /// <summary>The last blow of a plain fight is felt too, but a boss's fall stays something else.</summary>
    private const float LastBlowBlur = 0.5f;

    /// <summary>Whoever wins by walking or by waiting has struck none: where the last enemy fell long ago is nothing to be seen.</summary>
    private const float LastBlowSeconds = 1;

    /// <summary>A boss explodes, its lamps go out, and then it sits down: the camera stays for all of it, or longer.</summary>
    private const float LastOfBossSeconds = 2.4f;

    private const int FinishingShotSound = 100180000;
    private const float RetreatDistance = 50;

    private Routine? failing;
    private ScreenVolume? grey;
    private Routine? hpDownCoroutine;
    private bool isWinAnnounced;

    /// <summary>The win has been shown, or there is none to show.</summary>
    public bool winAnimFinish { get; set; }

    /// <summary>The camera has come near: for the last blow of a phase or a fight, or to watch the winner.</summary>
    public bool LooksCloser => hpDownCoroutine is { IsDone: false } || level.levelStatus == LevelStatus.Won;

    /// <summary>What has lost the battle; empty where that needs no words.</summary>
    public string Cause { get; private set; } = "";

    /// <summary>The same as the script names it.</summary>
    public StagePartData.FailedCond LostBy { get; private set; }

    public void Fail(bool quit, bool isFallBack, string cause, StagePartData.FailedCond lostBy)
    {
        if (level.levelStatus == LevelStatus.Won || failing is not null)
            return;
        (Cause, LostBy) = (cause, lostBy);
        failing = level.Run(FailFunc(quit, isFallBack));
    }

    public void StopLevel()
    {
        if (level.levelStatus == LevelStatus.Won)
            return;
        level.levelStatus = LevelStatus.Failed;
        level.isLevelRunning = false;
        Battle.SetAllUnitsControlable(false);
        LeaveDarkMode();
    }

    public void RevivePlayer()
    {
        failing?.Stop();
        failing = null;
        (Cause, LostBy) = ("", default);
        if (grey.IsAlive())
            grey.Node.Destroy();
        level.levelStatus = LevelStatus.Running;
        Battle.instance.unitManager.playerManager.RevivePlayer();
        Battle.SetAllUnitsControlable(true);
        level.isLevelRunning = true;
    }

    public Routine ShowBossHpDown() =>
        hpDownCoroutine is { IsDone: false } ? hpDownCoroutine : hpDownCoroutine = level.Run(ShowBossHpDownCoroutine());

    public IEnumerator<Wait> WinFunc()
    {
        yield return Wait.Until(() => level.canWin);
        if (level.IsOver)
            yield break;
        level.levelStatus = LevelStatus.Won;
        level.isLevelRunning = false;
        Battle.instance.battleUI.CloseCutIn(true);
        Battle.instance.battleUI.isUIControle = false;
        LeaveDarkMode();

        // The controls have no use any more, and would hide the last blow.
        Battle.instance.battleUI.SetMainPanelVisible(false);
        Battle.instance.battleUI.SpaceUIContainer.Active = false;
        foreach (var pilot in Battle.instance.unitManager.players)
            pilot.Raise(UnitEvent.FIGHT_WON);
        Battle.instance.unitManager.playerManager.TakeStances();

        // Shots that are still in the air can't take back the star for a team without losses.
        foreach (var pilot in Battle.instance.unitManager.players)
            pilot.stateManager.AddStateFlag(UnitStates.Invincible, this);
        Game.battleLogger.Info($"策划要看的战斗用时：{level.GameTime}秒");
        Game.battleLogger.Info("战斗胜利动画开始");

        if (level.hasGirls && (Battle.instance.battleUI.monsterHP.isShow || Battle.Time - level.lastDieTime < LastBlowSeconds))
            yield return Wait.For(ShowBossHpDown());
        Battle.SetAllUnitsControlable(false);
        if (level.hasGirls)
            yield return Wait.For(Celebrate());

        Battle.instance.dropMamager.AddAllAwardsToBattleUI();
        Game.battleLogger.Info("战斗胜利动画结束");
        level.isLevelRunning = winAnimFinish = true;
    }

    public IEnumerator<Wait> WaitForDispatchWinEvent()
    {
        yield return Wait.Until(() => level.canWin && level.IsLevelRunningAndNoTimePaused && winAnimFinish);
        if (isWinAnnounced)
            yield break;
        isWinAnnounced = true;
        Game.battleLogger.Info("战斗结束");
        Game.ClearTimeScale();
        level.levelStatus = LevelStatus.Won;
        level.isLevelRunning = false;
        Battle.instance.battleStatistic.Stop();
        level.eventDispatcher.DispatchEvent(GameEvent.GAME_WIN);
    }

    private IEnumerator<Wait> Celebrate()
    {
        yield return Wait.Seconds(0.1f);
        if (Battle.instance.currentPlayer is { isDead: false } pilot)
        {
            level.Follower.SetTempFollowPlayer(pilot, 30, Vector3.Zero);
            level.Follower.StartFollow(0.5f);
            pilot.moveManager.StopMove(false);
            pilot.equipManager.SetAllEquipFSMEnabled(false);
            if (level.script.playWinAction)
                pilot.equipManager.PlayAnimation(WinPoseOf(pilot), false);
        }

        if (level.script.killAllMonstersWhenWin && !Battle.IsPVPStage)
            Battle.instance.unitManager.KillAllMonsters();
        yield return Wait.Seconds(1);
    }

    private static void LeaveDarkMode()
    {
        if (Battle.DarkMode)
            Battle.SetDarkMode(Battle.CurrentPlayer, false);
    }

    private static string WinPoseOf(PlayerUnit pilot) =>
        pilot.girlCreation.HasOnePieceModel ? UnitAnimation.ATTACK : UnitAnimation.VICTORY;

    private IEnumerator<Wait> ShowBossHpDownCoroutine()
    {
        var bar = Battle.instance.battleUI.monsterHP;
        var isBoss = bar.isShow;
        if (isBoss && bar.crtCount != 0)
            yield break;

        Game.battleLogger.Info("ShowBossHpDownCoroutine:: 开始");
        Game.Play(FinishingShotSound);

        // A win can come long after the boss has gone.
        var boss = isBoss && level.lastDied.IsAlive() ? level.lastDied as MonsterUnit : null;
        var fallSeconds = MathF.Max(LastOfBossSeconds, boss?.FallSeconds ?? 0);

        // Nothing stands over the picture while one takes its leave.
        if (boss?.FallSeconds > LastOfBossSeconds && level.levelStatus == LevelStatus.Won)
            Battle.instance.battleUI.TextUIContainer.Active = false;
        if (boss is not null)
            LookAt(boss);
        else
            level.Follower.SetTempFollowVector3(level.lastDiePosition, isBoss ? BossCloseUp : CloseUp);
        level.Follower.StartFollow(0.3f);
        PostProcessTweens.LastHit(
            level.lastDiePosition, Battle.SceneCamera, 0.2f * SlowMotion, 0.2f * SlowMotion, 0.8f * SlowMotion,
            isBoss ? 1 : LastBlowBlur, level.Node);
        Game.SetTimeScale(SlowMotionKey, SlowMotion);
        yield return Wait.RealSeconds(isBoss ? 3 : 2);
        Game.RemoveTimeScale(SlowMotionKey);
        if (isBoss)
            yield return Wait.Seconds(fallSeconds);
        Game.battleLogger.Info("ShowBossHpDownCoroutine:: 结束");
        if (!level.IsOver && Battle.instance.currentPlayer is { } pilot)
            level.Follower.SwitchFollowPlayer(pilot);
    }

    /// <summary>The boss stays in the picture where it fell, even when its body goes before the camera does.</summary>
    private void LookAt(MonsterUnit boss)
    {
        level.Follower.SetTempFollowWhole(boss, BossFeetAt, BossTopAt, BossCloseUp);
        level.Follower.SetTempFollowVector3(level.Follower.GetFollowPosition(), level.Follower.forwardDistance);
    }

    private IEnumerator<Wait> FailFunc(bool quit, bool isFallBack)
    {
        if (level.levelStatus != LevelStatus.Failed)
            StopLevel();
        // A battle may be lost before it has been shown.
        yield return Wait.For(LevelOpening.WaitForInit());
        if (quit)
            Retreat();
        yield return Wait.Seconds(0.5f);
        grey = PostProcessTweens.GrayFadeIn(1.5f, level.Node);
        yield return Wait.Seconds(0.5f);
        Battle.instance.battleStatistic.Stop();
        Battle.instance.battleUI.Failure(isFallBack);
    }

    private void Retreat()
    {
        Battle.instance.cameraManager.UnlimitCamera();
        level.Follower.Enabled = false;
        foreach (var pilot in Battle.instance.unitManager.players.Where(pilot => !pilot.isDead))
        {
            pilot.equipManager.SetAllEquipFSMEnabled(false);
            pilot.equipManager.PlayAnimation(UnitAnimation.RUN, true);
            pilot.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
            pilot.Hurry(pilot.Position - Vector3.UnitX * RetreatDistance);
            pilot.moveManager.IsLocked = true;
        }
    }
}

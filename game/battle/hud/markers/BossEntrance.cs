namespace Tideward.Battles.Hud;

/// <summary>
/// Announces each boss once: the music stops, the screen clears, the camera turns to it, and a warning sweeps by in slow motion.
/// </summary>
public sealed class BossEntrance : Component
{
    private const string WarningTimeKey = "ShowBossWarning";
    private const float WarningTimeScale = 0.2f;
    private const float WarningBeat = 0.5f;

    /// <summary>The boss stands on the warning's band, and reaches almost to the top.</summary>
    private const float FeetAt = 0.38f, TopAt = 0.98f;

    private const float BossPanSeconds = 0.75f;

    private readonly HashSet<int> addedBosseIDs = [];
    [Part(".")] private BattleUI screen = null!;
    private int warnings;

    public bool IsWarning => warnings > 0;

    public void Announce(MonsterUnit boss)
    {
        if (addedBosseIDs.Add(boss.ID))
            Run(ShowBossWarning(boss));
    }

    private IEnumerator<Wait> ShowBossWarning(MonsterUnit boss)
    {
        // Whoever has stopped the fight in this very moment could not let it go on while input is locked.
        while (Clock.Scale == 0)
            yield return Wait.Frame;
        var level = Battle.instance.levelController;
        if (level.IsOver)
            yield break;

        using var inputLock = OLUIRoot.LockInput();
        var follower = Battle.instance.cameraManager.cameraFollower;
        Game.instance.criManager.Stop(SoundSetting.Music);
        warnings++;
        OLUIPage.waitForAnim++;
        screen.SetMainPanelVisible(false);
        try
        {
            follower.SetTempFollowWhole(boss, FeetAt, TopAt);
            follower.StartFollow(BossPanSeconds);
            yield return Wait.Seconds(WarningBeat);

            Game.SetTimeScale(WarningTimeKey, WarningTimeScale);
            PostProcessTweens.BossWarm(0.05f, 0.4f, 0.05f, Node);
            Game.Load<Template>("BossWarning")?.Spawn<UIWarning>(Node).ShowWarning();
            yield return Wait.Seconds(WarningBeat);

            if (Battle.CurrentPlayer is { } player)
                follower.SwitchFollowPlayer(player);
        }
        finally
        {
            Game.RemoveTimeScale(WarningTimeKey);
            OLUIPage.waitForAnim--;
            screen.SetMainPanelVisible(true);
            warnings--;
        }

        if (!level.IsOver && !IsWarning)
            level.ContinueBGM();
    }
}

/*
 * Shows a boss's life bar and plays the warning when it enters. CreateBossHP sets the bar each
 * time but starts ShowBossWarning only for an ID it has not seen. That coroutine locks input,
 * moves the camera to the boss, slows time and then undoes it all.
 */
namespace Tideward.Battles.Hud;

// A boss's entrance and its bar.
public sealed partial class BattleUI
{
    private const string WarningTimeKey = "ShowBossWarning";
    private const float WarningTimeScale = 0.2f;
    private const float WarningBeat = 0.5f;
    private const float BossNearDistance = 60;
    private const float BossPanSeconds = 0.75f;

    private readonly HashSet<int> addedBosseIDs = [];

    public bool bossWarning { get; private set; }

    public void CreateBossHP(MonsterUnit monster)
    {
        SetBossHP(monster);
        if (addedBosseIDs.Add(monster.ID))
            Run(ShowBossWarning(monster));
    }

    public void SetBossHP(MonsterUnit monster) => monsterHP.SetTargeHP(monster);

    private IEnumerator<Wait> ShowBossWarning(MonsterUnit boss)
    {
        using var inputLock = OLUIRoot.LockInput();
        Game.instance.criManager.Stop(SoundSetting.Music);
        bossWarning = true;
        // A counter, so each raise needs its own lowering in the finally block.
        OLUIPage.waitForAnim++;
        try
        {
            Follower.SetTempFollowPlayer(boss, BossNearDistance, Vector3.Zero);
            Follower.StartFollow(BossPanSeconds);
            yield return Wait.Seconds(WarningBeat);

            Game.SetTimeScale(WarningTimeKey, WarningTimeScale);
            PostProcessTweens.BossWarm(0.05f, 0.4f, 0.05f, Node);
            Game.Load<Template>("BossWarning")?.Spawn<UIWarning>(Node).ShowWarning();
            yield return Wait.Seconds(WarningBeat);

            if (Battle.CurrentPlayer is { } player)
                Follower.SwitchFollowPlayer(player);
        }
        finally
        {
            // In finally, so that an error or an early disposal does not leave time slowed or the
            // flags set.
            Game.RemoveTimeScale(WarningTimeKey);
            OLUIPage.waitForAnim--;
            bossWarning = false;
        }

        // The music was stopped above; a level that is over does not get it back.
        if (!battleManager.levelController.IsOver)
            battleManager.levelController.ContinueBGM();

    }
}

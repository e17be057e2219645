namespace Tideward.Tests.Battles;

public sealed class StageScriptTests : BattleTest
{
    private const int Crab = 2001;
    private const int Gull = 2003;

    private readonly List<int> arrivals = [];
    private int wins;

    [Fact]
    public void Waves_jump_back_as_often_as_asked_in_every_battle()
    {
        var again = Wave(Vendor);
        again.UseNextWaveIndex = true;
        again.NextWaveIndex = 0;
        var script = Script(Wave(Crab), again, Wave(Gull));
        for (var battle = 0; battle < 2; battle++)
        {
            Watch(script);
            Slaughter();
            Assert.Equal([Crab, Vendor, Crab, Vendor, Gull], arrivals);
            Leave();
        }

        Assert.Equal(-1, again.BornPoints[0].index);
    }

    [Fact]
    public void The_target_is_the_monster_of_its_born_point_even_if_it_comes_last()
    {
        var wave = Wave(Vendor, Crab);
        wave.BornPoints[0].delayTime = 1;
        var script = Script(wave);
        script.winCond = StagePartData.WinCond.KillTarget;
        Watch(script);
        Until(() => arrivals.Count == 2);

        Units.enemys[0].DieCompel(null, false, false);
        Seconds(1);
        Assert.Equal(LevelStatus.Running, Level.levelStatus);
        Units.enemys[0].DieCompel(null, false, false);
        Until(() => wins == 1);
    }

    [Fact]
    public void An_empty_wave_and_an_unknown_monster_do_not_hold_the_battle_up()
    {
        Watch(Script(Wave(), Wave(999, Crab)));
        Slaughter();
        Assert.Contains(TakeErrors(), error => error.Contains("创建怪物:999"));
    }

    [Fact]
    public void A_win_cannot_be_lost_or_won_again()
    {
        Watch(Script(Wave(Crab)));
        Until(() => arrivals.Count == 1);
        Units.KillAllMonsters();
        Until(() => Level.IsOver);

        Level.StopLevel();
        Level.CallFailFunc();
        Level.CallWinFunc();
        Assert.Equal((LevelStatus.Won, 1), (StatusAtTheResult(), wins));
    }

    [Fact]
    public void The_time_limit_waits_through_a_pause_and_its_loss_is_final()
    {
        var script = Script(Wave(Crab));
        script.timeLimit = 1;
        Watch(script);
        Battle.IsTimePaused = true;
        Seconds(2);
        Assert.False(Level.IsOver);

        Battle.IsTimePaused = false;
        Until(() => Level.IsOver, seconds: 1.1f);
        Level.CallWinFunc();
        Assert.Equal((LevelStatus.Failed, 0), (StatusAtTheResult(), wins));
    }

    [Fact]
    public void A_battle_left_in_dark_mode_leaves_nothing_behind()
    {
        StartEmpty();
        Battle.SetDarkMode(Pilot, true);
        Until(() => Battle.IsDarkMode);
        Leave();

        Assert.Null(Battle.instance);
        Assert.Equal((1, false, false), (Clock.Scale, Battle.IsTimePaused, Battle.IsDarkMode));
    }

    [Fact]
    public void The_front_of_the_scene_comes_back_with_the_last_who_hid_it()
    {
        StartEmpty();
        var front = Level.scenery.scene!.FindDeep("front")!.Get<Drawer>()!;
        Level.scenery.HideFrontScene("aim");
        Level.scenery.HideFrontScene("close-up");
        Level.scenery.ShowFrontScene("aim");
        Assert.True(front.Order < 0);
        Level.scenery.ShowFrontScene("close-up");
        Assert.True(front.Order > 30000);
    }

    private void Watch(StagePartData script)
    {
        DatasManager.TryGet1<ChuguaiData>(Plan)?.MonstersList.ForEach(wave => wave.Activate = false);
        Start(script);
        arrivals.Clear();
        wins = 0;
        Level.eventDispatcher.AddListener(GameEvent.GAME_WIN, () => wins++);
        Battle.AddBattleEventListiner(
            BattleEvent.CREATE_MONSTER, made => arrivals.Add(((MonsterUnit)made.triggerUnit!).monsterID));
    }

    private void Slaughter() => Until(
        () =>
        {
            Units.KillAllMonsters();
            return wins == 1;
        },
        seconds: 60);

    // The result page takes the battle down.
    private LevelStatus StatusAtTheResult()
    {
        var level = Level;
        Until(() => !Battle.HasInstance, seconds: 20);
        return level.levelStatus;
    }
}

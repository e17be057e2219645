/*
 * Runs stage scripts step by step and checks the order of waves, the steps that wait, and how a
 * battle is won, lost and taken down. Watch, from the base class, starts a script with monsters
 * that stand still and records each arrival and each win; Slaughter keeps killing until the first
 * win. Tests shape the script before Watch, then kill units or move the clock by hand. Several
 * play on after the end, to see that a verdict stays and that nothing of the battle outlives it.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

public sealed class StageScriptTests : StageTest
{
    private const int BattleMusic = 200000001;

    [Fact]
    public void Waves_jump_back_as_often_as_asked_in_every_battle()
    {
        var again = Wave(Vendor);
        // The wave at index 1 sends the script back to index 0 once, giving Hermit, Vendor,
        // Hermit, Vendor and only then Gull.
        again.UseNextWaveIndex = true;
        again.NextWaveIndex = 0;
        var script = Script(Wave(Hermit), again, Wave(Gull));
        // The same script object is played twice. A count of jumps kept from the first battle
        // would let the second go straight on to Gull.
        for (var battle = 0; battle < 2; battle++)
        {
            Watch(script);
            Slaughter();
            Assert.Equal([Hermit, Vendor, Hermit, Vendor, Gull], arrivals);
            // Watch does not reset this value, so it speaks for the arrivals of both battles.
            Assert.Equal(1, leastLifeOnArrival);
            Leave();
        }

        // Playing a wave must not write unit indexes into the shared born points, or the next
        // battle would start from them.
        Assert.Equal(-1, again.BornPoints[0].index);
    }

    [Fact]
    public void The_target_is_the_monster_of_its_born_point_even_if_it_comes_last()
    {
        var wave = Wave(Vendor, Hermit);
        // The first born point now delivers last: Hermit arrives before Vendor and is enemys[0] at
        // first.
        wave.BornPoints[0].delayTime = 1;
        var script = Script(wave);
        script.winCond = StagePartData.WinCond.KillTarget;
        Watch(script);
        Until(() => arrivals.Count == 2);

        // Kills Hermit, who came first but is not the target. A second later the list has moved
        // up, so the next kill at index 0 hits Vendor and wins.
        Units.enemys[0].DieCompel(null, false, false);
        Seconds(1);
        Assert.Equal(LevelStatus.Running, Level.levelStatus);
        Units.enemys[0].DieCompel(null, false, false);
        Until(() => wins == 1);
    }

    [Fact]
    public void An_empty_wave_and_an_unknown_monster_do_not_hold_the_battle_up()
    {
        Watch(Script(Wave(), Wave(999, Hermit)));
        Slaughter();
        // The unknown id is reported as an error, yet Hermit of the same wave still comes and the
        // battle can be won.
        Assert.Contains(TakeErrors(), error => error.Contains("创建怪物:999"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_win_that_comes_early_is_not_held_up_by_what_the_script_still_waits_for(bool killsTheRest)
    {
        var first = Wave(Hermit, Vendor, Gull);
        // Gull would come after 100 seconds, far beyond the wait for the win, so the wave is still
        // unfinished when its target dies.
        first.BornPoints[2].delayTime = 100;
        var script = Script(first, Wave(Gull));
        script.winCond = StagePartData.WinCond.KillTarget;
        script.killAllMonstersWhenWin = killsTheRest;
        // None of these steps can be met here: nobody walks to 90 and 99 monsters never come. The
        // win must break through whichever one the script waits for.
        script.Nodes.AddRange(
            new StagePartData.XTrigger { X = 90 },
            new StagePartData.Monsters { ChuguaiID = Plan },
            new StagePartData.Condition { Conds = [new StagePartData.Condition.Nums { Num = 99 }] },
            new StagePartData.Targets { target = new() { prefab = nameof(TargetArea), pos = new() { X = 90 } } });
        Watch(script);
        Until(() => arrivals.Count == 2);
        Units.enemys[0].DieCompel(null, false, false);
        Until(() => wins == 1);
        Assert.Equal([Hermit, Vendor], arrivals);
    }

    [Fact]
    public void A_line_that_the_script_waits_for_is_pointed_to_and_marched_past()
    {
        var script = Script(Wave(Hermit));
        script.Nodes.Insert(3, new StagePartData.XTrigger { X = 33 });
        Start(script, Sable);
        Until(() => Level.goSign is { EnableToShow: true });
        Assert.Equal(LevelStatus.Won, FightItOut(seconds: 60));
    }

    [Fact]
    public void A_pilots_wall_lets_the_squad_through_once_it_is_told_to_go_on_and_stands_while_enemies_fight()
    {
        const int Wall = 4002;
        var script = Script(Wave(Hermit));
        script.Nodes.AddRange(
            new StagePartData.Condition { Conds = [new StagePartData.Condition.Nums { Num = 0 }] },
            new StagePartData.XTrigger { X = 90 },
            new StagePartData.Monsters { ChuguaiID = Plan });
        Watch(script);
        Until(() => arrivals.Count == 1);
        // Only the first wall gets a life time with the pilot as its owner. The other is the
        // control that must stand to the end.
        var (own, old) = (Spawn(Wall, 40, camp: Camp.Player), Spawn(Wall, 50, camp: Camp.Player));
        own.SetLifeTime(99, Pilot);
        Seconds(1);
        Assert.False(own.isDead);

        // She may be told to go on while they fight. Then only a wall against which she walks makes way.
        var near = Spawn(Wall, Pilot.Position.X + 8, Pilot.Position.Z, camp: Camp.Player);
        near.SetLifeTime(99, Pilot);
        // Shows the sign by hand while Hermit still lives. The sign alone must not open the near
        // wall; walking against it must, and the wall at 40, which she does not touch, stays.
        Level.goSign!.Visible = true;
        Seconds(1);
        Assert.False(near.isDead);
        InputFeed.Press(Key.D);
        Until(() => near.isDead, seconds: 2);
        InputFeed.Release(Key.D);
        Assert.False(own.isDead);

        // With the last enemy gone the script reaches its XTrigger and asks the squad to go on, so
        // the pilot's own wall falls without being touched.
        Units.enemys[0].DieCompel(null, false, false);
        Until(() => own.isDead, seconds: 3);
        Assert.Equal((true, false), (Level.goSign!.Visible, old.isDead));
    }

    [Fact]
    public void A_fallen_squad_crosses_no_line()
    {
        Watch(Script(Wave(Hermit)));
        Pilot.DieCompel(null, false, false);
        var isCrossed = false;
        // The trigger starts after the pilot's death, so its callback may not run even though the
        // level ends while it waits.
        Level.Run(Level.XTrigger(rightSide: false, 90, () => isCrossed = true));
        Until(() => Level.IsOver);
        Assert.Equal((LevelStatus.Failed, false), (Level.levelStatus, isCrossed));
    }

    [Fact]
    public void A_win_step_holds_the_win_back_and_a_time_limit_can_give_it()
    {
        var script = Script(Wave(Hermit));
        script.winCond = StagePartData.WinCond.TimeUp;
        script.failedCond = StagePartData.FailedCond.LeaderDead;
        script.timeLimit = 1;
        // The limit runs out after 1 second, but the win has to wait for the Win step behind the 3
        // second delay. At 2.5 seconds the clock therefore shows 0 and the battle is still open.
        script.Nodes.InsertRange(3, [new StagePartData.Delay { Sec = 3 }, new StagePartData.Win()]);
        Watch(script);
        Seconds(2.5f);
        Assert.Equal((false, 0), (Level.IsOver, Level.DisplayGameTime));
        Until(() => wins == 1);
    }

    [Fact]
    public void A_squad_that_comes_already_fallen_loses_in_plain_sight()
    {
        // The state is filed under the negated id, and an empty status stands for a pilot without
        // life.
        var fallen = Squads.OfStory(Mio) with { States = new Dictionary<int, ProtoGirlBattleStatus> { [-Mio] = new() } };
        Game.instance.Run(Battle.StartBattle(new TrialSortie(Stage(FirstStage), fallen)));
        Until(() => OLUIPage.IsUIPageActive(typeof(BattleEndPage)), seconds: 20);
        Seconds(1);
        // The opening transition must have gone, or it would cover the page that shows the loss.
        Assert.Null(BattleInitTransition.instance);
    }

    [Fact]
    public void Steps_take_control_wake_stop_and_remove_what_they_name()
    {
        var script = Script(Wave(Hermit), Wave(Gull));
        DatasManager.Get<ChuguaiData>(Plan)!.Condition = new();
        script.winCond = StagePartData.WinCond.None;
        StagePartData.Node[] steps =
        [
            new StagePartData.Pause(), new StagePartData.Resume(), new StagePartData.ActivateAllMonsters(),
            new StagePartData.CameraPos { X = 40 }, new StagePartData.KIllAllMonsters { Enabled = false },
            new StagePartData.RemoveMonsters(),
        ];
        // The 2 second delay behind each step leaves a quiet span in which its effect can be read
        // before the next one runs.
        script.Nodes.AddRange(steps.SelectMany(step => new[] { step, new StagePartData.Delay { Sec = 2 } }));
        Watch(script);
        void After(int step)
        {
            // Waits until the script has passed the step, then 1.5 seconds more, which still lies
            // within the 2 second delay.
            Until(() => Level.currNodeId > script.Nodes.IndexOf(steps[step]));
            Seconds(1.5f);
        }

        After(0);
        var monster = Units.enemys.Single();
        Assert.Equal((false, true), (Pilot.isInControl, Pilot.isInvincible));
        After(1);
        Assert.Equal((true, false, false), (Pilot.isInControl, Pilot.isInvincible, monster.isActive));
        After(2);
        Assert.True(monster.isActive);
        After(3);
        Assert.Equal(40, Battle.SceneCamera.Node.Position.X, 0.1f);
        After(4);
        Assert.False(monster.isDead);
        After(5);
        // One arrival means that Gull's wave never came: removing the monsters also ends the plan
        // they belong to, where a mere kill would call the next wave.
        Assert.Equal((0, 1), (Units.CurrentEnemyCount, arrivals.Count));
    }

    [Fact]
    public void A_script_calls_only_what_a_target_offers_and_a_late_caption_starts_the_battle()
    {
        // A node of the same name without a script target comes first, so the call has to look
        // past it to reach the gate.
        _ = new Node("gate");
        var gate = new Node("gate").Add<Gate>();
        var script = Script(Wave(Hermit));
        script.Nodes.InsertRange(3,
        [
            new StagePartData.CallMethod { TargetName = "gate", MethodName = nameof(Gate.Destroy) },
            new StagePartData.CallMethod { TargetName = "gate", MethodName = "Open" },
            new StagePartData.PlayReadyAni(),
        ]);
        Watch(script);
        Assert.Equal((true, true), (gate.IsAlive(), gate.OpenedBeforeTheStart));
        Assert.Contains("gate找不到方法：Destroy", Assert.Single(TakeErrors()));
        Slaughter();
    }

    [Fact]
    public void Nobody_falls_after_the_win()
    {
        Watch(Script(Wave(Hermit)));
        Until(() => arrivals.Count == 1);
        Units.KillAllMonsters();
        Level.lastDieTime = Battle.Time;
        Until(() => Level.levelStatus == LevelStatus.Won);
        // From the win on she can still be steered but no longer be hurt.
        Assert.Equal((true, true), (Pilot.isInControl, Pilot.isInvincible));
    }

    [Fact]
    public void A_win_cannot_be_lost_or_won_again()
    {
        Watch(Script(Wave(Hermit)));
        Until(() => arrivals.Count == 1);
        Units.KillAllMonsters();
        Until(() => Level.IsOver);

        Level.StopLevel();
        Level.CallFailFunc();
        Level.CallWinFunc();
        // The tuple is evaluated from left to right, so wins is read only after the battle has
        // been taken down and includes any late second win.
        Assert.Equal((LevelStatus.Won, 1), (StatusAtTheResult(), wins));
    }

    [Fact]
    public void The_time_limit_waits_through_a_pause_and_its_loss_is_final()
    {
        var script = Script(Wave(Hermit));
        script.timeLimit = 1;
        Watch(script);
        Battle.IsTimePaused = true;
        // The pause is twice as long as the limit, so a clock that ran on would have ended the
        // battle. After the resume nearly the whole second must still be left.
        Seconds(2);
        Assert.False(Level.IsOver);

        Battle.IsTimePaused = false;
        Until(() => Level.IsOver, seconds: 1.1f);
        Level.CallWinFunc();
        Assert.Equal((LevelStatus.Failed, 0), (StatusAtTheResult(), wins));
    }

    [Fact]
    public void The_music_of_a_battle_waits_for_a_story_and_none_silences_nothing()
    {
        StartEmpty();
        var sounds = Game.instance.criManager;
        var story = sounds.Play("BGM_Story_Calm", "");
        // Id 0 must leave the running story music alone, which the check of its state below
        // proves.
        Level.Run(Level.PlayBGM(0));
        DialogPage.dialogEnable = true;
        Level.Run(Level.PlayBGM(BattleMusic));
        Seconds(3);
        Assert.Equal(BaseAtom.State.Playing, story.state);

        DialogPage.dialogEnable = false;
        Until(() => sounds.IsPlayBGM(BattleMusic), seconds: 5);
    }

    [Fact]
    public void A_battle_left_in_dark_mode_leaves_nothing_behind()
    {
        LocalStorage.vSyncCount = 1;
        StartEmpty();
        Battle.SetDarkMode(Pilot, true);
        Until(() => Battle.IsDarkMode);
        Assert.True(App.KeepsDisplayOn);
        Leave();

        Assert.Null(Battle.instance);
        // These values are static and would carry over into the next battle if leaving did not
        // reset them.
        Assert.Equal((1, false, false), (Clock.Scale, Battle.IsTimePaused, Battle.IsDarkMode));
        Assert.False(App.KeepsDisplayOn);
    }

    [Fact]
    public void The_front_of_the_scene_comes_back_with_the_last_who_hid_it()
    {
        StartEmpty();
        var front = Level.scenery.scene!.FindDeep("front")!.Get<Drawer>()!;
        Level.scenery.HideFrontScene("aim");
        Level.scenery.HideFrontScene("close-up");
        // Hiding is counted by name: "close-up" still holds the front back, so the order stays
        // negative until that name is released too.
        Level.scenery.ShowFrontScene("aim");
        Assert.True(front.Order < 0);
        Level.scenery.ShowFrontScene("close-up");
        Assert.True(front.Order > 30000);
    }

    // The result page takes the battle down.
    private LevelStatus StatusAtTheResult()
    {
        // Keeps the level in a local, because it is reached through the battle, which is gone
        // after the wait.
        var level = Level;
        Until(() => !Battle.HasInstance, seconds: 20);
        return level.levelStatus;
    }

    private sealed class Gate : Component, IScriptTarget
    {
        public bool OpenedBeforeTheStart { get; private set; }

        /// <summary>
        /// The return value tells whether the name is offered. For Open it comes at once, while
        /// done follows a second later and lets the script go on.
        /// </summary>
        public bool TryCall(string methodName, Action done)
        {
            if (methodName == "Open")
                Run(Open(done));
            return methodName == "Open";
        }

        private IEnumerator<Wait> Open(Action done)
        {
            yield return Wait.Seconds(1);
            // Read before done is called, so it shows whether the script really held the start
            // back for the gate.
            OpenedBeforeTheStart = Level.levelStatus == LevelStatus.Preparing;
            done();
        }
    }
}

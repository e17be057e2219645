/*
 * Runs battle scripts with plot steps and checks how talk, camera, pilots and the battle clock
 * give way to one another. Tell starts a stage that consists of the given plots and then an
 * endless delay, so the stage is still there to be examined when the story is over. Other tests
 * build the script themselves or start the story by hand in the middle of a fight. Those with a
 * dialog mostly wait until its page is reading, measure, and then skip it or let it run out.
 */
using static Tideward.Battles.Flow.PlotData;

namespace Tideward.Tests.Battles;

public sealed class BattleStoryTests : BattleTest
{
    private const int HeadDialog = 12;

    [Fact]
    public void Nobody_speaks_of_a_boss_before_it_has_come()
    {
        foreach (var script in DatasManager.Gets<StagePartData>())
        {
            // FindIndex gives -1 for a script without a boss. Take then returns nothing, so such a
            // script passes.
            var boss = script.Nodes.FindIndex(node => node is StagePartData.Monsters step
                && DatasManager.Get<ChuguaiData>(step.ChuguaiID)!.MonstersList
                    .Exists(wave => wave.BornPoints.Exists(point => IsBoss(point.monsterID))));
            Assert.DoesNotContain(script.Nodes.Take(boss), node => node is StagePartData.Plots);
        }
    }

    [Fact]
    public void The_battle_stands_still_while_they_talk_and_goes_on_after_a_skip()
    {
        Tell(new PlotDialog { ID = HeadDialog, onlyOnce = true });
        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui.Reading is not null);
        // Taken once the text is being read; after three more seconds the level's time must be
        // exactly the same.
        var time = Level.GameTime;
        Seconds(3);
        Assert.Equal((time, true), (Level.GameTime, Level.IsDialog));

        OLUIPage.GetUIPage<DialogPage>()!.ui.SkipClick();
        Seconds(2);

        Assert.False(Level.IsDialog || DialogPage.dialogEnable);
        // Of the two seconds since the skip, more than one must have counted for the level, which
        // leaves some room for closing the page.
        Assert.True(Level.GameTime > time + 1);
    }

    [Fact]
    public void A_talk_that_falls_into_a_bosss_entrance_waits_for_its_end()
    {
        StartEmpty();
        Spawn(Boss);
        Until(() => Hud.bossWarning);
        // The story is started by hand while the warning is up; when the text is read, the warning
        // must be gone.
        Level.Run(Level.story.Dialog(new() { PlotDatas = [new PlotDialog { ID = HeadDialog }] }));
        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui.Reading is not null);
        Assert.False(Hud.bossWarning);
    }

    [Fact]
    public void While_they_talk_the_first_row_is_in_the_picture_even_if_she_stands_in_the_last()
    {
        const int row = 17;
        var script = new StagePartData { winCond = StagePartData.WinCond.None };
        script.Nodes.AddRange(
            new StagePartData.Delay { Sec = 1 },
            new StagePartData.Plots { PlotDatas = [new PlotDialog { ID = HeadDialog }] },
            new StagePartData.Delay { Sec = float.MaxValue });
        Start(script);
        Pilot.Position = Pilot.Position with { Z = row };
        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui.Reading is not null);
        Seconds(1);
        // The point is the pilot's place mirrored into the first row, -17. A height above 0 means
        // that it lies above the lower edge of the picture.
        Assert.True(Battle.SceneCamera.WorldToViewport(Pilot.Position with { Z = -row }).Y > 0);
    }

    [Fact]
    public void A_talk_comes_with_the_cast_that_it_speaks_of_and_interrupts_nothing()
    {
        var script = Script(Wave(Reefer));
        // The condition of the wave is replaced so that the script moves on to the talk while the
        // monster is casting, and the dialog falls into the cast.
        DatasManager.Get<ChuguaiData>(Plan)!.Condition = new() { Conds = [new StagePartData.Condition.Casting()] };
        script.Nodes.Add(new StagePartData.Plots { PlotDatas = [new PlotDialog { ID = HeadDialog }] });
        Start(script);
        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui.Reading is not null, seconds: 30);
        var reefer = Units.enemys[0];
        var places = (reefer.Position, Pilot.Position);

        Seconds(3);
        Assert.Equal((true, places), (reefer.skillManager.IsSkillCasting(0), (reefer.Position, Pilot.Position)));
        OLUIPage.GetUIPage<DialogPage>()!.ui.SkipClick();
        Until(() => !Level.IsDialog);

        // The cast must outlive the talk and then come to its own end. Player control and normal
        // clock speed are checked last, once both are over.
        Assert.True(reefer.skillManager.IsSkillCasting(0));
        Until(() => !reefer.skillManager.IsSkillCasting(0), seconds: 5);
        Assert.True(Hud.isUIControle && Clock.Scale == 1);
    }

    [Fact]
    public void In_a_stage_that_is_won_a_once_only_dialog_ends_the_whole_story()
    {
        DataCenter.Data.Stages[FirstStage] = new() { CompleteCount = 1 };

        // The stage counts as won already, so the once-only dialog is not held. The step behind it
        // must be dropped as well, which shows in the object "late" never being made.
        Tell(new PlotDialog { ID = HeadDialog, onlyOnce = true }, new CreateAction { createName = "Dust", key = "late" });
        Seconds(1);

        Assert.True(Level.isLevelRunning);
        Assert.Null(Level.story.GetPlotObject("late"));
    }

    [Fact]
    public void The_camera_and_a_pilot_play_their_steps_in_order()
    {
        var walk = new PlotRoleActions.Move { Position = new(15, 0, 0), MoveSpeed = 20 };
        Tell(
            new PlotCameraMove { Position = new(20, 0, 0), Duration = 0.3f },
            new PlotRoleActions { roles = [new() { actions = [walk, new PlotRoleActions.Turn()] }] },
            new PlotCameraMove { PlotType = PlotCameraMove.Kind.CameraBack, Duration = 0.3f });

        // Waits for the story to begin first. Without this, the next wait could be met before the
        // story had started.
        Until(() => Level.IsDialog);
        Until(() => !Level.IsDialog, seconds: 5);

        Assert.Equal(15, Pilot.Position.X, tolerance: 1);
        Assert.Equal(FaceDirectionType.Left, Pilot.faceDirectionManager.Direction);
    }

    [Fact]
    public void A_pilot_casts_her_skill_as_the_story_wants_it_and_keeps_her_power()
    {
        Tell(new PlotRoleActions { roles = [new() { actions = [new PlotRoleActions.CastSkill()] }] });
        // Read before the skill begins, to show that a cast ordered by the story costs nothing.
        var power = Pilot.skillManager.ActiveSkill!.Power;
        Until(() => Pilot.skillManager.IsSkillCasting(0), seconds: 3);
        Assert.Equal(power, Pilot.skillManager.ActiveSkill.Power);
        Until(() => !Pilot.skillManager.IsSkillCasting(0) && Hud.GetMainPanelVisible(), seconds: 10);
    }

    [Fact]
    public void A_dialog_steers_the_camera_and_a_pilot_and_gives_the_camera_back_at_its_end()
    {
        var turn = new PlotRoleActions { roles = [new() { actions = [new PlotRoleActions.Turn()] }] };
        // nextNodeList links the nodes by their index: 0 leads to 1 and 1 to 2. The last names no
        // successor, so the dialog ends after its delay.
        List<DialogAction> nodes =
        [
            new DialogCommandInBattle { plotCamera = new() { Position = new(40, 0, 0), Duration = 0.3f }, nextNodeList = [1] },
            new DialogCommandInBattle { plotRoleAciton = turn, nextNodeList = [2] },
            new DialogCommandInBattle { plotDelay = new() { Duration = 2 } },
        ];
        DatasManager.Get<DialogActionDatas>(HeadDialog)!.dataList = nodes;
        Tell(new PlotDialog { ID = HeadDialog });

        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui.Current == nodes[2]);
        // Falls within the two-second delay of the last node, when the camera has long finished
        // its 0.3-second move and has not yet been given back.
        Seconds(1.5f);
        var away = Game.mainCamera!.Node.Position.X;
        Assert.Equal(FaceDirectionType.Left, Pilot.faceDirectionManager.Direction);

        Seconds(3);
        Assert.False(Level.IsDialog);
        Assert.True(Game.mainCamera!.Node.Position.X < away - 10);
    }

    private static bool IsBoss(int monster) => DatasManager.Get<MonsterData>(monster)!.MonsterType == MonsterType.BOSS;

    /// <summary>
    /// No winning condition and a delay without end keep the stage from finishing while a test
    /// looks at what the plots have done.
    /// </summary>
    private void Tell(params PlotData[] plots)
    {
        var script = new StagePartData { winCond = StagePartData.WinCond.None };
        script.Nodes.AddRange(
            new StagePartData.Plots { PlotDatas = [.. plots] }, new StagePartData.Delay { Sec = float.MaxValue });
        Start(script);
    }
}

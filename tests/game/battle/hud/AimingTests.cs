/*
 * Covers aiming by pointer, fire pad, stick, key and tap, and who is hit as a result. Enemies
 * stand at known distances, so that the default aim takes the near one and an aim by hand has to
 * pass to another. The selected flag shows whom the aim is on, groupTarget whom the team is on,
 * and Lost what damage arrived. The last tests lend the pilot a skill built from a few actions and
 * watch how it treats targets, aim and a held button.
 */
namespace Tideward.Tests.Battles;

/// <summary>What the player aims by hand: shells at the ground, taps on the screen, and the team at one enemy.</summary>
public sealed class AimingTests : ArmedTest
{
    /// <summary>
    /// Farther off than the near enemy at 14 and out of its line, so reaching it takes a real
    /// change of aim.
    /// </summary>
    private static readonly Vector3 Aside = new(26, 0, 5);

    [Theory]
    [InlineData(105)]
    [InlineData(110)]
    [InlineData(111)]
    public void A_shell_comes_down_where_the_player_points_while_she_holds_the_trigger(int shell)
    {
        StartEmpty(Yun);
        Seconds(1);
        var arm = Pilot.equipManager.weapon!.equipInfo.Arm!;
        // The shell is exchanged in the arm's data before SetShootData hands that data to the
        // weapon.
        arm.GetComponent<AttackComData>()!.fireData.bulletDatas[0].ID = shell;
        Weapon.SetShootData(arm.GetComponent<AttackComData>()!);
        var (near, marked) = (Ahead(Hermit, 14), Spawn(Hermit, Pilot.Position.X + Aside.X, Pilot.Position.Z + Aside.Z));

        PullTrigger();
        Seconds(0.1f);
        Assert.True(near.selected);
        InputFeed.MovePointer(Battle.SceneCamera.WorldToScreen(marked.Position).XY());
        Frames(5);
        Assert.Equal((false, true), (near.selected, marked.selected));
        Until(() => Lost(marked) > 0, 5);

        LetGo();
        Seconds(0.3f);
        Assert.False(marked.selected);
        Assert.Null(Hud.WeaponDragRole);
        Assert.DoesNotContain(Everywhere<DragOnGroundObject>(), sign => sign.IsRunning);
    }

    [Fact]
    public void The_fire_pad_and_the_right_stick_steer_the_aim_too()
    {
        StartEmpty(Yun);
        Seconds(1);
        Ahead(Hermit, 14);
        var pad = Hand.CenterOf(Hud.fireButton.Node);
        Hand.Drag(pad, new Vector2(0, 40));
        Frames(3);
        var sign = Everywhere<DragOnGroundObject>().Single(sign => sign.IsRunning);
        var lifted = sign.Position;
        Assert.True(lifted.Z > Pilot.Position.Z + 3);

        // The pad is still held, so the stick carries on from where the pad put the sign.
        InputFeed.MoveSticks(Vector2.Zero, Vector2.UnitX);
        Seconds(0.3f);
        Assert.True(sign.Position.X > lifted.X + 8);
        Hand.Release();
    }

    [Fact]
    public void A_point_chosen_by_hand_holds_for_the_next_pull_as_long_as_somebody_stands_there()
    {
        StartEmpty(Yun);
        Seconds(1);
        var (near, marked) = (Ahead(Hermit, 14), Spawn(Hermit, Pilot.Position.X + Aside.X, Pilot.Position.Z + Aside.Z));
        PullTrigger();
        Seconds(0.1f);
        InputFeed.MovePointer(Battle.SceneCamera.WorldToScreen(marked.Position).XY());
        Frames(5);
        LetGo();
        // Five seconds without a pull do not wipe out the point. The death of the one standing
        // there does, and the aim falls back to the near enemy.
        Seconds(5);

        PullTrigger();
        Seconds(0.1f);
        Assert.Equal((false, true), (near.selected, marked.selected));
        marked.Die(null, forced: true);
        Seconds(0.1f);
        Assert.True(near.selected);
    }

    [Fact]
    public void The_player_points_one_enemy_out_to_the_whole_team()
    {
        StartEmpty(Mio, Sable);
        Seconds(1);
        var (near, far) = (Ahead(Hermit, 14), Ahead(Hermit, 26));
        var team = Units.playerManager;
        // The key marks the nearer enemy and, pressed again, clears the mark. In between, the
        // stick passes it on to the right, and the second pilot's AI takes it over.
        InputFeed.Tap(Key.Digit4);
        Frames(3);
        Assert.Equal((near, true), (team.groupTarget, near.hpBar!.Selected));
        InputFeed.MoveSticks(Vector2.Zero, Vector2.UnitX);
        Frames(3);
        Assert.Equal(far, team.groupTarget);
        Assert.Equal(far, Units.players[1].aiManager.target);
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        InputFeed.Tap(Key.Digit4);
        Frames(3);
        Assert.Null(team.groupTarget);

        var button = Hand.CenterOf(Hud.btn_mark.Node);
        Hand.Drag(button, Battle.SceneCamera.WorldToScreen(far.GetBounds().Center).XY() - button);
        Frames(5);
        Assert.True(far.selected);
        Hand.Release();
        Until(() => team.groupTarget == far, 2);
        Assert.False(Battle.DarkMode);
        far.DieCompel(null, isExplode: false, immediately: false);
        Frames(2);
        Assert.Null(team.groupTarget);
    }

    [Fact]
    public void Each_tap_strikes_whom_it_hits_and_those_left_out_find_their_own_targets()
    {
        StartEmpty();
        Seconds(1);
        var (near, far) = (Ahead(Hermit, 14), Ahead(Hermit, 34));
        var skill = Lend(Pilot, new TapScreenToDamageEnemies { duration = 0.5f, attackTimes = 3 });
        skill.Cast();
        Frames(3);
        InputFeed.Tap(Battle.SceneCamera.WorldToScreen(far.GetBounds().Center).XY());
        Until(() => Lost(far) > 0, 1);
        Assert.Equal(0, Lost(near));

        Until(() => !skill.IsCasting, 5);
        // Of three strikes the tap takes one for the far enemy and the other two find the near
        // one: about 2 to 1, so 1.5 leaves room for differences in damage.
        Assert.True(Lost(near) > 1.5f * Lost(far));
    }

    [Fact]
    public void Whoever_is_struck_at_random_meanwhile_leaves_a_skills_aim_where_it_is()
    {
        StartEmpty();
        Ahead(Hermit, 40);
        // The enemy is at 40 and the aim at 10, so an aim moved to the struck enemy would show.
        var aim = Pilot.Position + 10 * Vector3.UnitX;
        Pilot.aiManager.targetPosition = aim;
        var skill = Lend(Pilot, new RandomTargetsRepeator { childActions = [new WaitAction { time = 0.1f }] });
        skill.Cast();
        Seconds(0.05f);
        Assert.Equal((true, aim), (skill.IsCasting, Pilot.aiManager.targetPosition));
    }

    [Fact]
    public void A_held_button_keeps_a_skill_going_where_the_player_steers()
    {
        StartEmpty();
        Seconds(1);
        // KeyIsDown fails once the button is up, which ends UntilFailure and with it the
        // ParallelSelector and the walk. The button must therefore be down before the cast. At
        // speed 20, half a second makes 10, more than the 8 asked for.
        var steps = new ParallelSelector
        {
            childActions = [new PlayerUnitMoveToward { speed = 20 }, new UntilFailure { childActions = [new KeyIsDown()] }],
        };
        Hud.UIButtonDownEvent(BattleButtonType.RoleSkill1);
        var (skill, start) = (Lend(Pilot, steps), Pilot.Position);
        skill.Cast();
        Seconds(0.5f);
        Assert.Equal((true, true), (skill.IsCasting, Pilot.Position.X > start.X + 8));
        Hud.UIButtonUpEvent(BattleButtonType.RoleSkill1);
        Until(() => !skill.IsCasting, 0.5f);
    }
}

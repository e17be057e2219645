/*
 * Plays short battles and checks how they pause, and what the HUD shows and sounds. Each test
 * starts its own stage, feeds it keys, pointer or window changes, lets time run with Seconds,
 * Frames or Until, and then reads the state of the battle. Input and focus changes need some
 * frames before they can be judged, so the waits between steps are part of the tests. The pause
 * tests use two sorties nested at the end: Climb sets whether a fight may be repeated, and Exam
 * builds on it as a damage race that can't be.
 */
namespace Tideward.Tests.Battles;

/// <summary>Pause and focus, and the numbers, names and voices of a fight.</summary>
public sealed class HudTests : HudTest
{
    /// <summary>Warnings, flashes and marks come and go.</summary>
    [Fact]
    public void Nothing_that_is_only_seen_in_a_fight_takes_the_pointer()
    {
        // The pilots are toughened so that they last through the 40 seconds in which the overlay
        // is sampled.
        Start(BossStage);
        Units.players.ForEach(pilot => Toughen(pilot));
        for (var second = 0; second < 40; second++)
        {
            // Assert.Fail takes each entry found as its message, so an empty result passes and any
            // other names what blocks the pointer.
            Assert.All(Overlay.Blinds(), Assert.Fail);
            Seconds(1);
        }
    }

    [Fact]
    public void A_key_let_go_during_the_pause_stops_the_pilot_after_it()
    {
        StartEmpty();
        var start = Pilot.Position.X;
        InputFeed.Press(Key.D);
        Seconds(0.5f);
        // Proves that the key did move her. Otherwise the comparison at the end would pass for a
        // pilot who had stood still all along.
        Assert.True(Pilot.Position.X > start + 1);

        var page = OpenPausePage();
        InputFeed.Release(Key.D);
        // The release has to be seen while the battle is still paused, as that is the case under
        // test.
        Frames(2);
        page.StepBack();
        // The first half second lets her come to a halt; only the second one is measured, and
        // there her position must not change at all.
        Seconds(0.5f);
        var rest = Pilot.Position;
        Seconds(0.5f);

        Assert.Equal(rest, Pilot.Position);
        Assert.Equal((1f, false), (Clock.Scale, Battle.IsTimePaused));
    }

    [Fact]
    public void A_disc_let_go_during_the_pause_stops_the_pilot_after_it()
    {
        StartEmpty();
        Seconds(0.5f);
        // The drag ends with the disc still held, so the pilot is being steered when the pause
        // page opens.
        Hand.Drag(Hand.CenterOf(Hud.joyStickCtrl.Node), new Vector2(50, 0), frames: 20);
        var page = OpenPausePage();
        Hand.Release();
        Frames(2);
        page.StepBack();
        Seconds(0.5f);
        var rest = Pilot.Position;
        Seconds(0.5f);
        Assert.Equal(rest, Pilot.Position);
    }

    [Fact]
    public void A_battle_whose_window_has_lost_the_focus_waits_at_the_pause_page()
    {
        StartEmpty();
        App.HasFocus = false;
        Until(IsShown<BattleGameStopPage>);
        App.HasFocus = true;
        // Getting the focus back does not resume the fight. Only StepOn on the page does.
        Assert.True(Battle.IsTimePaused);

        OLUIPage.GetUIPage<BattleGameStopPage>()!.StepOn();
        Seconds(0.5f);
        Assert.False(Battle.IsTimePaused);
    }

    /// <param name="isThere">Whether the battle was there before the window went.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_minimised_battle_waits_at_the_pause_page(bool isThere)
    {
        if (!isThere)
            App.SendToBackground();
        StartEmpty();
        App.SendToBackground();
        Until(IsShown<BattleGameStopPage>);
        // The level may have run for a moment before it stopped, but no longer than 0.1 seconds.
        Assert.InRange(Level.GameTime, 0, 0.1f);
        App.BringBack();

        Assert.True(Battle.IsTimePaused);
    }

    [Fact]
    public void An_exam_which_knows_no_pause_stands_while_the_player_is_away_and_goes_on_by_itself()
    {
        Start(new Exam { Script = Endless() });
        Seconds(1);
        App.HasFocus = false;
        // Two frames let the loss of focus take effect before the time is read, since the
        // comparison after 20 seconds is exact.
        Frames(2);
        var time = Level.GameTime;
        Seconds(20);
        // The clock stands although no pause page is shown, so there is nothing for the player to
        // close when she returns.
        Assert.Equal((time, false), (Level.GameTime, IsShown<BattleGameStopPage>()));
        App.HasFocus = true;
        Seconds(1);
        Assert.Equal(time + 1, Level.GameTime, 0.1f);
    }

    /// <summary>The telephone has rung. Her window is still in front.</summary>
    [Theory]
    [InlineData(false, 0.6f, true)]
    [InlineData(false, 0.4f, false)]
    [InlineData(true, 0.6f, false)]
    public void A_fight_that_can_not_be_fought_again_stands_once_its_pilot_suffers_without_an_answer(
        bool isRepeatable, float lost, bool stands)
    {
        Start(new Climb(isRepeatable) { Script = Endless() });
        // The tap marks the last touch. The check after the blow falls 9.5 seconds later and finds
        // the fight running; the next falls at 11.5 seconds and finds it paused, if 60 percent was
        // lost. A loss of 40 percent is not enough, nor is any loss here in a repeatable fight.
        InputFeed.Tap(Key.D);
        Seconds(9);
        Hurt(Pilot, (int)(Pilot.HPData.HP * lost));
        Seconds(0.5f);
        Assert.False(Battle.IsTimePaused);
        Seconds(2);
        Assert.Equal((stands, stands), (IsShown<BattleGameStopPage>(), Battle.IsTimePaused));
        if (!stands)
            return;

        // She has a new start, however little is left of the hull.
        OLUIPage.GetUIPage<BattleGameStopPage>()!.StepOn();
        InputFeed.Tap(Key.D);
        // Twelve seconds are longer than it took before, but nothing has hurt her since the tap,
        // and the earlier loss no longer counts.
        Seconds(12);
        Assert.False(Battle.IsTimePaused);
    }

    /// <summary>She could do nothing meanwhile, and has to have the time to answer.</summary>
    [Fact]
    public void A_scene_that_has_held_the_controls_counts_as_a_touch()
    {
        Start(new Climb(isRepeatable: false) { Script = Endless() });
        InputFeed.Tap(Key.D);
        Seconds(1);
        // The blow falls before the controls are taken away. If their return did not count as a
        // touch, this loss and the long silence would stop the fight.
        Hurt(Pilot, (int)(Pilot.HPData.HP * 0.6f));
        Hud.SetInputEnabled(false);
        Seconds(10);
        Hud.SetInputEnabled(true);
        Seconds(12);
        Assert.False(Battle.IsTimePaused);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void So_does_an_exam_until_she_touches_something_but_no_fight_that_goes_by_itself(bool isAutomatic)
    {
        Start(new Exam { Script = Endless() });
        Battle.IsAutoFight = isAutomatic;
        InputFeed.Tap(Key.D);
        Seconds(1);
        Hurt(Pilot, (int)(Pilot.HPData.HP * 0.6f));
        // With the second before the blow, twelve seconds have passed since the tap, enough to
        // stop an exam that she steers herself.
        Seconds(11);
        Assert.Equal(!isAutomatic, Battle.IsTimePaused);
        var time = Level.GameTime;
        Seconds(5);
        Assert.Equal(isAutomatic, Level.GameTime > time);
        // Moving the pointer is touch enough to go on. In the automatic row the fight never stood,
        // so the last check holds there as well.
        InputFeed.MovePointer(Input.Pointer + Vector2.UnitX * 50);
        Seconds(1);
        Assert.Equal((false, false), (Battle.IsTimePaused, IsShown<BattleGameStopPage>()));
    }

    /// <summary>Her thumb slips onto the lower arm of the cross as she gives an order, and she goes on fighting.</summary>
    [Fact]
    public void An_exam_is_not_handed_in_by_strokes_that_are_meant_for_the_fight()
    {
        Start(new Exam { Script = Endless() });
        Seconds(1);
        // At 0.4 seconds apart, even four presses of A leave the question open and the level
        // running. At the end of the test, down, right and a single A, a second apart, are enough
        // to finish it.
        foreach (var key in new[] { Key.PadDown, Key.PadRight, Key.PadA, Key.PadA, Key.PadA, Key.PadA })
            Strike(key, 0.4f);
        Assert.Equal((true, false), (IsShown<GeneralAlertPage>(), Level.IsOver));
        Strike(Key.PadB, 1);

        // Without an order her shots lead back to the fight, however long she waits between them.
        Array.ForEach([Key.PadDown, Key.PadA, Key.PadA], key => Strike(key, 1));
        Assert.Equal((false, false), (IsShown<GeneralAlertPage>(), Level.IsOver));

        Array.ForEach([Key.PadDown, Key.PadRight, Key.PadA], key => Strike(key, 1));
        Assert.True(Level.IsOver);

        static void Strike(Key key, float pause)
        {
            InputFeed.Tap(key);
            Seconds(pause);
        }
    }

    [Fact]
    public void The_led_pilot_cries_out_at_a_hard_blow_but_not_again_within_eight_seconds()
    {
        StartEmpty();
        Seconds(4);
        // The elements are evaluated from left to right, and each relies on the cry before it. A
        // tenth of the hull is too little and a fifth is enough; 4 seconds later she keeps silent,
        // and after 5 more, 9 in all, she cries again.
        Assert.Equal([false, true, false, true], [CriesAt(0.1f), CriesAt(0.2f), CriesAt(0.2f, after: 4), CriesAt(0.2f, after: 5)]);

        static bool CriesAt(float blow, float after = 0)
        {
            Seconds(after);
            // A full hull before each blow keeps earlier ones from adding up or killing her.
            Pilot.HPData.Reset();
            Pilot.HPData.AddHP(-(int)(Pilot.HPData.MaxHP * blow));
            return IsHeard("Mio_hurt");
        }
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_full_gauge_is_announced_to_whoever_must_cast_herself(bool fightsByItself, bool isAnnounced)
    {
        StartEmpty();
        Battle.IsAutoFight = fightsByItself;
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        // Both rows wait until the skill is ready, so silence in the automatic one can't come from
        // a gauge that is not yet full.
        Until(() => Pilot.skillReadyFlag);
        Frames(2);
        Assert.Equal(isAnnounced, IsHeard("Skill_Ready"));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(60, false)]
    public void A_mark_is_loud_only_where_it_threatens_the_led_pilot(float distance, bool isLoud)
    {
        StartEmpty();
        var crab = Spawn(Hermit);
        // The first target is deliberately the opposite of the final one: for distance 0 it lies
        // 60 away, for 60 it lies on the pilot. A sound judged as soon as the mark is put up would
        // thus fail both rows.
        crab.aiManager.targetPosition = Pilot.Position + new Vector3(60 - distance, 0, 0);
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 25 });

        // A cast chooses its place after its mark has been put up.
        crab.aiManager.targetPosition = Pilot.Position + new Vector3(distance, 0, 0);
        Frames();
        Assert.Equal(isLoud, Everywhere<SoundSource>().Single(source => source.CueName == "Marked").Category == "Warning");
    }

    [Fact]
    public void A_unit_shows_only_its_three_newest_numbers_one_above_the_other()
    {
        StartEmpty();
        var monster = Spawn(Hermit);
        Seconds(3);
        for (var damage = 1; damage <= 4; damage++)
            monster.TextManager.ShowDamageText(damage, isCrital: damage == 4, Pilot);

        var shown = Hud.TextUIContainer.GetAllBelow<FloatText>().OrderBy(number => number.Offset.Y).ToList();
        // Sorted from the lowest up, the newest number comes first and the oldest, 1, is gone.
        Assert.Equal(["4", "3", "2"], shown.Select(number => number.text.Text));
        Assert.Equal(2.3f, shown[1].Offset.Y - shown[0].Offset.Y, 2);
        // The gaps may shrink from the starting distance while the numbers rise, but must stay
        // above 1.2 so that they don't overlap.
        for (var rising = 0f; rising < 0.6f; rising += 0.1f, Seconds(0.1f))
            Assert.All(shown.Zip(shown.Skip(1)), pair => Assert.True(pair.Second.Offset.Y - pair.First.Offset.Y > 1.2f));
        Seconds(2);
        Assert.Empty(Hud.TextUIContainer.GetAllBelow<FloatText>());

        // Healing counts what has really come back.
        Hurt(monster, 10);
        // The number of the blow has to vanish first, or the lookup could find it instead of the
        // healing. Of the 510 offered, only the 10 lost are shown.
        Seconds(2);
        monster.HPData.Mend(510, Pilot);
        Assert.Equal("10", Hud.TextUIContainer.GetBelow<FloatText>()!.text.Text);
    }

    [Fact]
    public void What_the_steered_pilot_suffers_is_told_below_her_magazine()
    {
        StartEmpty();
        Seconds(3);
        InputFeed.Press(Key.J);
        // The magazine's place is null until it is shown, and the loop below reads its Value.
        Until(() => Pilot.hpBar!.Magazine is not null);
        Pilot.TextManager.ShowDamageText(1234, isCrital: false, caster: null);
        var number = Hud.TextUIContainer.GetBelow<FloatText>()!;
        for (; !number.IsRemoved; Frames(5))
            Assert.True(number.Node.Position.Y + 1 < Pilot.hpBar!.Magazine!.Value.Y, $"{number.Node.Position}");
        InputFeed.Release(Key.J);
    }

    [Fact]
    public void Names_of_skills_that_meet_stand_one_above_the_other()
    {
        StartEmpty(Mio, Sable);
        Seconds(3);
        Units.players[1].aiManager.DisableAI(this, false);
        // With her AI off, the second pilot stays where the first one stands, so that both names
        // would cover each other.
        Units.players[1].moveManager.Position = Pilot.Position;
        Frames();
        foreach (var pilot in Units.players)
            pilot.TextManager.ShowSkillName(pilot.girlCreation.girlData.Name, pilot.girlCreation.girlSkinData.StageHeadIcon);
        Frames(5);
        var names = Hud.TextUIContainer.GetAllBelow<AnimatorFloatUP>();
        Assert.InRange(MathF.Abs(names[1].Node.Position.Y - names[0].Node.Position.Y), 1.4f, 2);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(StrangeScreenConfig.RESOLUTION_ADD_MAX_VALUE)]
    public void The_name_of_a_skill_keeps_its_face_clear_of_the_cards(int margin)
    {
        StartEmpty();
        StrangeScreenConfig.BorderOffseX = margin;
        // The monster stands far to the left, where its label would run under the cards unless it
        // is held back.
        Spawn(Hermit, x: -60).TextManager.ShowSkillName("", Pilot.girlCreation.girlSkinData.StageHeadIcon);
        Seconds(0.5f);
        var face = Hud.TextUIContainer.GetBelow<AnimatorFloatUP>()!.Node.GetBelow<SpriteDrawer>()!.Node.Position;
        var edge = Hud.changeButtonManage.EdgeAt(Screen.Height);
        // The face is converted to screen coordinates to be compared with the edge: at least 8
        // clear of it, but no more than 40 away.
        Assert.InRange(Battle.SceneCamera.WorldToScreen(face).X, edge + 8, edge + 40);
    }

    private class Climb(bool isRepeatable) : Sortie(Stage(FirstStage), Squads.OfStory(Mio))
    {
        public override bool IsRepeatable => isRepeatable;

        public override IEnumerator<Wait> Return(bool won)
        {
            // Nothing follows the fight. The statement is still needed, as it makes the method an
            // iterator.
            yield break;
        }
    }

    private sealed class Exam() : Climb(isRepeatable: false)
    {
        public override bool IsDamageRace => true;
    }
}

namespace Tideward.Tests.Battles;

public sealed class HudTests : BattleTest
{
    /// <summary>Warnings, flashes and marks come and go.</summary>
    [Fact]
    public void Nothing_that_is_only_seen_in_a_fight_takes_the_pointer()
    {
        Start(BossStage);
        Units.players.ForEach(pilot => Toughen(pilot));
        for (var second = 0; second < 40; second++)
        {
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
        Assert.True(Pilot.Position.X > start + 1);

        var page = OpenPausePage();
        InputFeed.Release(Key.D);
        Frames(2);
        page.StepBack();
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
        Frames(2);
        var time = Level.GameTime;
        Seconds(20);
        Assert.Equal((time, false), (Level.GameTime, IsShown<BattleGameStopPage>()));
        App.HasFocus = true;
        Seconds(1);
        Assert.Equal(time + 1, Level.GameTime, 0.1f);
    }

    [Fact]
    public void The_stick_moves_the_pilot_until_it_is_let_go()
    {
        StartEmpty();
        Seconds(0.5f);
        var start = Pilot.Position.X;
        Hand.Drag(Hand.CenterOf(Hud.joyStickCtrl.Node), new Vector2(50, 0), frames: 30);
        Hand.Release();
        Seconds(0.3f);
        var rest = Pilot.Position;
        Seconds(0.5f);

        Assert.True(rest.X > start + 1);
        Assert.Equal(rest, Pilot.Position);
    }

    [Fact]
    public void The_fire_pad_and_its_key_fire_until_they_are_let_go()
    {
        StartEmpty();
        Seconds(0.5f);
        AssertFires(() => InputFeed.Press(Key.J), () => InputFeed.Release(Key.J));
        AssertFires(() => Hand.Press(Hud.fireButton.Node), Hand.Release);

        static void AssertFires(Action press, Action release)
        {
            var loaded = Pilot.shootFSM!.BulletNumber;
            press();
            Seconds(0.6f);
            release();
            Seconds(0.6f);
            Assert.True(Pilot.shootFSM.BulletNumber < loaded);
            Assert.False(Pilot.equipManager.IsAttacking);
        }
    }

    [Fact]
    public void Skill_keys_struck_during_a_cut_in_act_after_it()
    {
        StartEmpty(Mio, Sable, Wren);
        Spawn(Reefer, x: Pilot.Position.X + 15, z: Pilot.Position.Z);
        List<int> cast = [];
        foreach (var pilot in Units.players)
        {
            pilot.skillManager.ActiveSkill!.CoolDownImmediately();
            pilot.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () => cast.Add(pilot.storyGirlIndex));
        }

        Seconds(2);
        foreach (var key in new[] { Key.K, Key.U, Key.I })
        {
            InputFeed.Tap(key);
            Seconds(0.15f);
        }

        Until(() => cast.Count == 3, seconds: 6);
        Assert.Equal([Mio, Sable, Wren], cast);
    }

    [Fact]
    public void Switching_skips_the_fallen_and_puts_the_new_pilot_on_the_first_icon()
    {
        StartEmpty(1, 2, 3);
        var first = Units.players[0];
        var fallen = Units.players[1];
        var third = Units.players[2];
        fallen.DieCompel(first, false, false);
        Seconds(1.5f);

        InputFeed.Tap(Key.H);
        Seconds(0.5f);
        Assert.Same(third, Pilot);
        Assert.Same(third, Hud.changeButtonManage.iconList[0].girl);

        Hand.Tap(Hud.GetChangeRoleButton().Node);
        Seconds(1);
        Assert.True(Battle.IsTimePaused);
        Hand.Tap(Hud.changeButtonManage.GetByPlayerUnit(first)!.Node);
        Until(() => Clock.Scale == 1);
        Assert.Same(first, Pilot);
        Assert.False(Hud.GetChangeRoleState());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_skill_dragged_onto_an_enemy_is_cast_unless_it_is_dragged_back(int pilot)
    {
        StartEmpty(pilot);
        var monster = Spawn(Reefer, x: Pilot.Position.X + 15, z: Pilot.Position.Z);
        var icon = Hud.changeButtonManage.iconList[0];
        var skill = Pilot.skillManager.ActiveSkill!;
        skill.CoolDownImmediately();

        DragOver(releaseOnDisc: true);
        Seconds(1);
        Assert.True(skill.IsEnableToCast);
        Assert.Equal(1, Clock.Scale);

        DragOver(releaseOnDisc: false);
        Until(() => skill.IsCasting);
        Until(() => !skill.IsCasting && !Hud.closeupManage.running);
        Assert.True(Hud.GetMainPanelVisible());
        Assert.False(Battle.IsTimePaused);

        void DragOver(bool releaseOnDisc)
        {
            Until(() => icon.canSkill);
            Hand.Press(icon.skillDisc.Node);
            Hand.MoveTo(Screen.Size / 2);
            Seconds(0.5f);
            Hand.MoveTo(Battle.SceneCamera.WorldToScreen(monster.GetBounds().Center).XY());
            if (releaseOnDisc)
                Hand.MoveTo(Hand.CenterOf(icon.skillDisc.Node));
            Hand.Release();
        }
    }

    [Fact]
    public void The_led_pilot_cries_out_at_a_hard_blow_but_not_again_within_eight_seconds()
    {
        StartEmpty();
        Seconds(4);
        Assert.Equal([false, true, false, true], [CriesAt(0.1f), CriesAt(0.2f), CriesAt(0.2f, after: 4), CriesAt(0.2f, after: 5)]);

        static bool CriesAt(float blow, float after = 0)
        {
            Seconds(after);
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
        crab.aiManager.targetPosition = Pilot.Position + new Vector3(60 - distance, 0, 0);
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 25 });

        // A cast chooses its place after its mark has been put up.
        crab.aiManager.targetPosition = Pilot.Position + new Vector3(distance, 0, 0);
        Frames();
        Assert.Equal(isLoud, Everywhere<SoundSource>().Single(source => source.CueName == "Marked").Category == "Warning");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skill_that_is_not_ready_is_refused_aloud(bool byKey)
    {
        StartEmpty();
        var icon = Hud.changeButtonManage.iconList[0];
        Assert.False(icon.canSkill);
        if (byKey)
            InputFeed.Tap(Key.K);
        else
            Hand.Tap(icon.skillDisc.Node);
        Frames(3);
        Assert.True(IsHeard("UI_Locked"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skill_dragged_during_a_close_up_is_aimed_after_it_or_not_cast(bool isHeld)
    {
        StartEmpty(Mio, Sable);
        var monster = Spawn(Reefer, x: Pilot.Position.X + 15, z: Pilot.Position.Z);
        foreach (var pilot in Units.players)
            pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Seconds(2);
        var icon = Hud.changeButtonManage.iconList[1];
        InputFeed.Tap(Key.K);
        Until(() => !Hud.GetMainPanelVisible());

        Hand.Press(icon.skillDisc.Node);
        Hand.MoveTo(Screen.Size / 2);
        if (!isHeld)
            Hand.Release();
        Until(() => Hud.CanCastSkill(), seconds: 8);
        Seconds(1);
        Assert.Equal(isHeld, icon.IsAiming);
        if (isHeld)
        {
            Hand.MoveTo(Battle.SceneCamera.WorldToScreen(monster.GetBounds().Center).XY());
            Hand.Release();
        }

        Seconds(3);
        Assert.Equal(isHeld, !icon.isSkillFull);
    }

    [Fact]
    public void A_cut_in_that_is_used_again_looks_as_it_did_the_first_time()
    {
        StartEmpty();
        var first = Film();
        var second = Film();

        Assert.Same(first.CutIn, second.CutIn);
        Assert.Equal(first.Corners, second.Corners, (a, b) => Vector2.Distance(a, b) < 0.5f);

        (BattleCutInUI CutIn, Vector2[] Corners) Film()
        {
            Hud.closeupManage.ShowCloseup(Pilot, Pilot.skillManager.ActiveSkill!, null);
            Seconds(0.4f);
            var cutIn = Hud.closeupManage.Node.GetBelow<BattleCutInUI>()!;
            Assert.Equal(1, cutIn.Node.Get<Group>()!.Alpha);
            Vector2[] corners = [.. cutIn.Node.GetAllBelow<Box>().Select(box => box.ScreenRect.Min)];
            Until(() => !cutIn.IsRunning);
            return (cutIn, corners);
        }
    }

    [Fact]
    public void A_pilot_who_falls_while_her_skill_is_aimed_lets_the_battle_go_on()
    {
        StartEmpty(1, 2);
        Spawn(Hermit);
        var icon = Hud.changeButtonManage.iconList[1];
        icon.girl!.skillManager.ActiveSkill!.CoolDownImmediately();
        Until(() => icon.canSkill);

        Hand.Press(icon.skillDisc.Node);
        Hand.MoveTo(Screen.Size / 2);
        Seconds(1);
        Assert.Equal(0, Clock.Scale);
        icon.girl.DieCompel(Pilot, false, false);
        Until(() => Clock.Scale == 1);
        Hand.Release();

        Assert.Null(BattleGirlIconManage.dragSkillUI);
        Assert.False(Battle.IsTimePaused);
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
        Assert.Equal(["4", "3", "2"], shown.Select(number => number.text.Text));
        Assert.Equal(2.3f, shown[1].Offset.Y - shown[0].Offset.Y, 2);
        for (var rising = 0f; rising < 0.6f; rising += 0.1f, Seconds(0.1f))
            Assert.All(shown.Zip(shown.Skip(1)), pair => Assert.True(pair.Second.Offset.Y - pair.First.Offset.Y > 1.2f));
        Seconds(2);
        Assert.Empty(Hud.TextUIContainer.GetAllBelow<FloatText>());

        // Healing counts what has really come back.
        Hurt(monster, 10);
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
        Spawn(Hermit, x: -60).TextManager.ShowSkillName("", Pilot.girlCreation.girlSkinData.StageHeadIcon);
        Seconds(0.5f);
        var face = Hud.TextUIContainer.GetBelow<AnimatorFloatUP>()!.Node.GetBelow<SpriteDrawer>()!.Node.Position;
        var edge = Hud.changeButtonManage.EdgeAt(Screen.Height);
        Assert.InRange(Battle.SceneCamera.WorldToScreen(face).X, edge + 8, edge + 40);
    }

    [Fact]
    public void A_battle_that_ends_during_the_boss_warning_leaves_nothing_held()
    {
        StartEmpty();
        Spawn(Boss);
        Until(() => Hud.bossWarning && Clock.Scale < 1);
        Leave();

        Assert.Equal((1f, 0, true), (Clock.Scale, OLUIPage.waitForAnim, OLUIRoot.IsEventSventSystemEnabled()));
    }

    [Fact]
    public void A_boss_who_comes_as_the_player_stops_the_fight_waits_and_locks_nothing()
    {
        StartEmpty();
        var pause = new BattlePause();
        Spawn(Boss);
        Seconds(1);
        Assert.Equal((false, true), (Hud.bossWarning, OLUIRoot.IsEventSventSystemEnabled()));

        pause.End();
        Until(() => Hud.bossWarning, seconds: 1);
        Until(() => !Hud.bossWarning && Hud.GetMainPanelVisible());
    }

    [Fact]
    public void A_boss_who_has_waited_for_a_pause_is_not_announced_after_a_retreat()
    {
        StartEmpty();
        var pause = new BattlePause();
        Spawn(Boss);
        pause.End();
        Hud.GiveUp(isFallBack: true);
        Frames(3);
        Assert.False(Hud.bossWarning);
        Until(() => Result is not null);
    }

    [Fact]
    public void A_cut_ins_background_turns_with_its_target_each_time()
    {
        var figure = new Node("Figure");
        var background = new Node("Background") { LocalScale = new(2) };
        background.Add(new CutinBackgroundFlip { target = figure });
        foreach (var facing in (int[])[1, -1, -1, 1])
        {
            figure.LocalScale = new(facing, 1, 1);
            Frames(2);
            Assert.Equal(new(2 * facing, 2, 2), background.LocalScale);
        }
    }

    [Fact]
    public void What_a_stunned_pilot_is_asked_for_she_does_when_she_comes_to()
    {
        var skill = StartBeforeACast();
        Pilot.stateManager.AddStateFlag(UnitStates.CanCastSkill, this);
        Assert.False(Hud.changeButtonManage.iconList[0].canSkill);
        InputFeed.Tap(Key.K);
        Seconds(2);
        Assert.False(skill.IsCasting);
        Pilot.stateManager.RemoveStateFlag(UnitStates.CanCastSkill, this);
        Until(() => skill.IsCasting, seconds: 2);
    }

    [Fact]
    public void A_press_that_began_on_the_pause_page_casts_nothing()
    {
        var skill = StartBeforeACast();
        var page = OpenPausePage();
        InputFeed.Press(Key.K);
        Frames(2);
        page.StepBack();
        Seconds(1.5f);
        InputFeed.Release(Key.K);
        Seconds(1);
        Assert.False(skill.IsCasting);
        InputFeed.Tap(Key.K);
        Until(() => skill.IsCasting, seconds: 2);
    }

    /// <summary>As the warning of a boss does.</summary>
    [Fact]
    public void Who_holds_disc_or_pad_while_input_is_locked_goes_on_with_it_afterwards()
    {
        StartEmpty();
        Seconds(1);
        Hand.Press(Hud.fireButton.Node);
        using (OLUIRoot.LockInput())
        {
            Seconds(0.5f);
            Assert.False(Hud.GetFireButtonDown());
        }

        Frames(3);
        Assert.True(Hud.GetFireButtonDown());
        Hand.Release();
        Frames(3);
        Assert.False(Hud.GetFireButtonDown());

        Hand.Drag(Hand.CenterOf(Hud.joyStickCtrl.Node), new Vector2(50, 0), frames: 10);
        using (OLUIRoot.LockInput())
            Seconds(0.5f);
        var start = Pilot.Position.X;
        Seconds(0.5f);
        Assert.True(Pilot.Position.X > start + 1);

        using (OLUIRoot.LockInput())
        {
            Frames(3);
            Hand.Release();
            Frames(3);
        }

        Seconds(0.3f);
        start = Pilot.Position.X;
        Seconds(0.5f);
        Assert.Equal(start, Pilot.Position.X);
    }

    /// <summary>It takes its picture of the field first, and she presses in that very moment.</summary>
    [Fact]
    public void A_cut_in_that_begins_while_a_pilot_is_chosen_ends_the_choice()
    {
        var skill = StartBeforeACast();
        Hud.changeButtonManage.iconList[0].CastAtBestTarget();
        Hud.StartChangeRole();
        Assert.True(Hud.GetChangeRoleState());
        Until(() => skill.IsCasting);
        Assert.False(Hud.GetChangeRoleState());
        Until(() => !skill.IsCasting && Hud.GetMainPanelVisible());
        Assert.Equal((1, false, true), (Clock.Scale, Battle.IsTimePaused, Hud.fireButton.Enabled));
    }

    /// <summary>The skill waits for the field to be bright again, which takes a few frames.</summary>
    [Theory]
    [InlineData("another aim")]
    [InlineData("a choice")]
    [InlineData("the next pilot")]
    public void An_aimed_skill_is_cast_whatever_is_asked_for_right_after_it(string then)
    {
        var skill = StartBeforeACast();
        var icons = Hud.changeButtonManage.iconList;
        icons[1].girl!.skillManager.ActiveSkill!.CoolDownImmediately();
        var foe = Units.enemys[0].PointOnScreen;
        icons[0].AimAt(foe);
        Seconds(0.5f);
        icons[0].CastAsAimed();
        switch (then)
        {
            case "another aim": icons[1].AimAt(foe); break;
            case "a choice": Hud.StartChangeRole(); break;
            default: Hud.ChangeToNextRole(); break;
        }

        Until(() => skill.IsCasting, seconds: 2);
    }

    [Fact]
    public void While_a_pilot_is_chosen_no_target_can_be_marked()
    {
        StartEmpty(1, 2);
        var crab = Spawn(Hermit, Pilot.Position.X + 15);
        Seconds(1);
        Hand.Tap(Hud.GetChangeRoleButton().Node);
        Seconds(1);
        Hand.Drag(Hand.CenterOf(Hud.btn_mark.Node), crab.PointOnScreen - Hand.CenterOf(Hud.btn_mark.Node), frames: 10);
        Hand.Release();
        Seconds(1);
        Assert.Equal((true, 0, null), (Hud.GetChangeRoleState(), Clock.Scale, Units.playerManager.groupTarget));
    }

    [Theory]
    [InlineData("a pilot")]
    [InlineData("a skill's target")]
    [InlineData("a mark")]
    public void Esc_calls_off_a_choice_and_only_the_next_one_pauses(string choice)
    {
        var skill = StartBeforeACast();
        var marked = Units.enemys[0];
        var other = Spawn(Hermit, Pilot.Position.X + 25);
        Units.playerManager.ChangeGroupTarget(marked);
        Seconds(1);
        if (choice == "a pilot")
            Hand.Tap(Hud.GetChangeRoleButton().Node);
        else
            DragToOther(choice == "a mark" ? Hud.btn_mark.Node : Hud.changeButtonManage.iconList[0].skillDisc.Node);
        Seconds(0.5f);
        Assert.Equal(0, Clock.Scale);

        InputFeed.Tap(Key.Escape);
        Seconds(0.5f);
        Hand.MoveTo(other.PointOnScreen + Vector2.One);
        Hand.Release();
        Seconds(0.5f);
        Assert.Equal((1, false, false), (Clock.Scale, Hud.GetChangeRoleState(), IsShown<BattleGameStopPage>()));
        Assert.Equal((true, marked), (skill.IsEnableToCast, Units.playerManager.groupTarget));

        InputFeed.Tap(Key.Escape);
        Until(IsShown<BattleGameStopPage>);

        void DragToOther(Node control) =>
            Hand.Drag(Hand.CenterOf(control), other.PointOnScreen - Hand.CenterOf(control));
    }

    /// <summary>An enemy stands within reach, and the pilot's skill is ready.</summary>
    private Skill StartBeforeACast()
    {
        StartEmpty(Mio, Sable);
        Spawn(Reefer, Pilot.Position.X + 15, Pilot.Position.Z);
        var skill = Pilot.skillManager.ActiveSkill!;
        skill.CoolDownImmediately();
        Until(() => Hud.changeButtonManage.iconList[0].canSkill);
        return skill;
    }

    private BattleGameStopPage OpenPausePage()
    {
        InputFeed.Tap(Key.P);
        Until(IsShown<BattleGameStopPage>);
        return OLUIPage.GetUIPage<BattleGameStopPage>()!;
    }

    private sealed class Exam() : Sortie(Stage(FirstStage), Squads.OfStory(Mio))
    {
        public override bool IsDamageRace => true;

        public override IEnumerator<Wait> Return(bool won)
        {
            yield break;
        }
    }
}

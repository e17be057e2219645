/*
 * Plays short fights with simulated touches, keys and gamepad input and checks how the battle HUD,
 * the camera and the steered pilot answer. Every test calls StartEmpty, and whatever the fight
 * must find at its beginning, such as a stored order or a defined stage, is set before that call.
 * Game time moves on only through Seconds, Frames and Until, so these calls separate an input from
 * the state it leads to. Input stays down until it is released, and several tests rely on this to
 * look at the HUD in the middle of a press.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>The controls that an everyday fight does not need.</summary>
public sealed class HudControlTests : BattleTest
{
    /// <summary>
    /// Joins both drag offsets and the zoom in one tuple, so that one assertion compares them
    /// together. An untouched view reads (0, 0, 1).
    /// </summary>
    private static (float X, float Y, float Zoom) View =>
        (Follower.DragFollowOffestX, Follower.DragFollowOffestY, Follower.DragFollowScaleNearDistance);

    [Fact]
    public void Only_in_an_automatic_fight_is_the_camera_panned_and_zoomed_and_a_button_brings_it_back()
    {
        StartEmpty();
        Seconds(1);
        // The same gesture is made twice: here, with the fight steered by hand, it must leave no
        // trace, which gives the later success its meaning.
        PanAndZoom();
        Assert.Equal((0, 0, 1), View);

        Battle.IsAutoFight = true;
        Hud.SetAutoFigth(true, reset: true);
        Seconds(2);
        // Taken once the automatic fight has run for two seconds. Both distances below are
        // measured from this point: over 10 after panning, at most 1 after the reset.
        var eye = Battle.SceneCamera.Node.Position;
        PanAndZoom();
        Assert.Equal((-4, 2), (View.Y, View.Zoom));
        Assert.InRange(View.X, -11, -8);
        Assert.True(Vector3.Distance(eye, Battle.SceneCamera.Node.Position) > 10);

        Hand.Tap(ScreenQuery.Find("btn_camreset").Single().Node);
        Seconds(3);
        Assert.Equal((0, 0, 1), View);
        Assert.InRange(Vector3.Distance(eye, Battle.SceneCamera.Node.Position), 0, 1);
        // The reset button is there only while there is something to reset, so it must have gone
        // with the offset.
        Assert.Empty(ScreenQuery.Find("btn_camreset"));

        // The drag keeps the finger down until Release. Each notch gets a Frames call of its own,
        // so that twenty notches arrive as twenty scrolls, and the last second lets the camera
        // come to rest.
        static void PanAndZoom()
        {
            Hand.Drag(Screen.Size / 2, new Vector2(-200, -120));
            Hand.Release();
            for (var notch = 0; notch < 20; notch++)
            {
                InputFeed.Scroll(1);
                Frames();
            }

            Seconds(1);
        }
    }

    [Fact]
    public void A_gamepad_walks_and_fires_and_its_cross_pauses()
    {
        StartEmpty();
        Seconds(1);
        // Both values are read before any input, since the test proves walking and firing only by
        // comparison with them.
        var (start, loaded) = (Pilot.Position.X, Pilot.shootFSM!.BulletNumber);
        InputFeed.MoveSticks(Vector2.UnitX, Vector2.Zero);
        InputFeed.Press(Key.PadA);
        Seconds(1);
        Assert.True(Pilot.Position.X > start + 2);
        Assert.True(Pilot.shootFSM.BulletNumber < loaded);
        Assert.Equal("A", ScreenQuery.Find("fireButton/key/letter").Single().Node.Get<Label>()!.Text);

        // Stick and button are let go first to show that she stops, so the pause is asked for by
        // the cross alone.
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        InputFeed.Release(Key.PadA);
        Seconds(0.5f);
        Assert.False(Pilot.moveManager.IsMoving);
        InputFeed.Press(Key.PadDown);
        Until(() => OLUIPage.GetUIPage<BattleGameStopPage>() is not null, 1);
    }

    [Fact]
    public void The_right_stick_aims_a_skill_while_its_button_is_held_and_marks_nobody()
    {
        StartEmpty();
        var near = Spawn(Reefer, Pilot.Position.X + 15, Pilot.Position.Z);
        var skill = Pilot.skillManager.ActiveSkill!;
        // Ending the cooldown doesn't light the icon at once. Waiting for canSkill keeps the aim
        // from starting before the HUD knows that the skill is ready.
        skill.CoolDownImmediately();
        Until(() => Hud.changeButtonManage.iconList[0].canSkill);
        Aim();
        // Down on the cross calls the aim off while R1 is still held. The later release of R1 must
        // therefore neither spend the skill nor leave a group target behind.
        InputFeed.Tap(Key.PadDown);
        Until(() => Clock.Scale == 1);
        InputFeed.Release(Key.PadR1);
        Seconds(0.5f);
        Assert.Equal((true, null), (skill.IsEnableToCast, Units.playerManager.groupTarget));

        // A skill for one enemy takes the closest, even if the thumb has gone far past it.
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        Aim(seconds: 0.6f);
        InputFeed.Release(Key.PadR1);
        Until(() => skill.IsCasting);
        // Exactly one cast is counted, so the aim that was called off has left nothing in the
        // statistics.
        Assert.Equal(1, Battle.instance.battleStatistic.GetSkillCastTimes());

        // Holds R1, pushes the right stick to the right for the given time and centres it again.
        // It returns with R1 still down, time standing still and the enemy selected, so the caller
        // decides whether to release or to call off.
        void Aim(float seconds = 0.1f)
        {
            InputFeed.Press(Key.PadR1);
            Seconds(0.2f);
            InputFeed.MoveSticks(Vector2.Zero, Vector2.UnitX);
            Seconds(seconds);
            InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
            Assert.Equal((0, true), (Clock.Scale, near.selected));
        }
    }

    [Fact]
    public void Both_margins_push_the_controls_inwards_and_none_off_the_window()
    {
        StartEmpty();
        Seconds(1);
        // Measured before the margins change, as the reference for how far the button moves.
        var edge = Hud.fireButton.Node.Get<Box>()!.ScreenRect.Max.X;
        var own = LocalStorage.battleScreenOffse;
        (LocalStorage.battleScreenOffse, StrangeScreenConfig.BorderOffseX) = (60, 60);
        Frames(3);
        // The stored margin is put back before the assertions, so a failing one can't leave 60
        // behind for other tests.
        LocalStorage.battleScreenOffse = own;

        // Each margin is set to 60, and the edge must move by more than that number. One margin
        // that replaced the other instead of adding to it would not be enough.
        Assert.True(Hud.fireButton.Node.Get<Box>()!.ScreenRect.Max.X < edge - 60);
        Assert.Empty(ScreenQuery.CutOff());
    }

    [Fact]
    public void Who_starts_to_fire_with_nobody_before_her_turns_to_those_behind()
    {
        StartEmpty();
        Spawn(Hermit, Pilot.Position.X + 15).enableToDie++;
        // The only enemy stands 15 to the right. Walking left puts it behind her, so firing must
        // turn her round.
        Assert.Equal(FaceDirectionType.Right, DirectionAfterBacking());
        Spawn(Hermit, Pilot.Position.X - 25).enableToDie++;
        // Now one stands to the left as well. She already faces it after walking left, so she must
        // not turn to the one behind her.
        Assert.Equal(FaceDirectionType.Left, DirectionAfterBacking());

        // Walks her left with A, then fires with J and reads the direction while J is still held,
        // because the turn belongs to the start of firing. The last pause lets her come to rest
        // before the next call.
        FaceDirectionType DirectionAfterBacking()
        {
            InputFeed.Press(Key.A);
            Seconds(0.3f);
            InputFeed.Release(Key.A);
            Seconds(0.2f);
            InputFeed.Press(Key.J);
            Seconds(0.3f);
            var direction = Pilot.Direction;
            InputFeed.Release(Key.J);
            Seconds(0.3f);
            return direction;
        }
    }

    /// <summary>On the farthest lane her head is as high as the cards. The button below them is far shorter.</summary>
    [Fact]
    public void What_stands_over_the_steered_pilots_head_keeps_clear_of_the_cards()
    {
        StartEmpty(Mio, Sable, Wren, Oda);
        // The narrow limit on the left stops the camera 5 behind her start, so that walking left
        // brings her to the edge of the screen, where the cards are.
        Battle.instance.cameraManager.SetCameraLimit(Pilot.Position.X - 5, Pilot.Position.X + 90, default);
        InputFeed.Press(Key.A);
        InputFeed.Press(Key.W);
        Seconds(3);
        var head = Battle.SceneCamera.WorldToScreen(Pilot.equipManager.GetBone("head")!.WorldPosition);
        var card = Hud.changeButtonManage.iconList[3].Node.Get<Box>()!.ScreenRect;
        // This checks the setting rather than the result: her head must be in the column of the
        // cards and the helm sign at their height. Without that, the next assertion could pass
        // with nothing in the way.
        Assert.True(head.X < card.XMax && Helm().Y > card.Y, $"{head} {Helm()} {card}");
        Assert.True(Helm().X > card.XMax);

        InputFeed.Release(Key.W);
        InputFeed.Press(Key.S);
        // On her way to the nearer lanes she sinks below the cards, and the sign may return to its
        // place above her. It must then still clear the lower button.
        Until(() => Helm().X < card.XMax);
        Assert.True(Helm().Y > Hud.Node.FindDeep("changeRoleButton")!.Get<Box>()!.ScreenRect.Y);

        // Projects the sign anew on each call, so Until sees it move along with pilot and camera.
        Vector3 Helm() => Battle.SceneCamera.WorldToScreen(Pilot.hpBar!.Node.FindDeep("helm")!.Position);
    }

    [Fact]
    public void Keys_put_the_stick_away_and_a_touch_brings_it_back()
    {
        StartEmpty();
        Seconds(1);
        var stick = Hud.joyStickCtrl.Node.Get<Group>()!;
        InputFeed.Press(Key.D);
        Seconds(0.5f);
        InputFeed.Release(Key.D);
        // No time passes between the release and this check: the stick is already hidden while the
        // key is down, and the fire button has shrunk to 0.7.
        Assert.Equal((0, 0.7f), (stick.Alpha, Hud.fireButton.Node.Get<Box>()!.Swell));
        // The stick is invisible at this moment, yet it must still take the touch, or a player
        // could not get it back.
        Hand.Tap(Hud.joyStickCtrl.Node);
        Seconds(0.5f);
        Assert.Equal((1, 1), (stick.Alpha, Hud.fireButton.Node.Get<Box>()!.Swell));
    }

    [Fact]
    public void A_control_lets_whoever_fights_behind_it_be_seen()
    {
        StartEmpty();
        Seconds(1);
        var pad = Hud.Node.FindDeep("fireButton")!.Get<Group>()!;
        Assert.Equal(1, pad.Alpha);

        // The camera moves with whoever comes, so a whole row stands on the nearest lane.
        for (var ahead = 18; ahead <= 42; ahead += 6)
            Spawn(Hermit, Pilot.Position.X + ahead, -14);
        // Five Hermits now stand 18, 24, 30, 36 and 42 ahead of her, so at least one is behind the
        // pad wherever the camera settles.
        Seconds(1);
        Assert.Equal((0.5f, true), (pad.Alpha, pad.FadesAsOne));

        // Whoever runs along its rim is behind it again in a moment.
        Units.KillAllMonsters();
        Seconds(0.3f);
        // The pad stays faded 0.3 seconds after the last enemy is gone and is full again after one
        // second. This delay keeps it from flickering when someone runs along its rim.
        Assert.Equal(0.5f, pad.Alpha);
        Seconds(0.7f);
        Assert.Equal((1, false), (pad.Alpha, pad.FadesAsOne));
    }

    [Fact]
    public void Sliding_on_the_fire_pad_turns_the_pilot_and_steers_a_weapon_that_is_being_aimed()
    {
        StartEmpty();
        Seconds(1);
        var pad = Hand.CenterOf(Hud.fireButton.Node);
        // A slide of 30 is too short to turn her. The finger stays down, so MoveTo below continues
        // the same press to 60, and that is enough.
        Hand.Drag(pad, new Vector2(-30, 0));
        Assert.Equal(FaceDirectionType.Right, Pilot.Direction);
        Hand.MoveTo(pad - Vector2.UnitX * 60);
        Assert.Equal((-1, FaceDirectionType.Left), (Hud.fireButton.dragDirect, Pilot.Direction));
        Hand.Release();
        Seconds(1);

        var (steered, heard) = (Vector2.Zero, new List<string>());
        // With a role set here, the pad steers her weapon instead of firing, which the check of
        // IsAttacking confirms in the middle of the drag.
        Hud.WeaponDragRole = Pilot;
        // The event brings steps rather than a position, so the listener has to add them up to
        // know where the aim ends.
        Hud.eventDispatcher.AddListener(BattleUIEvent.DRAG_SELECT_POS, step => steered += step);
        Hud.eventDispatcher.AddListener(BattleUIEvent.AUTO_SELECT_DRAG_POSIITON, () => heard.Add("auto"));
        Hud.eventDispatcher.AddListener(BattleUIEvent.GIRL_SKILL_RELEASE, _ => heard.Add("release"));
        // Multiplying by PixelsPerUnit makes the drag equally long on the canvas at any window
        // size. The axes are scaled differently: 80 to the left adds up to -0.5 and 40 upwards to
        // 0.5.
        Hand.Drag(pad, new Vector2(-80, 40) * Hud.fireButton.Node.Get<Box>()!.Canvas!.PixelsPerUnit);
        Assert.False(Pilot.equipManager.IsAttacking);
        Hand.Release();
        Hand.Tap(Hud.fireButton.Node);
        Assert.InRange(Vector2.Distance(new(-0.5f, 0.5f), steered), 0, 0.01f);
        // The drag gives only a release. The tap, which has chosen no place, first asks for an
        // automatic one and then releases.
        Assert.Equal(["release", "auto", "release"], heard);
    }

    [Fact]
    public void A_fallen_pilot_refuses_the_controls_and_says_so()
    {
        StartEmpty(Mio, Sable);
        var (first, fallen) = (Pilot, Units.players[1]);
        fallen.DieCompel(first, false, false);
        Seconds(2);
        Hand.Tap(Hud.GetChangeRoleButton().Node);
        Seconds(1);
        Hand.Tap(Hud.changeButtonManage.GetByPlayerUnit(fallen)!.Node);

        Assert.Contains("她無法出戰", ScreenQuery.Texts());
        // The refusal leaves the choice open: the first pilot still steers, and the cards still
        // wait for another tap.
        Assert.Equal((first, true), (Pilot, Hud.GetChangeRoleState()));
        // Asks in the order of Units.players, so null belongs to the living pilot, whose portrait
        // keeps its usual material, and Grey to the fallen one.
        Assert.Equal([null, "Grey"], Units.players.Select(pilot =>
            Hud.changeButtonManage.GetByPlayerUnit(pilot)!.skillDisc.Node.FindDeep("owner")!.Get<Image>()!.Material?.Name));
    }

    /// <summary>Her last fight has ended by itself.</summary>
    [Theory]
    [InlineData(Key.D, "自動中，按 Q 接手")]
    [InlineData(Key.J, "自動中，按 Q 接手")]
    [InlineData(Key.PadA, "自動中，按 R2 接手")]
    public void Whose_keys_do_nothing_in_an_automatic_fight_is_told_once_which_one_takes_over(Key key, string words)
    {
        Battle.IsAutoFight = true;
        StartEmpty();
        Seconds(1);
        // The elements are evaluated from left to right: nothing is said before a key is struck,
        // the first stroke brings the words, and the second stays silent.
        Assert.Equal([false, true, false], [IsTold(), IsToldAt(key), IsToldAt(key)]);

        static bool IsTold() => ScreenQuery.Texts().Any(text => text.StartsWith("自動中", StringComparison.Ordinal));

        // Reads the text after half a second, then waits three more until it has vanished.
        // Otherwise the second call could find the words of the first and report them as told
        // again.
        bool IsToldAt(Key key)
        {
            InputFeed.Tap(key);
            Seconds(0.5f);
            var isTold = ScreenQuery.Texts().Contains(words);
            Seconds(3);
            Assert.False(IsTold());
            return isTold;
        }
    }

    [Fact]
    public void The_order_in_force_is_named_when_the_controls_can_be_seen()
    {
        // Set before the start, so the name must appear without any order being given during this
        // fight.
        BattleUI.groupMode = (int)GroupActionMode.Avoid;
        StartEmpty(Mio, Sable);
        Seconds(0.5f);
        Assert.Contains(BattleUI.groupModeName, ScreenQuery.Texts());
    }

    /// <summary>Or by gamepad, which can't drag the view, about the way back to the helm.</summary>
    [Theory]
    [InlineData(Key.D, Key.Q, "拖曳畫面移動鏡頭，滾輪縮放")]
    [InlineData(Key.PadA, Key.PadR2, "自動中，按 R2 接手")]
    public void Who_lets_her_team_fight_in_mid_stride_is_told_about_the_camera(Key held, Key auto, string words)
    {
        StartEmpty();
        Seconds(1);
        InputFeed.Press(held);
        Seconds(0.5f);
        // The walking key is still down when the automatic fight begins. It must not count as an
        // attempt to steer, which would bring other words than those expected.
        InputFeed.Tap(auto);
        Seconds(0.5f);
        Assert.Single(ScreenQuery.Texts(), text => text == words);
        // The words for the keyboard contain this fragment themselves and are therefore excepted.
        // For the gamepad the check means that nothing about dragging the camera is shown.
        Assert.DoesNotContain(ScreenQuery.Texts(), text => text != words && text.Contains("鏡頭，"));
        InputFeed.Release(held);
    }

    /// <summary>A gamepad reaches no switch in a fight, but the pause and the settings.</summary>
    [Fact]
    public void The_switch_for_all_skills_follows_the_settings()
    {
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.AutoBattle)!.OpenCondition = 3;
        LocalUserStorage.Init(1);
        StartEmpty();
        Battle.IsAutoFight = true;
        Hud.SetAutoFigth(true, reset: true);
        OLUIPage.ShowPage<SettingPage>();
        Until(IsShown<SettingPage>);
        Hand.Tap(Labelled("戰鬥"));
        Seconds(1);
        // The switch starts in the on position, so the first tap turns it off and the second on.
        // The order of the values follows from that.
        foreach (var isOn in new[] { false, true })
        {
            Hand.Tap(World.Find("autoSkill/toggle")!);
            Seconds(0.5f);
            Assert.Equal(isOn, Battle.IsAutoSkill);
            Assert.Equal(isOn ? 1 : 0, Hud.changeButtonManage.autoSkill.Node.Require<IconSwitcher>("Image").SelectIndex);
        }
    }

    [Fact]
    public void Her_low_hull_rings_once_and_a_comrades_does_not()
    {
        StartEmpty(Mio, Sable);
        // Pairs the steered pilot with one expected alarm and her comrade with none.
        foreach (var (pilot, alarms) in Units.players.Zip([1, 0]))
        {
            Game.instance.criManager.StopAll();
            // The hull falls twice in a row, to a fifth and then one point lower. The second fall
            // must not start a second alarm.
            pilot.HPData.SetCurrentHP(pilot.HPData.MaxHP / 5);
            pilot.HPData.AddHP(-1);
            Assert.Equal(alarms, Everywhere<SoundSource>().Count(
                source => source is { Status: SoundStatus.Playing, CueName: "Hull_Low" }));
        }
    }

    /// <summary>Two who strike before them, one who strikes all, and one who chooses a place.</summary>
    [Fact]
    public void While_no_enemy_can_be_hurt_no_disc_is_lit_and_each_refuses_aloud_and_for_free()
    {
        StartEmpty([.. new[] { 14, 15, 20, 28 }.Select(girl => Understudies.Send(girl))]);
        var icons = Hud.changeButtonManage.iconList;
        Array.ForEach(icons, icon => icon.girl!.skillManager.ActiveSkill!.CoolDownImmediately());
        // All four skills are ready although there is nobody to strike. From here on, a dark disc
        // can only be due to the lack of enemies and not to a cooldown.
        Until(() => Array.TrueForAll(icons, icon => icon.canSkill));
        Frames();
        AssertClosed();

        // The other one fights both sides.
        foreach (var camp in new[] { Camp.Evil, Camp.ChaoticEvil })
        {
            var crab = Spawn(Hermit, camp: camp);
            Frames();
            Assert.All(icons, icon => Assert.True(IsLit(icon)));
            // Hiding the enemy is enough to close the discs again; it doesn't have to die.
            crab.Hide();
            Frames();
            AssertClosed();
        }

        // A press is kept while a comrade casts, and may then come too late.
        var last = Spawn(Hermit);
        Frames();
        Hand.Tap(icons[3].skillDisc.Node);
        Seconds(0.5f);
        // This press comes while the cast from the fourth icon is under way, so it has to wait.
        // The target is hidden before its turn comes, and the refusal is heard only then.
        Hand.Tap(icons[0].skillDisc.Node);
        last.Hide();
        Until(() => IsHeard("UI_Locked"), seconds: 8);
        // The ratio is still 1, so the late refusal has not cost the skill.
        Assert.Equal(1, icons[0].girl!.skillManager.AcitveSkillCDRatio);

        // Silences everything before each tap, so that the sound of one icon can't pass for the
        // answer of the next. The half second before the last check gives a wrongly started cast
        // time to show itself.
        void AssertClosed() => Assert.All(icons, icon =>
        {
            Game.instance.criManager.StopAll();
            Assert.False(IsLit(icon));
            Hand.Tap(icon.skillDisc.Node);
            Frames(3);
            Assert.True(IsHeard("UI_Locked"));
            Seconds(0.5f);
            Assert.True(icon.canSkill);
        });

        static bool IsLit(BattleGirlIconManage icon) => icon.skillDisc.Node.Find("lightSkill")!.Active;
    }

    [Fact]
    public void A_buffs_icon_names_it_while_held_and_goes_with_it()
    {
        StartEmpty();
        Seconds(1);
        var buff = Pilot.buffManager.buffs.First(buff => buff.Info.Icon.Length > 0);
        // Kept in a variable, because after the removal the icon could no longer be found by its
        // buff.
        var icon = Hud.Node.GetAllBelow<UIBuffIcon>().Single(icon => icon.Buff == buff);
        Hand.Press(icon.Node);
        Assert.Contains(buff.Info.Name, ScreenQuery.Texts());
        Assert.Contains(BuffWords.Of(buff.Info.data, buff.Info.data.BuffEffectPara), ScreenQuery.Texts());

        // The icon is still being pressed here. The tip must vanish with the buff and not wait for
        // the finger.
        Pilot.buffManager.RemoveBuffByID(buff.Info.ID);
        Seconds(0.2f);
        Assert.False(icon.IsRunning);
        Assert.Empty(ScreenQuery.Find("buffTips"));
    }

    [Fact]
    public void What_a_held_icon_says_lies_beside_no_pilots_card_and_under_the_bosss_bar()
    {
        const int Helm = 6, Blinded = 282101;
        StartEmpty();
        var boss = Spawn(Boss);
        Until(() => !Hud.bossWarning);
        boss.buffManager.Add(Blinded, Pilot.Entity);
        Seconds(1);
        var card = Hud.changeButtonManage.iconList[0].Node.Get<Box>()!.ScreenRect;
        Assert.True(TipOf(Helm).Min.X > card.Max.X);
        var bar = Hud.monsterHP.Node.Get<Box>()!.ScreenRect;
        var tip = TipOf(Blinded);
        // Screen height grows upwards, so a tip under the bar has its upper edge below the lower
        // edge of the bar.
        Assert.True(tip.Max.X <= bar.Max.X && tip.Max.Y < bar.Min.Y, $"{tip} {bar}");

        // The tip exists only during the press, so its rectangle is read before Release. The two
        // frames afterwards let it disappear, or Single would find two tips on the next call.
        Rect TipOf(int id)
        {
            Hand.Press(Hud.Node.GetAllBelow<UIBuffIcon>().Single(icon => icon.Buff?.ID == id).Node);
            Frames(2);
            var seen = ScreenQuery.Find("buffTips").Single().ScreenRect;
            Hand.Release();
            Frames(2);
            return seen;
        }
    }

    [Fact]
    public void On_a_school_trip_her_icons_tell_whether_she_holds_a_hand()
    {
        const int Hands = 917001, Strayed = 917003, Held = 917002;
        StartEmpty(Mio, Sable, Oda);
        Seconds(1);
        foreach (var rule in new[] { Hands, Strayed })
            Units.players.ForEach(pilot => SceneBuffs.Give(pilot, rule));
        var damage = Damage();
        // The comrades go away, come close and go away again, so that the change is checked in
        // both directions. At 40 she has strayed, at 5 she holds a hand.
        foreach (var (gap, shown) in new[] { (40, Strayed), (5, Held), (40, Strayed) })
        {
            // Skips the steered pilot, from whom the distance is measured. The other two stand 2
            // and 4 deeper, so they don't share one place.
            foreach (var (place, comrade) in Units.players.Index().Skip(1))
                comrade.moveManager.Position = Pilot.Position + new Vector3(gap, 0, 2 * place);
            Seconds(0.3f);
            Assert.Equal([shown], Hud.Node.GetAllBelow<UIBuffIcon>().Select(icon => icon.Buff?.ID ?? 0).Where(id => id is Strayed or Held));
            // The bonus is compared with the value before anyone came close. It must rise with the
            // held hand and be gone again after the parting.
            Assert.Equal(shown == Held, Damage() > damage);
        }

        float Damage() => Pilot.propertys.GetProperty("伤害加成");
    }

    [Fact]
    public void The_bosss_bars_are_counted_down_and_its_buffs_make_room_for_the_break_bar()
    {
        StartEmpty();
        var boss = Spawn(Boss);
        Until(() => !Hud.bossWarning);
        var bars = Hud.monsterHP.crtCount;
        // Leaves one point less than a single bar holds. With 4000 points in 4 bars that is 999,
        // so only the last bar is left.
        boss.HPData.SetCurrentHP(boss.HPData.HP / bars - 1);
        // The first half makes sure that the boss had several bars, since otherwise a count of 1
        // would prove nothing.
        Assert.Equal((true, 1), (bars > 1, Hud.monsterHP.crtCount));

        var row = Hud.monsterHP.buffIcons.Node.Get<Box>()!;
        var usual = row.At;
        Hud.breakBar.Show();
        Seconds(2);
        Assert.True(row.ScreenRect.Center.Y < Hud.breakBar.Node.Get<Box>()!.ScreenRect.Min.Y - 15);
        Hud.breakBar.Hide();
        Seconds(2);
        // The row must return to exactly the place it had before the break bar, so repeated
        // showing can't make it drift.
        Assert.Equal(usual, row.At);
    }

    [Fact]
    public void A_weekly_boss_shows_the_level_that_it_has_grown_to()
    {
        // Stage, boss level and the record of starts are laid down before StartEmpty, so that the
        // boss is spawned with them in place.
        Define(new WeeklyStageData { ID = FirstStage, WeeklyStageID = FirstStage, DifficultyNum = 1 });
        Define(new WeeklyBossLevelData { ID = 3, BossLevel = 3, LevelUpHP = 1, LevelUpATK = 1, LevelUpDEF = 1 });
        DataCenter.Data.protoWeeklyStages[FirstStage] = new() { MaxStartCount = 2 };
        StartEmpty();
        Spawn(Boss);
        Until(() => !Hud.bossWarning && ScreenQuery.Texts().Any());
        Assert.Contains("BOSS LV 3", ScreenQuery.Texts());
    }

    [Fact]
    public void A_boss_says_what_it_does_for_as_long_as_it_does_it()
    {
        StartEmpty();
        var boss = Spawn(Boss);
        Until(() => !Hud.bossWarning && ScreenQuery.Texts().Any());
        Assert.True(boss.skillManager.CastSkill(0));
        Frames(2);
        // The name is read from the running cast, so the test holds whatever skill the boss has in
        // its first slot.
        var name = boss.skillManager.ActiveSkill!.Info.Name;
        Assert.Contains(name, ScreenQuery.Texts());

        Until(() => !boss.skillManager.IsSkillCasting(0));
        // No frame is granted after the end of the cast: the name has to be gone as soon as the
        // skill is over.
        Assert.DoesNotContain(name, ScreenQuery.Texts());
    }

    [Fact]
    public void However_many_buffs_she_has_none_reaches_under_the_bosss_bar()
    {
        StartEmpty();
        Spawn(Boss);
        Until(() => !Hud.bossWarning);
        // Chooses lasting, beneficial buffs with an icon and without a halo from the game's data,
        // so that none runs out before the icons are counted.
        var lasting = DatasManager.Gets<BuffData>()
            .Where(buff => buff is { BuffEffectType: BuffEffectType.Beneficial, BuffDuration: > 2000 })
            .Where(buff => buff is { HaloRange: < 0, BuffIcon.Length: > 0 });
        foreach (var buff in lasting.Take(7))
            Pilot.buffManager.Add(buff.ID, Pilot.Entity);

        // The boss has buff icons too. Only those whose buff belongs to the pilot are kept.
        var icons = Hud.Node.GetAllBelow<UIBuffIcon>()
            .Where(icon => icon.Buff is { } buff && Pilot.buffManager.buffs.Contains(buff))
            .Select(icon => icon.Box.ScreenRect).ToArray();
        Assert.True(icons.Length >= 7);
        // Icons stacked on the same place would also stay clear of the bar, so each must have a
        // rectangle of its own.
        Assert.Equal(icons.Length, icons.Distinct().Count());
        Assert.True(icons.Max(icon => icon.Max.X) < Hud.monsterHP.Node.Get<Box>()!.ScreenRect.Min.X);
    }

    [Fact]
    public void A_cut_in_of_a_pilot_who_faces_left_is_mirrored_but_for_its_writing()
    {
        StartEmpty();
        // Left comes twice to show that the second cut-in is not flipped back by mirroring what
        // was already mirrored.
        foreach (var side in new[] { FaceDirectionType.Left, FaceDirectionType.Left, FaceDirectionType.Right })
        {
            var ends = 0;
            Pilot.faceDirectionManager.SetFaceDirection(side, true);
            Hud.closeupManage.ShowCloseup(Pilot, Pilot.skillManager.ActiveSkill!, () => ends++);
            var cutIn = Hud.closeupManage.Node.GetBelow<BattleCutInUI>()!;
            var name = cutIn.Node.GetBelow<BattleSkillName>()!.Node;
            // The name lies below the cut-in and inherits its scale. Facing left, both are -1, and
            // -1 times -1 gives 1, so the picture is mirrored while the writing stays readable.
            Assert.Equal(((int)side, (int)side), (cutIn.Node.LocalScale.X, name.LocalScale.X));
            cutIn.CompeleteEvent();
            Assert.Equal(1, ends);
            Until(() => !cutIn.IsRunning);
            // The callback has run when the cut-in was completed and must not run again when it
            // finally stops.
            Assert.Equal(1, ends);
        }
    }

    [Fact]
    public void Markers_stand_over_a_ward_and_point_at_her_beyond_the_screen()
    {
        StartEmpty();
        var crab = Spawn(Hermit, x: 95, camp: Camp.NeutralFriendly);
        crab.marks.SetAsProtectTarget();
        Seconds(0.5f);
        var arrow = Hud.SpaceUIContainer.GetBelow<MonsterArrow>()!.Node;
        Assert.Equal(Color.Green, arrow.GetBelow<SpriteDrawer>()!.Color);
        // The arrow waits 10 inside the right edge of the room left for the HUD, because the ward
        // is beyond that side.
        Assert.Equal(Hud.Room.XMax - 10, Battle.SceneCamera.WorldToScreen(arrow.Position).X, tolerance: 3);

        crab.moveManager.Position = Pilot.Position + Vector3.UnitX * 10;
        Seconds(1);
        var sign = Everywhere<ProtectTargetSign>().Single();
        // The arrow remains but is no longer drawn, as the sign over the ward has taken its place.
        Assert.False(arrow.GetBelow<SpriteDrawer>()!.Enabled);
        Assert.Equal(crab.Position with { Y = crab.GetBounds().Max.Y }, sign.Node.Position);

        var (shield, number) = (sign.Node.GetBelow<SpriteDrawer>()!, crab.hpBar!.Node.GetBelow<WorldText>()!);
        var calm = shield.Color;
        // The alarm rings on entering danger and is armed again only after a good recovery. From
        // 0.2 up to 0.4 the colour calms down, yet the next 0.2 stays silent; after 0.6, the fall
        // to 0.3 rings again. At 0 she is still in danger, without a new alarm.
        foreach (var (left, isInDanger, alarms) in new[]
            { (0.5f, false, 0), (0.2f, true, 1), (0.4f, false, 0), (0.2f, true, 0), (0.6f, false, 0), (0.3f, true, 1), (0, true, 0) })
        {
            Game.instance.criManager.StopAll();
            crab.HPData.SetCurrentHP((int)(left * crab.HPData.MaxHP));
            Frames(2);
            Assert.Equal(isInDanger, shield.Color != calm);
            Assert.Equal(alarms, Everywhere<SoundSource>().Count(
                source => source is { Status: SoundStatus.Playing, CueName: "Hull_Low" }));
            Assert.True(number.Enabled);
        }
    }
}

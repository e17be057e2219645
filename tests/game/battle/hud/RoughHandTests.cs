/*
 * Plays the battle controls the way an imprecise hand uses them: clicks off centre, a pointer that
 * slips while pressed, double clicks, and keys held at awkward moments. Tests start a fight with
 * StartEmpty, act through Hand for the pointer and InputFeed for raw keys, and let game time pass
 * before they look at the result. Talk, WalkByKeys and ClickRoughly set up the recurring
 * situations, and the pauses in them are part of what is tested. The pointer keeps its place
 * between steps, so the order of moves and clicks matters.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>A real hand walks by keys, then clicks; its click lasts a tenth of a second and slips; and it nudges the mouse.</summary>
public sealed class RoughHandTests : ArmedTest
{
    /// <summary>
    /// How far the pointer slides while the button is down, and also the size of a harmless nudge.
    /// </summary>
    private const float Slip = 7;

    /// <summary>
    /// Six teams of four take the pilots 12 to 35 through the test, each of them once.
    /// </summary>
    [Theory]
    [InlineData(12, 13, 14, 15)]
    [InlineData(16, 17, 18, 19)]
    [InlineData(20, 21, 22, 23)]
    [InlineData(24, 25, 26, 27)]
    [InlineData(28, 29, 30, 31)]
    [InlineData(32, 33, 34, 35)]
    public void A_click_on_a_disc_casts_that_pilots_skill_at_its_best_target(int first, int second, int third, int fourth)
    {
        StartEmpty([.. new[] { first, second, third, fourth }.Select(girl => Understudies.Send(girl))]);
        var field = Pilot.Position;
        List<string> cast = [];
        foreach (var pilot in Units.players)
        {
            Toughen(pilot);
            // Listening to the whole team and not just to the expected caster shows a wrong
            // pilot's cast, and a second cast as well.
            pilot.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () => cast.Add(pilot.girlCreation.girlData.Name));
        }

        foreach (var icon in Hud.changeButtonManage.iconList)
        {
            cast.Clear();
            // Each round starts from the same place, because the walk and the skills of the round
            // before have moved her.
            Pilot.moveManager.Position = field;
            var foe = Toughen(Spawn(Reefer, field.X + 16, field.Z));
            var (caster, hits) = (icon.girl!, 0);
            var skill = caster.skillManager.ActiveSkill!;
            // Counts hits by this skill's id, so ordinary shots at the foe prove nothing. The
            // delegate is kept in a variable because the same one has to be removed later.
            Action<UnitEvent> note = hit => hits += hit.hurtData!.SourceData?.skillID == skill.Info.ID ? 1 : 0;
            caster.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, note);
            skill.CoolDownImmediately();
            // The skill is ready at once, but the click has to wait until the icon says so too.
            Until(() => icon.canSkill, seconds: 5);
            WalkByKeys();
            ClickRoughly(icon.skillDisc.Node, new Vector2(28, 0));
            // Waits for the cast to begin, to end, and for the main panel to be back, since the
            // next round clicks on that panel.
            Until(() => cast.Count > 0 && !skill.IsCasting && Hud.GetMainPanelVisible(), seconds: 15);
            // Hits that land after the cast has ended still count.
            Seconds(3);
            caster.eventDispatcher.RemoveListener(UnitEvent.HURT_ENEMY, note);
            Assert.Equal([caster.girlCreation.girlData.Name], cast);
            Assert.True(hits > 0, $"{cast[0]} has hit nobody.");
            // The foe has to go before the next round, or the next skill could pick it instead of
            // the new one.
            foe.DieCompel(null, isExplode: false, immediately: true);
            Seconds(0.5f);
        }
    }

    [Fact]
    public void The_fire_pad_fires_without_turning_her_and_the_reload_button_reloads_at_the_first_click()
    {
        StartEmpty(Mio);
        Seconds(1);
        // She faces left while the click lands 36 to the right of the pad's centre; a pad that
        // also steered would turn her around.
        Pilot.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
        Toughen(Ahead(Reefer, -15));
        InputFeed.Press(Key.J);
        Seconds(0.5f);
        InputFeed.Release(Key.J);
        Seconds(0.5f);

        // Read after the burst from the key has ended, so a smaller number below can come only
        // from the pad.
        var loaded = Weapon.BulletNumber;
        ClickRoughly(Hud.fireButton.Node, new Vector2(36, 0));
        Seconds(0.5f);
        Assert.Equal((FaceDirectionType.Left, true), (Pilot.Direction, Weapon.BulletNumber < loaded));

        InputFeed.Tap(Key.J);
        Seconds(1);
        ClickRoughly(Hud.Node.FindDeep("reloadButton")!, new Vector2(13, 0));
        // A tenth of a second leaves no room for a second click, so the first one must have begun
        // the reload.
        Seconds(0.1f);
        Assert.True(Pilot.IsReload());
    }

    /// <summary>Some weapons fill by themselves.</summary>
    [Theory]
    [InlineData(30141, true)]
    [InlineData(30161, true)]
    [InlineData(30021, false)]
    [InlineData(30051, false)]
    [InlineData(30181, false)]
    public void The_reload_button_is_lit_only_where_it_reloads(int weapon, bool reloads)
    {
        // The weapon is written into the pilot's row before the fight starts, because she is
        // equipped from it.
        DatasManager.Get<StoryGirlData>(Mio)!.BaseEquip1 = [weapon, 1];
        StartEmpty(Mio);
        Seconds(1);
        // One bullet is taken out so that there is something to reload; with a full magazine a
        // dark button would say nothing about the weapon.
        Weapon.ReduceBulletNum();
        Frames(2);
        Assert.Equal(reloads, Hud.Node.FindDeep("reloadButton")!.Get<Button>()!.Interactable);
        // The key has to follow the same rule as the button, so neither offers what the other
        // refuses.
        InputFeed.Tap(Key.R);
        Frames(3);
        Assert.Equal(reloads, Pilot.IsReload());
        // Full within five seconds in each case: by the reload just begun, or by the weapon
        // itself.
        Until(() => Weapon.reloadManager.isFull, seconds: 5);
    }

    /// <summary>
    /// The pauses put the second click at different moments after the first skill was asked for,
    /// and each time that click must not be lost.
    /// </summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.6f)]
    [InlineData(1.2f)]
    public void Who_clicks_on_one_disc_after_the_other_gets_both_skills(float pause)
    {
        StartEmpty(Mio, Sable, Wren);
        Toughen(Ahead(Reefer, 16));
        List<int> cast = [];
        foreach (var pilot in Units.players)
        {
            pilot.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () => cast.Add(pilot.GirlID));
            pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        }

        var icons = Hud.changeButtonManage.iconList;
        Until(() => icons[0].canSkill && icons[2].canSkill, seconds: 5);
        int[] asked = [icons[0].girl!.GirlID, icons[2].girl!.GirlID];
        // The place is noted before the first tap, as somebody would who has already aimed at the
        // second disc.
        var second = Hand.CenterOf(icons[2].skillDisc.Node);
        Hand.Tap(icons[0].skillDisc.Node);
        Seconds(pause);
        Hand.Drag(second, new Vector2(Slip, 0), frames: 5);
        Hand.Release();
        Until(() => cast.Count == 2, seconds: 8);
        // The order counts as well: the disc clicked first casts first.
        Assert.Equal(asked, cast);
    }

    /// <summary>Nothing moves away from the pointer either.</summary>
    [Fact]
    public void Discs_grow_as_the_pointer_comes_near_and_stay_where_they_are()
    {
        StartEmpty();
        var disc = Hud.changeButtonManage.iconList[0].skillDisc.Node.Get<Box>()!;
        var place = disc.ScreenRect;
        WalkByKeys();
        Seconds(0.5f);
        // With the pointer in the middle of the screen the disc is drawn at 0.7 of its size; at a
        // distance of 80 it has grown to 1. Its rectangle stays the same both times, so the growth
        // does not shift what a click has to hit.
        Assert.Equal((0.7f, place), (disc.Swell, disc.ScreenRect));
        Hand.MoveTo(place.Center + new Vector2(0, 80));
        Seconds(0.5f);
        Assert.Equal((1, place), (disc.Swell, disc.ScreenRect));
    }

    /// <summary>Her last click was meant for the talk, and nobody would cast any more, in this fight and in all later ones.</summary>
    [Fact]
    public void Who_clicks_on_through_a_talk_leaves_the_switches_alone_that_come_back_under_her_pointer()
    {
        StartEmpty(Mio, Sable);
        Battle.IsAutoFight = true;
        Hud.SetAutoFigth(true, reset: true);
        // Each control comes with a function that reads its state, so that the state is asked anew
        // after each tap.
        foreach (var (control, isOn) in new (Node, Func<bool>)[]
        {
            (Hud.changeButtonManage.autoSkill.Node, () => Battle.IsAutoSkill),
            (Hud.changeButtonManage.iconList[0].Node.FindDeep("autoSkillBtn")!, () => Pilot.autoSkill),
        })
        {
            var spot = Hand.CenterOf(control);
            Talk(from: spot);
            Hand.Tap(control);
            // The switch was on and stays on: half a second after the controls came back under the
            // pointer, a tap is still taken for part of the talk.
            Assert.True(isOn());
            Seconds(1);
            // One more second has passed, and the same tap at the same place now counts.
            Hand.Tap(control);
            Assert.False(isOn());

            // A close-up hides it for a moment, and nobody clicks through that.
            Hud.SetMainPanelVisible(false);
            Seconds(0.5f);
            // The switch is off, and a tap that got through the hidden panel would turn it on.
            Hand.Tap(control);
            Assert.False(isOn());
            Hud.SetMainPanelVisible(true);
            Seconds(0.5f);
            // Half a second is enough here, although it was too short after the talk: hiding the
            // panel does not start the same waiting time.
            Hand.Tap(control);
            Assert.True(isOn());
        }
    }

    /// <summary>Her hand still lies where it clicked through the talk.</summary>
    [Fact]
    public void Who_clicks_on_through_a_talk_does_not_take_the_helm_or_leave_it()
    {
        StartEmpty(Mio, Sable);
        Hud.btn_autoAttack.Interactable = true;
        var spot = Hand.CenterOf(Hud.btn_autoAttack.Node);
        Talk(from: spot);
        // The pointer rested on the button when the controls returned, so the click is refused;
        // 1.5 seconds later it is accepted.
        Assert.False(IsSwitchedBy(Click));
        Seconds(1.5f);
        Assert.True(IsSwitchedBy(Click));

        Talk(from: spot);
        // The key acts at once in the situation in which the click was refused, because nobody
        // strikes it to get through a talk.
        Assert.True(IsSwitchedBy(() => InputFeed.Tap(Key.Q)));
        Talk(from: Screen.Size / 2);
        // Here the talk was clicked away in the middle of the screen, so a click on the button is
        // meant for it and needs no waiting time.
        Assert.True(IsSwitchedBy(Click));

        void Click()
        {
            Hand.Press(spot);
            Hand.Release();
        }

        // Tells whether the deed changed the state, in whichever direction, so the calls above
        // need not know whether it was on.
        static bool IsSwitchedBy(Action deed)
        {
            var before = Battle.IsAutoFight;
            deed();
            Frames(3);
            return Battle.IsAutoFight != before;
        }
    }

    [Fact]
    public void Who_has_waited_for_the_fight_with_her_hand_on_a_switch_switches_at_once()
    {
        StartEmpty(Mio);
        // The first fight serves to find out where the button will be. She then leaves, and the
        // pointer lies there before the second fight begins.
        var spot = Hand.CenterOf(Hud.btn_autoAttack.Node);
        Leave();
        Hand.MoveTo(spot);
        StartEmpty(Mio);
        Hud.btn_autoAttack.Interactable = true;
        // No time passes before this click: the waiting time that follows a talk must not apply to
        // the start of a fight.
        Hand.Press(spot);
        Hand.Release();
        Frames(3);
        Assert.True(Battle.IsAutoFight);
    }

    [Fact]
    public void A_double_click_on_a_switch_switches_once()
    {
        StartEmpty(Mio, Sable);
        OpenAutoFight();
        Seconds(1);
        // Two counted clicks would cancel each other out, so a changed state proves that the
        // second was ignored.
        DoubleClick(Hud.btn_autoAttack.Node);
        Assert.True(Battle.IsAutoFight);
        // The pause separates the pairs; otherwise the next pair's first click could be taken for
        // a repetition too.
        Seconds(0.5f);
        DoubleClick(Hud.btn_autoAttack.Node);
        Assert.False(Battle.IsAutoFight);
        DoubleClick(Hud.GetChangeRoleButton().Node);
        Assert.True(Hud.GetChangeRoleState());

        static void OpenAutoFight() => Hud.btn_autoAttack.Interactable = true;

        static void DoubleClick(Node button)
        {
            Hand.Tap(button);
            Seconds(0.1f);
            Hand.Tap(button);
            Seconds(0.1f);
        }
    }

    [Fact]
    public void Keys_struck_in_the_pause_stay_there_and_one_that_is_still_held_counts_afterwards()
    {
        StartEmpty();
        Seconds(1);
        var (loaded, start) = (Weapon.BulletNumber, Pilot.Position);
        InputFeed.Tap(Key.P);
        Until(IsShown<BattleGameStopPage>);
        // One key would fire and the other would walk to the right, if they were remembered until
        // the pause ends.
        foreach (var key in new[] { Key.J, Key.D })
        {
            InputFeed.Press(key);
            Frames(6);
            InputFeed.Release(key);
        }

        // The value -1 in both fields shows that neither key has left a shot or a step waiting.
        Assert.Equal((-1, -1), (Hud.fireButton.prevFireTime, Hud.joyStickCtrl.firstMoveTime));
        // Pressed during the pause and not released before it ends, so it has to count. It leads
        // left, against the key struck earlier, which makes the two easy to tell apart by her
        // position.
        InputFeed.Press(Key.A);
        OLUIPage.GetUIPage<BattleGameStopPage>()!.StepBack();
        Seconds(0.5f);
        Assert.Equal((loaded, true), (Weapon.BulletNumber, Pilot.Position.X < start.X));
    }

    [Fact]
    public void The_key_that_pauses_goes_on_with_the_fight_once_it_is_struck_anew()
    {
        StartEmpty();
        Seconds(1);
        // Held for a whole second, the key must not close the page that it has just opened.
        InputFeed.Press(Key.P);
        Seconds(1);
        Assert.True(IsShown<BattleGameStopPage>());
        InputFeed.Release(Key.P);
        Frames();
        InputFeed.Tap(Key.P);
        Seconds(0.5f);
        Assert.False(IsShown<BattleGameStopPage>());
    }

    [Fact]
    public void Of_two_opposite_keys_the_last_one_leads()
    {
        StartEmpty();
        // Both axes are tried in both orders, so a fixed preference for one side cannot pass.
        foreach (var (held, last) in new[] { (Key.D, Key.A), (Key.A, Key.D), (Key.W, Key.S), (Key.S, Key.W) })
        {
            InputFeed.Press(held);
            Frames(6);
            InputFeed.Press(last);
            Frames(3);
            // Read while both keys are down. If it stays the same after the first is released, the
            // last one was leading alone already.
            var way = Battle.instance.playerInput.Stick;
            InputFeed.Release(held);
            Frames(3);
            Assert.Equal(way, Battle.instance.playerInput.Stick);
            InputFeed.Release(last);
            Frames(3);
        }
    }

    [Fact]
    public void A_nudge_of_the_mouse_leaves_the_aim_on_her_enemy()
    {
        StartEmpty(Yun);
        Seconds(1);
        var foe = Toughen(Ahead(Hermit, 20));
        Hand.MoveTo(Screen.Size * new Vector2(0.8f, 0.4f));
        PullTrigger();
        Seconds(0.2f);
        // A move of 7 keeps the enemy selected; the 21 that follow are a real movement and give
        // the aim up.
        InputFeed.MovePointer(Input.Pointer + new Vector2(Slip, 0));
        Seconds(0.2f);
        Assert.True(foe.selected);
        InputFeed.MovePointer(Input.Pointer + new Vector2(3 * Slip, 0));
        Seconds(0.2f);
        Assert.False(foe.selected);
    }

    /// <summary>The brackets reach further than the body.</summary>
    [Fact]
    public void An_aim_at_one_enemy_takes_the_closest_within_its_brackets()
    {
        StartEmpty(Mio);
        var foe = Toughen(Ahead(Hermit, 20));
        var icon = Hud.changeButtonManage.iconList[0];
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Until(() => icon.canSkill);
        // The upper edge of the body on the screen. An aim 90 beyond it takes nobody, one 12
        // beyond it still falls within the brackets.
        var above = foe.PointOnScreen + new Vector2(0, foe.SizeOnScreen.Y / 2);
        icon.AimAt(above + new Vector2(0, 90));
        Seconds(0.5f);
        Assert.False(foe.selected);
        icon.AimAt(above + new Vector2(0, 12));
        Assert.True(foe.selected);
        icon.CastAsAimed();
        Until(() => Pilot.skillManager.ActiveSkill.IsCasting, seconds: 2);
    }

    /// <summary>She clicks through it at that place.</summary>
    private static void Talk(Vector2 from)
    {
        Hand.MoveTo(from);
        Battle.OfferControls(false);
        Seconds(1);
        Battle.OfferControls(true);
        Seconds(0.5f);
    }

    /// <summary>
    /// Takes the pointer off the controls first, so that the walk is done with the keys alone and
    /// the next click has to travel from the middle.
    /// </summary>
    private static void WalkByKeys()
    {
        Hand.MoveTo(Screen.Size / 2);
        InputFeed.Press(Key.D);
        Seconds(0.3f);
        InputFeed.Release(Key.D);
        Seconds(0.1f);
    }

    /// <summary>Aims at the control where it is now, and arrives a little later.</summary>
    private static void ClickRoughly(Node control, Vector2 offCentre)
    {
        var (from, to) = (Input.Pointer, Hand.CenterOf(control) + offCentre);
        for (var frame = 1; frame <= 10; frame++)
            Hand.MoveTo(Vector2.Lerp(from, to, frame / 10f));
        Hand.Drag(to, new Vector2(Slip, 0), frames: 5);
        Hand.Release();
    }
}

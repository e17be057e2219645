/*
 * Checks that presses on the stick, the fire pad, the discs and the keys reach the pilot, and what
 * becomes of those that come at a bad moment. Some are kept until a cut-in, a boss's entrance or a
 * stun is over, others are refused aloud or dropped. StartEmpty or StartBeforeACast sets up the
 * fight, and the latter returns the skill to be watched. The tests then strike at a chosen moment
 * and let time run, so the pauses between the steps are part of what is tested.
 */
namespace Tideward.Tests.Battles;

/// <summary>Keys, stick, fire pad and discs, as every fight needs them.</summary>
public sealed class HudInputTests : HudTest
{
    [Fact]
    public void The_stick_moves_the_pilot_until_it_is_let_go()
    {
        StartEmpty();
        Seconds(0.5f);
        var start = Pilot.Position.X;
        Hand.Drag(Hand.CenterOf(Hud.joyStickCtrl.Node), new Vector2(50, 0), frames: 30);
        Hand.Release();
        Seconds(0.3f);
        // Taken 0.3 seconds after the release, when she must have stopped. Half a second later the
        // position has to be exactly the same.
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

        // Runs one way of firing from press to release. Fewer bullets prove the shots, and the end
        // of IsAttacking proves that the release was noticed, so the second way starts from rest.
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

    /// <summary>Whoever holds the key may still press the pad, to turn or to aim.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void She_fires_until_both_the_key_and_the_pad_are_let_go(bool isPadFirst)
    {
        StartEmpty();
        Seconds(0.5f);
        InputFeed.Press(Key.J);
        Frames(2);
        Hand.Press(Hud.fireButton.Node);
        Frames(2);
        var (first, last) = isPadFirst ? ((Action)Hand.Release, (Action)LetKeyGo) : (LetKeyGo, Hand.Release);
        first();
        Seconds(0.3f);
        // One of the two is still held, so both the HUD and the player input must go on reporting
        // the attack, whichever was let go first.
        Assert.True(Hud.GetFireButtonDown() && Battle.instance.playerInput.IsButtonDown(BattleButtonType.Attack));
        last();
        Seconds(0.3f);
        Assert.False(Hud.GetFireButtonDown() || Battle.instance.playerInput.IsButtonDown(BattleButtonType.Attack));

        static void LetKeyGo() => InputFeed.Release(Key.J);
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
            // Notes each cast as it begins, which gives the order as well as the number.
            pilot.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () => cast.Add(pilot.storyGirlIndex));
        }

        Seconds(2);
        // The keys belong to the first, second and third pilot. With 0.15 seconds between them,
        // the later two fall into the cut-in of the first and have to wait for their turn.
        foreach (var key in new[] { Key.K, Key.U, Key.I })
        {
            InputFeed.Tap(key);
            Seconds(0.15f);
        }

        Until(() => cast.Count == 3, seconds: 6);
        Assert.Equal([Mio, Sable, Wren], cast);
    }

    [Fact]
    public void A_skill_key_struck_during_a_bosss_entrance_acts_after_it()
    {
        var skill = StartBeforeACast();
        Spawn(Boss);
        Until(() => Hud.bossWarning);
        InputFeed.Tap(Key.K);
        Frames(2);
        // Two frames after the stroke the warning is still up and nothing is cast, so the cast
        // awaited below can only come from a kept press.
        Assert.True(Hud.bossWarning && !skill.IsCasting);
        Until(() => skill.IsCasting, seconds: 4);
    }

    [Fact]
    public void The_next_pilot_who_is_called_during_a_close_up_takes_over_after_it()
    {
        StartBeforeACast();
        InputFeed.Tap(Key.K);
        // The main panel is hidden during the close-up, which makes its visibility the sign for
        // when the close-up begins and ends.
        Until(() => !Hud.GetMainPanelVisible());
        var caster = Pilot;
        InputFeed.Tap(Key.H);
        Frames(2);
        Assert.Same(caster, Pilot);
        Until(Hud.GetMainPanelVisible, seconds: 5);
        Frames(2);
        Assert.NotSame(caster, Pilot);
    }

    /// <summary>She was about to leave the pilot who has fallen.</summary>
    [Fact]
    public void Whoever_has_taken_over_from_the_fallen_is_not_left_by_the_same_stroke()
    {
        StartEmpty(Mio, Sable, Wren);
        var fallen = Pilot;
        fallen.DieCompel(fallen, false, false);
        Until(() => Pilot != fallen, seconds: 5);
        var next = Pilot;
        Seconds(0.3f);
        // Struck 0.3 seconds after the change, this is taken as meant for the fallen pilot and
        // ignored. The same key works again half a second later.
        InputFeed.Tap(Key.H);
        Seconds(0.5f);
        Assert.Same(next, Pilot);
        InputFeed.Tap(Key.H);
        Seconds(0.2f);
        Assert.NotSame(next, Pilot);
    }

    /// <summary>B leaves it, and X means nothing there.</summary>
    [Theory]
    [InlineData(Key.PadB, 3, false)]
    [InlineData(Key.O, 3, true)]
    [InlineData(Key.PadX, 1, true)]
    public void What_leaves_a_talk_casts_no_skill_after_it(Key key, int place, bool casts)
    {
        StartEmpty(Mio, Sable, Wren, Oda);
        Toughen(Spawn(Reefer, Pilot.Position.X + 15, Pilot.Position.Z));
        var skill = Hud.changeButtonManage.iconList[place].girl!.skillManager.ActiveSkill!;
        skill.CoolDownImmediately();
        Until(() => Hud.changeButtonManage.iconList[place].canSkill);
        // Stands in for a talk: the flag is set and the controls are withdrawn. Both are undone
        // two frames after the stroke, while a kept press could still take effect.
        Level.IsDialog = true;
        Battle.OfferControls(false);
        Seconds(0.5f);
        InputFeed.Tap(key);
        Frames(2);
        Level.IsDialog = false;
        Battle.OfferControls(true);
        // Gathers over 180 frames whether the skill was ever being cast, so a short cast is not
        // missed and a late one still counts.
        var hasCast = false;
        for (var frame = 0; frame < 180; frame++)
        {
            Frames();
            hasCast |= skill.IsCasting;
        }

        Assert.Equal(casts, hasCast);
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

        // The second pilot has fallen, so the next in line is the third, who also moves to the
        // first icon.
        InputFeed.Tap(Key.H);
        Seconds(0.5f);
        Assert.Same(third, Pilot);
        Assert.Same(third, Hud.changeButtonManage.iconList[0].girl);

        Hand.Tap(Hud.GetChangeRoleButton().Node);
        Seconds(1);
        // Choosing by card stops time until a choice is made. The clock at 1 below shows that the
        // tap on the card has ended it.
        Assert.True(Battle.IsTimePaused);
        Hand.Tap(Hud.changeButtonManage.GetByPlayerUnit(first)!.Node);
        Until(() => Clock.Scale == 1);
        Assert.Same(first, Pilot);
        Assert.False(Hud.GetChangeRoleState());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skill_that_is_not_ready_is_refused_aloud(bool byKey)
    {
        StartEmpty();
        var icon = Hud.changeButtonManage.iconList[0];
        // A skill is not ready at the start of a fight, so no cooldown has to be brought about
        // first.
        Assert.False(icon.canSkill);
        if (byKey)
            InputFeed.Tap(Key.K);
        else
            Hand.Tap(icon.skillDisc.Node);
        Frames(3);
        Assert.True(IsHeard("UI_Locked"));
    }

    [Fact]
    public void What_a_stunned_pilot_is_asked_for_she_does_when_she_comes_to()
    {
        var skill = StartBeforeACast();
        // Adding this flag takes the ability away, as the next line confirms. The test itself is
        // given as the holder, and the same holder must be named to remove it.
        Pilot.stateManager.AddStateFlag(UnitStates.CanCastSkill, this);
        Assert.False(Hud.changeButtonManage.iconList[0].canSkill);
        InputFeed.Tap(Key.K);
        // The press outlasts two whole seconds of stun without being dropped.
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
        // The key is still down when the page has closed. Neither holding it into the fight nor
        // releasing it there may count as a new press.
        Seconds(1.5f);
        InputFeed.Release(Key.K);
        Seconds(1);
        Assert.False(skill.IsCasting);
        // A fresh stroke does cast, so the silence before it was not due to a skill that could not
        // be used.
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
            // The finger is still on the pad, but the lock makes the button count as up. It counts
            // as down again afterwards without a new press.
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
        // Measured only after the lock has ended, so the distance comes from the stick that was
        // held through it.
        var start = Pilot.Position.X;
        Seconds(0.5f);
        Assert.True(Pilot.Position.X > start + 1);

        // The opposite case: the finger leaves during the lock. That must not be missed, or she
        // would walk on with nobody touching the stick.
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
}

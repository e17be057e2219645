/*
 * Plays the player's input at awkward moments: letting go during a pause, holding on while a pilot
 * falls, and calling skills whose target dies or whose caster is taken over. Input enters as
 * drags, stick moves and key taps, and the tests judge by what follows in the battle, such as
 * distance walked, health lost or who is steered. Pilot stands for whoever is steered at that
 * moment, so tests that need one particular pilot keep her in a variable first.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>The player's hands on her pilots, at moments that nobody plans.</summary>
public sealed class SteeringTests : BattleTest
{
    /// <summary>
    /// Ids that Understudies.Send takes to put a pilot into the squad; as attribute arguments they
    /// have to be constants.
    /// </summary>
    private const int Punctual = 17, Stamp = 14, Lamp = 18;

    [Theory]
    [InlineData("disc")]
    [InlineData("stick")]
    [InlineData("key")]
    public void Whoever_lets_go_while_the_fight_is_paused_stands_when_it_goes_on(string hand)
    {
        StartEmpty();
        Seconds(1);
        var start = Pilot.Position.X;
        Steer(hand, true);
        Seconds(0.5f);
        // Proves that this hand really steers before the pause; otherwise standing still
        // afterwards would show nothing.
        Assert.True(Pilot.Position.X > start + 2);

        var pause = new BattlePause();
        Frames(5);
        // The release falls between two runs of paused frames, so it is taken in while the fight
        // stands still.
        Steer(hand, false);
        Frames(5);
        pause.End();
        start = Pilot.Position.X;
        Seconds(1);
        Assert.Equal(start, Pilot.Position.X, 0.5f);
    }

    [Theory]
    [InlineData("disc")]
    [InlineData("key")]
    public void A_hand_that_holds_on_leads_the_next_pilot_when_hers_falls(string hand)
    {
        StartEmpty(Mio, Sable);
        Seconds(1);
        // Picked before the fall, because Pilot changes to her afterwards.
        var next = Units.players.Single(pilot => pilot != Pilot);
        Steer(hand, true);
        Pilot.Die(null, forced: true);
        Until(() => Pilot == next, seconds: 2);
        var start = next.Position.X;
        Seconds(0.5f);
        // Steer is not called again: the hand still held down has to move the new pilot.
        Assert.True(next.Position.X > start + 2);
    }

    [Fact]
    public void Who_gets_up_again_takes_over_from_the_fallen_and_her_second_fall_loses_the_battle()
    {
        StartEmpty(Mio, Understudies.Send(Punctual));
        var (leader, riser) = (Pilot, Units.players.Single(pilot => pilot != Pilot));
        // Not forced, unlike other deaths here, which leaves her the chance to get up again.
        riser.Die(null);
        Seconds(1.5f);
        leader.Die(null);
        Seconds(1.3f);
        // Both are down, 2.8 seconds after her own fall, and the battle must still wait for her.
        Assert.Equal((true, LevelStatus.Running), (riser.isDead, Level.levelStatus));

        Until(() => Pilot == riser, seconds: 3);
        Assert.Equal((false, 2), (riser.isDead, Units.CurrentPlayerCount));
        riser.Die(null);
        Until(() => Level.levelStatus == LevelStatus.Failed, seconds: 1);
    }

    /// <summary>Both strike ahead: one an area, the other a line.</summary>
    [Theory]
    [InlineData(Stamp)]
    [InlineData(Lamp)]
    public void A_main_skill_strikes_the_foe_behind_a_pilot_who_runs_away_unless_there_is_one_ahead(int girl)
    {
        StartEmpty(Understudies.Send(girl));
        var behind = Sturdy(Pilot.Position.X - 14);
        Cast();
        Until(() => Lost(behind) > 0, seconds: 8);
        Until(() => !Pilot.skillManager.ActiveSkill!.IsCasting);
        // Lets the first strike run out before the second foe appears, so that its damage cannot
        // be taken for the second cast's.
        Seconds(3);

        // The first cast was aimed behind her, so her direction is set again to make the right
        // side count as ahead.
        Pilot.faceDirectionManager.SetFaceDirection(FaceDirectionType.Right, true);
        var ahead = Sturdy(Pilot.Position.X + 14);
        Cast();
        Until(() => Lost(ahead) > 0, seconds: 8);

        void Cast()
        {
            Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
            // The key works through the button on the screen, which has to show the skill as ready
            // before the tap.
            Until(() => Hud.changeButtonManage.iconList[0].canSkill);
            InputFeed.Tap(Key.K);
        }
    }

    [Fact]
    public void A_skill_that_was_called_is_for_the_next_foe_if_the_first_falls_and_at_once_if_she_is_taken_over()
    {
        StartEmpty(Mio, Understudies.Send(Stamp));
        var (caller, called) = (Pilot, Units.players.Single(pilot => pilot != Pilot));
        var skill = called.skillManager.ActiveSkill!;
        var (first, next) = (Sturdy(Pilot.Position.X + 60), Sturdy(Pilot.Position.X + 85));
        Call();
        // The foe falls after the call but before the skill is cast, so the order must pass to the
        // next one.
        first.Die(null, forced: true);
        Until(() => Lost(next) > 0, seconds: 8);
        Until(() => !skill.IsCasting);

        // Back beside the caller she is far from the remaining foe, so the cast that follows comes
        // from the takeover and not from reaching it.
        called.moveManager.Position = caller.Position;
        Call();
        InputFeed.Tap(Key.H);
        Until(() => skill.IsCasting, seconds: 2.5f);
        Assert.Equal((called, false), (Pilot, called.aiManager.needToCastActiveSkill));

        void Call()
        {
            skill.CoolDownImmediately();
            Until(() => Hud.changeButtonManage.GetByPlayerUnit(called)!.canSkill);
            InputFeed.Tap(Key.U);
            Until(() => called.aiManager.needToCastActiveSkill, seconds: 0.5f);
            Seconds(0.2f);
        }
    }

    private static void Steer(string hand, bool on)
    {
        // Any word other than stick or key means the disc; its drag lasts until Hand.Release.
        if (hand == "stick")
            InputFeed.MoveSticks(on ? Vector2.UnitX : Vector2.Zero, Vector2.Zero);
        else if (hand == "key" && on)
            InputFeed.Press(Key.D);
        else if (hand == "key")
            InputFeed.Release(Key.D);
        else if (on)
            Hand.Drag(Hand.CenterOf(Hud.joyStickCtrl.Node), new Vector2(50, 0));
        else
            Hand.Release();
    }

    /// <summary>
    /// Stands in the pilot's own lane, so that only x separates the two.
    /// </summary>
    private MonsterUnit Sturdy(float x) => Toughen(Spawn(Reefer, x, Pilot.Position.Z));
}

/*
 * Drives the skill icons, the pilot choice and the mark button by simulated pointer and keys, and
 * checks that the battle goes on however a choice ends. A test makes a skill ready, presses its
 * disc and moves into the field; the place of the release decides between casting and calling off.
 * Clock.Scale is 0 during a choice and 1 afterwards. Hand.Drag leaves the pointer pressed, so
 * Hand.Release is a step of its own.
 */
namespace Tideward.Tests.Battles;

/// <summary>The fight stands still while the player drags a skill to its target, or chooses a pilot.</summary>
public sealed class AimedSkillTests : HudTest
{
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

        // Calling off comes first: it must leave the skill ready, and the second drag then uses
        // that same readiness.
        DragOver(releaseOnDisc: true);
        Seconds(1);
        Assert.True(skill.IsEnableToCast);
        Assert.Equal(1, Clock.Scale);

        DragOver(releaseOnDisc: false);
        Until(() => skill.IsCasting);
        Until(() => !skill.IsCasting && !Hud.closeupManage.running);
        Assert.True(Hud.GetMainPanelVisible());
        Assert.False(Battle.IsTimePaused);

        // The half second in the middle of the screen passes before the monster's place on the
        // screen is read, so the drag ends where the monster is then seen. Going back to the disc
        // calls the cast off.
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

    /// <summary>
    /// The key K starts a close-up, which hides the main panel, and the second pilot's disc is
    /// pressed during it. A pointer still held when casting is possible again begins to aim; one
    /// let go earlier leaves the skill full.
    /// </summary>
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
        // She falls while the pointer is still down, so the clock has to start again without a
        // release, and the late release must find nothing to cast.
        icon.girl.DieCompel(Pilot, false, false);
        Until(() => Clock.Scale == 1);
        Hand.Release();

        Assert.Null(BattleGirlIconManage.dragSkillUI);
        Assert.False(Battle.IsTimePaused);
    }

    /// <summary>It takes its picture of the field first, and she presses in that very moment.</summary>
    [Fact]
    public void A_cut_in_that_begins_while_a_pilot_is_chosen_ends_the_choice()
    {
        var skill = StartBeforeACast();
        // No frame passes between the two calls, so the choice is open before the cast begins and
        // the cast has to close it.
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
        // The request comes in the same frame as the order to cast, before the skill has begun. It
        // may delay the cast, by two seconds at most, but not replace it.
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
        // Still choosing, clock still stopped and no target: the drag has changed nothing.
        Assert.Equal((true, 0, null), (Hud.GetChangeRoleState(), Clock.Scale, Units.playerManager.groupTarget));
    }

    /// <summary>
    /// One enemy is marked beforehand and the drag goes to another, so a choice that went through
    /// despite Esc would show as a new target or a spent skill.
    /// </summary>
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
        // The pointer moves and is let go after Esc, as a player's would be; neither may revive
        // the drag.
        Hand.MoveTo(other.PointOnScreen + Vector2.One);
        Hand.Release();
        Seconds(0.5f);
        Assert.Equal((1, false, false), (Clock.Scale, Hud.GetChangeRoleState(), IsShown<BattleGameStopPage>()));
        Assert.Equal((true, marked), (skill.IsEnableToCast, Units.playerManager.groupTarget));

        // With no choice left to call off, the same key opens the pause page.
        InputFeed.Tap(Key.Escape);
        Until(IsShown<BattleGameStopPage>);

        void DragToOther(Node control) =>
            Hand.Drag(Hand.CenterOf(control), other.PointOnScreen - Hand.CenterOf(control));
    }
}

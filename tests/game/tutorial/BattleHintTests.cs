/*
 * Puts hints into a running battle and checks when they end, what they do to time and which words
 * they show. A test places pilots with StartEmpty, adds an enemy where one is needed, and gives
 * the hint by Show, by ShowInFight or through GuideManager itself. The callback that goes with the
 * hint sets isOver, which the tests poll. They also watch Clock.Scale, which is 0 while a hint
 * holds time still and 1 when the fight runs. Hints are either written out in the test or taken
 * from the stage data by HintOf.
 */
using Tideward.Tests.Battles;
using static Tideward.Battles.Flow.StagePartData.BattleGuide;

namespace Tideward.Tests;

/// <summary>A hint stops time, so it must end when its demand is met, even if the pilot first has to walk to her enemy.</summary>
public sealed class BattleHintTests : BattleTest
{
    private const int SablesId = 13;
    /// <summary>
    /// Seconds of Clock.RealTime, as ReadUntilOver counts them, because the hint may hold game time
    /// at a scale of 0 while its words are read.
    /// </summary>
    private const float MinReading = 2.5f;

    /// <summary>
    /// Pressed one by one to show that they do not end a hint. A key that is added here is tried
    /// against each kind of hint for which it is not the right one.
    /// </summary>
    private static readonly Key[] Keys =
    [
        Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.U, Key.I, Key.O, Key.H, Key.Q, Key.R,
        Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4,
        Key.PadR1, Key.PadX, Key.PadY, Key.PadB, Key.PadL1, Key.PadL2, Key.PadR2, Key.PadLeft, Key.PadUp, Key.PadRight,
    ];

    /// <summary>
    /// Set by the callback of the hint. xUnit makes a new instance for each case, so it starts as
    /// false each time.
    /// </summary>
    private bool isOver;

    [Theory]
    [InlineData(GuidepType.MainWeaponDragLeft, 0)]
    [InlineData(GuidepType.MainWeaponDragRight, 0)]
    [InlineData(GuidepType.SkillDrag, SablesId)]
    [InlineData(GuidepType.Skill, 0)]
    [InlineData(GuidepType.SkillDrag, 0)]
    [InlineData(GuidepType.QueueButton, 2)]
    public void A_hint_stands_until_the_hand_has_done_what_it_shows(GuidepType kind, int param)
    {
        StartEmpty(Mio, Sable);
        Spawn(Hermit, Pilot.Position.X + 22);
        // A battle can start without a user. One that is there already is kept.
        DataCenter.Data.User ??= new();
        GuideManager.Start();
        var hint = BattleHints.CreatTempGuide(new() { guideType = kind, param = $"{param}", text = "請" })!;
        GuideManager.instance!.CreateTempGuide(hint, () => isOver = true);
        // The hint must not end by itself while nobody does anything: after 60 frames it still
        // stands and so does time.
        Frames(60);
        Assert.Equal((false, 0), (isOver, Clock.Scale));

        // A drag starts at the middle of the target and goes as far as the hint itself shows. For
        // the rest a press is enough. The target is asked for only now, since it is a function and
        // not a fixed node.
        if (hint.skinType == GuideUI.SkinType.Drag)
            Hand.Drag(Hand.CenterOf(hint.target!()!), hint.dragOffest);
        else
            Hand.Press(hint.target!()!);
        Hand.Release();

        // Her close-up comes before the rest of the words.
        Until(() => isOver, seconds: 6);
        Until(() => Clock.Scale == 1, seconds: 4);
    }

    [Fact]
    public void Whoever_has_the_order_from_the_page_of_a_lost_battle_is_not_asked_for_it_again()
    {
        StartEmpty(Mio, Sable);
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Show(new() { guideType = GuidepType.QueueButton, param = "1", text = "請", stopTime = true });
        Frames(10);
        // The order was given before the hint came, so time runs on although stopTime is set. Only
        // the words remain, for as long as it takes to read them.
        Assert.Equal((false, 1), (isOver, Clock.Scale));
        Assert.InRange(ReadUntilOver(), MinReading, 4);
    }

    /// <summary>With full skills, and with an enemy to cast them at.</summary>
    [Theory]
    [InlineData(GuidepType.Joystick, Key.D, Key.D)]
    [InlineData(GuidepType.MainWeapon, Key.J, Key.PadA)]
    [InlineData(GuidepType.Skill, Key.K, Key.PadR1)]
    [InlineData(GuidepType.StartSwitch, Key.H, Key.PadL1)]
    [InlineData(GuidepType.QueueButton, Key.Digit2, Key.PadUp)]
    [InlineData(GuidepType.Dodge, Key.W, Key.W)]
    [InlineData(GuidepType.SkillDrag, Key.K, Key.PadR1)]
    [InlineData(GuidepType.MainWeaponDragLeft, Key.A, Key.A)]
    [InlineData(GuidepType.MainWeaponDragRight, Key.D, Key.D)]
    public void A_hint_of_the_stages_ends_by_its_own_key_alone(GuidepType kind, Key own, Key ownPad)
    {
        ShowInFight(kind);
        Seconds(0.2f);
        // The four walking keys are not tried against each other. For a hint that wants D, the
        // keys W, A and S are left out too; for one that wants K, only K and PadR1 are.
        foreach (var key in Keys.Where(key => key != own && key != ownPad && !(IsWay(key) && IsWay(own))))
        {
            InputFeed.Press(key);
            Frames(6);
            InputFeed.Release(key);
            Frames(6);
            // A wrong key may neither end the hint nor set time going, and it may not start a
            // skill behind the hint either.
            Assert.True(!isOver && Clock.Scale == 0 && SkillManager.staticActiveSkill is null, $"{key}");
        }

        InputFeed.Tap(own);
        // The two ends are waited for separately, because the callback may come well before time
        // runs again: one second is allowed for the first and eight for the second.
        Until(() => isOver, seconds: 1);
        Until(() => Clock.Scale == 1, seconds: 8);
    }

    /// <summary>In the last case the deed is done before she is asked for it.</summary>
    [Theory]
    [InlineData(GuidepType.Joystick, Key.D)]
    [InlineData(GuidepType.MainWeapon, Key.J)]
    [InlineData(GuidepType.Skill, Key.K)]
    [InlineData(GuidepType.StartSwitch, Key.H)]
    [InlineData(GuidepType.QueueButton, Key.Digit2)]
    [InlineData(GuidepType.Dodge, Key.W)]
    [InlineData(GuidepType.ChooseSwitchTarget, null)]
    public void Its_words_can_be_read_however_quick_she_is(GuidepType kind, Key? own)
    {
        ShowInFight(kind);
        Seconds(0.1f);
        if (own is { } key)
            InputFeed.Tap(key);
        // The clock starts after the tap, so the deed is done already and what is measured is how
        // long the words outlast it.
        Assert.InRange(ReadUntilOver(), MinReading, 4);
    }

    /// <summary>A key that was held before says nothing.</summary>
    [Fact]
    public void Who_walks_as_the_ground_turns_red_is_told_to_walk_on_by_another_way()
    {
        StartEmpty();
        // D is not released in this test, so it is down when the hint comes and still down when S
        // is pressed.
        InputFeed.Press(Key.D);
        Seconds(1);
        Show(HintOf(GuidepType.Dodge));
        Seconds(4);
        Assert.Equal((false, 0), (isOver, Clock.Scale));
        // This press begins after the hint has appeared, so it counts, while four seconds of
        // holding D did not.
        InputFeed.Press(Key.S);
        Until(() => isOver, seconds: 1);
    }

    /// <summary>In the first case somebody comes from behind, in the second she faces the only one there is.</summary>
    [Theory]
    [InlineData(-18, true)]
    [InlineData(18, false)]
    public void She_is_told_to_turn_only_when_somebody_comes_from_behind(int distance, bool isTold)
    {
        StartEmpty();
        DataCenter.Data.User ??= new();
        GuideManager.Start();
        var foe = Spawn(Hermit, Pilot.Position.X + distance);
        // Goes through Teach and not through Show, since the question here is whether the hint is
        // given at all.
        Battle.instance.levelController.Run(
            GuideManager.instance!.Teach(HintOf(GuidepType.MainWeaponDragLeft), () => isOver = true));
        Seconds(0.5f);
        // An enemy at -18 stands behind her and time stops at once. With one at 18 nothing has
        // happened yet: time runs, and the lesson still waits for its moment.
        Assert.Equal((isTold ? 0 : 1, false), (Clock.Scale, isOver));
        if (isTold)
        {
            InputFeed.Press(Key.A);
            Seconds(0.3f);
            InputFeed.Release(Key.A);
            Assert.Equal((1, FaceDirectionType.Left), (Clock.Scale, Pilot.Direction));
            return;
        }

        // With her only enemy dead nobody can come from behind any more. The lesson must then
        // count as over and leave no hint behind, or whatever waits for it would wait on.
        foe.DieCompel(Pilot, false, false);
        Until(() => isOver, seconds: 1);
        Assert.False(GuideManager.instance.hasTempGuide);
    }

    /// <summary>She can't turn while time stands still.</summary>
    [Fact]
    public void Who_has_run_past_her_enemy_is_turned_to_him_before_she_is_told_to_fire()
    {
        StartEmpty();
        var foe = Toughen(Spawn(Hermit, Pilot.Position.X - 12, Pilot.Position.Z));
        Show(HintOf(GuidepType.MainWeapon));
        Seconds(0.5f);
        // She has touched no key, yet she already faces the enemy 12 to her left. Otherwise her
        // shot would go the wrong way, which the loss measured below would reveal.
        Assert.Equal((0, FaceDirectionType.Left), (Clock.Scale, Pilot.Direction));
        InputFeed.Press(Key.J);
        Until(() => Lost(foe) > 0, seconds: 2);
    }

    /// <summary>The page covers it.</summary>
    [Fact]
    public void A_pause_does_not_use_up_the_time_of_a_hint()
    {
        ShowInFight(GuidepType.QueueButton);
        // The hint ends by itself after more than 10 and less than 14 seconds. One second passes
        // before the pause and nine after it, so it must still stand. If the 13 seconds of the
        // pause counted as well, it would be long over.
        Seconds(1);
        InputFeed.Tap(Key.P);
        Until(IsShown<BattleGameStopPage>);
        Seconds(13);
        OLUIPage.GetUIPage<BattleGameStopPage>()!.StepBack();
        Seconds(9);
        Assert.False(isOver);
        Until(() => isOver, seconds: 4);
    }

    [Fact]
    public void A_hint_names_the_button_of_what_she_holds_and_the_key_once_she_lays_it_down()
    {
        StartEmpty(Mio);
        // Makes the pad the device in her hand before the hint appears, and R does the same for
        // the keyboard later. Neither key meets the demand of this hint, so it stands through
        // both.
        InputFeed.Tap(Key.PadL2);
        Show(new() { guideType = GuidepType.MainWeapon, text = "按 J", padText = "按 A" });
        Until(() => ScreenQuery.Texts().Contains("按 A"));
        InputFeed.Tap(Key.R);
        Until(() => ScreenQuery.Texts().Contains("按 J"), seconds: 3);
    }

    /// <summary>Only the button asks whom she wants.</summary>
    [Theory]
    [InlineData(false, "接手了")]
    [InlineData(true, "點她")]
    public void Who_has_switched_by_key_is_not_told_to_choose_a_pilot(bool byButton, string words)
    {
        StartEmpty(Mio, Sable, Wren);
        if (byButton)
            Hand.Tap(Hud.GetChangeRoleButton().Node);
        else
            InputFeed.Tap(Key.H);
        Seconds(0.5f);
        // The second set of words serves for the switch by key, even though H is a key of the
        // keyboard and not of the pad.
        Show(new() { guideType = GuidepType.ChooseSwitchTarget, param = $"{SablesId}", text = "點她", padText = "接手了" });
        Until(() => ScreenQuery.Texts().Contains(words), seconds: 2);
    }

    [Fact]
    public void Nobody_is_told_to_aim_while_a_blow_is_about_to_fall()
    {
        StartEmpty(Mio);
        var crab = Spawn(Hermit, Pilot.Position.X + 15);
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        // The skill has to be ready on its button too. Otherwise the hint could be untimely for
        // that reason and the check at the end would prove nothing.
        Until(() => Hud.changeButtonManage.iconList[0].canSkill);
        var hint = HintOf(GuidepType.SkillDrag);
        // The same hint is timely before the blow is announced, so only the marked area around her
        // can have changed the answer.
        Assert.True(BattleHints.IsTimely(hint));
        crab.aiManager.targetPosition = Pilot.Position;
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 25 });
        Assert.False(BattleHints.IsTimely(hint));
    }

    [Fact]
    public void While_Mio_lies_on_the_ground_the_steered_pilot_speaks()
    {
        StartEmpty(Mio, Sable);
        var hint = HintOf(GuidepType.Dodge);
        Assert.Equal(GuideCommand.Mio, BattleHints.CreatTempGuide(hint)!.icon);
        Units.players[0].DieCompel(null, isExplode: false, immediately: true);
        Until(() => Pilot == Units.players[1], seconds: 5);
        // The hint is made anew from the same node, because the speaker is chosen at that moment.
        // The steering has to pass to the second pilot first.
        Assert.Equal(GuideCommand.Sable, BattleHints.CreatTempGuide(hint)!.icon);
    }

    [Fact]
    public void The_automatic_fight_is_on_again_after_a_hint_that_needed_a_hand()
    {
        StartEmpty(Mio, Sable);
        Battle.IsAutoFight = true;
        Hud.SetAutoFigth(true, reset: true);
        Show(HintOf(GuidepType.MainWeapon));
        Seconds(0.5f);
        // The automatic fight would do the deed in her place, so it is off while the hint waits
        // for her hand. Afterwards both the battle and the pilot must be back on automatic.
        Assert.False(Battle.IsAutoFight);
        InputFeed.Tap(Key.J);
        Until(() => isOver, seconds: 4);
        Assert.True(Battle.IsAutoFight && Pilot.IsAutobot);
    }

    /// <summary>The key that takes over isn't heard before.</summary>
    [Fact]
    public void The_helm_is_offered_only_when_no_hint_waits_for_another_key()
    {
        Battle.IsAutoFight = true;
        StartEmpty(Mio, Sable);
        Seconds(1);
        Show(HintOf(GuidepType.QueueButton));
        Seconds(0.5f);
        Assert.False(IsOfferedAtAStep());
        InputFeed.Tap(Key.Digit2);
        Until(() => isOver, seconds: 4);
        Assert.True(IsOfferedAtAStep());

        // Takes one step by hand and looks for the offer half a second later. D does not end the
        // hint for the order, so the first call leaves it standing for Digit2.
        bool IsOfferedAtAStep()
        {
            InputFeed.Tap(Key.D);
            Seconds(0.5f);
            return ScreenQuery.Texts().Contains("自動中，按 Q 接手");
        }
    }

    private static bool IsWay(Key key) => key is Key.W or Key.A or Key.S or Key.D;

    /// <summary>
    /// Looks through the scripts of all stages. Single throws if no hint of that kind is there or
    /// more than one, so a second one in any stage breaks the tests that ask for it.
    /// </summary>
    private static StagePartData.BattleGuide HintOf(GuidepType kind) => DatasManager.Gets<StagePartData>()
        .SelectMany(script => script.Nodes).OfType<StagePartData.BattleGuide>().Single(node => node.guideType == kind);

    /// <summary>
    /// Every pilot gets a full skill, so that no hint has to wait for one to cool down. The second
    /// lets the battle take this in before the hint comes.
    /// </summary>
    private void ShowInFight(GuidepType kind)
    {
        StartEmpty(Mio, Sable, Wren, Oda);
        Spawn(Hermit, Pilot.Position.X + 22).enableToDie++;
        Units.players.ForEach(pilot => pilot.skillManager.ActiveSkill!.CoolDownImmediately());
        Seconds(1);
        Show(HintOf(kind));
    }

    private void Show(StagePartData.BattleGuide node)
    {
        DataCenter.Data.User ??= new();
        // Has to come before the next line, which uses the instance.
        GuideManager.Start();
        GuideManager.instance!.CreateTempGuide(BattleHints.CreatTempGuide(node), () => isOver = true);
    }

    /// <returns>The seconds for which the words still stood there.</returns>
    private float ReadUntilOver()
    {
        var began = Clock.RealTime;
        // A hint that has not ended after 12 seconds fails the test here, so no endless wait is
        // possible.
        Until(() => isOver, seconds: 12);
        return Clock.RealTime - began;
    }
}

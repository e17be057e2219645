namespace Tideward.Tests.Battles;

public sealed class HudTests : BattleTest
{
    private static BattleUI Hud => Battle.instance.battleUI;

    [Fact]
    public void AKeyLetGoDuringThePauseStopsThePilotAfterIt()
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
    public void TheStickMovesThePilotUntilItIsLetGo()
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
    public void TheFirePadAndItsKeyFireUntilTheyAreLetGo()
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
    public void SwitchingSkipsTheFallenAndPutsTheNewPilotOnTheFirstIcon()
    {
        StartEmpty(1, 2, 3);
        var (first, fallen, third) = (Units.players[0], Units.players[1], Units.players[2]);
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
    public void ASkillDraggedOntoAnEnemyIsCastUnlessItIsDraggedBack(int pilot)
    {
        StartEmpty(pilot);
        var monster = Spawn(2010, x: Pilot.Position.X + 15, z: Pilot.Position.Z);
        var (icon, skill) = (Hud.changeButtonManage.iconList[0], Pilot.skillManager.ActiveSkill!);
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
    public void APilotWhoFallsWhileHerSkillIsAimedLetsTheBattleGoOn()
    {
        StartEmpty(1, 2);
        Spawn(2001);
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
    public void AUnitShowsOnlyItsThreeNewestNumbersOneAboveTheOther()
    {
        StartEmpty();
        var monster = Spawn(2001);
        Seconds(3);
        for (var damage = 1; damage <= 4; damage++)
            monster.TextManager.ShowDamageText(damage, isCrital: damage == 4, Pilot);

        var shown = Hud.TextUIContainer.GetAllBelow<FloatText>().OrderBy(number => number.Offset.Y).ToList();
        Assert.Equal(["4", "3", "2"], shown.Select(number => number.text.Text));
        Assert.Equal(2.3f, shown[1].Offset.Y - shown[0].Offset.Y, 2);
        Seconds(2);
        Assert.Empty(Hud.TextUIContainer.GetAllBelow<FloatText>());
    }

    [Fact]
    public void ABattleThatEndsDuringTheBossWarningLeavesNothingHeld()
    {
        StartEmpty();
        Spawn(2101);
        Until(() => Hud.bossWarning && Clock.Scale < 1);
        Leave();

        Assert.Equal((1f, 0, true), (Clock.Scale, OLUIPage.waitForAnim, OLUIRoot.IsEventSventSystemEnabled()));
    }

    private BattleGameStopPage OpenPausePage()
    {
        InputFeed.Tap(Key.P);
        Until(() => OLUIPage.GetUIPage<BattleGameStopPage>() is { IsIdle: true });
        return OLUIPage.GetUIPage<BattleGameStopPage>()!;
    }
}

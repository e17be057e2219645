using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;
using Tideward.Map;

namespace Tideward.Tests.Strength;

/// <summary>When the arrow calls her home to strengthen her team, and when it leaves her in peace.</summary>
public sealed class CallHomeTests : StrengthWalk
{
    [Theory]
    [InlineData(1.04f, 0)]
    [InlineData(1.06f, 1)]
    public void Nobody_is_sent_home_for_a_hair(float strength, int changes)
    {
        Give(Notice, 1);
        var weakest = Model.BattleGroup[Team].WidgetGroups.Min(mecha => Model.WidgetGroup[mecha].BattlePower);
        Model.WidgetGroup.Values.Single(mecha => mecha.GirlId == Newcomer).BattlePower = (int)(weakest * strength);
        Assert.Equal(changes, UnusedStrength.OfTeam(Team).Changes.Count);
    }

    /// <summary>The chart went dark at each visit until she gave in.</summary>
    [Fact]
    public void Whom_she_leaves_at_home_for_a_fight_is_not_offered_again_while_the_team_is_strong_enough_and_full()
    {
        LetNextStageAsk(1);
        Give(Notice, 1);
        Model.WidgetGroup.Values.Single(mecha => mecha.GirlId == Newcomer).BattlePower = TooMuch;

        // She may look elsewhere first, and come to the hangar by way of home.
        Assert.True(IsCalledOnTheChart());
        Assert.True(IsCalledOnTheChart());
        OLUIPage.ShowPage<GaragePage>();
        Settle();
        Assert.NotNull(GuideUI.instance!.cmd);
        WayUp.SetOut();
        Settle();
        Assert.Null(GuideUI.instance.cmd);
        Assert.False(IsCalledOnTheChart());

        WayUp.IsBeaten = true;
        Assert.True(IsCalledOnTheChart());
        WayUp.IsBeaten = false;
        Assert.False(IsCalledOnTheChart());
        LetNextStageAsk(10 * TooMuch);
        Assert.Contains(Newcomer, UnusedStrength.Of(Team).Changes.Select(change => change.Comes.Id));
        LetNextStageAsk(1);
        Do(ServerManager.Embattle(DataCenter.GetBattleGroupByIndex(Team).Last(), Team, TeamBays.TakeOut));
        Assert.True(IsCalledOnTheChart());

        bool IsCalledOnTheChart()
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage<MainPage>();
            Settle();
            OLUIPage.ShowPage<ChapterPage>();
            Settle();
            Seconds(2.5f);
            return GuideUI.instance!.cmd is not null;
        }
    }

    /// <summary>As many are left at home as before, and whoever asks in each frame must hear that they are others.</summary>
    [Fact]
    public void Who_leaves_another_at_home_is_offered_the_first_again()
    {
        Give(Notice, 1);
        LetNextStageAsk(1);
        Model.WidgetGroup.Values.Single(mecha => mecha.GirlId == Newcomer).BattlePower = TooMuch;
        LocalUserStorage.passedOver = [Newcomer];
        Assert.Empty(UnusedStrength.Of(Team).Changes);
        Frames();
        LocalUserStorage.passedOver = [Newcomer + 1];
        Assert.Equal(Newcomer, UnusedStrength.Of(Team).Changes.Single().Comes.Id);
    }

    /// <summary>What she has found on her way lies there unused, also if her team was strong enough before.</summary>
    [Fact]
    public void Whoever_has_begun_is_led_on_from_the_chart()
    {
        LetNextStageAsk(1);
        Have(typeof(BetterPieces));
        OLUIPage.ShowPage<ChapterPage>();
        Settle();
        Assert.Null(GuideUI.instance!.cmd);
        WayUp.Walk(Team);
        Seconds(0.5f);
        Assert.NotNull(GuideUI.instance.cmd);
        FollowAll();
        Assert.False(UnusedStrength.OfTeam(Team).IsWorthAWalk);
    }

    [Fact]
    public void On_a_map_that_she_has_won_before_nobody_speaks_of_the_next_stage()
    {
        LetNextStageAsk(TooMuch);
        Have(typeof(BetterPieces));
        StageStart.OpenMap(Stage(Boss));
        Until(() => NavController.instance is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        Tap("Team1");
        Assert.Null(GuideUI.instance!.cmd);
        WayUp.Walk(Team);
        Seconds(0.5f);
        Assert.Null(GuideUI.instance.cmd);
        UICommonData.stageId = DataTools.GetMaxStage(isComplete: false)!.ID;
        Seconds(0.5f);
        Assert.NotNull(GuideUI.instance.cmd);
    }
}

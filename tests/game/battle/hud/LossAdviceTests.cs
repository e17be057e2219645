using Tideward.Features.Garage;
using FailedCond = Tideward.Battles.Flow.StagePartData.FailedCond;

namespace Tideward.Tests.Battles;

/// <summary>What the result page advises after a defeat.</summary>
public sealed class LossAdviceTests : ResultPageTest
{
    /// <summary>
    /// Crates come first, as nobody knows what is in them. An order to the team is named only where it is known to be better and
    /// the player has not given it.
    /// </summary>
    [Fact]
    public void A_lost_battle_names_what_she_has_not_used_and_leads_there()
    {
        const int Crate = 3018, Title = 4021, LastOfPrologue = 4, Weapon = 30011;
        Ask(Power);
        Assert.Equal("dodge", Advice());
        outcome = outcome with { HasMissedBreak = true };
        Assert.Equal("unbroken", Advice());
        outcome = outcome with { HasMissedBreak = false };
        Model.Stages[LastOfPrologue] = new() { Id = LastOfPrologue, CompleteCount = 1 };
        Assert.Equal("usual", Advice());
        Tap("usual/go");
        Until(IsShown<ChapterPage>);
        Assert.Equal((false, TaskTab.Bounties), (wayBack, (TaskTab)OLUIPage.GetUIPage<ChapterPage>()!.chapterPageUI.taskTab.CurrentIndex));
        Script.bestOrder = GroupActionMode.Gather;
        Assert.Equal("gather", Advice());
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Assert.Equal("usual", Advice());

        BattleUI.groupMode = (int)GroupActionMode.Normal;
        OpenFeature("仓库");
        Give(Title, 1);
        Assert.Equal("gather", Advice());
        Give(Crate, 1);
        Assert.Equal("crates", Advice());
        Tap("crates/go");
        Until(IsShown<BackpackPage>);
        Assert.Equal((false, 0), (wayBack, GaragePage.NextTeam));
        Do(ServerManager.ItemUse(Crate, 1));

        OpenFeature("招募");
        Give(ItemIds.RecruitTicket, 1);
        Assert.Equal("ports", Advice());

        OpenFeature("机体");
        Model.Girls[Ruby] = new() { Id = Ruby, WidgetGroupId = "rested" };
        Model.Widgets["worn"] = new() { Id = "worn", WidgetConfigId = Weapon, WidgetGroupId = "rested" };
        var mainSlots = Enum.GetValues<WidgetType>().Where(slot => slot <= WidgetType.Back);
        Model.WidgetGroup["rested"] = new()
        {
            Id = "rested",
            GirlId = Ruby,
            BattlePower = 1_000_000,
            Widgets = mainSlots.ToDictionary(slot => slot, _ => "worn"),
        };
        Assert.Equal("bench", Advice());

        // It was her second team that lost.
        (Model.BattleGroup[1], Model.BattleGroup[2]) = (new() { Id = 11 }, Model.BattleGroup[1]);
        Assert.Equal("bench", Advice());
        Tap("bench/go");
        Until(IsShown<GaragePage>);
        Assert.Equal(2, OLUIPage.GetUIPage<GaragePage>()!.ui.currentActiveTeam);
    }

    /// <summary>The first fights open no door yet, and the red ground is learnt in the last of them.</summary>
    [Fact]
    public void The_first_defeat_names_what_that_fight_teaches_and_a_later_one_only_if_nothing_else_would_help()
    {
        Script.lesson = "按住開火。";
        Ask(Power + 1);
        Model.Stages[Prologue] = new() { Id = Prologue, Losses = 2 };
        Assert.Equal("lesson", Advice());
        Assert.Contains(Script.lesson, ScreenQuery.Texts());

        OpenFeature("仓库");
        Give(3018, 1);
        Assert.Equal("crates", Advice());
        Model.Stages[Prologue].Losses = 1;
        Assert.Equal("lesson", Advice());

        // The button beside it gives the order that helps.
        Script.bestOrder = GroupActionMode.Gather;
        Assert.Equal(("lesson", true), (Advice(), ScreenQuery.Texts().Contains("集合再戰")));
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Assert.Equal(("lesson", false), (Advice(), ScreenQuery.Texts().Contains("集合再戰")));
    }

    /// <summary>The switch lies where the red button of the result comes, and stays as it was until she notices.</summary>
    [Fact]
    public void Whose_team_was_not_to_cast_is_told_so_before_all_else()
    {
        (Battle.IsAutoFight, Battle.IsAutoSkill) = (true, false);
        Show(isWin: false);
        Assert.Equal("uncast", World.Find("advice")!.Children.Single(line => line.Active).Name);
        Tap("uncast/go");
        Assert.True(Battle.IsAutoSkill);
    }

    /// <summary>The button beside the words switches nobody on whom she alone has switched off.</summary>
    [Fact]
    public void Whose_pilots_were_each_not_to_cast_is_told_so_too()
    {
        var off = LocalUserStorage.IsDisableAutoSkillByGirl;
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        off[outcome.Team[0].girlID] = true;
        Assert.NotEqual("silent", Advice());
        Battle.IsAutoSkill = false;
        Assert.Equal("uncast", Advice());
        Tap("uncast/go");
        Assert.Equal((true, 1), (Battle.IsAutoSkill, off.Count));

        Array.ForEach(outcome.Team, pilot => off[pilot.girlID] = true);
        Assert.Equal("silent", Advice());
        Tap("silent/go");
        Assert.Empty(off);
    }

    /// <summary>The power that a stage asks for is measured by a beginner's hands.</summary>
    [Fact]
    public void A_team_that_has_the_power_and_loses_by_itself_is_to_be_steered_next_time()
    {
        Ask(Power);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal("helm", Advice());

        // Too weak, she is told no more of what only whoever steers can do.
        Ask(Power + 1);
        OpenFeature("悬赏");
        outcome = outcome with { LostBy = FailedCond.TimeUp, HasMissedBreak = true };
        Assert.Equal("weak", Advice());
        Script.lesson = "按住開火。";
        Assert.Equal(("lesson", true), (Advice(), ScreenQuery.Texts().Contains("掌舵再戰")));
        Ask(Power);
        Script.bestOrder = GroupActionMode.Gather;
        Assert.Equal("helm", Advice());
        Tap("helm/go");
        Assert.Equal((false, (int)GroupActionMode.Gather), (Battle.IsAutoFight, BattleUI.groupMode));
    }

    /// <summary>A salt tower takes pilots from several teams, and to some bounties a guest comes along.</summary>
    [Fact]
    public void The_power_that_she_had_is_that_of_all_who_fought()
    {
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        OpenFeature("悬赏");
        Ask(Power);
        var second = outcome.Team[^1];
        Model.BattleGroup[1].WidgetGroups.Remove(second.protoGirl.WidgetGroupId);
        Model.BattleGroup[2].WidgetGroups = [second.protoGirl.WidgetGroupId];
        Assert.Equal("helm", Advice());

        var guest = DatasManager.Gets<StoryGirlData>()[0];
        guest.RecommendAbility = DataTools.CombatEffectivenessValue([second.girlID]);
        second.storyGirlIndex = guest.ID;
        Assert.Equal("helm", Advice());
        guest.RecommendAbility--;
        Assert.Equal("weak", Advice());
    }

    /// <summary>Not a boss, whose blows have to be read; and not where she has just been told that it can't.</summary>
    [Fact]
    public void Who_loses_again_and_again_at_the_helm_is_told_to_let_her_team_try()
    {
        Ask(Power);
        Assert.Equal("dodge", Advice());
        Model.Stages[Prologue] = new() { Id = Prologue, Losses = 2 };
        Assert.Equal("rest", Advice());
        Ask(Power + 1);
        Assert.Equal("dodge", Advice());
        Ask(Power);
        Script.titleIcon = "Boss";
        Assert.Equal("dodge", Advice());
        Script.titleIcon = "";
        Assert.Equal("rest", Advice());
        Battle.IsAutoSkill = false;

        // By itself her team would lose by staying close, as an early lesson has it.
        Stage(Prologue).SceneType = SceneType.StoryMission;
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Tap("rest/go");
        Assert.True(Battle.IsAutoFight && Battle.IsAutoSkill);
        Assert.Equal((int)GroupActionMode.Normal, BattleUI.groupMode);

        Assert.Equal("helm", Advice());
        Battle.IsAutoFight = false;
        Assert.Equal("dodge", Advice());
    }

    /// <summary>Else she would be sent from one to the other and back.</summary>
    [Fact]
    public void Who_was_told_to_steer_where_her_team_had_lost_by_itself_is_not_told_next_to_let_it_try()
    {
        Ask(Power);
        Model.Stages[Prologue] = new() { Id = Prologue, Losses = 2 };
        Assert.Equal("rest", Advice());
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal("helm", Advice());
        Battle.IsAutoFight = false;
        Assert.Equal("dodge", Advice());
    }

    /// <summary>She would be told to let them try what she has just seen them do.</summary>
    [Fact]
    public void Who_takes_her_team_back_from_a_fight_of_its_own_is_not_told_to_let_it_try()
    {
        Ask(Power);
        Model.Stages[Prologue] = new() { Id = Prologue, Losses = 2 };
        outcome = outcome with { IsRetreat = true, HasSteered = true };
        Assert.Equal("rest", Advice());
        outcome = outcome with { HasSteered = false };
        Assert.Equal("dodge", Advice());
    }

    [Fact]
    public void Who_has_let_go_of_the_helm_only_when_all_was_lost_hears_what_helps_at_the_helm()
    {
        Ask(Power);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Script.bestOrder = GroupActionMode.Gather;
        outcome = outcome with { HasSteered = true };
        Assert.Equal("gather", Advice());
        Tap("gather/go");
        Assert.Equal((false, (int)GroupActionMode.Gather), (Battle.IsAutoFight, BattleUI.groupMode));
    }

    [Fact]
    public void Who_has_taken_the_helm_only_when_all_was_lost_hears_that_it_was_the_automatic_fight_that_lost()
    {
        Ask(Power);
        outcome = outcome with { HasSteered = false };
        (Battle.IsAutoFight, Battle.IsAutoSkill) = (false, true);
        Assert.Equal("helm", Advice());
        Battle.IsAutoSkill = false;
        Assert.Equal("uncast", Advice());
        Tap("uncast/go");
        Assert.True(Battle.IsAutoFight && Battle.IsAutoSkill);
    }

    /// <summary>An early lesson has her gather them, and nothing ends that order.</summary>
    [Fact]
    public void Who_had_the_power_and_gathered_them_hears_of_the_order_before_her_gear_and_the_helm()
    {
        OpenFeature("仓库");
        Give(3018, 1);
        Ask(Power);
        Script.bestOrder = GroupActionMode.Avoid;
        Assert.Equal("crates", Advice());
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Assert.Equal("avoid", Advice());
        Ask(Power + 1);
        Assert.Equal("crates", Advice());

        Ask(Power);
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal("engage", Advice());
        Tap("engage/go");
        Assert.Equal((true, (int)GroupActionMode.Normal), (Battle.IsAutoFight, BattleUI.groupMode));
        Assert.Equal("helm", Advice());
    }

    /// <summary>A squad on a map or in a salt tower can't fight again at once, but its next fight may be steered.</summary>
    [Fact]
    public void A_team_that_has_lost_by_itself_is_not_told_to_leave_red_ground_where_it_cannot_fight_again()
    {
        outcome = outcome with { Sortie = new Exit(this) { IsOneOfSeveral = true }, HasMissedBreak = true };
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal(("steer", false), (Advice(), ScreenQuery.Find("steer/go").Any()));
        Battle.IsAutoSkill = false;
        Assert.Equal(("uncast", false), (Advice(), ScreenQuery.Find("uncast/go").Any()));
        outcome = outcome with { HasSteered = true };
        Assert.Equal("unbroken", Advice());
    }

    /// <summary>A tower lets her in twice a day. On a map the enemies may have lost some of their strength.</summary>
    [Theory]
    [InlineData(0.95f, 1, "steer")]
    [InlineData(0.8f, 1, "weak")]
    [InlineData(0.8f, 0.85f, "steer")]
    public void A_team_that_is_too_weak_for_its_tower_is_not_told_that_the_helm_is_all_it_lacks(
        float share, float enemies, string advice)
    {
        OpenFeature("悬赏");
        outcome = outcome with { Sortie = new Exit(this) { IsOneOfSeveral = true, Enemies = enemies } };
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Ask((int)(Power / share));
        Assert.Equal((advice, false), (Advice(), ScreenQuery.Find($"{advice}/go").Any()));
    }

    [Theory]
    [InlineData(1.25f, "dodge")]
    [InlineData(1.15f, "usual")]
    public void Whoever_has_far_more_power_than_is_asked_is_not_sent_to_train(float share, string advice)
    {
        OpenFeature("悬赏");
        Ask((int)(Power / share));
        Assert.Equal(advice, Advice());
    }

    /// <summary>She need not have stood on red ground for that. Who has gathered them already isn't told to.</summary>
    [Theory]
    [InlineData(FailedCond.ProtectedDead, "guard", GroupActionMode.Gather)]
    [InlineData(FailedCond.TimeUp, "hurry", GroupActionMode.Normal)]
    [InlineData(FailedCond.EnemiesReachDestination, "hold", GroupActionMode.Normal)]
    public void Who_has_missed_what_a_fight_was_about_hears_how_to_do_it(FailedCond lostBy, string advice, GroupActionMode order)
    {
        OpenFeature("悬赏");
        Script.winCond = StagePartData.WinCond.TimeUp;
        outcome = outcome with { LostBy = lostBy, HasMissedBreak = true };
        BattleUI.groupMode = (int)order;
        Ask((int)(Power / 1.15f));
        Assert.Equal($"{advice}Later", Advice());
        Ask((int)(Power / 1.25f));
        Assert.Equal(($"{advice}On", false), (Advice(), ScreenQuery.Find($"{advice}On/go").Any()));

        BattleUI.groupMode = (int)GroupActionMode.Avoid;
        Assert.Equal(advice, Advice());
        Tap($"{advice}/go");
        Assert.Equal((int)order, BattleUI.groupMode);
    }

    [Fact]
    public void Who_fights_under_the_best_order_is_not_sent_back_to_another()
    {
        Script.bestOrder = GroupActionMode.Gather;
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        outcome = outcome with { LostBy = FailedCond.TimeUp };
        Assert.Equal("hurryOn", Advice());
    }

    [Fact]
    public void Who_has_lost_somebody_on_the_way_is_not_told_to_gather()
    {
        Script.winCond = StagePartData.WinCond.KillTarget;
        outcome = outcome with { LostBy = FailedCond.ProtectedDead, HasMissedBreak = true };
        BattleUI.groupMode = (int)GroupActionMode.Avoid;
        Assert.Equal("unbroken", Advice());
    }

    /// <summary>Nothing that the player has would have helped them, and a test drive counts for nothing.</summary>
    [Fact]
    public void Who_has_lost_with_a_lent_team_is_not_sent_to_her_own_gear_and_a_test_drive_is_no_defeat()
    {
        OpenFeature("仓库");
        Give(3018, 1);
        Array.ForEach(outcome.Team, member => member.storyGirlIndex = DatasManager.Gets<StoryGirlData>()[0].ID);
        Show(isWin: false);
        Assert.Equal("dodge", World.Find("advice")!.Children.Single(line => line.Active).Name);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal("steer", Advice());

        OLUIPage.DestroyAllPage();
        Frames(2);
        outcome = outcome with { Sortie = new Exit(this) { IsTestDrive = true } };
        Show(isWin: false);
        Assert.Empty(ScreenQuery.Find("advice"));
    }

    private int Power => DataTools.CombatEffectivenessValue(outcome.Team.Select(pilot => pilot.girlID));

    private static void Ask(int power) => DatasManager.DataUtils.GetBattleValueData(
        DatasManager.Get<BattleData>(Stage(Prologue).BattleID[0])!, Stage(Prologue).GetLevel())!.RecommendAbility = power;

    private string Advice()
    {
        OLUIPage.DestroyAllPage();
        Frames(2);
        Show(isWin: false);
        return World.Find("advice")!.Children.Single(line => line.Active).Name;
    }
}

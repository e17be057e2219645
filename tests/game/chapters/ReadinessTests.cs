using Tideward.Features.Garage;

namespace Tideward.Tests.Chapters;

public class ReadinessTests : OnlineTest
{
    private const int Mio = 12, Sable = 13;

    private int starts;

    public ReadinessTests() => LogIn();

    [Fact]
    public void It_names_the_enemies_and_the_team_and_starts_only_once()
    {
        Open();
        Assert.Superset(new HashSet<string> { "貨櫃蟹", "洋澪", "墨汐" }, ScreenQuery.Texts().ToHashSet());
        PressStart();
        PressStart();
        Assert.Equal(1, starts);
    }

    [Fact]
    public void No_text_of_any_stage_is_shortened_here_or_in_its_box()
    {
        var box = Game.Load<Template>(nameof(StageInfoBox))!.Spawn<StageInfoBox>(OLUIRoot.Create().normalRoot);
        Open();
        Assert.All(DatasManager.Gets<StageData>().Where(stage => stage.RegionMapLocation != 0), stage =>
        {
            box.RefreshData(stage);
            OLUIPage.GetUIPage<ReadinessPage>()!.Init(new Rehearsal(stage));
            Seconds(0.5f);
            Assert.Empty(ScreenQuery.CutOff().Select(node => node.Get<Label>()?.Text));
        });
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void It_starts_by_itself_unless_the_player_stirs(bool stirs, int started)
    {
        Open();
        if (stirs)
            Hand.Tap(World.Find("pilots")!);
        Seconds(31);
        Assert.Equal(started, starts);
    }

    [Fact]
    public void A_team_that_is_far_too_weak_is_asked_again()
    {
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(103)!, 1)!.RecommendAbility = 9000;
        Open();
        PressStart();
        AnswerAlert("取消");
        Assert.Equal(0, starts);
        PressStart();
        AnswerAlert("照樣出擊");
        Assert.Equal(1, starts);
    }

    /// <summary>The scale is of use only if it stays quiet before a fight that the player can win.</summary>
    [Theory]
    [InlineData(0.95f, 1)]
    [InlineData(0.85f, 0)]
    public void Only_a_team_that_would_truly_lose_is_asked_again(float share, int started)
    {
        const int Recommended = 9000;
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(103)!, 1)!.RecommendAbility = Recommended;
        foreach (var mecha in DataCenter.Data.WidgetGroup.Values)
            mecha.BattlePower = 0;
        WidgetGroupTools.GetWidgetGroup(DataCenter.Data.Girls[Mio])!.BattlePower = (int)(share * Recommended);
        Open();
        PressStart();
        Assert.Equal(started, starts);
    }

    [Fact]
    public void A_pilot_without_legs_keeps_the_team_at_home()
    {
        WidgetGroupTools.GetWidgetGroup(DataCenter.Data.Girls[13])!.Widgets.Remove(WidgetType.Legs);
        Open();
        PressStart();
        Seconds(0.6f);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("小隊裡的墨汐，港機還沒裝齊"));
        Assert.Equal(0, starts);
    }

    [Fact]
    public void To_a_duel_she_sends_one_pilot_alone()
    {
        var duel = new Readiness(new StageData { SceneSubType = SceneSubType.DuelChallenge });
        Assert.Equal((false, true), (duel.Check(Team(Mio, Sable)), duel.Check(Team(Mio))));

        static ReadyTeam Team(params int[] pilots) => new(Squads.InTurn(new() { [1] = new() { Girls = [.. pilots] } }), 1);
    }

    [Fact]
    public void An_encounter_on_a_map_shows_the_pilots_of_the_story_and_can_be_put_away()
    {
        StoryGirlData guest = new() { ID = 9, GirlID = 15, GirlSkin = 1501, GirlLevel = 33, RecommendAbility = 4321 };
        DatasManager.ReceiveFromBaseDatas([new[] { guest }]);

        Open(new(Squads.OfStory(guest.ID, 0), 2));
        Seconds(0.5f);
        Hand.Tap(World.Find("showMessageToggle")!);

        Assert.Superset(new HashSet<string> { "麥穗", "Lv.33", "TEAM_2", "0004321" }, ScreenQuery.Texts().ToHashSet());
        Assert.True(new Readiness(DatasManager.Get<StageData>(1)!).DoNotShowThis);
    }

    [Fact]
    public void Putting_the_page_away_lasts_for_the_day_and_for_that_stage()
    {
        Readiness first = new(DatasManager.Get<StageData>(1)!), next = new(DatasManager.Get<StageData>(2)!);
        first.DoNotShowThis = true;
        Assert.Equal((true, false), (first.DoNotShowThis, next.DoNotShowThis));
        Calendar.Now += TimeSpan.FromDays(1);
        Assert.False(first.DoNotShowThis);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    public void A_page_that_was_put_away_comes_back_when_its_team_is_gone(int team, int started)
    {
        var stage = new Rehearsal(DatasManager.Get<StageData>(1)!) { Started = () => starts++ };
        (stage.DoNotShowThis, stage.StandingTeam) = (true, team);
        StageStart.Prepare(stage);
        Seconds(1);
        Assert.Equal((started, started == 0), (starts, IsShown<ReadinessPage>()));
    }

    [Fact]
    public void To_a_relay_she_sends_every_team_that_it_asks_for_as_she_has_formed_them_in_the_hangar()
    {
        GoToHomePage();
        var stage = new StageData { ID = 9, BattleID = [103], NeedNumTeam = 2 };
        Dictionary<int, ProtoRoleBattleGroup> teams = [];
        Squads? sent = null;
        OLUIPage.ShowPage<ReadinessPage>(new RelayReadiness(stage, teams, squads => new StageSortie(stage, sent = squads)));
        Until(IsShown<ReadinessPage>);
        Assert.Equal([Mio, Sable], teams[1].Girls.Order());
        var leader = teams[1].Girls[0];

        Hand.Tap(World.Find("pilots")!.Children.First());
        Until(IsShown<GaragePage>);
        var hangar = World.Roots.Select(root => root.GetBelow<GarageUI>()).OfType<GarageUI>().Single();
        hangar.Run(hangar.Embattle(teams[1].Girls[1], 0, () => { }));
        Seconds(1);
        World.Find("btn_teamConfig")!.Get<Button>()!.Press();
        Until(IsShown<ReadinessPage>);
        Assert.Equal(leader, teams[1].Girls[1]);

        OLUIPage.GetUIPage<ReadinessPage>()!.StepOn();
        Frames(2);
        Assert.Equal(teams[1].Girls, sent!.LineUp([]).Select(pilot => pilot.girlID));
    }

    [Fact]
    public void The_team_of_a_challenge_comes_as_worn_out_as_its_last_battle_has_left_it()
    {
        var stage = DatasManager.Get<StageData>(1)!;
        QuickFormationTools.SaveQFGirlBattleInfo(
            new() { [1] = new() { BattleGroupId = 1, Girls = [Mio] } }, new() { [Mio] = new() { Hp = 35, Power = 80 } }, 1);
        var formation = QuickFormationData.Create(1, (teams, done) =>
        {
            teams[1].Girls.Add(Sable);
            Model.QFGirlBattleGroup = teams;
            done();
        });
        Assets.Add("pages.view", "TestView : Page");
        OLUIPage.ShowPage<Tower>();
        Until(IsShown<Tower>);
        OLUIPage.ShowPage<ReadinessPage>(new QuickReadiness(stage, formation, squads => new StageSortie(stage, squads)));
        Until(IsShown<ReadinessPage>);
        Assert.Equal([0.35f], ScreenQuery.Find("green").Select(bar => bar.Node.Get<Meter>()!.Value));

        Hand.Tap(World.Find("pilots")!.Children.First());
        Until(IsShown<QuickFormationPage>);
        Assert.False(IsShown<Tower>());
        OLUIPage.GetUIPage<QuickFormationPage>()!.StepOn();
        Until(() => ScreenQuery.Find("green").Count() == 2);
    }

    private static void PressStart() => Hand.Tap(World.Find("startButton")!);

    private void Open(ReadyTeam? team = null)
    {
        OLUIPage.ShowPage<ReadinessPage>(new Rehearsal(DatasManager.Get<StageData>(1)!) { Team = team, Started = () => starts++ });
        Until(IsShown<ReadinessPage>);
    }

    private sealed class Tower : OLUIPage
    {
        public Tower() : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";
    }

    /// <summary>Begins no battle.</summary>
    private sealed class Rehearsal(StageData stage) : Readiness(stage)
    {
        public ReadyTeam? Team { get; init; }
        public Action? Started { get; init; }
        public override IReadOnlyList<ReadyTeam> Teams => Team is null ? base.Teams : [Team];

        public override void Start(ReadyTeam team, Action? refused = null) => Started?.Invoke();
    }
}

using System.Globalization;
using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;
using Tideward.Harness.Tours.Arrows;
using Tideward.Map;

namespace Tideward.Tests.Strength;

/// <summary>What the game says would make a team stronger is done to the letter, and compared with what it said.</summary>
public sealed class WayUpTests : LessonWalk
{
    private const int Gold = 1001, Crate = 3018, Purse = 3006, Parts = 2001, Team = 1;
    private const int Harpoon = 30011, Plates = 39001, Fender = 39002;
    private const int Newcomer = 14, Notice = 5014;
    private const int MinutesOfWork = 240;
    private const int BeforeTheIsles = 20101;
    private const int TooMuch = 99_999, SecondTeam = 2;

    /// <summary>Of what was promised.</summary>
    private const float Kept = 0.9f;

    /// <summary>Of the team's power.</summary>
    private const float SmallChange = 0.01f;

    private const int States = 3;

    public WayUpTests()
        : base(skipTutorial: true)
    {
        WinStoryUpTo(BeforeTheIsles);
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != StrengthLessons.SpendFirst);
        GuideManager.instance.groups.Single().Restore(0);
        Follow();
    }

    private static int Power => DataTools.CombatEffectivenessValue(Team);

    [Fact]
    public void Whoever_follows_gets_what_she_was_promised()
    {
        // One after the other, since she comes out of each with nothing left to do.
        foreach (var kind in new[]
            {
                typeof(SpareShells), typeof(BetterPieces), typeof(ClosedCrates), typeof(StrongerPilots), typeof(IdleWorks),
                typeof(FullStores),
            })
        {
            Have(kind);
            var team = UnusedStrength.OfTeam(Team);
            var remedy = WayUp.NextFor(team)!;
            Assert.IsType(kind, remedy);
            var (promised, before) = (remedy.GainOf(team), Power);
            Assert.Equal(remedy is HangarRemedy, promised > 0);

            // As the page of a defeat does.
            WayUp.Walk(Team, promised);
            Follow();
            Assert.True(Power - before >= Kept * promised, $"{remedy}: {Power - before} of {promised} at {before}. {Way}");
        }
    }

    /// <summary>Each pilot has something to strengthen, and the arrow would otherwise send her to and fro between them.</summary>
    [Fact]
    public void The_arrow_at_shells_stays_with_the_pilot_whose_pieces_lie_open()
    {
        Have(typeof(SpareShells));
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        var team = UnusedStrength.OfTeam(Team);
        foreach (var cell in hangar.garageRoleManage.Cells.Where(cell => cell.Pilot > 0).ToList())
        {
            Hand.Tap(cell.button.Node);
            Seconds(1);
            Assert.Equal((cell.Pilot, cell.Pilot), (hangar.GetRoleId(), new SpareShells().Whom(team)?.Id));
        }
    }

    /// <summary>The piece in it would only move to a letter. A purse takes no room.</summary>
    [Fact]
    public void With_full_stores_no_dot_leads_to_a_crate()
    {
        Give(Crate, 1);
        Give(Purse, 1);
        Assert.Equal((true, true), (DataTools.JudgeBackpackItemCanUse(Crate), DataTools.JudgeBackpackItemCanUse(Purse)));
        FillStores();
        Assert.Equal((false, true), (DataTools.JudgeBackpackItemCanUse(Crate), DataTools.JudgeBackpackItemCanUse(Purse)));
    }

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

    [Fact]
    public void With_full_stores_she_makes_room_first_if_she_can()
    {
        Give(Purse, 1);
        Give(Crate, 1);
        Assert.IsType<ClosedCrates>(Next());
        FillStores();
        Assert.IsType<FullStores>(Next());

        var dismantling = DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.MechaDecompose)!;
        (var condition, dismantling.OpenCondition) = (dismantling.OpenCondition, OpenFunctionData.Closed);
        Assert.IsType<ClosedCrates>(Next());
        dismantling.OpenCondition = condition;
        Assert.IsType<FullStores>(Next());
        foreach (var piece in Model.Widgets.Values)
            piece.Locked = true;
        Assert.IsType<ClosedCrates>(Next());

        static Remedy? Next() => WayUp.NextFor(UnusedStrength.OfTeam(Team));
    }

    /// <summary>To take things apart wins no fight, and better pieces may be among those that fill the stores.</summary>
    [Fact]
    public void With_full_stores_and_nothing_that_waits_for_room_she_first_uses_what_she_has()
    {
        Have(typeof(BetterPieces));
        FillStores();
        Assert.IsType<BetterPieces>(WayUp.NextFor(UnusedStrength.OfTeam(Team)));
        Follow();
        FillStores();
        Assert.IsType<FullStores>(WayUp.NextFor(UnusedStrength.OfTeam(Team)));
    }

    [Fact]
    public void To_make_room_for_another_team_takes_nothing_apart_that_the_first_wants()
    {
        Have(typeof(BetterPieces));
        var first = UnusedStrength.OfTeam(Team);
        var wanted = Model.Widgets.Values.Where(piece => piece.WidgetGroupId == "" && first.Wants(piece)).ToList();
        Assert.NotEmpty(wanted);
        Assert.Null(FullStores.NextOf(wanted, [], new UnusedStrength([])));
    }

    [Fact]
    public void The_page_before_a_lost_fight_leads_to_where_room_is_made()
    {
        Have(typeof(FullStores));
        var team = DataCenter.GetBattleGroupByIndex(Team);
        AskWhetherToGoWith(team);
        Assert.Contains("去解體", ScreenQuery.Texts());
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepOn();
        Until(IsShown<RecruitWidgetPage>);
        Assert.Equal(RecruitWidgetUI.DismantleTab, OLUIPage.GetUIPage<RecruitWidgetPage>()!.rwu.pageType);
    }

    /// <summary>She gets one in weeks, so an arrow that takes the first thing of the list would waste it.</summary>
    [Fact]
    public void A_box_of_choice_is_opened_for_what_the_team_lacks_or_stays_closed()
    {
        const int arms = 3065, gifts = 3066, notices = 3067, heavyHand = 15;
        Give(gifts, 1);
        Assert.Null(WayUp.NextFor(UnusedStrength.OfTeam(Team)));
        var crew = Model.Girls.Keys.ToHashSet();
        Give(arms, DataCenter.TeamPlaces);
        Give(notices, 1);
        Follow();
        var newcomer = Assert.Single(Model.Girls.Keys, pilot => !crew.Contains(pilot));
        Assert.Equal(GirlQualityType.SSR, DatasManager.Get<GirlData>(newcomer)!.GirlQualityType);
        Assert.Contains(newcomer, DataCenter.GetBattleGroupByIndex(Team));
        var chosen = Model.Widgets.Values.Where(piece => piece.QualityType == WidgetQualityType.SR).ToList();
        Assert.Equal(DataCenter.TeamPlaces, chosen.Count + DataTools.GetItemNum(arms));
        Assert.NotEmpty(chosen);
        Assert.All(chosen, piece => Assert.True(DataTools.JudgeWidgetUsed(piece), Way));

        Give(Notice + heavyHand - Newcomer, 1);

        // It is chosen for her, and not for somebody who would better go in her place.
        LetNextStageAsk(1);
        LocalUserStorage.passedOver = [.. Model.Girls.Keys];
        var best = BoxChoice.BestOf(DatasManager.Get<ItemData>(arms)!, new UnusedStrength([Model.Girls[heavyHand]]))!.Value;
        Assert.Equal(EquipSubType.ArtilleryWeapon, DatasManager.Get<WidgetData>(best.Id)!.EquipSubType);
    }

    /// <summary>It says by how much she would be stronger, and leads to the hangar of those who have lost.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(1, 2)]
    [InlineData(4)]
    public void What_an_advice_promises_is_kept_with_the_teams_that_were_sent(params int[] teams)
    {
        OpenFeature("第四小队");
        foreach (var (place, pilot) in new[] { Newcomer, Newcomer + 1 }.Index())
        {
            Give(Notice + pilot - Newcomer, 1);
            Do(ServerManager.Embattle(pilot, teams[^1], place));
        }

        Follow();
        Have(typeof(SpareShells));
        var sent = teams.SelectMany(DataCenter.GetBattleGroupByIndex).Where(pilot => pilot != 0).ToList();
        AskWhetherToGoWith(sent);
        var promised = int.Parse(
            World.Find("shells/gain/number")!.Get<Label>()!.Text, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign);
        var before = teams.Sum(DataTools.CombatEffectivenessValue);
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepOn();
        BeginAt("\nadvice:");
        FollowAll();
        var gained = teams.Sum(DataTools.CombatEffectivenessValue) - before;
        Assert.True(gained >= Kept * promised, $"{gained} of {promised} at {before}. {Way}");
    }

    /// <summary>On a map she fights beside the first. The diary of a player who follows must not look for her gain there.</summary>
    [Fact]
    public void Where_the_first_team_lacks_nothing_the_other_gets_the_comrades_that_it_was_promised()
    {
        foreach (var recruit in Enumerable.Range(0, 3))
            Give(Notice + recruit, 1);
        Do(ServerManager.Embattle(Newcomer, SecondTeam, 0));
        Follow();
        List<Advice> heeded = [];
        var diary = new FollowedRoad();
        diary.Passed += stage => heeded.AddRange(stage.Advice);
        diary.SetOut(Stage(BeforeTheIsles));
        AskWhetherToGoWith([.. DataCenter.GetBattleGroupByIndex(Team), Newcomer]);
        var promise = World.Find("bench/gain/number")!.Get<Label>()!.Text;
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepOn();
        diary.Heed("bench", promise);
        BeginAt("\nbench:");
        FollowAll();
        diary.Arrive();
        var advice = Assert.Single(heeded);
        Assert.True(advice.Promised > 0 && advice.Gained >= Kept * advice.Promised, $"{advice}. {Way}");
    }

    /// <summary>A team with empty places would always gain the most, and fights for nothing.</summary>
    [Theory]
    [InlineData(false, 1, 1, 2)]
    [InlineData(false, 2, 2)]
    [InlineData(true, 2, 1, 2)]
    public void Of_several_teams_that_have_lost_the_first_is_helped_as_long_as_it_can_be(
        bool isFirstAtItsBest, int helped, params int[] sent)
    {
        Give(Notice, 1);
        Do(ServerManager.Embattle(Newcomer, SecondTeam, 0));
        Follow();
        Have(typeof(SpareShells));
        if (isFirstAtItsBest)
        {
            foreach (var piece in DataCenter.GetBattleGroupByIndex(Team).SelectMany(
                pilot => WidgetGroupTools.GetWidgetDictionary(Model.Girls[pilot])!.Values))
                piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)!.IntensifyMax;
        }

        var pilots = sent.SelectMany(DataCenter.GetBattleGroupByIndex).Where(pilot => pilot != 0).ToList();
        AskWhetherToGoWith(pilots);
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepOn();
        Assert.Equal((true, helped), (WayUp.IsWalked, WayUp.Team));
    }

    /// <summary>Her shells would be lost on a team that still can't win.</summary>
    [Fact]
    public void Before_another_team_is_helped_the_one_that_is_ready_is_named_and_chosen()
    {
        const int asked = 6100;
        const string ready = "第一小隊準備好了。這一場換她們去。", stronger = "第一小隊比較有把握。這一場換她們去。";
        Give(Notice, 1);
        Do(ServerManager.Embattle(Newcomer, SecondTeam, 0));
        Have(typeof(SpareShells));
        var next = DataTools.GetMaxStage(isComplete: false)!;
        LetNextStageAsk(asked);
        var chosen = PrepareFor(next);
        chosen.TurnTo(SecondTeam);
        Assert.DoesNotContain(ready, Ask());
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepBack();
        Until(() => !IsShown<WeakTeamPage>());

        // What lies unused is the next thing that she hears of.
        var mecha = Model.WidgetGroup[Model.BattleGroup[Team].WidgetGroups[0]];
        mecha.BattlePower += (int)(0.95f * asked) - Power;
        Assert.Contains(stronger, Ask());
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepBack();
        Until(() => !IsShown<WeakTeamPage>());
        mecha.BattlePower += asked;
        Assert.Contains(ready, Ask());
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepOn();
        Until(() => !IsShown<WeakTeamPage>());
        Assert.Equal(Team, chosen.Chosen.Number);

        // While the other is ready nobody is told what would help the first.
        mecha.BattlePower -= asked;
        Model.WidgetGroup[Model.BattleGroup[SecondTeam].WidgetGroups[0]].BattlePower += asked;
        chosen = PrepareFor(next);
        chosen.TurnTo(SecondTeam);
        Seconds(2);
        Assert.Null(GuideUI.instance!.cmd);
        chosen.TurnTo(Team);
        Seconds(2);
        Assert.NotNull(GuideUI.instance.cmd);

        ReadinessUI PrepareFor(StageData stage)
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage<ReadinessPage>(new Readiness(stage));
            Until(IsShown<ReadinessPage>);
            Settle();
            return OLUIPage.GetUIPage<ReadinessPage>()!.ui;
        }

        HashSet<string> Ask()
        {
            chosen.startButton.Press();
            Until(IsShown<WeakTeamPage>);
            Settle();
            return [.. ScreenQuery.Texts()];
        }
    }

    /// <summary>Lesson 20 has taught her to hold until it stops by itself.</summary>
    [Fact]
    public void Alone_in_another_team_a_pilot_gets_no_more_shells_than_beside_the_first_unless_she_has_lost()
    {
        Give(Notice, 1);
        Do(ServerManager.Embattle(Newcomer, SecondTeam, 0));
        Have(typeof(SpareShells));
        var pieces = WidgetGroupTools.GetWidgetDictionary(Model.Girls[Newcomer])!.Values.ToList();
        var shared = ShellsFor(pieces);
        WayUp.Walk(SecondTeam);
        var alone = ShellsFor(pieces);
        Assert.True(shared < alone / 2, $"{shared} of {alone}");

        static int ShellsFor(List<ProtoWidget> pieces) => pieces.Sum(piece => HoldStrengthening.GoldFor(
            piece, UnusedStrength.OfTeamOf(piece).Shares.With(piece).StrengthLevel - piece.StrengthLevel));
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

    [Fact]
    public void To_make_room_what_she_has_never_looked_at_goes_last()
    {
        Give(Harpoon, 2);
        var offered = Model.Widgets.Values
            .Where(piece => piece.WidgetConfigId == Harpoon && !DataTools.JudgeWidgetUsed(piece)).Take(2).ToList();
        var nobody = new UnusedStrength([]);
        offered.ForEach(LocalUserStorage.AddNewProtoWidget);
        LocalUserStorage.RemoveProtoWidget(offered[1]);
        Assert.Equal(offered[1], FullStores.NextOf(offered, [], nobody));
        Assert.Equal(offered[0], FullStores.NextOf(offered, [offered[1]], nobody));
    }

    /// <summary>No team goes out with her, and no other door opens for it.</summary>
    [Fact]
    public void Whoever_lacks_a_piece_is_dressed_before_all_others()
    {
        Give(Crate, 1);
        Have(typeof(BetterPieces));
        var last = Model.Girls[DataCenter.GetBattleGroupByIndex(Team).Last(pilot => pilot != 0)];
        Do(ServerManager.ChangeWidget(last.WidgetGroupId, "", (int)WidgetType.Legs));
        var team = UnusedStrength.OfTeam(Team);
        Assert.IsType<BetterPieces>(WayUp.NextFor(team));
        Assert.IsType<BetterPieces>(WayUp.GoingOn(team));
        Assert.Equal(last, team.Underdressed);
        Follow();
        Assert.False(WidgetGroupTools.IsEmptyWidget(last), Way);
    }

    /// <summary>One more level of them costs little, and adds less.</summary>
    [Fact]
    public void Accessories_take_no_shells_from_what_adds_more()
    {
        Give(Gold, 10_000);
        var without = UnusedStrength.OfTeam(Team).InShells;
        Give(Plates, 1);
        Give(Fender, 1);
        foreach (var mecha in Model.BattleGroup[Team].WidgetGroups.Where(id => id != ""))
            Do(ServerManager.AutoEquip(mecha));
        Assert.Equal(2, Model.Widgets.Values.Count(piece => piece.WidgetConfigId is Plates or Fender && DataTools.JudgeWidgetUsed(piece)));
        var with = UnusedStrength.OfTeam(Team).InShells;
        Assert.True(with >= 0.98f * without, $"{with} of {without}");
    }

    [Fact]
    public void Many_pieces_of_one_make_hide_no_other()
    {
        Give(Fender, 80, WidgetQualityType.SR);
        foreach (var mecha in Model.BattleGroup[Team].WidgetGroups.Where(id => id != ""))
            Do(ServerManager.AutoEquip(mecha));
        Assert.Equal(0, UnusedStrength.OfTeam(Team).InPieces);
        Give(Plates, 1);
        Assert.NotEqual(0, UnusedStrength.OfTeam(Team).InPieces);
    }

    /// <summary>Whatever a player has, she gets what the first advice promises, and leaves nothing better in the stores.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(13)]
    public void In_any_state_the_way_up_keeps_its_word(int seed)
    {
        LetNextStageAsk(TooMuch);
        var dice = new Random(seed);
        for (var state = 0; state < States; state++)
        {
            Shake(dice);
            var team = UnusedStrength.OfTeam(Team);
            var (remedy, before) = (WayUp.NextFor(team), Power);
            var promised = remedy?.GainOf(team) ?? 0;
            Assert.True(remedy is null || DataTools.CheckButtonOpen(remedy.Door));

            Follow();
            Assert.True(Power - before >= Kept * promised, $"{remedy}: {Power - before} of {promised} at {before}. {Way}");
            foreach (var pilot in DataCenter.GetBattleGroupByIndex(Team).Select(id => Model.Girls[id]))
            {
                var (best, slot, piece) = BestChange(pilot);
                Assert.True(
                    best <= SmallChange * Power, $"{piece?.WidgetConfigId} as {slot} would give {pilot.Id} another {best}. {Way}");
            }
        }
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

    /// <summary>The page before a fight that is as good as lost gives the same advice as the one after it.</summary>
    private void AskWhetherToGoWith(IReadOnlyList<int> pilots)
    {
        OLUIPage.ShowPage<WeakTeamPage>(
            new WeakTeamPage.Question(Stage(BeforeTheIsles), pilots, () => { }, door => Doors.Open(door)));
        Until(IsShown<WeakTeamPage>);
        Settle();
    }

    private static void LetNextStageAsk(int power)
    {
        var next = DataTools.GetMaxStage(isComplete: false)!;
        var battle = DatasManager.Get<BattleData>(next.BattleID[0])!;
        DatasManager.DataUtils.GetBattleValueData(battle, next.GetLevel())!.RecommendAbility = power;
    }

    /// <summary>What any one free piece would add.</summary>
    private static (int Gain, WidgetType Slot, ProtoWidget? Piece) BestChange(ProtoGirl pilot)
    {
        var worn = WidgetGroupTools.GetWidgetDictionary(pilot)!;
        return (
            from piece in Model.Widgets.Values.Where(DataTools.CanWear)
            from slot in Enum.GetValues<WidgetType>()
            where PieceKinds.KindOf(slot) == DatasManager.Get<WidgetData>(piece.WidgetConfigId)!.EquipType
                && !worn.Any(other => other.Key != slot && other.Value.WidgetConfigId == piece.WidgetConfigId)
            select (DataTools.GetPowerGain(pilot, slot, piece), slot, piece)).Append(default).MaxBy(change => change.Item1);
    }

    /// <summary>From the chart until nothing useful lies about.</summary>
    private void Follow()
    {
        BeginAt($"\n{Power}:");
        Remedy? left = null;

        // A piece may be finished just as she is.
        for (var visits = 0; visits == 0 || (visits < 2 && left is FinishedPieces); visits++)
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage<ChapterPage>();
            Settle();
            FollowAll();
            left = WayUp.GoingOn(UnusedStrength.OfTeam(Team));
        }

        Assert.True(left is null, $"{left} is left. {Way}");
    }

    /// <summary>With pieces that she has seen.</summary>
    private void FillStores(int free = 0)
    {
        Give(Harpoon, DataTools.GetBackPackAvailableVolume() - free);
        foreach (var piece in Model.Widgets.Values)
            LocalUserStorage.RemoveProtoWidget(piece);
    }

    /// <summary>Some of everything, and now and then full stores, a mecha with an empty place, or another pilot.</summary>
    private void Shake(Random dice)
    {
        int[] kinds = [.. DatasManager.Gets<WidgetData>().Select(row => row.ID)];
        Give(Gold, dice.Next(8000));
        Give(Parts, 1 + dice.Next(20));
        for (var kind = dice.Next(6); kind > 0; kind--)
        {
            var piece = dice.GetItems(kinds, 1)[0];
            for (var copies = dice.Next(1, 8); copies > 0; copies--)
                Give(piece, 1, (WidgetQualityType)dice.Next(4));
        }

        if (dice.Next(2) == 0)
            Give(Crate, 1 + dice.Next(3));
        if (dice.Next(3) == 0)
            Give(Notice, 1);
        if (dice.Next(3) == 0)
            FillStores(free: dice.Next(2));
        if (dice.Next(3) == 0)
            Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "later", I32_1 = MinutesOfWork }));
        if (dice.Next(2) == 0)
        {
            var mecha = dice.GetItems([.. Model.BattleGroup[Team].WidgetGroups.Where(id => id != "")], 1)[0];
            Do(ServerManager.ChangeWidget(mecha, "", dice.Next(4)));
        }

        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
    }

    private void Have(Type remedy)
    {
        switch (remedy.Name)
        {
            case nameof(SpareShells):
                Give(Gold, 7575);
                break;
            case nameof(BetterPieces):
                foreach (var piece in new[] { 30011, 30012, 30013, 30014, 30081, 30082, 30083, 30084 })
                    Give(piece, 1, WidgetQualityType.SR);
                break;
            case nameof(StrongerPilots):
                Give(Notice, 1);
                Do(ServerManager.Embattle(Newcomer, Team, DataCenter.TeamPlaces - 1));
                break;
            case nameof(ClosedCrates):
                Give(Crate, 2);
                break;
            case nameof(FullStores):
                Give(Crate, 1);
                FillStores();
                break;
            case nameof(IdleWorks):
                // Her dock is still taken, and perhaps once more by what she has left.
                do
                {
                    Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "later", I32_1 = MinutesOfWork }));
                    Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
                    Follow();
                }
                while (Model.protoBuild.Count > 0);
                Give(Gold, 600);
                Give(Parts, 5);
                break;
        }
    }
}

/*
 * Checks which team is helped, and by how much, when a team other than the first is sent to fight.
 * Tests put a newcomer into the second or a later team, give something that can make a team
 * stronger, then open the weak-team page and step on from it. Follow comes before the new gift
 * where the first team should have nothing older left to do. Promised gains are compared with the
 * power after the walk, or with the diary's record, and Kept lets a tenth be missing.
 */
using System.Globalization;
using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;
using Tideward.Harness.Tours.Arrows;

namespace Tideward.Tests.Strength;

/// <summary>Of several teams, the advice after a defeat and before a hopeless fight helps the right one.</summary>
public sealed class LostTeamTests : StrengthWalk
{
    /// <summary>It says by how much she would be stronger, and leads to the hangar of those who have lost.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(1, 2)]
    [InlineData(4)]
    public void What_an_advice_promises_is_kept_with_the_teams_that_were_sent(params int[] teams)
    {
        // Team 4 is one of the cases, so the fourth team is opened before pilots are placed in it.
        OpenFeature("第四小队");
        // Notices and pilots run in step: pilot 15 comes with notice 5015 and takes place 1 of the
        // last team sent.
        foreach (var (place, pilot) in new[] { Newcomer, Newcomer + 1 }.Index())
        {
            Give(Notice + pilot - Newcomer, 1);
            Do(ServerManager.Embattle(pilot, teams[^1], place));
        }

        Follow();
        Have(typeof(SpareShells));
        var sent = teams.SelectMany(DataCenter.GetBattleGroupByIndex).Where(pilot => pilot != 0).ToList();
        AskWhetherToGoWith(sent);
        // The label may read like +1,234, and int.Parse takes the separator only with
        // AllowThousands.
        var promised = int.Parse(
            World.Find("shells/gain/number")!.Get<Label>()!.Text, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign);
        // Summed over the teams sent, since the gain may fall to any of them, and read before the
        // walk changes it.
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
        // Pilots 14, 15 and 16 join, but only the first gets a place in the second team. The
        // others are the comrades who can fill it up.
        foreach (var recruit in Enumerable.Range(0, 3))
            Give(Notice + recruit, 1);
        Do(ServerManager.Embattle(Newcomer, SecondTeam, 0));
        Follow();
        List<Advice> heeded = [];
        var diary = new FollowedRoad();
        // The handler is attached before the diary sets out, so that heeded gets the advice of
        // each stage passed on the way.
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
        // A promise of zero would be kept by no gain at all, so it has to be positive too.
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
        // Pieces at their highest level can take no shells, so the first team can't use the gold
        // and the help must go to the second.
        if (isFirstAtItsBest)
        {
            foreach (var piece in DataCenter.GetBattleGroupByIndex(Team).SelectMany(
                pilot => WidgetGroupTools.GetWidgetDictionary(Model.Girls[pilot])!.Values))
                piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)!.IntensifyMax;
        }

        // Empty places are listed as 0 and are no pilots to send.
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
        // The next Ask waits until the page is shown, and one still closing would end that wait
        // too early.
        Until(() => !IsShown<WeakTeamPage>());

        // What lies unused is the next thing that she hears of.
        var mecha = Model.WidgetGroup[Model.BattleGroup[Team].WidgetGroups[0]];
        // Lifts the first team's power to about 5795 of the 6100 asked: a better chance, but not
        // yet ready. Adding another 6100 below puts it well past the mark.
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
        // Now the second team is past 6100 and the first is back at about 5795. With the second
        // chosen no arrow shows; with the first chosen one does.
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

        // Leaves the weak-team page open, so the caller must step back or on before asking again.
        // It reads chosen at each call, and so presses the button of the page prepared last.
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
        // Must be measured before WayUp.Walk, which marks the second team as the one to be helped
        // and so raises what its pieces may take.
        var shared = ShellsFor(pieces);
        WayUp.Walk(SecondTeam);
        var alone = ShellsFor(pieces);
        Assert.True(shared < alone / 2, $"{shared} of {alone}");

        // Adds up the gold for the levels each piece is still meant to gain: one at level 3 with a
        // share up to 8 counts the cost of 5 levels. The share is worked out anew at each call.
        static int ShellsFor(List<ProtoWidget> pieces) => pieces.Sum(piece => HoldStrengthening.GoldFor(
            piece, UnusedStrength.OfTeamOf(piece).Shares.With(piece).StrengthLevel - piece.StrengthLevel));
    }
}

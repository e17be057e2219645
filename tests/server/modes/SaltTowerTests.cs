/*
 * Climbs a salt tower through the server's operations and checks who may be sent, what a fight
 * leaves behind, and what a run costs and brings. Enter makes a player and the tower's record, and
 * the helpers at the end build the requests from that record. SelectDifficulty must come before a
 * fight, Begin before End, and a run must be over or reset before the next can be chosen. The
 * tests hold on to the one record that the operations change, so they see each result in it and
 * also write wounds straight into it.
 */
namespace Tideward.Tests;

/// <summary>The salt towers. The first day of the tests is a Monday, on which the coarse one is open.</summary>
public class SaltTowerTests : RuleTest
{
    /// <summary>
    /// Today is the ID of a tower's row, and goes out as I32_1 in the requests. Deed is an item
    /// here and hides the type of the same name, which must therefore be written as Server.Deed in
    /// this class.
    /// </summary>
    private const int Today = 1, FirstFloor = 23011, Key = 3056, Core = 2008, Deed = 4042;

    /// <summary>Worked example: what a floor has left of four pilots is what the next one finds.</summary>
    [Fact]
    public void Wounds_climb_along_and_a_lost_fight_leaves_her_pilots_below()
    {
        var (player, tower) = Enter();
        SaltTowerOperations.SelectDifficulty(player, Choose(1));
        // The order matters, as the life in the report is matched to the team by place.
        List<int> four = [.. GirlTools.Crew.Select(pilot => pilot.ID).Where(DatasManager.Get<TalentTowerData>(Today)!.LetsIn).Take(4)];
        foreach (var notice in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            player.Receive(new(notice.ID, 1));
        SaltTowerOperations.SetTalentTowerBattleGroup(player, Send(four));
        // In the order of the team: the third has no life left, and the second and fourth are hurt
        // but can still fight.
        int[] left = [100, 60, 0, 35];
        Begin(player, tower);
        // A fight in the tower is kept apart from the ordinary ones: it neither names a stage in
        // the profile nor leaves a record of one.
        Assert.Equal((0, 0), (player.Profile.Battle_StageId, player.All<ProtoStage>().Count(stage => stage.Id == FirstFloor)));
        End(player, isWon: true, Report(tower, left));
        // The win leads from floor 1 to floor 2, and the life of all four is what was reported, 0
        // included.
        Assert.Equal([2, .. left], [tower.CurTier, .. Team(tower).Select(pilot => tower.GirlsStatus[pilot].Hp)]);
        // The end of a fight counts once. Without a new start there is nothing to end.
        Refuses(ErrorCode.NotInBattle, SaltTowerOperations.TalentTowerBattleEnd, player, new() { Bool_1 = true });

        // The third pilot stays below. A player who leaves a fight finds everything as before it.
        Refuses(ErrorCode.GirlsStatusError, SaltTowerOperations.TalentTowerBattleStart, player, Attack(tower));
        SaltTowerOperations.SetTalentTowerBattleGroup(player, Send(four[0], four[1], four[3]));
        Begin(player, tower);
        // An empty report is how the tests leave a fight. The second pilot keeps her 60, and of
        // the four fights here this is the one that is not counted below.
        End(player, isWon: false, []);
        Assert.Equal(60, tower.GirlsStatus[four[1]].Hp);

        Begin(player, tower);
        // A real defeat does count: three pilots fall to 0, the floor stays 2, and the monster
        // keeps its 40 for the next try. The fourth zero has no pilot and is dropped.
        End(player, isWon: false, Report(tower, 0, 0, 0, 0), new ProtoBattleMonsterStatus { MonsterID = 2001, HP = 40 });
        Assert.Equal((2, 40), (tower.CurTier, Assert.Single(tower.CurMonstersHP).HP));
        Refuses(ErrorCode.GirlsStatusError, SaltTowerOperations.TalentTowerBattleStart, player, Attack(tower));
        Refuses(ErrorCode.GirlsStatusError, SaltTowerOperations.SetTalentTowerBattleGroup, player, Send([.. Team(tower)]));

        // The monsters of the next floor are fresh.
        tower.GirlsStatus.Clear();
        // A pilot without an entry may fight again, so the same three can start. Their win must
        // clear away the monster with 40 left before floor 3.
        Begin(player, tower);
        End(player, isWon: true, []);
        Assert.Equal((3, 0), (tower.CurTier, tower.CurMonstersHP.Count));

        // All fights count for the player's tasks, but for the one that she left.
        Assert.Equal(3, Milestones.Times(player, Server.Deed.SaltTowerFought));
    }

    [Fact]
    public void The_strongest_who_are_let_in_stand_in_for_those_of_her_team_who_are_not()
    {
        var (player, tower) = Enter();
        foreach (var notice in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            player.Receive(new(notice.ID, 1));
        // Nobody from the first team, as that team is about to be replaced by two of these.
        List<ProtoGirl> others = [.. player.All<ProtoGirl>().Except(Fight.PilotsOf(player, team: 1))];
        var row = DatasManager.Get<TalentTowerData>(Today)!;
        var sent = others.First(pilot => row.LetsIn(pilot.Id));
        var best = player.All<ProtoGirl>().Where(pilot => pilot != sent && row.LetsIn(pilot.Id))
            .MaxBy(pilot => player.MechaOf(pilot).BattlePower)!;
        // One who is not let in, one who is, and two empty places.
        player.All<ProtoBattleGroup>().Require(1).WidgetGroups =
            [others.First(pilot => !row.LetsIn(pilot.Id)).WidgetGroupId, sent.WidgetGroupId, "", ""];
        // The choice of a depth makes up the team. The one who is let in moves up to the first
        // place, and three others fill it to four, the strongest of them right behind her.
        SaltTowerOperations.SelectDifficulty(player, Choose(1));
        Assert.Equal((4, best.Id), (Team(tower).Count, Team(tower)[1]));
        Assert.All(Team(tower), pilot => Assert.True(row.LetsIn(pilot)));
    }

    /// <summary>Unless she has formed one for the tower on that day, it is always the one that she would send now.</summary>
    [Fact]
    public void Each_run_begins_with_her_first_team_of_that_day_and_nobody_who_is_away()
    {
        var (player, tower) = Enter();
        foreach (var notice in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            player.Receive(new(notice.ID, 1));
        var row = DatasManager.Get<TalentTowerData>(Today)!;
        List<ProtoGirl> crew = [.. player.All<ProtoGirl>().Where(pilot => row.LetsIn(pilot.Id))];
        Assert.Equal(Four(0), Run(Four(0)));
        Assert.Equal(Four(4), Run(Four(4)));

        player.MechaOf(crew[4]).IsExpedition = true;
        Assert.DoesNotContain(crew[4].Id, Run(Four(4)));
        Refuses(ErrorCode.Expeditioning, SaltTowerOperations.SetTalentTowerBattleGroup, player, Send(crew[4].Id));

        // Who stands in for the wounded does so in this run alone.
        SendInFor(life: 0);
        // The team sent while crew[0] was at 0 is gone with its run, and the first team counts
        // again. The same must hold when she is only hurt, at 60.
        Assert.Equal(Four(0), Run(Four(0)));
        SendInFor(life: 60);
        Assert.Equal(Four(0), Run(Four(0)));

        // A team that she has formed while all were well climbs until the day turns. The page reads who would go before it asks her.
        SaltTowerOperations.SetTalentTowerBattleGroup(player, Send(crew[1].Id, crew[2].Id));
        // This sends crew[3] alone while crew[0] is hurt, which must not replace the pair formed
        // before.
        SendInFor(life: 60);
        // Not by Run, which would choose a depth at once: the team must be right as soon as the
        // run is reset.
        SaltTowerOperations.ResetTalentTower(player, Choose(1));
        Assert.Equal([crew[1].Id, crew[2].Id], Team(tower));
        player.MechaOf(crew[2]).IsExpedition = true;
        SaltTowerOperations.GetTalentTowerInfo(player, new() { I32_1 = Today });
        // Still two: someone else has taken the place of crew[2], and the team has not grown to
        // four.
        Assert.Equal((2, crew[1].Id, false), (Team(tower).Count, Team(tower)[0], Team(tower).Contains(crew[2].Id)));
        player.MechaOf(crew[2]).IsExpedition = false;
        Assert.Equal([crew[1].Id, crew[2].Id], Run(Four(4)));
        // Seven days later it is the same weekday, so the tower is open, but the team formed on
        // the earlier day no longer holds.
        player.At(player.Now + TimeSpan.FromDays(7), PassingTime.CatchUp);
        Assert.Equal(Four(0), Run(Four(0)));

        List<int> Four(int first) => [.. crew.Skip(first).Take(4).Select(pilot => pilot.Id)];

        void SendInFor(int life)
        {
            tower.GirlsStatus[crew[0].Id] = new() { Hp = life };
            SaltTowerOperations.SetTalentTowerBattleGroup(player, Send(crew[3].Id));
        }

        // The reset comes first, as no depth can be chosen during a run, and the tries are set
        // back so that they never run out here. The first team must be in place before the choice,
        // which reads it. The answer is a copy, which later runs cannot change.
        List<int> Run(List<int> team)
        {
            SaltTowerOperations.ResetTalentTower(player, Choose(1));
            player.Only<ProtoTalentPlayer>().ChallengeTimes = 0;
            player.All<ProtoBattleGroup>().Require(1).WidgetGroups =
                [.. team.Select(pilot => player.All<ProtoGirl>().Require(pilot).WidgetGroupId)];
            SaltTowerOperations.SelectDifficulty(player, Choose(1));
            return [.. Team(tower)];
        }
    }

    [Fact]
    public void Two_tries_a_day_are_free_and_a_key_opens_once_more()
    {
        var (player, tower) = Enter();
        for (var run = 0; run < SaltTower.FreeTries; run++)
        {
            SaltTowerOperations.SelectDifficulty(player, Choose(1));
            // A second choice during a run is refused, and for that reason rather than for want of
            // tries.
            Refuses(ErrorCode.SelectTowerDifficultyError, SaltTowerOperations.SelectDifficulty, player, Choose(1));
            tower.GirlsStatus[Mio] = new() { Hp = 1 };
            SaltTowerOperations.ResetTalentTower(player, Choose(1));
            Assert.Empty(tower.GirlsStatus);
        }

        // Depth 2 is not open yet, and that is told even though the tries are used up as well.
        // Depth 1 is open, so there the tries are what is missing.
        Refuses(ErrorCode.MaxDifficultyLimit, SaltTowerOperations.SelectDifficulty, player, Choose(2));
        Refuses(ErrorCode.ChallengeTimesLeak, SaltTowerOperations.SelectDifficulty, player, Choose(1));
        player.Stow(new(Key, 1));
        SaltTowerOperations.SelectDifficulty(player, Choose(1, withKey: true));
        Assert.Equal((0, true), (player.CountOf(Key), tower.IsClimbed));
    }

    [Fact]
    public void A_fight_from_before_the_turn_of_the_day_is_paid_and_the_new_day_is_whole()
    {
        var (player, tower) = Enter();
        SaltTowerOperations.SelectDifficulty(player, Choose(1));
        Begin(player, tower);
        player.At(player.Now + TimeSpan.FromDays(1), tomorrow =>
        {
            PassingTime.CatchUp(tomorrow);
            // Counted after the day has turned, so that only the pay for the win can make the
            // difference.
            var cores = tomorrow.CountOf(Core);
            End(tomorrow, isWon: true, []);
            // The win is paid, but the run does not go on into the new day, nor does it use up one
            // of its tries.
            Assert.Equal((true, false, 0),
                (tomorrow.CountOf(Core) > cores, tower.IsClimbed, tomorrow.Only<ProtoTalentPlayer>().ChallengeTimes));
            Refuses(ErrorCode.TalentTowerIsNotOpen, SaltTowerOperations.SelectDifficulty, tomorrow, Choose(1));
        });
    }

    [Fact]
    public void The_top_opens_the_next_depth_and_the_last_top_of_all_brings_the_deed()
    {
        var (player, tower) = Enter();
        // One past the last depth stands for a tower whose top has been reached. With all others
        // there, only this one keeps her from the deed.
        foreach (var other in DatasManager.Gets<TalentTowerData>().Where(row => row.ID != Today))
            SaltRuns.Of(player, other.ID).MaxDifficulty = SaltTower.Depths + 1;
        for (var depth = 1; depth <= SaltTower.Depths; depth++)
        {
            // The deepest depth open to her grows by one with each top, and the deed must not come
            // before the last.
            Assert.Equal((depth, 0), (tower.MaxDifficulty, player.CountOf(Deed)));
            player.Only<ProtoTalentPlayer>().ChallengeTimes = 0;
            SaltTowerOperations.SelectDifficulty(player, Choose(depth));
            // The win on the top floor ends the run, and with it this loop.
            while (tower.IsClimbed)
            {
                Begin(player, tower);
                End(player, isWon: true, []);
            }
        }

        Assert.Equal(1, player.CountOf(Deed));
    }

    [Fact]
    public void Who_is_not_let_in_today_cannot_be_sent()
    {
        var (player, tower) = Enter();
        var row = DatasManager.Get<TalentTowerData>(Today)!;
        var banned = GirlTools.Crew.First(pilot => !row.LetsIn(pilot.ID)).ID;
        // She is given the pilot, so that the refusal can only be about who is let in.
        player.All<ProtoGirl>().FindOrAdd(new() { Id = banned });
        Refuses(ErrorCode.TalentTowerProfessionLimitLeak, SaltTowerOperations.SetTalentTowerBattleGroup, player, Send(banned));
        Refuses(ErrorCode.ParamError, SaltTowerOperations.SetTalentTowerBattleGroup, player, Send(Mio, Mio));
        SaltTowerOperations.SetTalentTowerBattleGroup(player, Send(Mio));
        Assert.Equal([Mio], Team(tower));
    }

    [Fact]
    public void Each_weekday_has_one_tower_whose_depths_have_five_floors()
    {
        for (var day = 0; day < 7; day++)
            Assert.Single(DatasManager.Gets<TalentTowerData>(), tower => tower.OpenTime.Contains(day));
        foreach (var tower in DatasManager.Gets<TalentTowerData>())
        {
            for (var depth = 1; depth <= SaltTower.Depths; depth++)
                Assert.Equal([1, 2, 3, 4, 5], SaltTower.FloorsOf(tower.ID, depth).Select(floor => floor.Tier));
        }
    }

    /// <summary>
    /// The list in the record itself, not a copy. Its key 1 is the one under which Send puts a
    /// team.
    /// </summary>
    private static List<int> Team(ProtoTalentTower tower) => tower.CurGirls[1].Girls;

    private static RequestOperation Choose(int difficulty, bool withKey = false) =>
        new() { I32_1 = Today, Byte_1 = (byte)difficulty, Bool_1 = withKey };

    private static RequestOperation Send(params List<int> pilots) =>
        new() { I32_1 = Today, PersonalStoryBattleGroup = new() { [1] = new() { BattleGroupId = 1, Girls = pilots } } };

    /// <summary>
    /// Names the floor on which the tower stands now, so it must be built anew for each fight, and
    /// only once a depth has been chosen.
    /// </summary>
    private static RequestOperation Attack(ProtoTalentTower tower) => new()
    {
        I32_1 = Today,
        Byte_1 = (byte)tower.CurDifficulty,
        I32_2 = tower.CurTier,
        I32_3 = tower.Floor!.StageId,
        I32_4 = DatasManager.Get<StageData>(tower.Floor!.StageId)!.BattleID[0],
    };

    /// <summary>
    /// Pairs life with pilots by their place in the team and stops at the shorter list: a team of
    /// three with four numbers gives three entries.
    /// </summary>
    private static Dictionary<int, ProtoGirlBattleStatus> Report(ProtoTalentTower tower, params int[] life) =>
        Team(tower).Zip(life).ToDictionary(pilot => pilot.First, pilot => new ProtoGirlBattleStatus { Hp = pilot.Second });

    private static void Begin(Player player, ProtoTalentTower tower) =>
        SaltTowerOperations.TalentTowerBattleStart(player, Attack(tower));

    private static void End(
        Player player, bool isWon, Dictionary<int, ProtoGirlBattleStatus> pilots, params List<ProtoBattleMonsterStatus> monsters) =>
        SaltTowerOperations.TalentTowerBattleEnd(player, new() { Bool_1 = isWon, GirlsStatus = pilots, MonsterStatus = monsters });

    /// <summary>
    /// Asking for the page is what creates the record. Single also makes sure that it creates no
    /// more than this one.
    /// </summary>
    private (Player Player, ProtoTalentTower Tower) Enter()
    {
        var player = NewPlayer();
        SaltTowerOperations.GetTalentTowerInfo(player, new() { I32_1 = Today });
        return (player, player.All<ProtoTalentTower>().Single());
    }
}

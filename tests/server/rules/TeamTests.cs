/*
 * Checks how mecha are put into the bays of teams and what refuses such a change. The first test
 * calls TeamBays.Place on bare lists of names, and the others send RequestOperation objects to
 * TeamOperations and then read the player's records. A place is written down twice, as an id in
 * ProtoBattleGroup.WidgetGroups and as BattleGroupId on the mecha, and for teams 1 to 4 the two
 * must agree. Team 5 holds the supporting mecha and stands outside that rule.
 */
namespace Tideward.Tests;

public class TeamTests : RuleTest
{
    private const int Map = 10108;

    /// <summary>One after another: the pilot, her team and bay, and the two teams that result.</summary>
    [Fact]
    public void A_mecha_changes_places_with_the_one_that_she_replaces()
    {
        IReadOnlyList<string>[] teams = [["mio", "sable", "wren", "ruby"], ["", "", "", ""]];
        (string Mecha, int Team, int Bay, string First, string Second)[] steps =
        [
            ("wren", 1, 0, "mio sable ruby", "wren"),
            ("wren", 0, 1, "mio wren ruby", "sable"),
            ("mio", 0, 2, "ruby wren mio", "sable"),
            ("sable", 1, TeamBays.TakeOut, "ruby wren mio", ""),
            ("oda", 0, 1, "ruby oda mio", ""),
            ("wren", 0, 3, "ruby oda mio wren", ""),
            ("yun", 0, 0, "yun oda mio wren", ""),
            ("yun", 1, 2, "oda mio wren", "yun"),
            ("oda", 0, 3, "mio wren oda", "yun"),
        ];
        foreach (var (mecha, team, bay, first, second) in steps)
        {
            teams = TeamBays.Place(teams, team, mecha, bay);
            // A bay left empty between two names would show as a double space, so the comparison
            // finds such a gap as well.
            Assert.Equal((first, second), (string.Join(' ', teams[0]).Trim(), string.Join(' ', teams[1]).Trim()));
            Assert.All(teams, bays => Assert.Equal(4, bays.Count));
        }
    }

    [Fact]
    public void Who_works_in_the_base_comes_into_no_team_by_an_exchange_of_mecha()
    {
        const int wren = 15;
        var player = NewPlayer();
        player.Enlist(wren);
        var pilot = player.All<ProtoGirl>().Require(wren);
        // Wren leaves her team first, so that her place in the base is what the exchange runs
        // into.
        TeamOperations.Embattle(player, new() { I32_1 = wren, I32_2 = 1, I32_3 = TeamBays.TakeOut });
        pilot.RoomPos = 18;

        // Mio would get wren's mecha and wren the one that Mio flies in team 1, which would bring
        // a pilot from the base into a team.
        RequestOperation exchange = new() { Str_1 = pilot.WidgetGroupId, I32_1 = Mio };
        Refuses(ErrorCode.GirlHasDispatched, TeamOperations.ChangeGirlInWidgetGroup, player, exchange);
    }

    [Fact]
    public void No_request_leaves_a_gap_a_double_or_an_empty_first_team()
    {
        var player = NewPlayer();
        foreach (var pilot in new[] { 14, 15, 21, 24, 27 })
            player.Enlist(pilot);
        // A fighting status blocks changes only while a stage is set too, so both are needed to
        // get refusals for team 4.
        player.All<ProtoBattleGroup>().Require(4).FightingStatus = BattleGroupFightingStatus.Fighting1;
        player.Profile.Battle_StageId = Map;
        var pilots = player.All<ProtoGirl>().ToList();
        // The fixed seed gives the same requests on each run, so a failure can be repeated.
        var dice = new Random(1);
        var refusals = new HashSet<ErrorCode>();

        for (var time = 0; time < 10_000; time++)
        {
            var asked = pilots.OrderBy(_ => dice.Next()).Take(dice.Next(1, 5)).Select(pilot => pilot.WidgetGroupId).ToArray();
            RequestOperation request = new()
            {
                I32_1 = pilots[dice.Next(pilots.Count)].Id,
                I32_2 = dice.Next(1, 5),
                I32_3 = dice.Next(-1, 4),
                Str_Array = asked,
            };
            try
            {
                if (dice.Next(4) > 0)
                {
                    TeamOperations.Embattle(player, request);
                }
                else
                {
                    // AutoDeployBattleGroup reads the team from I32_1, where Embattle has the
                    // pilot.
                    request.I32_1 = request.I32_2;
                    TeamOperations.AutoDeployBattleGroup(player, request);
                }
            }
            catch (Refusal refusal)
            {
                refusals.Add(refusal.Code);
            }

            // These checks also follow a refused request, which must not leave half a change
            // behind. Team 5 is left out because its mecha may stand in another team as well.
            var teams = player.All<ProtoBattleGroup>().Where(team => team.Id < 5).ToList();
            var standing = teams.SelectMany(team => team.WidgetGroups).Where(id => id != "").ToList();
            Assert.Equal(standing.Distinct(), standing);
            Assert.NotEqual("", teams[0].WidgetGroups[0]);
            // OrderBy is stable and puts false before true, so empty ids go last. A team of a,
            // empty, b, empty would sort to a, b, empty, empty and fail.
            Assert.All(teams, team =>
                Assert.Equal(team.WidgetGroups.OrderBy(id => id == ""), team.WidgetGroups));
            Assert.All(player.All<ProtoWidgetGroup>(), mecha =>
                Assert.Equal(teams.Find(team => team.WidgetGroups.Contains(mecha.Id))?.Id ?? 0, mecha.BattleGroupId));
        }

        // Both refusals must have come up at least once, and no other. Order sorts them by their
        // enum values.
        Assert.Equal([ErrorCode.LastGirlNotDown, ErrorCode.BattleGroupInFighting], refusals.Order());
    }

    [Fact]
    public void A_team_at_its_landing_place_can_be_changed_until_the_map_begins()
    {
        const int sable = 13;
        var player = NewPlayer();
        var team = player.All<ProtoBattleGroup>().Require(1);
        team.FightingStatus = BattleGroupFightingStatus.Fighting1;
        RequestOperation leave = new() { I32_1 = sable, I32_2 = 1, I32_3 = TeamBays.TakeOut };
        player.Profile.Battle_StageId = Map;
        Refuses(ErrorCode.BattleGroupInFighting, TeamOperations.Embattle, player, leave);

        // The team keeps its status Fighting1. The stage number alone decides that the same
        // request now passes.
        player.Profile.Battle_StageId = 0;
        TeamOperations.Embattle(player, leave);
        Assert.Single(team.WidgetGroups, id => id != "");
    }

    [Fact]
    public void The_supporting_team_leaves_the_others_as_they_are()
    {
        var player = NewPlayer();
        var mecha = player.MechaOf(player.All<ProtoGirl>().Require(Mio));
        TeamOperations.FriendEmbattle(player, new() { I32_1 = Mio, I32_2 = 0 });
        // The id now stands in team 5 too, while BattleGroupId still names team 1.
        Assert.Equal((mecha.Id, 1), (player.All<ProtoBattleGroup>().Require(5).WidgetGroups[0], mecha.BattleGroupId));
        TeamOperations.FriendEmbattle(player, new() { I32_1 = Mio, I32_2 = -1 });
        Assert.Equal("", player.All<ProtoBattleGroup>().Require(5).WidgetGroups[0]);
        TeamOperations.AutoDeployBattleGroup(player, new() { I32_1 = 5, Str_Array = [mecha.Id] });
        Assert.Equal((mecha.Id, 1), (player.All<ProtoBattleGroup>().Require(5).WidgetGroups[0], mecha.BattleGroupId));
    }

    [Fact]
    public void Pilots_who_change_mecha_keep_the_places_and_lose_the_bonus_of_their_suits()
    {
        const int sable = 13;
        var player = NewPlayer();
        var pilots = player.All<ProtoGirl>();
        var (first, second) = (player.MechaOf(pilots.Require(Mio)), player.MechaOf(pilots.Require(sable)));
        var power = (first.BattlePower, second.BattlePower);
        TeamOperations.ActivateWidgetGroup(player, new() { Str_1 = first.Id, Bool_1 = true });
        Assert.True(first.IsActivated);

        TeamOperations.ChangeGirlInWidgetGroup(player, new() { Str_1 = first.Id, I32_1 = sable });
        Assert.Equal((sable, Mio, false), (first.GirlId, second.GirlId, first.IsActivated));
        Assert.Equal(second, player.MechaOf(player.All<ProtoGirl>().Require(Mio)));
        // Teams hold the ids of mecha and not of pilots, so an exchange of pilots leaves the bays
        // untouched.
        Assert.Equal([first.Id, second.Id], player.All<ProtoBattleGroup>().Require(1).WidgetGroups.Take(2));
        Assert.NotEqual(power, (first.BattlePower, second.BattlePower));
        // The suit's bonus cannot be switched on again while the other pilot sits in this mecha.
        Refuses(
            ErrorCode.NotEquipedSamePart, TeamOperations.ActivateWidgetGroup, player, new() { Str_1 = first.Id, Bool_1 = true });
    }
}

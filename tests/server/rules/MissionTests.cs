/*
 * Exercises urgent missions and bounties: the levels they ask for, the chance of an urgent one and
 * the ticket that exchanges bounties. Missions.RollUrgent and
 * StageOperations.RefreshChapterMission change the player's ProtoAreaMission list, which the tests
 * then read. The chance is seen from two sides, as the profile's own figure and as the figure for
 * one area from ChanceIn.
 */
namespace Tideward.Tests;

public class MissionTests : RuleTest
{
    private const int Bay = 1, Ticket = 3053;

    /// <summary>What is offered for them stands in one table, and what a player reads in another.</summary>
    [Fact]
    public void An_urgent_mission_names_the_levels_that_it_waits_for() =>
        Assert.All(DatasManager.Gets<RandomMissionData>(), mission =>
        {
            // Rows whose stage is missing or of another type are passed over. The four needs must
            // come in the same order as GetLimitValues returns them.
            if (DatasManager.Get<StageData>(mission.StageID) is { SceneType: SceneType.UrgentBounty } stage)
                Assert.Equal(
                    [mission.NeedAttack, mission.NeedDefence, mission.NeedProtect, mission.NeedLeadership], stage.GetLimitValues());
        });

    [Fact]
    public void After_an_urgent_mission_the_next_is_as_rare_as_before()
    {
        var player = Veteran();
        var profile = player.Profile;
        profile.AttackLevel = profile.DefenceLevel = profile.ProtectLevel = profile.LeaderLevel = 9;
        var usual = profile.GetUrgentChance();
        // The roll is random, so it is repeated until an urgent mission turns up, at most 50
        // times. The assertion after the loop catches a run without one.
        for (var win = 0; win < 50 && !player.All<ProtoAreaMission>().Any(IsUrgent); win++)
            Missions.RollUrgent(player, Bay);

        Assert.Contains(player.All<ProtoAreaMission>(), IsUrgent);
        Assert.Equal(usual, profile.GetUrgentChance());
        // While an urgent mission is open the area shows no chance, although the profile's figure
        // is unchanged.
        Assert.Equal(0, ChanceIn(player, Bay));

        static bool IsUrgent(ProtoAreaMission mission) =>
            DatasManager.Get<StageData>(mission.Id)!.SceneType == SceneType.UrgentBounty;
    }

    [Fact]
    public void Whoever_is_not_far_enough_for_an_urgent_mission_reads_of_no_chance()
    {
        const int Fifth = 5;
        var player = Veteran();
        player.All<ProtoArea>().FindOrAdd(new() { Id = Fifth }).AreaBlock =
            [.. DatasManager.Gets<StageData>().Where(stage => stage.AreaID == Fifth).Select(stage => stage.AreaBlockID).Distinct()];
        // A single level that is too low brings the chance to 0, even with the other three at 9.
        // The area's blocks are all opened first, so that only the levels decide.
        player.Profile.AttackLevel = 1;
        player.Profile.DefenceLevel = player.Profile.ProtectLevel = player.Profile.LeaderLevel = 9;
        Assert.Equal(0, ChanceIn(player, Fifth));
        player.Profile.AttackLevel = 9;
        Assert.Equal(player.Profile.GetUrgentChance(), ChanceIn(player, Fifth));
    }

    [Fact]
    public void A_ticket_brings_other_bounties_and_is_refused_where_there_are_none()
    {
        var player = NewPlayer();
        player.All<ProtoArea>().FindOrAdd(new() { Id = Bay }).AreaBlock = [101, 102, 103];
        foreach (var stage in new[] { 4, 10101, 10105, 10106 })
            Progress.RecordWin(player, DatasManager.Get<StageData>(stage)!, stars: 7);
        player.Stow(new(Ticket, 5));
        // Puts up the bounties of the day, so it must come after the blocks are open and the wins
        // recorded.
        PassingTime.CatchUp(player);

        var first = Bounties();
        StageOperations.RefreshChapterMission(player, new() { I32_1 = Bay });
        var second = Bounties();
        Assert.Equal((first.Count, true), (second.Count, second.Except(first).Count() >= 2));
        // The first ticket changes at least two bounties and keeps their number. The second brings
        // the first set back; Bounties sorts the ids, so the order in the list does not matter.
        StageOperations.RefreshChapterMission(player, new() { I32_1 = Bay });
        Assert.Equal(first, Bounties());

        player.All<ProtoArea>().Require(Bay).AreaBlock = [102];
        Refuses(ErrorCode.NotExists, StageOperations.RefreshChapterMission, player, new() { I32_1 = Bay });

        List<int> Bounties() =>
        [
            .. player.All<ProtoAreaMission>().Select(mission => mission.Id)
                .Where(id => DatasManager.Get<StageData>(id)!.IsBounty()).Order(),
        ];
    }

    private static double ChanceIn(Player player, int area) =>
        DataExt.GetUrgentChance(area, player.AsGuest(), [.. player.All<ProtoAreaMission>()]);
}

/*
 * Checks the board of voyages: which posts it offers, how a crew is sent, paid or called back, and
 * who may not go. Most tests start from Board(), which gives a player with a filled board and a
 * post for a crew of one, and Abby, who is in no team, sails. After moves the player to a later
 * time and returns the player to go on with, so records are looked up again by id afterwards. The
 * data rows behind a post come from DatasManager through its MissionId, whereas Id is the number
 * of the post itself.
 */
namespace Tideward.Tests;

public class VoyageTests : RuleTest
{
    private const int Abby = 33;

    [Fact]
    public void A_crew_is_away_until_it_is_back_and_can_go_again()
    {
        var (player, post) = Board();
        var mecha = player.All<ProtoWidgetGroup>().Single(each => each.GirlId == Abby);
        var go = new RequestOperation { I32_1 = post.MissionId, Str_Array = [mecha.Id] };
        VoyageOperations.AccetpExpeditionMission(player, go);
        Refuses(ErrorCode.ExpeditionMissionAlreadyAccept, VoyageOperations.AccetpExpeditionMission, player, go);
        // A crew at sea cannot be put into a team either, here into the first bay of team 2.
        Refuses(ErrorCode.Expeditioning, TeamOperations.Embattle, player, new() { I32_1 = Abby, I32_2 = 2 });
        Refuses(ErrorCode.ExpeditionMissionNotComplete, VoyageOperations.CompleteExpeditionMission, player,
            new() { I32_1 = post.Id });

        player = After(player, TimeSpan.FromHours(1));
        // The outcome is set by hand so that it does not hang on chance. With a great success the
        // basic and the big reward are both due.
        player.All<ProtoExpeditionMission>().Require(post.Id).IsBigSuccess = true;
        var row = DatasManager.Get<ExpeditionMissionData>(post.MissionId)!;
        Moves(player, [.. Goods.In(row.BasicReward), .. Goods.In(row.BigReward)], () =>
            VoyageOperations.CompleteExpeditionMission(player, new() { I32_1 = post.Id }));
        Assert.Equal(1, Milestones.Times(player, Deed.VoyageGreatlySucceeded));
        Assert.Equal(1, player.All<ProtoGirlBubble>().Require(Abby).TodayExpedition);
        // A second request to complete finds no accepted voyage, so the reward is paid once.
        Refuses(ErrorCode.ExpeditionMissionNotAccept, VoyageOperations.CompleteExpeditionMission, player,
            new() { I32_1 = post.Id });

        // The post stays on the board after its voyage and takes the same crew again. It is asked
        // for by its Id here and by its MissionId above, and both must find it.
        VoyageOperations.AccetpExpeditionMission(player, new() { I32_1 = post.Id, Str_Array = [mecha.Id] });
        Assert.True(player.All<ProtoWidgetGroup>().Require(mecha.Id).IsExpedition);
        // Another crew meets the same refusal, so it is the post that is taken and not just the
        // pilot.
        Refuses(ErrorCode.ExpeditionMissionAlreadyAccept, VoyageOperations.AccetpExpeditionMission, player,
            new() { I32_1 = post.Id, Str_Array = [player.All<ProtoWidgetGroup>().First(each => each.GirlId == 21).Id] });
        VoyageOperations.CancelExpeditionMission(player, new() { I32_1 = post.MissionId });
        Assert.False(player.All<ProtoWidgetGroup>().Require(mecha.Id).IsExpedition);
    }

    /// <summary>Her page may still offer to call them back when their time is over.</summary>
    [Fact]
    public void A_crew_that_is_called_back_after_its_voyage_is_paid_and_a_boat_that_is_back_is_free()
    {
        var (player, post) = Board();
        var mecha = player.All<ProtoWidgetGroup>().Single(each => each.GirlId == Abby);
        VoyageOperations.AccetpExpeditionMission(player, new() { I32_1 = post.MissionId, Str_Array = [mecha.Id] });
        Assert.Equal(1, Server.Board.Out(player));

        player = After(player, TimeSpan.FromHours(1));
        // The boat counts as back as soon as its time is over, before anybody has asked for the
        // reward.
        Assert.Equal(0, Server.Board.Out(player));
        player.All<ProtoExpeditionMission>().Require(post.Id).IsBigSuccess = false;
        var row = DatasManager.Get<ExpeditionMissionData>(post.MissionId)!;
        // To cancel a voyage that is over works like completing it: the basic reward is paid, the
        // post becomes Completed and the mecha is free again.
        Moves(player, [.. Goods.In(row.BasicReward)], () =>
            VoyageOperations.CancelExpeditionMission(player, new() { I32_1 = post.MissionId }));
        Assert.Equal(
            ExpeditionMissionStatus.Completed, player.All<ProtoExpeditionMission>().Require(post.Id).MissionStatus);
        Assert.False(player.All<ProtoWidgetGroup>().Require(mecha.Id).IsExpedition);
    }

    [Fact]
    public void The_board_is_never_empty_for_who_plays_past_midnight_or_answers_everybody()
    {
        var (player, _) = Board();
        HashSet<string> days = [];
        for (var day = 0; day < 4; day++)
        {
            Assert.NotEmpty(Offers(player));
            days.Add(string.Join(' ', Offers(player)));
            player = After(player, TimeSpan.FromDays(1));
        }

        // The offers of the four days must not all be the same, so at least two different sets are
        // wanted.
        Assert.NotEqual(1, days.Count);

        // ToList takes a copy first, because Shelve works on the posts that the loop goes through.
        // With all of them shelved, new offers must have taken their place.
        foreach (var post in player.All<ProtoExpeditionMission>().ToList())
            Server.Board.Shelve(player, post);
        Assert.NotEmpty(Offers(player));
    }

    /// <summary>
    /// The player's crews leave in the evening for the longest voyage of each area, and are still out after midnight.
    /// </summary>
    [Fact]
    public void For_a_week_each_area_has_a_post_of_each_length_and_no_number_comes_back()
    {
        var (player, _) = Board();
        player.All<ProtoArea>().FindOrAdd(new() { Id = 2 });
        Server.Board.Fill(player);
        Dictionary<int, int> numbers = [];
        for (var day = 0; day < 7; day++)
        {
            AssertWhole(ExpeditionMissionStatus.NoAccept);
            // The longest voyages are marked as accepted straight on the records, so no crews are
            // needed. The end after 20 hours lies between the two looks of the day, at 14 and at
            // 24 hours.
            foreach (var post in player.All<ProtoExpeditionMission>().Where(post => LengthOf(post) == 4 && IsCurrent(post)))
            {
                (post.MissionStatus, post.StartTime) = (ExpeditionMissionStatus.Accepted, player.Now.Milliseconds);
                post.EndTime = (player.Now + TimeSpan.FromHours(20)).Milliseconds;
            }

            player = After(player, TimeSpan.FromHours(14));
            // The post at sea still fills the place of the longest length, so no second one may be
            // offered beside it.
            AssertWhole(ExpeditionMissionStatus.Accepted);
            player = After(player, TimeSpan.FromHours(10));
            foreach (var post in player.All<ProtoExpeditionMission>()
                .Where(post => post.MissionStatus == ExpeditionMissionStatus.Accepted).ToList())
            {
                Server.Board.Shelve(player, post);
                // A shelved post must stay on record, for its number must not be given to another
                // voyage.
                Assert.NotNull(player.All<ProtoExpeditionMission>().Find(post.Id));
            }
        }

        void AssertWhole(ExpeditionMissionStatus longest)
        {
            foreach (var area in (int[])[1, 2])
            {
                var posts = player.All<ProtoExpeditionMission>().Where(post => post.AreaId == area && IsCurrent(post)).ToList();
                Assert.Equal([1, 2, 3, 4], posts.Select(LengthOf).Order());
                Assert.Equal(longest, posts.Single(post => LengthOf(post) == 4).MissionStatus);
            }

            // The first sight of a number notes its voyage, and later sights compare with that
            // note. If post 7 came first with voyage 12 and later with 13, the note would still
            // say 12 and the check would fail.
            foreach (var post in player.All<ProtoExpeditionMission>())
                Assert.Equal(post.MissionId, numbers[post.Id] = numbers.GetValueOrDefault(post.Id, post.MissionId));
        }

        // MissionType means two things here. On a post it tells whether it is one of the board's
        // current offers, and on the data row it is the length from 1 to 4 that LengthOf reads.
        static bool IsCurrent(ProtoExpeditionMission post) => post.MissionType == ExpeditionMissionTypes.RefreshMission;

        static int LengthOf(ProtoExpeditionMission post) =>
            DatasManager.Get<ExpeditionMissionData>(post.MissionId)!.MissionType;
    }

    [Fact]
    public void Who_is_in_a_team_or_one_too_many_stays_at_home()
    {
        var (player, post) = Board();
        var mecha = player.All<ProtoWidgetGroup>().ToDictionary(each => each.GirlId, each => each.Id);
        Refuses(ErrorCode.InBattleGroup, VoyageOperations.AccetpExpeditionMission, player,
            new() { I32_1 = post.MissionId, Str_Array = [mecha[Mio]] });
        // Mio is in a team here as well, but the size of the crew is what gets refused, so it is
        // checked before the teams are.
        Refuses(
            ErrorCode.ExpeditionRoleNumNotEnough,
            VoyageOperations.AccetpExpeditionMission,
            player,
            new() { I32_1 = post.MissionId, Str_Array = [mecha[Mio], mecha[Abby]] });
    }

    [Fact]
    public void The_first_voyage_has_the_board_to_itself_until_it_is_over()
    {
        var player = NewPlayer();
        foreach (var pilot in (int[])[14, 15, 21, Abby])
            player.Enlist(pilot);
        VoyageOperations.GetExpeditionMissionList(player);
        // Single also proves that no other post of area 1 stands beside the first voyage.
        var first = player.All<ProtoExpeditionMission>().Single(post => post.AreaId == 1);
        Assert.Equal(Expeditions.FirstVoyage, first.Id);

        // It waits for her, also if her first crew has sailed from another area. The game would count others, and not show them.
        player.Count(Deed.VoyageFinished);
        player = After(player, TimeSpan.FromDays(2));
        VoyageOperations.GetExpeditionMissionList(player);
        first = player.All<ProtoExpeditionMission>().Single(post => post.AreaId == 1);
        Assert.Equal(Expeditions.FirstVoyage, first.Id);
        var mecha = player.All<ProtoWidgetGroup>().Single(each => each.GirlId == Abby);
        VoyageOperations.AccetpExpeditionMission(player, new() { I32_1 = first.MissionId, Str_Array = [mecha.Id] });

        player = After(player, TimeSpan.FromMinutes(5));
        VoyageOperations.CompleteExpeditionMission(player, new() { I32_1 = first.Id });
        // Once the first voyage is completed the board fills with others, and its own number can
        // no longer be accepted.
        Assert.True(
            player.All<ProtoExpeditionMission>().Count(post => post.MissionStatus == ExpeditionMissionStatus.NoAccept) > 1);
        Refuses(ErrorCode.NotExists, VoyageOperations.AccetpExpeditionMission, player,
            new() { I32_1 = first.Id, Str_Array = [mecha.Id] });
    }

    /// <summary>The length of a voyage is counted in seconds.</summary>
    [Fact]
    public void Who_is_good_at_short_or_at_long_voyages_is_so_on_some_of_them_alone()
    {
        const int shorter = 10, longer = 11;
        var voyages = DatasManager.Gets<ExpeditionMissionData>().Where(row => row.MissionType < 5).ToList();
        // Picks the skills that have at least one effect of either type, whatever else they do.
        var skills = DatasManager.Gets<MCVGirlSkillData>().Where(skill => skill.EffectIds.Any(effect =>
            DatasManager.Get<MCVGirlSkillEffectData>(effect)!.EffectType is shorter or longer)).ToList();
        Assert.NotEmpty(skills);
        // A skill must raise the chance on at least one voyage and leave at least one as it was. A
        // limit read in the wrong unit would tend to fit all voyages or none, and either would
        // fail.
        Assert.All(skills, skill => Assert.InRange(
            voyages.Count(voyage => Chance(voyage, skill.ID) > Chance(voyage)), 1, voyages.Count - 1));

        // Without skills the params list is empty, which gives the plain chance to compare with.
        static int Chance(ExpeditionMissionData voyage, params List<int> skills) =>
            VoyageOdds.Chance(voyage, [new() { Id = Mio, UsedSkillIDs = skills }], tech: null);
    }

    [Fact]
    public void A_post_without_weight_never_comes()
    {
        foreach (var length in DatasManager.Gets<ExpeditionMissionData>().GroupBy(row => (row.MissionAreaType, row.MissionType)))
        {
            // The last row of each area and length keeps its weight, so the board still has
            // something to draw. This must come before Board(), which does the drawing.
            foreach (var row in length.SkipLast(1))
                row.Weight = 0;
        }

        Assert.All(Offers(Board().Player), id => Assert.NotEqual(0, DatasManager.Get<ExpeditionMissionData>(id)!.Weight));
    }

    private (Player Player, ProtoExpeditionMission Post) Board()
    {
        // The bays of team 1 are taken when the last one comes.
        var player = NewPlayer();
        foreach (var pilot in (int[])[14, 15, 21, Abby])
            player.Enlist(pilot);
        // The first voyage would keep area 1 to itself. It is counted as finished and the old
        // posts are thrown out before the list is asked for, which then fills the board anew.
        player.Count(Deed.VoyageFinished);
        player.All<ProtoExpeditionMission>().RemoveAll(_ => true);
        VoyageOperations.GetExpeditionMissionList(player);
        return (player, player.All<ProtoExpeditionMission>().First(post =>
            DatasManager.Get<ExpeditionMissionData>(post.MissionId)!.NeedRoleNum == 1));
    }

    /// <summary>
    /// Gives the MissionId of the current posts that nobody has accepted, leaving out those at sea,
    /// completed or shelved.
    /// </summary>
    private static List<int> Offers(Player player) =>
    [
        .. player.All<ProtoExpeditionMission>()
            .Where(post => post.MissionType == ExpeditionMissionTypes.RefreshMission)
            .Where(post => post.MissionStatus == ExpeditionMissionStatus.NoAccept)
            .Select(post => post.MissionId),
    ];
}

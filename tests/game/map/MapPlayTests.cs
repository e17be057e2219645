using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapPlayTests : MapTest
{
    private const int Queue = 9101;

    /// <summary>A map by its stage, a way with a plan, and the first that comes to mind.</summary>
    public static TheoryData<int, string, string> Ways => new()
    {
        { Boss, "c|3 4 X", "c|X" },
        { 20101, "3 4|@10.5|P|+8", "P|+8" },
        { 20103, "9:3 Q|+30", "a|+60" },
        { 20104, "6&|B>12:9|+130", "P&|B>P|+130" },
        { 20106, "X", "c|d|a|b|X" },
        { 30102, "11:10|@13|18:10|+3|D", "D" },
        { 30103, "R.4 R.5 R.6 R.3 R.2 R.1 D", "D" },
        { 30105, "K.1|+4|K.3|+4|K.2|+4|boat", "V|+90" },
        { 30106, "f|20:2|@36.5|21:5|@40.6|20:2|@70", "7|@70" },
        { 40103, "2|+30", "1|2|3|4|1" },
        { 40105, "3&|B>4&|+8|B>T&|D", "B>S.1|S.2|B>T|D" },
        { 40106, "K|+8|P.3|+6|P.2|+6|P.1|+6|P.4|+8", "P.3|+5|P.1|+5|P.2|+5|P.4|+5|P.3|+5|P.1|+5" },
        { 50102, "3 4|+6|2|D", "D" },
        { 50103, "E|+6|P|+60", "2|+3|3|+3|P|+60" },
        { 50105, "K|+90", "1|+90" },
        { 60103, "E|+6|X", "c|a|b|d|X" },
        { 60105, "P&|B>P|+12|B>N|Q|+120", "A|+60" },
        { 60106, "B>5&|6 K|+7|P.1|+5|P.2|+5", "5 P.1|+8|P.2|+8" },
        { 70103, "4|@11|6&|B>8|+60", "7|@10|5|@20|9|+60" },
        { 70105, "12:6&|B>3:11&|C>20:11&|@5.5|B>S&|C>T&|+2.5|D", "B>S&|C>T&|D" },
        { 80101, "@30|D", "D" },
        { 80104, "Q|+6|4|@33|a|c|e", "3|+10|4|+60" },
        { 80106, "C>Q&|N&|B>17:7&|@33|P&|B>N&|@57.5|C>N&|B>H&|+60", "N&|B>P&|C>Q|+120" },
    };

    public static TheoryData<int> Maps => [Queue, .. Ways.Select(way => (int)way[0])];

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_plan_wins_every_map_with_all_stars_and_beats_the_first_idea(int stage, string plan, string firstIdea)
    {
        var planned = Walk(stage, plan);
        Assert.Equal((true, 0b111), (planned.IsWon, planned.Stars));

        var hasty = Walk(stage, firstIdea);
        Assert.True(
            !hasty.IsWon || hasty.Life <= planned.Life - 0.1f || hasty.Seconds >= planned.Seconds * 1.25f,
            $"{planned} is no better than {hasty}");
    }

    [Fact]
    public void A_map_without_a_target_is_won_once_nobody_is_left()
    {
        Play(Queue);
        Follow("1 X");
        Assert.Null(Result);
        Follow("a|b");
        Assert.True(Result);
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void Every_map_comes_back_from_its_save_as_it_was(int stage)
    {
        Play(stage);
        Walk(20);
        var (pieces, time, held) = (Map.navAIs.Count, Map.navTime, Map.navTriggers.Count(post => post.Occupied));
        if (Map.workingPeriod != MapPeriod.Running)
            return;
        Map.Save();
        Map.Node.Destroy();
        Frames();

        var again = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        again.LoadLevel(Stage(stage), NavController.RunCode);
        Assert.Equal((pieces, time, held), (again.navAIs.Count, again.navTime, again.navTriggers.Count(post => post.Occupied)));
    }

    /// <summary>Stars for whom she brings count as won: another team has them.</summary>
    private Walked Walk(int stage, string way)
    {
        Play(stage);
        Follow(way);
        var row = Stage(stage);
        StarRequestType[] kinds = [row.StarRequest1, row.StarRequest2, row.StarRequest3];
        var brought = kinds.Index()
            .Where(kind => kind.Item is StarRequestType.CarryPilot or StarRequestType.CarryProfession).Sum(kind => 1 << kind.Index);
        return new(
            Result == true, Map.GetStarCount(Result == true) | brought, Map.navTime + NavController.battleTime,
            Map.navPlayers.Count < row.NeedNumTeam ? 0 : Map.navPlayers.Min(squad => squad.CurHP));
    }

    /// <param name="Life">What is left of the squad that has suffered most.</param>
    private sealed record Walked(bool IsWon, int Stars, float Seconds, float Life);
}

using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapPlayTests : MapTest
{
    private const int Queue = 9101, Station = 9201, Robbery = 9203, Hearts = 9204, Balcony = 9206;
    private const int Trees = 9302, Fairway = 9303, Ferry = 9305;
    private const int Midnight = 9306, Bank = 9405, Market = 9406, Chain = 9505, Tables = 9605, Dish = 9606;

    /// <summary>A leg of the second squad.</summary>
    private const string Second = "B>";

    public static TheoryData<int> Maps =>
        [Boss, Queue, Station, Robbery, Hearts, Balcony, Trees, Fairway, Ferry, Midnight, Bank, Market, Chain, Tables, Dish];

    /// <summary>A map, how its way is walked, whether that wins, and how many battles it takes at most.</summary>
    public static TheoryData<int, string, bool, int> Ways => new()
    {
        { Boss, "c|3 4 X", true, 2 },
        { Boss, "c|X", true, 5 },
        { Queue, "1 X|a|b", true, 3 },
        { Station, "P|+8", true, 2 },
        { Robbery, "2 c Q|+30", true, 3 },
        { Balcony, "X", true, 2 },
        { Fairway, "D", false, 2 },
        { Trees, "3 4 D", true, 3 },
        { Fairway, "R.4 R.5 R.6 R.3 R.2 R.1 D", true, 2 },
        { Midnight, "7|+80", true, 6 },
        { Market, "K|+8|P.3|+6|P.2|+6|P.1|+6|P.4|+8", true, 6 },
        { Hearts, "6|B>5|+130", true, 8 },
        { Ferry, "K.1|+4|K.3|+4|K.2|+4|boat|h|+90", true, 8 },
        { Bank, "B>S.1|S.2|B>T|D", true, 3 },
        { Chain, "K|+90", true, 8 },
        { Tables, "P|B>P|+10|B>N|Q|+120", true, 8 },
        { Tables, "A|B>B|+60", false, 2 },
        { Dish, "P.1|+8|P.2|+8", true, 6 },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void Each_kind_of_map_is_won_and_lost_in_its_own_way(int stage, string way, bool wins, int fights)
    {
        Play(stage);
        foreach (var leg in way.Split('|').TakeWhile(_ => Result is null))
        {
            if (leg is ['+', .. var seconds])
            {
                Walk(Map.navTime + int.Parse(seconds));
                continue;
            }

            var squad = leg.StartsWith(Second) ? 1 : 0;
            Send(squad, leg[(squad * Second.Length)..].Split(' '));
            Walk(squad: squad);
        }

        Assert.Equal((wins, true), (Result == true, Fought.Count <= fights));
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
}

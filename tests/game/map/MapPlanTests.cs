/*
 * Lays walkable ground from a drawn harbour and tests, from random points snapped onto that
 * ground, that a path leads to the places the plan names.
 */
using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapPlanTests : WorldTest
{
    private static readonly string[] Harbour =
    [
        "~~~~~~~~~~~~~~~~~~~~~~~~",
        "~......................~",
        "~3.####...4......####..~",
        "~..####....X.....####..~",
        "~..####...a.b....####..~",
        "~..#######...########..~",
        "~..#######.1.########..~",
        "~..#######...########..~",
        "~..#######.2.########..~",
        "~......................~",
        "~....c.........###.....~",
        "~..###.........###.....~",
        "~..###....A............~",
        "~~~~~~~~~~~~~~~~~~~~~~~~",
    ];

    [Fact]
    public void Every_place_can_be_walked_to_from_anywhere()
    {
        var plan = new MapPlan(Harbour);
        // Walkable is not handed the plan, so the ground has to be in place before the first
        // query.
        new Node("ground").Add(PrefabChecker.GroundOf(plan));
        var path = new List<Vector3>();
        var missing = new List<string>();
        for (var i = 0; i < 300; i++)
        {
            // The drawing is 24 by 14 characters, so these ranges stop one short of half its size
            // on either side.
            var from = new Vector3(Rng.Range(-11f, 11f), 0, Rng.Range(-6f, 6f));
            if (Walkable.Nearest(from) is not { } start)
                continue;
            foreach (var (name, place) in plan.Places)
            {
                if (!Walkable.FindPath(start, place, path))
                    missing.Add($"{start} {name}");
            }
        }

        // Failures are gathered first, so one run lists the unreachable pairs together.
        Assert.Empty(missing);
    }
}

/*
 * Reads named numbers off the running map and its result page when a tour calls their delegates,
 * so that with no map open the counts of squads, foes and posts are null, not zero.
 */
using Tideward.Map;

namespace Tideward.Harness.Tours;

internal sealed class MapValues : TourValues
{
    /// <summary>
    /// Stars are bits, so 0b101 counts as 2. An open result page goes before the map, which is
    /// asked as if it were won; with neither, the count is 0. "map.still" is false without a map,
    /// as null doesn't equal 0.
    /// </summary>
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["map.period"] = () => (double?)Map?.workingPeriod,
        ["map.time"] = () => Map?.navTime,
        ["map.still"] = () => Flag(Map?.NavTimeScale == 0),
        ["map.squads"] = () => Map?.navPlayers.Count(squad => squad.IsManned),
        ["map.enemies"] = () => Map?.CountFoes(),
        ["map.hidden"] = () => Map?.navAIs.Count(piece => piece is { IsFoe: true, OpticInvisible: true }),
        ["map.held"] = () => Map?.navTriggers.Count(post => post.Occupied),
        ["map.stops"] = () => Map?.SelectedNavPlayer?.navTargets.Count,
        ["map.life"] = () => Map?.SelectedNavPlayer?.CurHP * 100,
        ["map.stars"] = () => Result is { } result
            ? int.PopCount(result.Stars)
            : int.PopCount(Map?.GetStarCount(isWon: true) ?? 0),
        ["map.won"] = () => Flag(Result?.IsWon == true),
        ["map.seconds"] = () => Result?.Seconds,
    };

    private static NavController? Map => NavController.instance;

    /// <summary>While its page is open.</summary>
    private static MapResult? Result => OLUIPage.GetUIPage<MapResultPage>()?.data as MapResult;
}

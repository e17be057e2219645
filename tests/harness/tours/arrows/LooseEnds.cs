using Tideward.Features.Strength;
using Tideward.Features.Strength.Remedies;

namespace Tideward.Harness.Tours.Arrows;

/// <summary>
/// What a player has and has not used, although it would make her team stronger. Where that is strong enough already, only whoever
/// should fight in it counts: nobody has to spend what she needs no strength for.
/// </summary>
internal static class LooseEnds
{
    private const int Team = 1;

    /// <summary>Shells that would bring less, as a share of the team's power, are small change.</summary>
    private const float SmallChange = 0.03f;

    public static IEnumerable<string> Before(StageData stage)
    {
        var unused = UnusedStrength.Of(WayUp.FirstTeam);
        var power = DataTools.CombatEffectivenessValue(Team);
        if (unused.OnTheBench > 0)
            yield return "a stronger pilot";
        if (power >= stage.GetRecommendedPower())
            yield break;
        if (ClosedCrates.NextFor(unused) is not null)
            yield return "crates";
        if (DataTools.JudgeBuild())
            yield return "a finished piece";
        if (DataTools.JudgeRecruitGirl())
            yield return "a pilot at the port";
        if (unused.InShells > SmallChange * power)
            yield return $"{DataTools.GetGold()} shells";
    }
}

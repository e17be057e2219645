namespace Tideward.Data;

/// <summary>What a player lacks for a stage.</summary>
public enum StageLack
{
    Area,
    Block,
    StageBefore,
    Exploration,
    Stars,

    /// <summary>What <see cref="StageData.GetLimitType"/> asks for.</summary>
    Limit,
}

/// <summary>What has to be known of a player to say whether she may enter a stage.</summary>
public sealed record StageGuest(
    ProtoPlayer Profile, Func<int, ProtoArea?> Area, Func<int, bool> HasWon, Func<int, int> StarsIn, Func<int> Bounties);

/// <summary>Who may enter a stage. The chart adds the words to it, and the server the code.</summary>
public static class StageDemands
{
    private static readonly GetLimitType[] Lines =
        [GetLimitType.AttackLevel, GetLimitType.DefenceLevel, GetLimitType.ProtectLevel, GetLimitType.LeaderLevel];

    /// <summary>Nothing for a stage that the player has won, and for one that lies nowhere.</summary>
    public static IEnumerable<StageLack> LackedBy(this StageData stage, StageGuest guest)
    {
        if (stage.AreaID == 0)
            return [];
        if (guest.Area(stage.AreaID) is not { } area)
            return [StageLack.Area];
        if (guest.HasWon(stage.ID))
            return [];
        if (stage.SceneType == SceneType.StoryMission && !area.IsAreaBlockOpen(stage))
            return [StageLack.Block];
        if (stage is { SceneType: not SceneType.GuideMission, PreScene: not 0 } && !guest.HasWon(stage.PreScene))
            return [StageLack.StageBefore];
        return Conditions(stage, guest);
    }

    /// <summary>
    /// Whatever the stage's own limit asks for and the player falls short of. It can ask for one level, for the same in all lines,
    /// or for one in each.
    /// </summary>
    public static IEnumerable<(GetLimitType Kind, int Needed)> ShortOfLimit(this StageData stage, StageGuest guest)
    {
        (GetLimitType Kind, int Needed)[] limits = stage.GetLimitType switch
        {
            GetLimitType.TotalPower => [],
            GetLimitType.AllLevels when stage.GetLimitValues().Length > 1 =>
                [.. Lines.Select(line => (line, stage.GetLimitValue(line)))],
            var kind => [(kind, stage.GetLimitValue())],
        };
        return limits.Where(limit =>
            (limit.Kind == GetLimitType.Bounty ? guest.Bounties() : guest.Profile.LevelOf(limit.Kind)) < limit.Needed);
    }

    /// <summary>Whether the player's strongest teams together have the power that the stage asks for.</summary>
    public static bool IsStrongEnough(this StageData stage, IEnumerable<int> teamPowers) =>
        stage.GetLimitType != GetLimitType.TotalPower
        || stage.GetLimitValues() is not [var teams, var power]
        || teamPowers.OrderDescending().Take(teams).Sum() >= power;

    private static IEnumerable<StageLack> Conditions(StageData stage, StageGuest guest)
    {
        if (guest.Profile.GetTaskCompletePercent(stage.AreaID) < stage.NeedProbe)
            yield return StageLack.Exploration;
        if (guest.StarsIn(stage.AreaID) < stage.NeedStars)
            yield return StageLack.Stars;
        if (stage.ShortOfLimit(guest).Any())
            yield return StageLack.Limit;
    }
}

namespace Tideward.Server;

/// <summary>Which features are open to a player, by the same rows that the game's doors use.</summary>
internal static class Features
{
    public static bool HasOpened(this Player player, ButtonOpenType feature) =>
        FeatureGates.IsOpen(feature, player.Profile.Level, player.HasWon);

    /// <summary>Whether the condition of a task holds. None holds always.</summary>
    public static bool Meets(this Player player, DailyMissionLimit limit, int number) => limit switch
    {
        DailyMissionLimit.LevelAbove => player.Profile.Level > number,
        DailyMissionLimit.LevelAtLeast => player.Profile.Level >= number,
        DailyMissionLimit.LevelEquals => player.Profile.Level == number,
        DailyMissionLimit.LevelAtMost => player.Profile.Level <= number,
        DailyMissionLimit.LevelBelow => player.Profile.Level < number,
        DailyMissionLimit.StageCleared => player.HasWon(number),
        DailyMissionLimit.Disabled => false,
        _ => true,
    };
}

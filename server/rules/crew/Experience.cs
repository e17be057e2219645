namespace Tideward.Server;

/// <summary>How the player, her pilots and her four mission lines level up. Experience is counted within the level.</summary>
internal static class Experience
{
    private static MultiLevelDatasUtils Curves => DatasManager.DataUtils;

    public static void GainExp(this Player player, int amount)
    {
        var profile = player.Profile;
        var curve = Curves.userLevelExpTool;
        var before = profile.Level;
        (profile.Level, profile.Exp) = Climb(curve, profile.Level, profile.Exp + amount, curve.Levels, shortBy: 0);
        for (var level = before + 1; level <= profile.Level; level++)
            Occasions.ReachLevel(player, level);
        if (profile.Level <= before)
            return;
        player.TellNeighbours("player_levelled");
        if (profile.Level >= Settings.HighestLevel)
            player.Ledger.DayOfHighestLevel = player.Ledger.DaysPlayed;
    }

    /// <summary>Whether the pilot has come as far as the player's level allows.</summary>
    public static bool IsTrained(this Player player, ProtoGirl pilot) =>
        pilot.Level >= player.Profile.Level && pilot.Exp >= Curves.girlLevelExpTool[pilot.Id].GetExp(pilot.Level) - 1;

    /// <summary>A pilot never passes the player: she stops one point short of the next level.</summary>
    public static void Train(this Player player, ProtoGirl pilot, int amount)
    {
        var curve = Curves.girlLevelExpTool[pilot.Id];
        (pilot.Level, pilot.Exp) = Climb(curve, pilot.Level, pilot.Exp + amount, player.Profile.Level, shortBy: 1);
        Power.Update(player, pilot);
    }

    /// <summary>
    /// The lines stop with a full bar at the limit of their tier. A full attack line brings the promotion mission.
    /// </summary>
    public static void AdvanceLines(this Player player, StageData stage)
    {
        var profile = player.Profile;
        var curve = Curves.randomMissionExpTool;
        if (DatasManager.TryGet1<RandomMissionLevelData>(profile.AttackLevel) is not { } tier)
            return;

        var isPromoted = stage.ID == profile.PromotionMissionId;
        var limit = tier.LevelLimit > 0 ? tier.LevelLimit + (isPromoted ? 1 : 0) : curve.Levels;
        (profile.AttackLevel, profile.AttackExp) = Line(profile.AttackLevel, profile.AttackExp + stage.AttackEXP);
        (profile.DefenceLevel, profile.DefenceExp) = Line(profile.DefenceLevel, profile.DefenceExp + stage.DefenceEXP);
        (profile.ProtectLevel, profile.ProtectExp) = Line(profile.ProtectLevel, profile.ProtectExp + stage.ProtectEXP);
        (profile.LeaderLevel, profile.LeaderExp) = Line(profile.LeaderLevel, profile.LeaderExp + stage.LeaderEXP);

        var reached = Refusal.UnlessRow<RandomMissionLevelData>(profile.AttackLevel);
        var isFull = reached.ID == reached.LevelLimit && profile.AttackExp == curve.GetExp(reached.ID);
        profile.PromotionMissionId = isFull ? reached.PromotionMissionID : 0;

        (int, int) Line(int level, int exp) => Climb(curve, level, exp, limit, shortBy: 0);
    }

    private static (int Level, int Exp) Climb(ExpTools curve, int level, int exp, int highestLevel, int shortBy)
    {
        for (; level < Math.Min(highestLevel, curve.Levels) && exp >= curve.GetExp(level); level++)
            exp -= curve.GetExp(level);
        return (level, Math.Min(exp, curve.GetExp(level) - shortBy));
    }
}

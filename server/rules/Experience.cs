namespace Tideward.Server;

/// <summary>How the player, her pilots and her four mission lines climb. Experience is counted inside the level.</summary>
internal static class Experience
{
    private static MultiLevelDatasUtils Curves => DatasManager.DataUtils;

    public static void GainExp(this Player player, int amount)
    {
        var (profile, curve) = (player.Profile, Curves.userLevelExpTool);
        (profile.Level, profile.Exp) = Climb(curve, profile.Level, profile.Exp + amount, curve.Levels, shortBy: 0);
    }

    /// <summary>A pilot never passes the player: she stops one point short of the next level.</summary>
    public static void Train(this Player player, ProtoGirl pilot, int amount)
    {
        var curve = Curves.girlLevelExpTool[pilot.Id];
        (pilot.Level, pilot.Exp) = Climb(curve, pilot.Level, pilot.Exp + amount, player.Profile.Level, shortBy: 1);
        Power.Update(player, pilot);
    }

    /// <summary>The lines stop with a full bar at the limit of their tier. A full attack line brings the promotion mission.</summary>
    public static void AdvanceLines(this Player player, StageData stage)
    {
        var (profile, curve) = (player.Profile, Curves.randomMissionExpTool);
        if (DatasManager.TryGet1<RandomMissionLevelData>(profile.AttackLevel) is not { } tier)
            return;

        var isPromoted = stage.ID == profile.PromotionMissionId;
        var limit = tier.LevelLimit > 0 ? tier.LevelLimit + (isPromoted ? 1 : 0) : curve.Levels;
        (profile.AttackLevel, profile.AttackExp) = Climb(curve, profile.AttackLevel, profile.AttackExp + stage.AttackEXP, limit, 0);
        (profile.DefenceLevel, profile.DefenceExp) = Climb(curve, profile.DefenceLevel, profile.DefenceExp + stage.DefenceEXP, limit, 0);
        (profile.ProtectLevel, profile.ProtectExp) = Climb(curve, profile.ProtectLevel, profile.ProtectExp + stage.ProtectEXP, limit, 0);
        (profile.LeaderLevel, profile.LeaderExp) = Climb(curve, profile.LeaderLevel, profile.LeaderExp + stage.LeaderEXP, limit, 0);

        var isFull = !isPromoted && profile.AttackLevel == tier.LevelLimit && profile.AttackExp == curve.GetExp(profile.AttackLevel);
        profile.PromotionMissionId = isFull ? Refusal.UnlessRow<RandomMissionLevelData>(profile.AttackLevel).PromotionMissionID : 0;
    }

    private static (int Level, int Exp) Climb(ExpTools curve, int level, int exp, int highestLevel, int shortBy)
    {
        for (; level < Math.Min(highestLevel, curve.Levels) && exp >= curve.GetExp(level); level++)
            exp -= curve.GetExp(level);
        return (level, Math.Min(exp, curve.GetExp(level) - shortBy));
    }
}

namespace Tideward.Data;

/// <summary>
/// The power that a stage asks for. With as much a beginner wins two fights in three, or four stage maps in five;
/// <c>./balance power</c> measures it.
/// </summary>
public static class StagePower
{
    /// <summary>With less than this share of it the player would lose two fights in three.</summary>
    public const float Enough = 0.9f;

    /// <summary>The power of the battle that decides the stage, or of a weekly boss as it is now; 0 where no row says it.</summary>
    public static int GetRecommendedPower(this StageData stage) => stage.GetRecommendedPower(WeeklyExt.LevelOf(stage.ID));

    /// <param name="stage">The stage.</param>
    /// <param name="bossLevel">How far a weekly boss has grown.</param>
    /// <param name="battleId">One of its battles; 0 for the one that decides it.</param>
    public static int GetRecommendedPower(this StageData stage, int bossLevel, int battleId = 0) =>
        WeeklyExt.PowerOfBoss(stage.ID, bossLevel)
        ?? (DatasManager.TryGet1<BattleData>(battleId == 0 ? stage.BattleID.FirstOrDefault() : battleId) is { } battle
            ? DatasManager.DataUtils.GetBattleValueData(battle, stage.GetLevel())?.RecommendAbility ?? 0
            : 0);

    /// <summary>That of a meeting on the stage's map.</summary>
    /// <param name="stage">The stage.</param>
    /// <param name="battleId">The battle to which the meeting leads.</param>
    /// <param name="strength">What the map has left the enemies of their strength.</param>
    public static int GetPowerOfMeeting(this StageData stage, int battleId, float strength) =>
        (int)(strength * stage.GetRecommendedPower(WeeklyExt.LevelOf(stage.ID), battleId));

    public static bool IsTooWeak(int power, int recommended) => power < Enough * recommended;
}

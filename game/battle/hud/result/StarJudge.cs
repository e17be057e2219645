/*
 * Works out which of a stage's three conditions a battle has met. GetStarCount gathers the team,
 * its deaths and the time, has JudgeStarComplate decide on each condition from ConditionsOf, and
 * packs the answers into a mask. StoredMark instead looks up the mask that is already on record.
 */
using System.Globalization;

namespace Tideward.Battles.Hud;

/// <summary>Judges the three star conditions of a stage. Stars travel as a mask: bit 0 is the first condition.</summary>
public static class StarJudge
{
    /// <summary>
    /// The order decides which bit each condition gets.
    /// </summary>
    public static (StarRequestType Type, string Parameter, string Description)[] ConditionsOf(StageData stage) =>
    [
        (stage.StarRequest1, stage.StarRequestCount1, stage.StarRequest1Disc),
        (stage.StarRequest2, stage.StarRequestCount2, stage.StarRequest2Disc),
        (stage.StarRequest3, stage.StarRequestCount3, stage.StarRequest3Disc),
    ];

    /// <summary>
    /// The activity's mark is asked for only when the player has no record of the stage.
    /// </summary>
    public static int StoredMark(int stageId) =>
        DataCenter.Data.Stages.GetValueOrDefault(stageId)?.StarMark ?? DataTools.GetActivityStarMarkByStage(stageId);

    /// <summary>The stars of a won battle. One on a stage map gives none: the whole map does.</summary>
    public static byte GetStarCount(Battle battle)
    {
        if (!battle.sortie.DecidesStage)
            return 0;
        var (team, seconds) = (battle.unitManager.players, battle.levelController.GameTime);
        var deaths = team.Count(pilot => pilot.isDead);
        // A mask, not a count: with the first and third conditions met it is 1 + 4 = 5, and with
        // all three 7.
        return (byte)ConditionsOf(battle.sortie.Stage)
            .Select((star, i) => JudgeStarComplate(star.Type, star.Parameter, team, deaths, seconds) ? 1 << i : 0)
            .Sum();
    }

    public static bool JudgeStarComplate(
        StarRequestType type, string parameter, List<PlayerUnit> team, int deaths, float seconds)
    {
        // The invariant culture reads "0.5" alike on every system. When this fails, the guarded
        // cases are skipped and the default one reports the parameter.
        var isNumber = float.TryParse(parameter, CultureInfo.InvariantCulture, out var number);
        switch (type)
        {
            case StarRequestType.None:
                return false;
            case StarRequestType.BattleWin:
                return true;
            case StarRequestType.DeathCount when isNumber:
                // A parameter of 0 means that nobody may fall.
                return deaths <= number;
            // 90.9 seconds still meet a limit of 90.
            case StarRequestType.TimeLimit when isNumber:
                // The clock shows whole seconds.
                return (int)seconds <= number;
            case StarRequestType.MinimumEndurance when isNumber:
                // Compares whole percents: a ratio of 0.309 counts as 30 and meets 0.3. Rounding
                // the right side removes the noise of the float product. Every pilot must pass,
                // the fallen included.
                return team.All(pilot => (int)(pilot.HPData.HpRatio * 100) >= MathF.Round(number * 100, 2));
            case StarRequestType.CarryPilot when isNumber:
                return team.Any(pilot => pilot.GirlID == number);
            // The parameter may be the profession's exact name or its number, since TryParse
            // accepts both.
            case StarRequestType.CarryProfession when Enum.TryParse<ProfessionType>(parameter, out var profession):
                return team.Any(pilot => pilot.girlCreation.girlData.ProfessionType == profession);
            default:
                Log.Error("星级条件格式错误");
                return false;
        }
    }
}

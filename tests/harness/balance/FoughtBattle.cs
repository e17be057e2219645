namespace Tideward.Harness.Balance;

/// <summary>
/// How one battle went. <paramref name="Life"/> is what the team had left. The first of its pilots is the one that is steered.
/// </summary>
internal sealed record FoughtBattle(bool IsWon, float Seconds, float Life, int Stars, Contribution[] Pilots, bool IsStalled)
{
    /// <summary>Judges a battle that is over.</summary>
    public static FoughtBattle Of(Battle battle)
    {
        var level = battle.levelController;
        var isWon = level.levelStatus == LevelStatus.Won;
        var life = battle.unitManager.players.Average(pilot => pilot.HPData.HpRatio);
        var stars = isWon ? byte.PopCount(StarJudge.GetStarCount(battle)) : 0;
        float all = Math.Max(1, battle.battleStatistic.GetTotalDamagesOfEachGirl().Sum());
        Contribution[] pilots = [.. battle.unitManager.players.Select(pilot => new Contribution(
            pilot.girlCreation.protoWidgets[WidgetType.Weapon].WidgetConfigId, battle.battleStatistic.DamageBy(pilot) / all))];

        // The frame that finds a fight out of time reaches past its end.
        var seconds = level.isCountdown ? MathF.Min(level.GameTime, level.timeLimit) : level.GameTime;
        return new(isWon, seconds, life, stars, pilots, IsStalled: !level.IsOver);
    }
}

/// <summary>A pilot's share of her team's damage, and the weapon that she carried.</summary>
internal sealed record Contribution(int Weapon, float Share);

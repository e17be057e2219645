namespace Tideward.Harness.Tours;

internal sealed class ChallengeValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        // The floor of today's salt tower that is fought for next, and the tries of today that are used.
        ["tower.floor"] = () => DataCenter.Data.protoTalentTowerDic.Values.FirstOrDefault()?.CurTier,
        ["tower.tries"] = () => DataCenter.Data.protoTalentPlayer.ChallengeTimes,

        // The wins of this week, and the level at which the first boss comes next.
        ["weekly.wins"] = () => DatasManager.Gets<WeeklyMapData>()[0].GetWins(),
        ["weekly.boss"] = () => DatasManager.Gets<WeeklyMapData>()[0].GetRankStages()[0].GetBossLevel(),

        // Those gifts for wins that the pilot whom the player steers has with her in this battle.
        ["weekly.buffs"] = () => DatasManager.Gets<WeeklyBuffData>()
            .Count(gift => Game.battle?.currentPlayer?.buffManager.HoldsAny(gift.BuffID) == true),
    };
}

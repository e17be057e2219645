namespace Tideward.Features.Weekly;

/// <summary>Before a weekly stage. A boss brings the gift of its level.</summary>
public sealed class WeeklyReadiness(
    StageData stage, WeeklyStageData week, Dictionary<int, ProtoRoleBattleGroup> teams, Action<bool>? focus = null)
    : RelayReadiness(stage, teams, squads => new WeeklySortie(stage, squads), focus)
{
    public override IEnumerable<int> DropsOf(BattleValueData? battle) =>
        week.DifficultyNum > 0 ? week.GetBossAward().Select(static gift => gift.Id) : base.DropsOf(battle);
}

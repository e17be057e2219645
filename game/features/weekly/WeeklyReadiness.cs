namespace Tideward.Features.Weekly;

/// <summary>Before a weekly stage. A boss brings the gift of its level.</summary>
public sealed class WeeklyReadiness(
    StageData stage, WeeklyStageData week, Dictionary<int, ProtoRoleBattleGroup> teams, Action<bool>? focus = null)
    : RelayReadiness(stage, teams, squads => new WeeklySortie(stage, squads), focus)
{
    private const int AloneText = 10012015;

    public override IEnumerable<int> DropsOf(BattleValueData? battle) =>
        week.DifficultyNum > 0 ? week.GetBossAward().Take(1) : base.DropsOf(battle);

    /// <summary>To a duel she sends one pilot alone.</summary>
    public override bool Check(ReadyTeam team)
    {
        if (Stage.SceneSubType != SceneSubType.DuelChallenge || team.Pilots.Count <= 1)
            return base.Check(team);
        UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(AloneText), cancel: "", okEvent: _ => Rearrange());
        return false;
    }
}
